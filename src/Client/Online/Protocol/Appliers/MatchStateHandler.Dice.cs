/*
 * Plays the server's dice and walks on the seat they belong to. HandleTossDice drops outdated
 * rolls, works out whether the die decides a utility rent, and packs the facts into a Roll.
 * TakeOverWhatComesWith then stores the plan and turn flags on the seat, and Show picks one way to
 * present the roll. HandleMove filters walks in a similar way before it moves the pawn. Both rely
 * on a sequence number, which is -1 when the message has none.
 */
namespace Brelta.Client;

// Rolls and walks. One roll can arrive with the start of the turn, as an answer and as news for everybody; it plays once.
public sealed partial class MatchStateHandler
{
    public void HandleTossDice(IReadOnlyDictionary<string, string> state, string rawJson)
    {
        Driver.CompleteSceneRejoinResumeBootstrap();
        if (state.Int("amount") is not { } amount)
        {
            Log.Warning("MatchOpcode", "BCAST TossDice — missing/invalid amount");
            return;
        }

        if (ResolvePlayer(state) is not { } seat)
            return;
        var rollSeq = RollSeqOf(state);
        if (seat.IsOlderRoll(rollSeq))
            return;
        var toss = AuthoritativeTossFromServer.TryParseDictionary(state, rawJson);
        // Set ahead of the reconnect check below, so a timeout is noted even when the roll itself
        // is suppressed.
        if (toss is { FromTurnTimeout: true })
            seat.ApplyTurnTimeoutLandingFromServer(true);
        var plan = toss?.LandingPlan ?? AuthoritativeLandingPlan.Resolve(state, rawJson);
        var utilityTileId = ResolvePublicServiceRentTileId(state, rollSeq, plan);
        // An unnumbered die without a tile may still be the rent die that this device's player is
        // waiting for.
        if (utilityTileId < 0 && rollSeq < 0 && seat.isThisPlayer)
            utilityTileId = seat.GetAwaitingUtilityRentTileId;
        // Only an unnumbered utility die skips this check; a roll with a number or without a
        // utility must pass it.
        if ((utilityTileId < 0 || rollSeq >= 0) && Driver.ShouldSuppressStaleReconnectBcast(rollSeq))
            return;

        // The jail marks are read before the next calls change the seat, so both judge the roll by
        // the same facts.
        var roll = new Roll(amount, rollSeq, utilityTileId, toss, plan, IsServerJailBreakDiceToss(seat, state), seat.awaitingPostJailMovementToss);
        TakeOverWhatComesWith(roll, seat);
        Show(roll, seat);
    }

    /// <param name="UtilityTileId">The utility whose rent it decides; -1 for a roll that moves or frees.</param>
    readonly record struct Roll(int Amount, int RollSeq, int UtilityTileId, AuthoritativeTossFromServer? Toss, AuthoritativeLandingPlan? Plan,
        bool IsJailEscape, bool IsFirstAfterJail);

    static void TakeOverWhatComesWith(Roll roll, Player seat)
    {
        // Rolls around jail leave the plan alone here, because Show decides for them whether it is
        // taken over.
        if (roll is { Plan: { } plan, IsJailEscape: false, IsFirstAfterJail: false })
            seat.SetAuthoritativeLandingPlan(plan);
        if (roll.Toss is not { } toss)
            return;
        if (toss.IsTurnCompleteAction)
            seat.ApplyServerTurnCompleteActionFlag(true, true);
        else if (seat is { isThisPlayer: true, serverTurnCompleteActionActive: false })
            seat.ApplyAuthoritativeRerollWindowFromServer(toss.RerollWindowSecondsRemaining, toss.RollSeq);
    }

    static void Show(Roll roll, Player seat)
    {
        var (amount, rollSeq, tileId, toss, plan, _, _) = roll;
        // Take this device's seat with its walk committed and humanResumedFromAutoModeExit unset.
        // With tile -1 the roll counts as shown, so only its side effects are merged; with tile 12
        // it is a utility rent in flight, and the die still has to play.
        var isUtilityRentInFlight = tileId >= 0 && (seat.IsAwaitingUtilityRentToss || seat.pawnMoveCommittedThisRoll);
        var wasShown = seat is { isThisPlayer: true, humanResumedFromAutoModeExit: false } && !isUtilityRentInFlight
            && (seat.pawnMoveCommittedThisRoll || seat.predictiveDiceAppliedFrom2200 || seat.predictiveJailBreakDiceApplied);

        // The order of the branches matters: an awaited reroll is applied as a toss of its own
        // even if earlier dice were already shown.
        if (seat is { isThisPlayer: true, awaitingServerRerollDice: true } && toss is not null)
        {
            seat.ApplyAuthoritativeTossFromServer(toss);
        }
        else if (wasShown)
        {
            if (toss is not null)
                seat.MergeAuthoritativeTossSideEffectsFromServer(toss, !seat.jailBreakEscapeTossPending);
            else if (plan is not null && !seat.jailBreakEscapeTossPending)
                seat.SetAuthoritativeLandingPlan(plan);
        }
        else if (roll.IsJailEscape)
        {
            if (toss is not null)
                seat.MergeAuthoritativeTossSideEffectsFromServer(toss, false);
            seat.ApplyJailEscapeTossFromServer(amount);
        }
        else if (roll.IsFirstAfterJail)
        {
            ShowFirstAfterJail(roll, seat);
        }
        else if ((tileId >= 0 && (rollSeq < 0 || isUtilityRentInFlight)) || seat.TryAdvanceAuthoritativeRollSeq(rollSeq))
        {
            // A utility die that is unnumbered or in flight gets here without touching the
            // sequence number; any other roll plays only if TryAdvanceAuthoritativeRollSeq accepts
            // its number.
            if (toss is { IsReroll: true })
                seat.TellReroll();
            seat.TossDice(amount, serverMessage: true, tileId);
        }
    }

    static void ShowFirstAfterJail(Roll roll, Player seat)
    {
        var (amount, rollSeq, tileId, toss, plan, _, _) = roll;
        // The manual way is tried only if the first declines; if both do, the code below merely
        // stores what came with the roll.
        if (seat.TryApplyServerPostJailMovementToss(amount, rollSeq, toss, tileId)
            || seat.TryApplyManualPostJailMovementToss(amount, rollSeq, toss, tileId, plan))
            return;
        if (toss is not null)
            seat.MergeAuthoritativeTossSideEffectsFromServer(toss, false);
        else if (plan is not null)
            seat.SetAuthoritativeLandingPlan(plan);
    }

    /// <summary>A numbered roll that ends on a utility only leads there; the die for its rent comes later.</summary>
    static int ResolvePublicServiceRentTileId(IReadOnlyDictionary<string, string> state, int rollSeq, AuthoritativeLandingPlan? plan)
    {
        if (state.Int("publicServiceRentTileId") is >= 0 and var named)
            return named;
        // Landing on utility 12 gives 12 without a sequence number, but -1 with number 7 unless
        // the message names the tile.
        return rollSeq < 0 && plan is { HasLandingTile: true } && AuthoritativeLandingPlan.IsPublicServiceLandingType(plan.LandingTileType)
            ? plan.LandingTileId
            : -1;
    }

    static bool IsServerJailBreakDiceToss(Player seat, IReadOnlyDictionary<string, string> state)
    {
        var isSaidToBe = state.Flag("jailBreakAttempt", "jail_break_attempt")
            || "roll".Equals(state.Text("jailBreakAction", "jail_break_action"), StringComparison.OrdinalIgnoreCase);
        // The seat's own state counts before the message: a pending escape needs no mark, while
        // the mark alone counts only for a seat in jail.
        return !seat.awaitingPostJailMovementToss && (seat.jailBreakEscapeTossPending || seat.IsJailChanceRollActive || (seat.isInJail && isSaidToBe));
    }

    public void HandleMove(IReadOnlyDictionary<string, string> state)
    {
        Driver.CompleteSceneRejoinResumeBootstrap();
        if (!TryParseMoveAmount(state, out var steps))
            return;
        if (ResolvePlayer(state) is not { } seat)
        {
            Log.Warning("MatchOpcode", "BCAST 23 — could not resolve player (expected userId or legacy playerIndex)");
            return;
        }

        // Noted before the checks for repeats, so a suppressed walk counts too.
        seat.NoteServerWalk();
        var rollSeq = RollSeqOf(state);
        var allowDuplicate = state.Flag("allow_duplicate", "allowDuplicate");
        if (Driver.ShouldSuppressStaleReconnectBcast(rollSeq) || seat.ShouldSuppressDuplicateBcast23(rollSeq, allowDuplicate))
            return;
        var landingTileId = Math.Max(-1, AuthoritativeWireInt.Read(state, "landingTileId", "landing_tile_id"));
        seat.Move(steps, rollSeq, allowDuplicate, landingTileId,
            AuthoritativeMoveContract.ParseMoveSeq(state), AuthoritativeMoveContract.ParseMoveKind(state));
    }

    /// <summary>
    /// The first whole number counts: amount 4 gives 4 steps, and amount 0 beside steps 4 is
    /// refused.
    /// </summary>
    static bool TryParseMoveAmount(IReadOnlyDictionary<string, string> state, out int steps) => (steps = state.Int("amount", "steps") ?? 0) > 0;

    /// <summary>A walk as older messages tell it: how far, and by the global seat who.</summary>
    [Spare]
    public static bool TryParseMoveBcast(IReadOnlyDictionary<string, string> state, out int amount, out int globalSeat)
    {
        globalSeat = state.Int("playerIndex", "player_index") ?? -1;
        return TryParseMoveAmount(state, out amount) && globalSeat >= 0;
    }

    public void HandleResetTurnTimer(IReadOnlyDictionary<string, string> state) => SeatOf(state).ApplyTurnTimerResetFromNetwork();
}
