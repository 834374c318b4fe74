namespace Brelta.Rules;

/// <summary>One of the two boards: its squares in the order in which pawns walk them, from Go.</summary>
public sealed record BoardData
{
    static readonly Lazy<BoardData> simple = new(() => GameData.Read("simple", GameDataJson.Default.BoardData));
    static readonly Lazy<BoardData> difficult = new(() => GameData.Read("difficult", GameDataJson.Default.BoardData));

    public static BoardData For(GameDifficulty difficulty) => difficulty == GameDifficulty.Difficult ? difficult.Value : simple.Value;

    /// <summary>What each seat begins with.</summary>
    public required int StartMoney { get; init; }

    public required int JailTileIndex { get; init; }

    public required IReadOnlyList<TileData> Tiles { get; init; }
}
