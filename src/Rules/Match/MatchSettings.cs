namespace Brelta.Rules;

/// <summary>Times and sums that device and server must agree on.</summary>
public sealed record MatchSettings
{
    static readonly Lazy<MatchSettings> shipped = new(() => GameData.Read("match", GameDataJson.Default.MatchSettings));

    public static MatchSettings Shipped => shipped.Value;

    /// <summary>How long a seat may think before its turn is settled for it.</summary>
    public required float TurnSeconds { get; init; }

    /// <summary>The same for people who play only against bots or around one device: nobody elsewhere waits for them.</summary>
    public required float TurnSecondsOnDevice { get; init; }

    public required float JailBarsSeconds { get; init; }

    /// <summary>Paid by the bank for passing the first tile or landing on it.</summary>
    public required int GoReward { get; init; }

    public required int JailFine { get; init; }

    /// <summary>The lowest face that opens the jail's door.</summary>
    public required int JailEscapeFace { get; init; }

    /// <summary>How long a roll can be replaced before the pawn sets off by itself.</summary>
    public required float RerollWindowSeconds { get; init; }

    /// <summary>In gems, for the first reroll of a match that no ticket pays for.</summary>
    public required int FirstRerollPrice { get; init; }

    public required int MaxRerollPrice { get; init; }

    /// <summary>In gems.</summary>
    public required int RedrawPrice { get; init; }

    /// <summary>The price doubles with every reroll that is paid in gems.</summary>
    public int NextRerollPrice(int price) => Math.Min(price * 2, MaxRerollPrice);
}
