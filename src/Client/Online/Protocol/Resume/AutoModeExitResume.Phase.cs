/*
 * Settles the phase in which a turn is taken up again. NormalizePhase maps the name that came with
 * the message; where there is none, one of the two inferring methods derives it, the first with
 * the raw state at hand, the second from the fields alone. SanitizeHumanControl needs the fields
 * filled and the phase settled. It fits the flags to that phase and lastly lets
 * CorrectStaleTurnPhaseForHumanResume replace it where other facts contradict it.
 */
using Phases = Brelta.Client.AutoModeExitResumePhases;

namespace Brelta.Client;

// Finding the phase: under its other names, from the facts when none is named, and put right where it has gone stale.
public sealed partial class AutoModeExitResume
{
    /// <summary>
    /// AwaitPawnMove is true by default and proves nothing alone, so a roll and a known landing
    /// tile must back it up.
    /// </summary>
    bool AwaitsItsWalk => Amount >= 1 && AwaitPawnMove && (LandingTileId >= 0 || LandingPlan is { HasLandingTile: true });

    /// <summary>
    /// Matching ignores case and outer spaces, but an unknown name is returned in its own case. A
    /// blank one gives null, which HasExplicitPhase counts as no phase.
    /// </summary>
    public static string? NormalizePhase(string? phase) => phase?.Trim().ToLowerInvariant() switch
    {
        null or "" => null,
        "pawn_move" or "awaitpawnmove" => Phases.PawnMove,
        "pawn_animating" or "waitforpawnland" => Phases.PawnAnimating,
        "utility_rent" => Phases.UtilityRent,
        "jail_break" => Phases.JailBreak,
        "awaitingdice" => Phases.Dice,
        _ => phase.Trim(),
    };

    bool HasMidTurnReconnectSignals(IReadOnlyDictionary<string, string> state) =>
        PawnWalkInProgress || PawnAnimating || PawnMoveCommitted || state.Flag("reconnectPendingActivation", "reconnect_pending_activation")
        || AwaitingUtilityDice || PublicServiceRentTileId >= 0 || ChanceAwaitingAccept || !string.IsNullOrEmpty(JailBreakAction) || InJail
        || AwaitsItsWalk;

    /// <summary>
    /// The order of the tests is the precedence, as several facts can hold at once.
    /// </summary>
    string InferTurnPhaseFromLegacyReconnectKeys(IReadOnlyDictionary<string, string> state)
    {
        if (InJail)
            return Phases.JailBreak;
        if (ChanceAwaitingAccept)
            return Phases.Landing;
        // A utility tile alone means that the dice are still to be tossed, unless the action is
        // payRent. AwaitingUtilityDice overrules even that.
        if (AwaitingUtilityDice || (PublicServiceRentTileId >= 0 && !UtilityRentAction.IsNamed("payRent")))
            return Phases.UtilityRent;
        // Rent with known utility dice means the toss is over and only the payment is left.
        if (PawnMoveCommitted || (PendingLandingAction.IsNamed("rent") && UtilityDiceKnown >= 1 && IsUtilityLandingType(LandingTileType)))
            return Phases.Landing;
        if (PawnWalkInProgress && RequiresLandingUiAfterWalk())
            return OpenStep;
        if (PawnAnimating)
            return Phases.PawnAnimating;
        return state.Flag("reconnectPendingActivation") || AwaitsItsWalk ? Phases.PawnMove : Phases.Dice;
    }

    string OpenStep => ShouldTossUtilityDice() ? Phases.UtilityRent : Phases.Landing;

    /// <summary>
    /// Leaves a phase that is already there alone. Here a landing with something to decide is
    /// enough, without a walk in progress.
    /// </summary>
    public void InferMissingTurnPhase()
    {
        if (HasExplicitPhase)
            return;
        TurnPhase = InJail ? Phases.JailBreak
            : ChanceAwaitingAccept ? Phases.Landing
            : PawnMoveCommitted || RequiresLandingUiAfterWalk() ? OpenStep
            : PawnAnimating ? Phases.PawnAnimating
            : AwaitsItsWalk ? Phases.PawnMove
            : Phases.Dice;
    }

    /// <summary>Hands the rest of the turn to the person, also where the server had begun to finish it.</summary>
    public static void SanitizeHumanControl(AutoModeExitResume resume)
    {
        resume.IsTurnCompleteAction = false;
        resume.LandingPlan?.IsTurnCompleteAction = false;
        if (resume.IsInPhase(Phases.PawnAnimating))
        {
            resume.PawnAnimating = true;
            resume.AwaitTap(false);
            // A walk is only assumed while it isn't committed and some destination tile is known;
            // a flag that is already set stays.
            resume.PawnWalkInProgress |= !resume.PawnMoveCommitted && resume.ResolveWalkDestinationTileId() >= 0;
        }
        else if (resume.IsInPhase(Phases.PawnMove))
        {
            resume.AwaitTap(true);
        }

        resume.CorrectStaleTurnPhaseForHumanResume();
    }

    void CorrectStaleTurnPhaseForHumanResume()
    {
        if (IsInPhase(Phases.PawnAnimating) && RequiresLandingUiAfterWalk())
        {
            // The walk stays marked unless it was committed, so IsWalkInProgress still tells that
            // the pawn has to arrive before this step.
            TurnPhase = OpenStep;
            PawnAnimating = false;
            PawnWalkInProgress |= !PawnMoveCommitted;
            Log.Info(MatchOpcodeDebugLog.Tag, $"Corrected stale pawnAnimating → {TurnPhase} landing={LandingTileId} pending={PendingLandingAction}");
        }
        else if (IsInPhase(Phases.PawnMove) && !InJail && ServerTurnPhase.Mentions("AwaitingDiceRoll"))
        {
            // The server still waits for the roll, so an amount at hand can't belong to it and is
            // reset to unknown.
            TurnPhase = Phases.Dice;
            Amount = -1;
            AwaitTap(false);
        }
        else if (IsInPhase(Phases.PawnMove) && ShouldTossUtilityDice())
        {
            TurnPhase = Phases.UtilityRent;
            AwaitPawnMove = false;
        }
    }

    /// <summary>
    /// The landing plan has a copy of this flag, and both must agree.
    /// </summary>
    void AwaitTap(bool awaits)
    {
        AwaitPawnMove = awaits;
        LandingPlan?.AwaitPawnMove = awaits;
    }
}
