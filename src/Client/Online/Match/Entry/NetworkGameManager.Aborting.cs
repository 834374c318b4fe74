namespace Brelta.Client;

// The way into a match can be called off at any step: by the player, by the server, or by a lost line.
public sealed partial class NetworkGameManager
{
    static readonly LoadingSource[] entryLoadings =
        [LoadingSource.MatchRejoinPending, LoadingSource.GameReconnect, LoadingSource.GameStartInReconnect, LoadingSource.GameStart, LoadingSource.Panel];

    bool matchmakingCancelledByUser;

    /// <summary>The last match turned out to be over. Late messages of it must not start it again.</summary>
    bool blockMatchEntryUntilFreshMatchmaking;

    /// <summary>The search was called off because the game was paused or the line was lost.</summary>
    public bool MatchmakingAbortedByBackground { get; private set; }

    /// <summary>The line was lost among friends, in a search or at the start of a match, and the player has still to learn what became of it.</summary>
    bool wasSearchLost;

    public bool IsMatchFoundFlowAborted => blockMatchEntryUntilFreshMatchmaking || MatchmakingAbortedByBackground || matchmakingCancelledByUser;

    /// <summary>A match that needs nobody else is never called off from outside.</summary>
    public bool ShouldAbortMatchFoundTransition => IsMatchFoundFlowAborted && !IsLocalOfflineMatchEntryInProgress;

    bool ShouldAbortMatchEntry(string context)
    {
        if (!ShouldAbortMatchFoundTransition)
            return false;
        var reason = matchmakingCancelledByUser ? "user cancelled" : "blocked until fresh matchmaking";
        MatchmakingDebugLog.Warn($"Match entry aborted ({context}) — {reason} | {DescribeMatchmakingState()}");
        return true;
    }

    public void BlockMatchEntryUntilFreshMatchmaking() => blockMatchEntryUntilFreshMatchmaking = true;

    public void AllowMatchEntryFromFreshMatchmaking() => blockMatchEntryUntilFreshMatchmaking = false;

    public void ClearMatchmakingBackgroundAbort()
    {
        MatchmakingAbortedByBackground = matchmakingCancelledByUser = false;
        ForgetBackgroundLeave();
    }

    public void ClearBackgroundAbortForHomeReconnect()
    {
        ClearMatchmakingBackgroundAbort();
        AllowMatchEntryFromFreshMatchmaking();
    }

    /// <summary>Ends a search or an entry that the player or the server has given up.</summary>
    /// <param name="duration">For how many seconds the lobby had searched.</param>
    public void ResetMatchmaking(string resetCause, bool closeMatchmaking, int duration = 0)
    {
        LogMatchmaking($"ResetMatchmaking cause={resetCause} close={closeMatchmaking} duration={duration}");
        if (MatchmakingAbortedByBackground)
        {
            MatchmakingDebugLog.Warn("ResetMatchmaking skipped — already aborted by background");
            return;
        }

        matchmakingCancelledByUser = true;
        StopJoining();
        CancelMatchmakingFallbackTimeout();
        CancelFreshMatchOpcode0Timeout();
        CloseMatchEntryPopupsBestEffort(closeMatchmaking);
        HideMatchEntryLoadingsBestEffort();
        LeaveJoinedMatchBestEffortForUserCancel();
        if (HasMatch)
            ClearMatchmakingOnlyState();
        else
            ClearData();
        MatchFoundTransitionRunner.RequestAbort();
        partyService?.LeaveMatchmaking();
        AnalyticsManager.Instance?.LogMatchmakingCancel(resetCause, duration, gameState.gameMode);
        ClearMatchmaking(closeMatchmaking);
        RequestDisconnectErrorUiIfSocketDown();
    }

    /// <summary>What was asked for fails before the game hears that the line is lost.</summary>
    void EndFailedSearch(string cause)
    {
        if (OpenSocket is null)
            AbortMatchmakingSessionForDisconnect(cause);
        else
            ResetMatchmaking(cause, closeMatchmaking: true);
    }

    /// <summary>
    /// Called when somebody didn't turn up for the match. Who came alone searches on without a word, as long as the lobby shows it;
    /// friends are told, and led home.
    /// </summary>
    void HandleMatchAbortedBeforeStart()
    {
        if (InGame || partyService?.EndWithoutMatch() == true)
            return;
        var mode = gameState.gameMode;
        ResetMatchmaking("match aborted before start — re-queueing", closeMatchmaking: false);
        Host.Current.Post(() =>
        {
            LogMatchmaking($"StartMatchmakingAfterAbort mode={mode}");
            if (Lobby is { } lobby)
                lobby.RestartMatchmakingAfterAbort(mode);
            else
                MatchmakingDebugLog.Warn("StartMatchmakingAfterAbort skipped — popup already closed");
        });
    }

    public void AbortMatchmakingSessionForDisconnect(string reason)
    {
        LogMatchmaking($"AbortForDisconnect reason={reason}");
        if (IsLocalOfflineMatchEntryInProgress)
        {
            LogMatchmaking("AbortForDisconnect skipped — local offline entry in progress");
            ClearBackgroundAbortForHomeReconnect();
            return;
        }

        var isSearchLost = InMatchmaking || IsEnteringMatch || Lobby is { IsMatchmakingActive: true } || partyService is { HasCompany: true };
        MatchmakingAbortedByBackground = true;
        InterruptMatchFoundFlowForBackground(reason);
        // After the way home, which takes it for a return from a match that the player has seen.
        if (isSearchLost)
            NoteLostSearch();
    }

    void NoteLostSearch()
    {
        wasSearchLost = true;
        connectionService?.NotifySearchLost();
        // What an earlier match has kept from the player doesn't count for this one.
        connectionService?.ClearStaleMatchEndedErrorSuppressionOnHome();
        showStaleMatchEndedError = true;
    }

    public void InterruptMatchFoundFlowForBackground(string reason)
    {
        LogMatchmaking($"InterruptMatchFoundFlow reason={reason}");
        ClearMatchmakingOnlyState();
        StopJoining();
        CancelMatchmakingFallbackTimeout();
        CloseMatchEntryPopupsBestEffort(closeMatchmakingPopup: true);
        MatchFoundTransitionRunner.RequestAbort();
        partyService?.LeaveMatchmakingBestEffort();
        AnalyticsManager.Instance?.LogMatchmakingCancel(reason, 0, gameState.gameMode);
        HideMatchEntryLoadingsBestEffort();
        ReturnToHomeIfMatchEntryAbortedBestEffort();
        RequestDisconnectErrorUiIfSocketDown();
    }

    void CloseMatchEntryPopupsBestEffort(bool closeMatchmakingPopup)
    {
        if (closeMatchmakingPopup)
        {
            CloseLobby();
            if (MatchmakingAbortedByBackground || InMatchmaking || matchFoundOrJoining)
                RequestDisconnectErrorUiIfSocketDown();
        }

        // A door that moves is taken away by whoever moves it.
        if (!MatchFoundTransitionRunner.IsRunning)
            ClientCoordinator.Instance?.ClosePopup<MatchFound_SlapDoorPopup>();
        connection?.AbortMatchFoundWait();
    }

    public static void HideMatchEntryLoadingsBestEffort()
    {
        foreach (var source in entryLoadings)
            LoadingPopup.Instance?.Hide(source, hideWithDelay: false);
    }

    /// <summary>Leads home when the table was laid behind the door, and the match never began.</summary>
    void ReturnToHomeIfMatchEntryAbortedBestEffort()
    {
        if (ClientCoordinator.IsInGameScene && !InGame && !GameUICache.IsSceneUnloadInProgress)
            GameUIMatchServices.LeaveTo(ClientCoordinator.HomeSceneName);
    }

    void RequestDisconnectErrorUiIfSocketDown()
    {
        if (!ShouldSuppressDisconnectErrorUi && OpenSocket is null)
            connectionService?.RequestHomeDisconnectErrorUi();
    }
}
