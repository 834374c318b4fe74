namespace Brelta.Client;

// A turn that the server runs: it begins and ends with the server's word, and when its time is over the server plays the rest.
public partial class Player
{
    /// <summary>The server plays the rest of this turn; nothing is left to choose.</summary>
    public bool serverTurnCompleteActionActive;

    /// <summary>The seat has done its part and waits for the server to end the turn.</summary>
    public bool isUcompletedActionCalled;

    /// <summary>How many turns in a row the person has let run out.</summary>
    [Spare]
    public int missedTurnCount;

    bool missedTurnThisRound;

    void StartServerTurn()
    {
        ResetForServerTurn();
        ResetRolls();
        ResetJailEscape();
        moveSession.ResetForStartTurn();
        ClearPredictedBuyPending();
        if (!IsAwaitingChanceCardChoice)
        {
            ClearResolvedChancePreview();
            ClearAuthoritativeLandingPlan();
        }

        dice.ActiveDicePlace(true);
        if (isPlayablePlayer)
            CallToTurn();
        if (Driver.SuppressLocalTurnBootstrap)
            return;
        ExpectFirstStep();
        if (!isPlayablePlayer)
            return;
        if (isAutoPlayActive)
        {
            QueueAutoControlledTurn();
            return;
        }

        RequestModeADicePrompt();
        ScheduleModeADicePromptRetries();
    }

    /// <summary>What a new turn and one that is taken up again have in common.</summary>
    void ResetForServerTurn()
    {
        isUcompletedActionCalled = missedTurnThisRound = hasAnsweredLanding = false;
        TakeTurnBackFromServer();
        RenewTurnStartDicePrompt();
        ForgetAutoModeExit();
        EndReplay();
        ClearAuthoritativeEconomyFxDedupe();
        ClearAuthoritativeUtilityRentPresentationState();
        ForgetChanceWalk();
        OpenTurn();
    }

    void ExpectFirstStep() => SetUnCompletedAction(isInJail ? null : () => TossDice());

    /// <summary>Nothing is left to do here. The turn itself ends when the server starts the next.</summary>
    void FinishOwnPartOfTurn()
    {
        isUcompletedActionCalled = true;
        ClearUtilityRentWaits();
        ClearModeADicePromptRequest();
    }

    void ReopenOwnPartOfTurn() => isUcompletedActionCalled = false;

    void OnServerTurnEnded()
    {
        ClearModeADicePromptRequest();
        ClearAuthoritativeRerollUiState();
        ClearMidTurnPawnWalkLatch();
        ClearUtilityRentWaits();
        // Left open, they would be waited for in the next turn, and a utility's die would price the next visit.
        ClearChanceAcceptPendingState();
        pawn.finalTile?.ClearPendingUtilityDiceRoll();
        FinalizeMissedTurnTracking();
    }

    /// <summary>A turn counts once, however often its clock runs out.</summary>
    public void RegisterMissedTurn()
    {
        if (!IsOwnOnlineSeat || missedTurnThisRound)
            return;
        missedTurnThisRound = true;
        missedTurnCount++;
    }

    void FinalizeMissedTurnTracking()
    {
        if (!missedTurnThisRound)
            missedTurnCount = 0;
        missedTurnThisRound = false;
    }

    void ForgiveMissedTurns() => missedTurnCount = 0;

    /// <summary>
    /// Called when the time is over. By itself the device only rolls a utility's die that it offered, and takes a card that
    /// it shows.
    /// </summary>
    void OnServerTurnTimeOver()
    {
        if (!IsOwnOnlineSeat)
            return;
        if (isServerAutoModeActive || skipInteractiveLandingFromTurnTimeout || serverTurnCompleteActionActive || authoritativePawnAnimatingPhase || !IsMyTurn)
            return;
        if (Driver.isReconnecting || Driver.isDisconnected)
        {
            isUcompletedActionCalled = true;
        }
        else if (awaitingPublicServiceRentDice && ShouldSendGameplayRequestToServer)
        {
            RollOfferedUtilityDie();
        }
        else if (uncompletedAction is null)
        {
            LeaveLandingToServer();
        }
        else if (IsChancePanelOpen && TrySendOrchestratedChanceAccept())
        {
            CloseChancePanelIfPlayable();
        }
        else if (!HasPendingChanceLanding && (IsChancePanelOpen || !HasPinnedChancePreview))
        {
            ApplyTurnTimeoutLandingFromServer(true);
            ClearModeADicePromptRequest();
            CloseOwnPanels();
        }
    }

    void CloseOwnPanels()
    {
        if (isPlayablePlayer)
            GameUICache.CloseGameplayPanels();
    }

    /// <param name="forceFromServerToss">Else a walk that the person is about to start goes first.</param>
    public void ApplyServerTurnCompleteActionFlag(bool active, bool forceFromServerToss)
    {
        if (active && ((!forceFromServerToss && HasWalkToStart) || (isThisPlayer && humanResumedFromAutoModeExit)))
            return;
        serverTurnCompleteActionActive = active;
        if (active)
            ExpectPawnMoveStart(false);
    }

    void LeaveRestOfTurnToServer()
    {
        serverTurnCompleteActionActive = true;
        ApplyTurnTimeoutLandingFromServer(true);
    }

    /// <summary>What is left of the turn is the person's to decide, even after a time-out.</summary>
    void TakeTurnBackFromServer()
    {
        serverTurnCompleteActionActive = false;
        ClearSkipLanding();
    }

    /// <summary>Starts the clock again, here and, with its message, on the other devices.</summary>
    public void MirrorTurnTimerFromServer(bool broadcastToPeers)
    {
        if (isOnline && IsMyTurn)
            ResetTurnTimer(serverMessage: !broadcastToPeers);
    }

    void BroadcastTurnTimerResetToPeers()
    {
        if (IsOwnOnlineSeat)
            TrySetState(OpCodes.ResetTurnTimer, MatchDataJson.ResetTurnTimer(GetThisPlayerUserId));
    }

    public void ApplyTurnTimerResetFromNetwork()
    {
        if (!isThisPlayer)
            playerTurnManager.ResetTimer();
    }
}
