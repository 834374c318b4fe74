namespace Brelta.Client;

// The seat's clock, and what happens when it runs out.
public partial class Player
{
    /// <summary>The landing is settled without asking: the time for this turn is over.</summary>
    bool skipInteractiveLandingFromTurnTimeout;

    public bool SkipInteractiveLandingFromTurnTimeout => skipInteractiveLandingFromTurnTimeout;

    /// <summary>
    /// The time is over. The turn ends at once, and what was pending completes by itself while the next turn waits
    /// for it. Bots act in their own time, and a newcomer in the tutorial has all the time in the world.
    /// </summary>
    public void DoUnCompletedAction()
    {
        if (isOnline)
        {
            OnServerTurnTimeOver();
            return;
        }

        if (isTutorial || !isPlayablePlayer)
            return;
        var pending = uncompletedAction;
        var rolled = dice.LastValue;
        skipInteractiveLandingFromTurnTimeout = true;
        EndMyTurn();
        // The pawn still has to walk what was rolled.
        dice.LastValue = rolled;
        if (!isMoving)
            pending?.Invoke();
    }

    public void ApplyTurnTimeoutLandingFromServer(bool fromTurnTimeout) => skipInteractiveLandingFromTurnTimeout |= fromTurnTimeout;

    void ClearSkipLanding() => skipInteractiveLandingFromTurnTimeout = false;

    /// <summary>Who starts the walk by hand also decides its landing.</summary>
    void ClearStaleSkipLandingForNormalHumanMove() => skipInteractiveLandingFromTurnTimeout &= isAutoPlayActive;

    public bool HasTurnTimeAtLeast(float seconds) => playerTurnManager.HasTurnTimeAtLeast(seconds);

    [Spare]
    public float TurnWarningSeconds => playerTurnManager.warningTime;

    /// <summary>Gives the seat its full time again, unless an auction holds the clock.</summary>
    public void ResetTurnTimer(bool serverMessage = false)
    {
        if (IsTurnTimerFrozen)
        {
            playerTurnManager.PauseTimer();
            return;
        }

        playerTurnManager.ResetTimer();
        if (!serverMessage)
            BroadcastTurnTimerResetToPeers();
    }

    public void PauseTurnTimer() => playerTurnManager.PauseTimer();

    public void ResumeTurnTimer()
    {
        if (!IsTurnTimerFrozen)
            playerTurnManager.ResumeTimer();
    }

    bool IsTurnTimerFrozen => Manager?.auctionManager.Live()?.ShouldFreezeTurnTimerFor(this) ?? false;

    /// <summary>A decision is about to be asked of the person: it gets the time of a whole turn.</summary>
    public void PrepareInteractiveLandingPanelTurnTimer()
    {
        if (!isPlayablePlayer || !IsMyTurn)
            return;
        ClearPawnMoveReadyAfterLanding();
        board.DismissTileDetailPanelsIfOpen();
        if (!playerTurnManager.IsTurnRunning)
        {
            playerTurnManager.ActiveTurn(true);
            SetTurnNameHighlight(true);
        }

        ResetTurnTimer();
    }

    public void StopTurnTimeoutWarning()
    {
        playerTurnManager.StopTimeoutWarning();
        if (IsMyTurn)
            SetTurnNameHighlight(false);
    }
}
