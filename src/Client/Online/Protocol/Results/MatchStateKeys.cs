using System.Globalization;

namespace Brelta.Client;

/// <summary>Tells apart the entries of a match's state, a flat map in which tiles, seats and counters stand side by side.</summary>
public static class MatchStateKeys
{
    const string Tile = "tile";

    /// <summary>Whether a key begins like that of a tile. That is also true for "tileId".</summary>
    public static bool StartsLikeTile(string key) => key.StartsWith(Tile, StringComparison.Ordinal);

    /// <summary>The 12 of "tile12*False"; null for every other kind of key.</summary>
    public static int? TileIdOf(string key) =>
        StartsLikeTile(key) && int.TryParse(string.Concat(key[Tile.Length..].TakeWhile(char.IsAsciiDigit)), CultureInfo.InvariantCulture, out var id)
            ? id
            : null;

    /// <summary>By its exact name or its number.</summary>
    public static GameMode? ModeOf(IReadOnlyDictionary<string, string>? state) =>
        Enum.TryParse<GameMode>(state.Text("game_mode", "gameMode"), out var mode) && Enum.IsDefined(mode) ? mode : null;

    public static bool IsTeamMoney(string key) =>
        key.StartsWith("teamMoney", StringComparison.Ordinal) || key.StartsWith("team_money_", StringComparison.Ordinal);

    extension(IReadOnlyDictionary<string, string> state)
    {
        public bool HasTileEntries => state.Keys.Any(key => TileIdOf(key) is not null);
        public bool HasSeatEntries => state.Keys.Any(MatchPlayerIdentity.IsPlayerSnapshotKey);
    }
}
