using Nakama;

namespace Brelta.Client;

// Back into a match that ran on while the game was closed.
public sealed partial class NetworkGameManager
{
    const double SceneRejoinOpcode0TimeoutSeconds = 8;

    static readonly string[] wordsOfGoneMatch = ["not found", "does not exist", "ended", "finished"];

    /// <summary>The server's record didn't name the players, so its opening message is awaited once more.</summary>
    bool awaitingOpcode0SceneRejoin;

    Timer? sceneRejoinOpcode0Timeout;

    public bool IsAwaitingSceneRejoinBootstrap => awaitingOpcode0SceneRejoin || (isRejoined && !InGame && !gameSceneLoaded);

    /// <summary>
    /// Leads back into a match that still runs, or tells the player that it is over. Called after every connect at home,
    /// and when a search is refused; true when a match goes on.
    /// </summary>
    /// <param name="mayReturn">Else the player is only told.</param>
    public async Task<bool> CheckUnCompletedMatchAsync(bool mayReturn = true)
    {
        ClearLegacyLocalMatchData();
        var mine = session;
        // Without an answer, what the load has just learnt counts.
        var info = await Data.FetchGameInfo(forceFetch: true, showLoading: false) ?? Data.GetCachedGameInfo();
        // Without any, a save would be thrown away as not allowed. And the player may have begun something else by now.
        if (info is null || mine != session || IsPlayingOrSearching)
            return false;
        if (info.recentMatch is { HasMatchId: true, IsLeft: false } recent)
        {
            wasSearchLost = false;
            if (recent.IsFinishedState)
                await AcknowledgeEndedMatch(recent.matchId);
            return mayReturn && recent.ShouldAttemptRejoin && await HandleRejoinFromRecentMatchAsync(recent);
        }

        if (info.recentMatch is { IsLeft: true } left)
            await ClearRecentMatchQuietlyAsync(left.matchId);
        else if (mayReturn && await TryResumeFakeOnlineMatch())
            return true;
        if (wasSearchLost)
            await TellOfLostSearch();
        else if (partyService is not null)
            await partyService.FollowMissedLeader();
        return false;
    }

    async Task TellOfLostSearch()
    {
        await WaitForHomePanelReadyAsync();
        // The line may be lost again by now, and once more on the way back.
        if (!wasSearchLost || OpenSocket is null || partyService is null)
            return;
        var isBack = await partyService.Return();
        wasSearchLost = OpenSocket is null;
        if (!isBack && !wasSearchLost)
            await partyService.ShowError(LocalizationManager.Get("matchmaking.match_not_made"));
    }

    Task AcknowledgeEndedMatch(string? matchId)
    {
        Data.RereadPlayer();
        BlockMatchEntryUntilFreshMatchmaking();
        HideMatchEntryLoadingsBestEffort();
        return ShouldShowStaleMatchEndedError ? ShowRecentMatchEndedErrorAndAckServerAsync(matchId) : ClearRecentMatchQuietlyAsync(matchId);
    }

    async Task<bool> TryResumeFakeOnlineMatch()
    {
        var (saved, isExpired) = LocalGameStatePersistence.GetFakeOnlineStateIfValid();
        if (saved is not null && CanStartFakeOnlineFromGameInfo)
        {
            Host.Run(() => HandleFakeOnlineRejoinAsync(saved));
            return true;
        }

        if (saved is not null)
            LocalGameStatePersistence.ClearFakeOnlineState();
        if (isExpired && ShouldShowStaleMatchEndedError)
            await ShowRecentMatchEndedErrorAndAckServerAsync();
        return false;
    }

    /// <summary>False when the match turns out to be over.</summary>
    async Task<bool> HandleRejoinFromRecentMatchAsync(RecentMatchInfo recent)
    {
        ClearBackgroundAbortForHomeReconnect();
        CloseLobby();
        ApplyRecentMatchGameMode(recent);
        gameState.serverTurnOrchestration |= recent.serverTurnOrchestration;
        BeginSceneRejoin();
        MarkLineBack();
        ExpectMatch(recent.matchId!.Trim());
        ClientCoordinator.Instance?.OpenLoadingPopup()?.Show(LoadingSource.MatchRejoinPending);
        var mine = session;
        try
        {
            if (connection is not { IsConnected: true } line)
                throw new InvalidOperationException("Nakama socket not connected before scene rejoin");
            var match = await line.ReturnToMatch(currentMatchId);
            if (mine != session)
                return true;
            TakeSeatAgain(match, recent);
            await ReportPlayerIsInMatch();
            return true;
        }
        catch (Exception error)
        {
            Log.Warning(ReconnectTag, error.Message);
            var isOver = IsTerminalMatchUnavailableError(error);
            if (mine == session)
                await (isOver ? ForceEndMatch() : ShowRetryableRejoinFailureAsync());
            return !isOver;
        }
    }

    void ApplyRecentMatchGameMode(RecentMatchInfo recent) =>
        gameState.gameMode = Enum.TryParse<GameMode>(recent.gameMode, out var mode) && mode.IsOnline ? mode : GameMode.Online4Player;

    void TakeSeatAgain(IMatch match, RecentMatchInfo recent)
    {
        TakeRejoinedMatch(match, recent.playerIds);
        if (recent.turnOrderUserIds is { Count: > 0 } order)
            ExpectSeating(AuthoritativeMatchSeating.FromTurnOrder(order, recent.playerIds is { Count: > 0 and var count } ? count : UsualSeatCount));
        if (recent.playersData is { players.Count: > 0 } playersData)
            Host.Run(() => StartGame(playersData, rejoin: true));
        else
            StartSceneRejoinOpcode0Timeout();
    }

    public static bool IsTerminalMatchUnavailableError(Exception error) =>
        error is ApiResponseException { StatusCode: 404 or 410 } || wordsOfGoneMatch.Any(words => error.Message.Mentions(words));

    /// <summary>The match still runs. The retry connects anew, and that leads here again.</summary>
    async Task ShowRetryableRejoinFailureAsync()
    {
        connectionService?.NotifySearchLost();
        var mine = session;
        var matchId = currentMatchId;
        ForgetRejoin();
        DropJoinedMatch();
        HideMatchEntryLoadingsBestEffort();
        await LeaveOnSocket(matchId, "LeaveMatch before rejoin disconnect UI");
        await WaitForHomePanelReadyAsync();
        if (mine == session && connectionService is { IsConnectInProgress: false })
            connectionService.RequestHomeDisconnectErrorUi();
    }

    void StartSceneRejoinOpcode0Timeout()
    {
        awaitingOpcode0SceneRejoin = true;
        sceneRejoinOpcode0Timeout?.Cancel();
        sceneRejoinOpcode0Timeout = AfterRealSeconds(SceneRejoinOpcode0TimeoutSeconds, () => Host.Run(GiveUpOnSceneRejoin));
    }

    void CancelSceneRejoinOpcode0Timeout()
    {
        awaitingOpcode0SceneRejoin = false;
        sceneRejoinOpcode0Timeout?.Cancel();
    }

    async Task GiveUpOnSceneRejoin()
    {
        if (!awaitingOpcode0SceneRejoin || InGame || onlineGameStartInFlight)
            return;
        awaitingOpcode0SceneRejoin = false;
        var mine = session;
        var expectedId = currentMatchId.Trim();
        var recent = (await Data.FetchGameInfo(forceFetch: true, showLoading: false))?.recentMatch;
        if (mine != session || InGame || onlineGameStartInFlight)
            return;
        var stillRuns = recent is { ShouldAttemptRejoin: true } && (expectedId == "" || expectedId == recent.matchId?.Trim());
        await (stillRuns ? ShowRetryableRejoinFailureAsync() : ForceEndMatch());
    }

    /// <summary>The server's record of the match stays, so that the next start can try again.</summary>
    void AbortStuckRejoinJoinWithoutScene()
    {
        ForgetRejoin();
        var matchId = currentMatchId;
        DropJoinedMatch();
        Host.Run(() => LeaveOnSocket(matchId, nameof(AbortStuckRejoinJoinWithoutScene)));
    }

    /// <summary>Destinations may have been reached while the player was away.</summary>
    public static Task RefreshIranTourismTileEnteredAfterReconnectAsync() => BestEffort("[IranTourism] Refresh after reconnect failed", async () =>
    {
        if (!Data.IsInActiveEnteredIranTourismMinigame())
            return;
        await Data.GetActiveIranTourismMinigames(showLoading: false);
        Board?.ReconcileIranTourismTileEnteredAfterBoardSync();
    });

    /// <summary>Asks for the snapshot: the table is laid, and still empty.</summary>
    void AskForRejoinSnapshot()
    {
        LoadingPopup.Instance?.Hide(LoadingSource.GameStartInReconnect, hideWithDelay: false);
        if (rejoinHydrationComplete)
        {
            HideInGameReconnectLoading();
            return;
        }

        ClientCoordinator.Instance?.OpenLoadingPopup()?.Show(LoadingSource.GameReconnect);
        if (!reconnectSnapshotApplied)
            TrySendReconnectSnapshotReady();
    }
}
