/*
 * Writes the messages for returning to a match, for switching the automatic play of a seat, and
 * for the final result. The simple ones are flat payloads of texts. Those built on a JsonObject
 * keep their numbers as JSON numbers, so moving one over to the flat payload would change what
 * goes over the wire.
 */
using System.Text.Json.Nodes;

namespace Brelta.Client;

// Coming back to a match, taking a seat back from the server, and the end.
public static partial class MatchDataJson
{
    [Spare]
    public static string PlayerId(string? playerId) => Flat.With("playerId", playerId);

    public static string ReconnectSnapshotReady(string? playerId) => Flat.With("playerId", playerId).With("readyForSnapshot", true);

    /// <summary>
    /// The same id goes out under both keys. An empty reason is sent as "connected".
    /// </summary>
    public static string BackToGameConnected(string? playerId, string? reason = null) =>
        Flat.With("playerId", playerId).With("userId", playerId).With("connected", true).With("reason", string.IsNullOrEmpty(reason) ? "connected" : reason);

    [Spare]
    public static string GameData(IReadOnlyDictionary<string, string> gameData) => gameData.Aggregate(Flat, (payload, entry) => payload.With(entry.Key, entry.Value));

    [Spare]
    public static string MatchData(MatchData data) => Wire.Write(data);

    /// <summary>
    /// Unlike the other requests, this one makes no id of its own: a null request id stays null, so
    /// the caller has to bring one.
    /// </summary>
    public static string AutoModeExitRequest(string? userId, string? requestId) =>
        Wire.Write(new JsonObject { ["userId"] = userId ?? "", ["requestId"] = requestId });

    [Spare]
    public static string AutoModeEnterRequest(string? userId, string? requestId) => AutoModeExitRequest(userId, requestId);

    /// <summary>The places of the people. Bots are left out and leave gaps in the ranks.</summary>
    public static string AuthoritativeGameOverStandings(IEnumerable<Player?>? orderedWinnerFirstOverallPlacements)
    {
        var results = new JsonArray();
        // The index counts each entry, also those skipped below. With a bot first and anna second,
        // anna gets rank 2 and nobody gets the money entry.
        foreach (var (place, seat) in (orderedWinnerFirstOverallPlacements ?? []).Index())
        {
            if (seat is null || seat.IsBot || string.IsNullOrWhiteSpace(seat.GetThisPlayerUserId))
                continue;
            var row = new JsonObject { ["user_id"] = seat.GetThisPlayerUserId, ["rank"] = place + 1 };
            // Only the overall first place carries its money, as the rank alone says enough for
            // the others.
            if (place == 0)
                row["addingTessik"] = seat.config.money;
            // The cast picks the overload for nodes instead of the generic Add.
            results.Add((JsonNode)row);
        }

        return Wire.Write(new JsonObject { ["results"] = results });
    }

    [Spare]
    public static string GameOver(int rank, string? user_id, int remainingTessik, int firstPlayerRemainingTessik = 0, string? rank_1_userId = null)
    {
        var result = new JsonObject { ["user_id"] = user_id, ["rank"] = rank };
        // Second place reports its own money beside that of the first. Any other rank, the first
        // included, sends one amount under another key.
        if (rank == 2)
        {
            result["tessik_self"] = remainingTessik;
            result["tessik_rank1"] = firstPlayerRemainingTessik;
            result["rank1_user_id"] = rank_1_userId;
        }
        else
            result["addingTessik"] = remainingTessik;
        return Wire.Write(result);
    }
}
