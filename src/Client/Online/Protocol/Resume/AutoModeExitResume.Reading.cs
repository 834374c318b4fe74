/*
 * Builds an AutoModeExitResume from what the server sent, by two entrances that share Read.
 * TryParseFromState takes a flat state, infers a phase where none is named and returns null if
 * there is no turn to resume. TryParse takes the JSON of an action result and leaves a missing
 * phase missing, which InferMissingTurnPhase can fill in later. Both call SanitizeHumanControl
 * last, because it acts on the phase and the fields that Read has set.
 */
namespace Brelta.Client;

public sealed partial class AutoModeExitResume
{
    /// <summary>From a start of turn or a state of the match; null when it tells of no turn under way.</summary>
    public static AutoModeExitResume? TryParseFromState(IReadOnlyDictionary<string, string>? state, string? rawJson = null)
    {
        if (state is not { Count: > 0 })
            return null;
        // The state's own landing plan goes before one from the raw JSON. Only here does a
        // predicted landing tile count as well, after the other two names.
        var resume = Read(state, AuthoritativeLandingPlan.TryParse(state) ?? AuthoritativeLandingPlan.TryParseFromActionResultJson(rawJson),
            state.Int("landingTileId", "landing_tile_id", "predictedLandingTileId"));
        if (state.Text("turnPhase", "turn_phase") is null)
        {
            // Without a named phase at least one sign of a turn under way is required; otherwise
            // the inference would end in the dice phase for any state.
            if (!resume.HasMidTurnReconnectSignals(state))
                return null;
            resume.TurnPhase = resume.InferTurnPhaseFromLegacyReconnectKeys(state);
        }

        SanitizeHumanControl(resume);
        // An inferred phase is never empty, so null comes only from a named one that
        // NormalizePhase found blank.
        return resume.HasExplicitPhase ? resume : null;
    }

    /// <summary>From the result of entering or leaving auto mode; it may have no phase.</summary>
    public static AutoModeExitResume? TryParse(string? rawJson)
    {
        if (Wire.TryParse(rawJson) is not { } root)
            return null;
        var state = FlatMessage.ScalarsOf(root);
        var resume = Read(state, AuthoritativeLandingPlan.TryParseFromActionResultJson(rawJson), state.Int("landingTileId", "landing_tile_id"));
        SanitizeHumanControl(resume);
        return resume;
    }

    /// <summary>
    /// Fills the fields from either spelling of each key, without judging whether they fit
    /// together. The phase may be null afterwards.
    /// </summary>
    static AutoModeExitResume Read(IReadOnlyDictionary<string, string> state, AuthoritativeLandingPlan? plan, int? namedLandingTileId)
    {
        // The plan's landing tile goes before the named one, and its tile type before that of the
        // state. A message that is silent about awaitPawnMove counts as waiting for the move.
        var resume = new AutoModeExitResume
        {
            TurnPhase = NormalizePhase(state.Text("turnPhase", "turn_phase")),
            Amount = Number("amount", "dice"),
            RollSeq = Number("rollSeq", "roll_seq"),
            RerollWindowSecondsRemaining = FlatMessage.ToFloat(state.Text("rerollWindowSecondsRemaining", "reroll_window_seconds_remaining")) ?? -1,
            AwaitPawnMove = state.Present("awaitPawnMove", "await_pawn_move") is not { } awaits || FlatMessage.IsTrue(awaits),
            LandingPlan = plan,
            LandingTileId = plan is { HasLandingTile: true } ? plan.LandingTileId : namedLandingTileId ?? -1,
            LandingTileType = plan?.LandingTileType ?? state.Text("landingTileType", "landing_tile_type"),
            AwaitingUtilityDice = state.Flag("awaitingUtilityDice", "awaiting_utility_dice"),
            PublicServiceRentTileId = Number("publicServiceRentTileId", "public_service_rent_tile_id"),
            PawnAnimating = state.Flag("pawnAnimating", "pawn_animating"),
            PawnWalkInProgress = state.Flag("pawnWalkInProgress", "pawn_walk_in_progress"),
            PawnMoveCommitted = state.Flag("pawnMoveCommitted", "pawn_move_committed"),
            PawnFromTileId = Number("pawnFromTileId", "pawn_from_tile_id"),
            PawnTileId = Number("pawnTileId", "pawn_tile_id"),
            UtilityRentAction = state.Text("utilityRentAction", "utility_rent_action"),
            PendingLandingAction = state.Text("pendingLandingAction", "pending_landing_action"),
            UtilityDiceKnown = Number("utilityDice", "utility_dice"),
            ChanceAwaitingAccept = state.Flag("chanceAwaitingAccept", "chance_awaiting_accept"),
            ChanceCardId = Number("chanceCardId", "chance_card_id"),
            ChanceAcceptOpCode = Number("chanceAcceptOpCode", "chance_accept_op_code"),
            JailBreakAction = state.Text("jailBreakAction", "jail_break_action"),
            JailTurn = Number("jailTurn", "jail_turn"),
            JailBreakAttempt = state.Flag("jailBreakAttempt", "jail_break_attempt"),
            InJail = state.Flag("inJail", "in_jail"),
            ServerTurnPhase = state.Text("serverTurnPhase", "server_turn_phase"),
        };
        // Anything below 1 is no roll. With no utilityDice in the message and 7 in the plan, the
        // result is 7, which lets the inference see that the toss is over.
        if (resume.UtilityDiceKnown < 1 && plan is { UtilityDice: > 0 })
            resume.UtilityDiceKnown = plan.UtilityDice;
        // If utility dice are awaited but no tile is named for them, the pawn's landing tile must
        // be the one, given a utility type: landing on 12 makes it 12. This has to follow the
        // choice of landing tile above.
        if (resume is { PublicServiceRentTileId: < 0, AwaitingUtilityDice: true } && IsUtilityLandingType(resume.LandingTileType))
            resume.PublicServiceRentTileId = resume.LandingTileId;
        return resume;

        // Gives -1 where no number is found, the same mark for unknown that the fields start with,
        // so tests such as >= 0 work for both.
        int Number(params ReadOnlySpan<string> keys) => FlatMessage.ToInt(state.Text(keys)) ?? -1;
    }
}
