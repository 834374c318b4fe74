using System.Globalization;

namespace Brelta.Client;

/// <summary>
/// A player goes by three names: the user id, the place in the server's order (the global seat), and the place on this device
/// (the local seat, 0 for whoever holds it). Whichever a message uses, this finds the seat. Nothing here fails: a message that
/// names nobody gives null, or -1.
/// </summary>
public static class MatchPlayerIdentity
{
    public const string UserIdKey = "userId";
    public const string UserIdSnakeKey = "user_id";
    public const string TargetUserIdKey = "targetUserId";
    public const string TargetUserIdSnakeKey = "target_user_id";
    public const string TurnUserIdKey = "turnUserId";
    public const string TurnUserIdSnakeKey = "turn_user_id";
    public const string HighBidderUserIdKey = "highBidderUserId";
    public const string HighBidderUserIdSnakeKey = "high_bidder_user_id";

    const string SnapshotKeyStart = "player";

    /// <summary>Whom a message is about.</summary>
    public static string? ReadActorUserId(IReadOnlyDictionary<string, string>? state) =>
        state.Trimmed(UserIdKey, UserIdSnakeKey, TurnUserIdKey, TurnUserIdSnakeKey);

    /// <summary>Older messages name a player by the global seat.</summary>
    public static int ReadLegacyGlobalSeat(IReadOnlyDictionary<string, string>? state) =>
        state?.Int("turn") ?? state?.Int("playerIndex") ?? state?.Int("player_index") ?? -1;

    public static int LocalSeatFromPlayer(Player? player) => player?.config.playerIndex ?? -1;

    public static string? UserIdFromGlobalSeat(IReadOnlyList<GamePlayerInfo> roster, int globalSeat) =>
        globalSeat < 0 ? null : roster.FirstOrDefault(seat => seat.globalSeatIndex == globalSeat)?.playerInfo.UserId;

    public static Player? ResolvePlayer(IReadOnlyDictionary<string, string>? state, IReadOnlyList<GamePlayerInfo> roster) =>
        ResolvePlayerFromWire(ReadActorUserId(state), ReadLegacyGlobalSeat(state), roster);

    public static Player? ResolvePlayerFromGlobalSeat(int globalSeat, IReadOnlyList<GamePlayerInfo> roster) =>
        GameManager.Instance?.FindPlayerByUserId(UserIdFromGlobalSeat(roster, globalSeat));

    public static Player? ResolvePlayerFromWire(string? userId, int globalSeat, IReadOnlyList<GamePlayerInfo> roster) =>
        string.IsNullOrWhiteSpace(userId)
            ? ResolvePlayerFromGlobalSeat(globalSeat, roster)
            : GameManager.Instance?.FindPlayerByUserId(userId.Trim());

    /// <summary>Needs no table, so it works while the match scene still loads.</summary>
    public static int ResolveLocalSeatFromRoster(IReadOnlyDictionary<string, string>? state, IReadOnlyList<GamePlayerInfo> roster)
    {
        return PlaceOf(ReadActorUserId(state)) ?? PlaceOf(UserIdFromGlobalSeat(roster, ReadLegacyGlobalSeat(state))) ?? -1;

        int? PlaceOf(string? userId)
        {
            foreach (var (position, seat) in roster.Index())
            {
                if (userId is not null && userId.Equals(seat.playerInfo.UserId, StringComparison.OrdinalIgnoreCase))
                    return seat.playerIndex >= 0 ? seat.playerIndex : position;
            }

            return null;
        }
    }

    /// <summary>"player_" with a user id, or "player" with a global seat.</summary>
    public static bool IsPlayerSnapshotKey(string key) =>
        key.StartsWith(SnapshotKeyStart, StringComparison.Ordinal) && key.AsSpan(SnapshotKeyStart.Length) switch
        {
            ['_', _, ..] => true,
            { IsEmpty: false } rest => !rest.ContainsAnyExceptInRange('0', '9'),
            _ => false,
        };

    public static Player? ResolvePlayerFromSnapshotKey(string key, IReadOnlyList<GamePlayerInfo> roster)
    {
        if (!IsPlayerSnapshotKey(key))
            return null;
        var rest = key[SnapshotKeyStart.Length..];
        if (rest[0] == '_')
            return GameManager.Instance?.FindPlayerByUserId(rest[1..]);
        return int.TryParse(rest, CultureInfo.InvariantCulture, out var globalSeat) ? ResolvePlayerFromGlobalSeat(globalSeat, roster) : null;
    }

    public static int ResolveHighBidderLocalSeat(IReadOnlyDictionary<string, string> state, IReadOnlyList<GamePlayerInfo> roster) =>
        LocalSeatFromPlayer(ResolvePlayerFromWire(
            state.Trimmed(HighBidderUserIdKey, HighBidderUserIdSnakeKey), state.Int("highBidder") ?? -1, roster));
}
