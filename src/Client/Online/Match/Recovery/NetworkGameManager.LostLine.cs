namespace Brelta.Client;

// The socket is lost in a match. ConnectionService brings a new one, by itself or when the player asks, which joins the match again.
public sealed partial class NetworkGameManager
{
    const int JoinMatchReconnectTimeoutSeconds = 25;

    public bool isDisconnected { get; private set; }

    /// <summary>Without a line, such a match stands still. Every other is played on, or over.</summary>
    bool PlaysByTheServer => InGame && !GameEnded && !IsOfflineGameMode(gameState.gameMode) && !gameState.gameMode.IsFakeOnline;

    void MarkLineLost()
    {
        isDisconnected = true;
        StopAwaitingSpendAnswers();
    }

    void MarkLineBack() => isDisconnected = false;

    void SocketClosed(string reason)
    {
        if (Data.connectionState == ConnectionState.Online)
            MarkLocalDisconnectedForInGameReconnect();
    }

    void MarkLocalDisconnectedForInGameReconnect()
    {
        if (!PlaysByTheServer)
            return;
        ResignAsAdmin();
        PrepareForInGameConnectionRetry();
        Manager?.auctionManager?.HandleAdminStatusChanged();
    }

    /// <summary>A return that was under way is over, and none of its limits may strike the next one.</summary>
    public void PrepareForInGameConnectionRetry()
    {
        if (!PlaysByTheServer)
            return;
        MarkLineLost();
        StopReconnecting();
        ParticipantOf(GetNakamaUserId)?.isReconnecting = true;
        ForgetSnapshotHandshake();
        CancelMatchOpcodeSilenceWatchdog();
    }

    public void OnReConnected()
    {
        if (!InGame)
            return;
        PrepareForInGameConnectionRetry();
        // A new socket only says that the player is online.
        Host.Run(() => SetPresence(gameState.gameMode));
        Host.Run(Reconnect);
    }

    async Task Reconnect()
    {
        // A match that only looks like an online one has nothing to join, and one that is over nothing to come back to.
        if (!isDisconnected || !HasMatch)
        {
            MarkLineBack();
            connectionService?.NotifyBack();
            connectionService?.ClearInGameReconnectLoadingState();
            await SpendStartGameMoneyIfDue();
            return;
        }

        // In this order, or the table would come to light for a moment.
        ShowInGameReconnectLoading();
        connectionService?.ClearInGameSocketReconnectLoadings();
        BeginReconnect();
        var mine = handshake;
        try
        {
            await ReportPlayerState(isInMatch: false);
            if (mine != handshake)
                return;
            var join = (connection ?? throw new FrameNotSentException("There is no connection.")).ReturnToMatch(currentMatchId);
            if (!await join.EndsWithin(JoinMatchReconnectTimeoutSeconds))
                throw new TimeoutException($"JoinMatch reconnect timed out after {JoinMatchReconnectTimeoutSeconds}s");
            await join;
            if (mine != handshake)
                return;
            MarkLineBack();
            TrySendReconnectSnapshotReady();
        }
        catch (Exception error)
        {
            Log.Warning(ReconnectTag, error.Message);
            if (mine == handshake)
                await GiveUpOnReconnect(error);
        }
    }

    async Task GiveUpOnReconnect(Exception error)
    {
        PrepareForInGameConnectionRetry();
        HideInGameReconnectLoading();
        if (error.Message.Contains("Match not found", StringComparison.Ordinal))
            await ForceEndMatch();
        else
            connectionService?.NotifyInGameMatchOpcodeSilence();
    }

    void ShowInGameReconnectLoading()
    {
        ClientCoordinator.Instance?.OpenLoadingPopup()?.Show(LoadingSource.GameReconnect);
        connectionService?.NotifyDisconnectLoadingShown();
    }

    void HideInGameReconnectLoading()
    {
        // Whoever has gone on pressing while the line was being mended means what was there before.
        if (ConnectionService.IsAnyDisconnectLoadingVisible)
            PressGuard.Distrust(Host.Current.Scenes.Root!);
        connectionService?.ClearAllInGameReconnectLoadings();
    }

    /// <summary>The session of whoever plays here is over, and the device has moved to another account. The match stays theirs.</summary>
    public Task LeaveForOtherPlayer()
    {
        TrySaveLocalStateOnPauseOrQuit();
        SuppressStaleMatchEndedError();
        return ForceEndMatch();
    }

    /// <summary>Leads home from a match that the server no longer has, and says so to whoever doesn't know it yet.</summary>
    async Task ForceEndMatch()
    {
        var matchId = currentMatchId;
        HideMatchEntryLoadingsBestEffort();
        await CleanupLocalMatchStateWithoutServerLeave();
        CloseMatchEntryPopupsBestEffort(closeMatchmakingPopup: true);
        Log.Info(Tag, "your last game endeddddddddddddddd");
        // Asked before the scene is left, since whoever comes home from a match usually knows how it ended.
        var isNews = ShouldShowStaleMatchEndedError;
        if (!ClientCoordinator.IsInHomeScene)
        {
            connectionService?.ClearInGameReconnectLoadingState();
            GameUIMatchServices.LeaveTo(ClientCoordinator.HomeSceneName);
        }
        else if (ClientCoordinator.Instance is { } coordinator && !coordinator.IsOpenPanel<HomePanel>().IsOpen)
        {
            await coordinator.OpenPanel<HomePanel>(keepLastPanel: false);
        }

        if (!isNews)
            return;
        connectionService?.ClearStaleMatchEndedErrorSuppressionOnHome();
        await WaitForHomePanelReadyAsync();
        RecentMatchInfo.NoteLeft(matchId);
        await ShowRecentMatchEndedErrorAndAckServerAsync(matchId);
    }

    Task CleanupLocalMatchStateWithoutServerLeave()
    {
        if (GameEnded)
            SuppressStaleMatchEndedError();
        var matchId = currentMatchId;
        ClearAfterLeaving();
        // After the clearing, which would take it back.
        BlockMatchEntryUntilFreshMatchmaking();
        return LeaveOnSocket(matchId, "LeaveMatch after terminal cleanup");
    }
}
