/*
 * Puts one state together from one or more messages, key by key, and hands it out once the closing
 * part is in and every number up to the count has been seen. TryAccumulateReconnectSnapshotPart
 * keeps the values in gathered and the part numbers in received, where a repeated part counts
 * once. Clear resets both, so one instance can serve one state after another.
 */
namespace Brelta.Client;

/// <summary>Gathers the snapshot for a player who comes back, which the server may send in several messages.</summary>
public sealed class SnapshotParts
{
    /// <summary>What counts beside the "snapshot" object, apart from seats, tiles and counters. A user id there may be anybody's.</summary>
    public static readonly IReadOnlySet<string> ReconnectSnapshotMetaKeys = new HashSet<string>
    {
        "game_mode", "gameMode", "turnOrderUserIds", "turn_order_user_ids", "roundsUntilNextDiscount", "totalTurnsCompleted", "bankRentDoubled",
        "predictedLandingTileId", "pawnMoveCommitted", "reconnectPendingActivation", "board", "rollSeq", "roll_seq", "turn", "playerIndex", "player_index",
        "rejoinSync", "rejoin_sync", "turnPhase", "turn_phase", "amount", "dice", "landingTileId", "landing_tile_id", "landingTileType", "landing_tile_type",
        "boardTileSync", "board_tile_sync", "rerollWindowSecondsRemaining", "reroll_window_seconds_remaining", "awaitingUtilityDice", "awaiting_utility_dice",
        "publicServiceRentTileId", "public_service_rent_tile_id", "awaitPawnMove", "await_pawn_move", "pawnAnimating", "pawn_animating",
        "pawnWalkInProgress", "pawn_walk_in_progress", "pawnFromTileId", "pawn_from_tile_id", "pawnTileId", "pawn_tile_id",
        "utilityRentAction", "utility_rent_action", "pendingLandingAction", "pending_landing_action", "utilityDice", "utility_dice",
        "chanceAwaitingAccept", "chance_awaiting_accept", "chanceCardId", "chance_card_id", "chanceAcceptOpCode", "chance_accept_op_code",
        "jailBreakAction", "jail_break_action", "jailTurn", "jail_turn", "jailBreakAttempt", "jail_break_attempt", "inJail", "in_jail",
        "server_turn_orchestration", "serverTurnOrchestration", "auctionTileIds", "rerollPrice",
    };

    readonly HashSet<int> received = [];
    Dictionary<string, string> gathered = [];

    /// <summary>The whole state, when this part completes it and it holds anything. The next part then begins another.</summary>
    public Dictionary<string, string>? TryAccumulateReconnectSnapshotPart(MatchStateSyncDto part)
    {
        foreach (var (key, value) in part.Root)
        {
            // Keys beside the snapshot object that neither test knows are dropped, so a stray user
            // id does not get into the state.
            if (value is not null && (ReconnectSnapshotMetaKeys.Contains(key) || MatchStateSyncDto.IsReconnectSnapshotGameDataKey(key)))
                gathered[key] = FlatMessage.TextOf(value);
        }

        // Runs after the loop above, so the snapshot object wins where both name the same key.
        foreach (var (key, value) in MatchRecords.FlattenStringDictionary(part.Root["snapshot"]))
            gathered[key] = value;

        var top = FlatMessage.From(part.Root);
        // A message without numbers counts as part 1 of 1 and completes at once; zero and negative
        // numbers become 1 too.
        var count = Math.Max(1, top.Int("snapshotParts", "snapshot_parts") ?? 1);
        var number = Math.Max(1, top.Int("snapshotPart", "snapshot_part") ?? 1);
        received.Add(number);
        var closes = number >= count || top.Flag("snapshotFinal") || top.Flag("snapshot_final");
        // The closing part alone is not enough: if part 3 of 3 follows part 1, two numbers are
        // known where three are needed.
        if (!closes || !AllReconnectSnapshotPartsReceived(count))
            return null;

        var whole = gathered;
        // Clear puts a new dictionary into the field instead of emptying the old one, which whole
        // still refers to.
        Clear();
        return whole.Count > 0 ? whole : null;
    }

    bool AllReconnectSnapshotPartsReceived(int count) => received.Count(known => known <= count) >= count;

    public void Clear()
    {
        gathered = [];
        received.Clear();
    }
}
