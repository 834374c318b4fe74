/*
 * Turns the server's replies into typed boards of players and of clans. Both methods catch a
 * JsonException, log it and return an empty board, so callers get an object and not null. The
 * players' board is also cleaned before it is read and completed afterwards, because its rows are
 * drawn from their metadata.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Brelta.Client;

// A board that can't be read is an empty one, which is how the server writes a board on which nobody has scored.
public sealed partial class Loader
{
    public static Leaderboard FetchLeaderboardData(string? reply)
    {
        try
        {
            // Rows that are no objects, or whose metadata is an explicit null, are dropped before
            // the typed read. That null would replace the default record and break the loop below;
            // a row without the key keeps the default and stays.
            var page = Wire.Parse(reply ?? "");
            (page["top_players"] as JsonArray)?.RemoveAll(row => row is not JsonObject entry || (entry.TryGetPropertyValue("metadata", out var record) && record is null));
            var board = Wire.Read<Leaderboard>(page)!;
            foreach (var row in board.top_players)
            {
                row.CopyNamesIntoRecord();
                row.metadata.levelUpThreshold = GetLevelupThreshold(row.metadata.level);
            }

            return board;
        }
        catch (JsonException error)
        {
            Log.Info(nameof(Loader), $"Probably Empty Leaderboard: error: {error.Message}");
            return new();
        }
    }

    public static ClansLeaderboardResponse FetchClansLeaderboardData(string? reply)
    {
        try
        {
            return Wire.Read<ClansLeaderboardResponse>(reply) ?? new();
        }
        catch (JsonException error)
        {
            Log.Info(nameof(Loader), $"Clan leaderboard parse: {error.Message}");
            return new();
        }
    }
}
