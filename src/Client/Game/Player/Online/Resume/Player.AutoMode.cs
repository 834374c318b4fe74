namespace Brelta.Client;

// The server plays for a person who has let turns run out. Any press in the window asks for the seat back.
public partial class Player
{
    const double AutoModeExitPendingRetrySeconds = 4;

    /// <summary>The server plays the seat for a person who is away.</summary>
    public bool isServerAutoModeActive;

    /// <summary>The person has taken this turn back, also where the server had begun to finish it.</summary>
    public bool humanResumedFromAutoModeExit;

    /// <summary>The server has said that it gives the seat back, and hasn't taken it since. It answers every request for that.</summary>
    public bool WasGivenBack { get; private set; }

    double? autoModeExitPendingSince;

    /// <summary>The seat was asked back, and the server hasn't answered.</summary>
    public bool isAutoModeExitPending => autoModeExitPendingSince is not null;

    bool ShouldSuppressHumanControlsForServerAutoMode => !humanResumedFromAutoModeExit && (isServerAutoModeActive || serverTurnCompleteActionActive);

    void ListenForPresses()
    {
        Host.Input.Touched -= OnPressAnywhere;
        if (isOnline && isThisPlayer)
            Host.Input.Touched += OnPressAnywhere;
    }

    protected override void OnDestroyed() => Host.Input.Touched -= OnPressAnywhere;

    void OnPressAnywhere()
    {
        if (isServerAutoModeActive)
            TryHandleAutoModeExitTouch();
        else if (CanTouchResumeTurn)
            TryResumeTurnFromTouch();
    }

    public void ApplyServerAutoModeFromSync(bool active)
    {
        if (!isOnline)
            return;
        autoModeExitPendingSince = null;
        isServerAutoModeActive = active;
        WasGivenBack &= !active;
        if (!isThisPlayer)
            return;
        if (isBroke)
        {
            ClearServerAutoModeUi();
        }
        else if (active)
        {
            humanResumedFromAutoModeExit = false;
            autoPlayBanner.Live()?.Show();
            SuppressLocalGameplayControlsForServerAutoMode();
        }
        else
        {
            autoPlayBanner.Live()?.Hide();
            RefreshPlayableControlsAfterAutoPlayExit();
        }
    }

    /// <summary>Takes the own controls away: no die, no pawn to tap and no reroll.</summary>
    public void SuppressLocalGameplayControlsForServerAutoMode()
    {
        ClearModeADicePromptRequest();
        ClearAuthoritativeRerollUiState();
    }

    public void ResetServerAutoModeSessionState()
    {
        autoModeExitPendingSince = null;
        isServerAutoModeActive = humanResumedFromAutoModeExit = false;
        EndReplay();
        autoPlayBanner.Live()?.Hide();
    }

    /// <summary>Ends auto mode here: nobody plays for the seat any more, neither the server nor this device.</summary>
    public void ClearServerAutoModeUi()
    {
        StopAutoPlay();
        ResetServerAutoModeSessionState();
    }

    /// <summary>A request without an answer is repeated only by a new press, and not at once.</summary>
    public void TryHandleAutoModeExitTouch()
    {
        Trace("leaving automode");
        if (Host.Clock.Real - autoModeExitPendingSince < AutoModeExitPendingRetrySeconds)
            return;
        autoModeExitPendingSince = null;
        Driver.TrySendAutoModeExitRequest(this);
    }

    public void MarkAutoModeExitPending() => autoModeExitPendingSince = Host.Clock.Real;

    public void OnServerAutoModeExitSuccess(AutoModeOperationResult? result = null)
    {
        ResetServerAutoModeSessionState();
        humanResumedFromAutoModeExit = WasGivenBack = true;
        SetUnCompletedAction(null);
        ForgiveMissedTurns();
        ReopenOwnPartOfTurn();
        ClearAutoModeGameplaySuppressionFlags();
        // The server's clock starts anew.
        if (IsOwnTurnToPlay)
            playerTurnManager.ActiveTurn(true);
        ApplyAutoModeExitResume(result?.resume);
    }

    void ForgetAutoModeExit() => humanResumedFromAutoModeExit = false;

    /// <summary>Forgets that the server had taken the turn over, and the rolls that were shown ahead of it.</summary>
    public void ClearAutoModeGameplaySuppressionFlags()
    {
        TakeTurnBackFromServer();
        EndPawnAnimatingPhase();
        ForgetPredictedJailDie();
        ClearStartTurnPreRoll();
    }

    public void OnServerAutoModeExitFailed(string? error)
    {
        autoModeExitPendingSince = null;
        if (isThisPlayer && !string.IsNullOrEmpty(error))
            ErrorHandler.Instance?.TypeError(error);
    }

    bool CanTouchResumeTurn => IsOwnTurnToPlay && !isMoving && !dice.IsRolling && !awaitingServerRerollDice && !IsAwaitingChanceMoveWalk
        && !IsAwaitingChanceCardChoice && !board.HasInteractiveLandingPanelsOpen && !board.HasTileDetailPanelsOpen;

    void TryResumeTurnFromTouch()
    {
        ResumeTurnTimer();
        RefreshPlayableControlsAfterAutoPlayExit();
    }

    /// <summary>Offers the pawn or the die again, whichever is due.</summary>
    public void RefreshPlayableControlsAfterAutoPlayExit()
    {
        if (IsPawnReadyForTap)
            RestorePawnMoveReadyAfterSideAction();
        else
            TryRefreshModeADicePrompt();
    }
}
