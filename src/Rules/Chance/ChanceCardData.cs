namespace Brelta.Rules;

/// <summary>A card of the catalogue.</summary>
/// <param name="Value">Steps forward, or money.</param>
/// <param name="Text">The key of its text.</param>
public sealed record ChanceCardData(ChanceType Type, int Value, string Text);

/// <summary>The catalogue as it lies in its file. A card's position is the number by which device and server call it.</summary>
public sealed record DeckData
{
    static readonly Lazy<DeckData> shipped = new(() => GameData.Read("deck", GameDataJson.Default.DeckData));

    public static DeckData Shipped => shipped.Value;

    public required IReadOnlyList<ChanceCardData> Cards { get; init; }
}
