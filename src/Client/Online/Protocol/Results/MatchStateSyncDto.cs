using System.Text.Json;
using System.Text.Json.Nodes;

namespace Brelta.Client;

/// <summary>The state of a match that the server sends by itself: all of it, a part, or the news that somebody is out.</summary>
public sealed class MatchStateSyncDto
{
    /// <summary>The whole message.</summary>
    public required JsonObject Root { get; init; }

    /// <summary>The message is part of the snapshot for a player who comes back.</summary>
    public bool IsReconnectSnapshotDelivery { get; init; }

    public bool IsPartial { get; init; }
    public bool IsBroke { get; init; }
    public string? UserId { get; init; }
    public int PlayerIndex { get; init; }
    public required List<int> ReleasedTileIds { get; init; }

    /// <exception cref="JsonException">The text is something else.</exception>
    public static MatchStateSyncDto Parse(string rawJson)
    {
        var root = Wire.Parse(rawJson);
        var top = FlatMessage.From(root);
        return new MatchStateSyncDto
        {
            Root = root,
            IsReconnectSnapshotDelivery = top.Flag("reconnectSnapshot") || top.Flag("reconnect_snapshot") || top.Flag("reconnect"),
            IsPartial = top.Flag("partial"),
            IsBroke = top.Flag("isBroke") || top.Flag("is_broke"),
            UserId = top.Text("userId", "user_id"),
            PlayerIndex = top.Int("playerIndex", "player_index") ?? -1,
            ReleasedTileIds = MatchRecords.ParseWireIntArray(root, "releasedTileIds", "released_tile_ids"),
        };
    }

    /// <summary>What the message says of seats, tiles and counters. In a whole state some may stand beside the snapshot, and those count.</summary>
    public Dictionary<string, string> ExtractMatchStateSnapshot()
    {
        var state = MatchRecords.FlattenStringDictionary(Root["snapshot"]);
        foreach (var (key, value) in Root)
        {
            if (!IsPartial && value is not null && IsReconnectSnapshotGameDataKey(key))
                state[key] = FlatMessage.TextOf(value);
        }

        return state;
    }

    public static bool IsReconnectSnapshotGameDataKey(string key) =>
        MatchStateKeys.StartsLikeTile(key) || MatchPlayerIdentity.IsPlayerSnapshotKey(key) || MatchStateKeys.IsTeamMoney(key)
        || key is "roundsUntilNextDiscount" or "totalTurnsCompleted" or "bankRentDoubled";
}
