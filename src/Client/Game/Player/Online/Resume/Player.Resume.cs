using Phases = Brelta.Client.AutoModeExitResumePhases;

namespace Brelta.Client;

// The person takes up the own turn in its middle, after auto mode or a lost line. The server names the phase, and each phase
// opens its own prompt again. This file has those before the walk.
public partial class Player
{
    /// <summary>Begins the first turn after a reconnect.</summary>
    public void BeginTurnFromServerResume(AutoModeExitResume? reconnectResume)
    {
        ResetForServerTurn();
        ClearLocalDiceWalkRollSeqTracking();
        StopAwaitingRerollDice();
        if (reconnectResume is null || !ApplyTurnPhaseResume(reconnectResume))
            BootstrapTurnStartDiceFromServerResume();
        Driver.CompleteSceneRejoinResumeBootstrap();
        // The ring has begun anew, unless nobody is waited for.
        if (!playerTurnManager.IsPaused)
            BroadcastTurnTimerResetToPeers();
    }

    void BootstrapTurnStartDiceFromServerResume()
    {
        ResetOrchestratedTurnFlow();
        ExpectFirstStep();
        dice.ActiveDicePlace(true);
        OfferDieIfDue();
        ScheduleModeADicePromptRetries();
    }

    /// <summary>Takes up the running turn in the phase that a state of the match has named.</summary>
    public void ApplyTurnPhaseFromServer(AutoModeExitResume resume) => ApplyTurnPhaseResume(resume);

    public void ApplyAutoModeExitResume(AutoModeExitResume? resume)
    {
        if (resume is not null)
            ApplyTurnPhaseResume(resume);
        else if (IsOwnTurnToPlay)
            ApplyAutoModeExitResumeHeuristic();
    }

    /// <summary>False for a phase that doesn't exist, and outside the own turn.</summary>
    public bool ApplyTurnPhaseResume(AutoModeExitResume resume)
    {
        if (!IsOwnTurnToPlay)
            return false;
        TryApplyInferredAutoModeExitTurnPhase(resume);

        Trace($"Turn phase resume phase={resume.TurnPhase} amount={resume.Amount} landing={resume.LandingTileId} walk={resume.PawnWalkInProgress} pending={resume.PendingLandingAction}");
        Action<AutoModeExitResume>? takeUp = resume switch
        {
            _ when resume.IsInPhase(Phases.Dice) => ApplyAutoModeExitResumeDice,
            _ when resume.IsInPhase(Phases.PawnMove) => ApplyAutoModeExitResumePawnMove,
            // The answer is older than the arrest: the pawn goes on to jail, and nothing is left to choose in this turn.
            _ when (resume.IsInPhase(Phases.PawnAnimating) || resume.IsInPhase(Phases.Landing)) && IsArrestBehind(resume.ResolveWalkDestinationTileId()) => _ => PauseTurnTimer(),
            _ when resume.IsInPhase(Phases.PawnAnimating) => ApplyAutoModeExitResumePawnAnimating,
            _ when resume.IsInPhase(Phases.Landing) => ApplyAutoModeExitResumeLanding,
            _ when resume.IsInPhase(Phases.UtilityRent) => ApplyAutoModeExitResumeUtilityRent,
            _ when resume.IsInPhase(Phases.JailBreak) => ApplyAutoModeExitResumeJailBreak,
            _ => null,
        };
        if (takeUp is null)
            return false;
        EndReplay();
        takeUp(resume);
        return true;
    }

    static void TryApplyInferredAutoModeExitTurnPhase(AutoModeExitResume resume)
    {
        if (resume.HasExplicitPhase)
            return;
        resume.InferMissingTurnPhase();
        Trace($"Turn phase inferred phase={resume.TurnPhase} amount={resume.Amount} landing={resume.LandingTileId}");
    }

    void ApplyAutoModeExitResumeDice(AutoModeExitResume resume)
    {
        // The jail's die is still rolling here, and offers the next one itself.
        if (IsJailChanceRollActive && dice.IsRolling)
            return;
        if (isInJail)
        {
            ApplyAutoModeExitResumeJailBreak(resume);
            return;
        }

        ResetOrchestratedTurnFlow();
        if (IsRollOwedOutOfJail(resume))
            OwePostJailMovementToss();
        SetUnCompletedAction(() => TossDice());
        AskForDieAgain();
    }

    static bool IsRollOwedOutOfJail(AutoModeExitResume resume) => !resume.InJail && resume.ServerTurnPhase.Mentions("AwaitingDiceRoll");

    void AskForDieAgain()
    {
        RenewTurnStartDicePrompt();
        ReopenOwnPartOfTurn();
        dice.ActiveDicePlace(true);
        ResumeTurnTimer();
        RequestModeADicePrompt();
        ScheduleModeADicePromptRetries();
    }

    /// <summary>Takes up a turn in jail. In every such turn it is the tap on the die that opens the choice.</summary>
    void ApplyAutoModeExitResumeJailBreak(AutoModeExitResume? resume)
    {
        if (resume is { JailTurn: >= 0 })
            SetAuthoritativeJailTurn(resume.JailTurn);
        ClearSkipLanding();
        UnsetRerollWindow();
        ResetJailEscape();
        var rolls = resume is not null
            && (resume.JailBreakAttempt || resume.JailBreakAction.IsNamed("roll") || (resume.JailTurn is 0 or 1 && string.IsNullOrEmpty(resume.JailBreakAction)));
        SetUnCompletedAction(rolls ? () => BreakWithChance() : ShowBreakJail);
        if (!rolls)
            PrepareInteractiveLandingPanelTurnTimer();
        AskForDieAgain();
    }

    void ApplyAutoModeExitResumePawnMove(AutoModeExitResume resume)
    {
        if (ShouldResumePostJailMovementDiceInsteadOfPawnWalk(resume))
            ApplyAutoModeExitResumeDice(resume);
        else
            EnsurePawnAtServerTileBeforePhaseAction(resume.PawnFromTileId >= 0 ? resume.PawnFromTileId : resume.PawnTileId, () => ContinueAutoModeExitResumePawnMove(resume));
    }

    bool ShouldResumePostJailMovementDiceInsteadOfPawnWalk(AutoModeExitResume resume) =>
        IsRollOwedOutOfJail(resume) || (!resume.InJail && awaitingPostJailMovementToss && resume.Amount < 1);

    void ContinueAutoModeExitResumePawnMove(AutoModeExitResume resume)
    {
        if (isInJail || resume.Amount < 1)
        {
            ApplyAutoModeExitResumeHeuristic();
            return;
        }

        BeginNewRoll();
        UnsetRerollWindow();
        PrepareMovementDiceAfterHumanAutoModeExit();
        RestoreAuthoritativeRollSeqFromReconnect(resume.RollSeq);
        SetAuthoritativeLandingPlan(PlanOf(resume, pawnWalkStillExpected: true));
        ApplyAuthoritativeRerollWindowFromServer(resume.RerollWindowSecondsRemaining, NoRoll);
        ResumeTurnTimer();
        // A die that is still rolling goes on from here when it lies.
        if (dice.IsRolling)
            return;
        dice.ShowFace(resume.Amount);
        EnterAwaitingPawnMoveAfterDice(resume.Amount);
    }

    void PrepareMovementDiceAfterHumanAutoModeExit()
    {
        TakeTurnBackFromServer();
        CompletePostJailMovementTossFromServer();
        MarkMovementRollMade();
    }

    static AuthoritativeLandingPlan? PlanOf(AutoModeExitResume resume, bool pawnWalkStillExpected)
    {
        var plan = resume.LandingPlan ?? (resume.LandingTileId < 0
            ? null
            : new() { LandingTileId = resume.LandingTileId, PawnFromTileId = resume.PawnFromTileId, LandingTileType = resume.LandingTileType });
        plan?.AwaitPawnMove = pawnWalkStillExpected;
        return plan;
    }

    /// <summary>Takes up the turn when the server named no phase, or not the tiles that it needs.</summary>
    void ApplyAutoModeExitResumeHeuristic()
    {
        if (isInJail)
        {
            ApplyAutoModeExitResumeJailBreak(null);
            return;
        }

        ResumeTurnTimer();
        if (awaitingPublicServiceRentDice && board.GetTileById(publicServiceRentTileId)?.IsTileOwnedByOpponentOf(this) == true)
        {
            ActivateDiceForPublicServiceRent(publicServiceRentTileId, awaitingUtilityRentAfterPanelPay);
            return;
        }

        ClearUtilityRentWaits();
        if (HasPendingMidTurnPawnWalk)
            RestorePawnMoveReadyAfterSideAction();
        else if (ShouldOpenDiceTrayAfterAutoModeExitHeuristic)
            OfferDieIfDue();
    }

    bool ShouldOpenDiceTrayAfterAutoModeExitHeuristic => !HasSetOff && !IsAwaitingChanceCardChoice && dice.LastValue < 1;
}
