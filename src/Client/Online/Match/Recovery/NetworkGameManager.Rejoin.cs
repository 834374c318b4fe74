namespace Brelta.Client;

// Back into a match that ran on while the game was closed.
public sealed partial class NetworkGameManager
{
    const double SceneRejoinOpcode0TimeoutSeconds = 8;

    /// <summary>The server's record didn't name the players, so its opening message is awaited once more.</summary>
    bool awaitingOpcode0SceneRejoin;

    Timer? sceneRejoinOpcode0Timeout;

    public bool IsAwaitingSceneRejoinBootstrap => awaitingOpcode0SceneRejoin || isRejoined && !InGame && !gameSceneLoaded;

    public void StartSceneRejoinOpcode0Timeout()
    {
        awaitingOpcode0SceneRejoin = true;
        sceneRejoinOpcode0Timeout?.Cancel();
        sceneRejoinOpcode0Timeout = AfterRealSeconds(SceneRejoinOpcode0TimeoutSeconds, () => Host.Run(GiveUpOnSceneRejoin));
    }

    async Task GiveUpOnSceneRejoin()
    {
        if (!awaitingOpcode0SceneRejoin || InGame || onlineGameStartInFlight)
            return;
        awaitingOpcode0SceneRejoin = false;
        var (mine, expectedId) = (session, currentMatchId.Trim());
        var recent = (await Data.FetchGameInfo(forceFetch: true, showLoading: false))?.recentMatch;
        if (mine != session || InGame || onlineGameStartInFlight)
            return;
        if (recent is { ShouldAttemptRejoin: true } && (expectedId == "" || expectedId == recent.matchId?.Trim()))
        {
            ForgetRejoin();
            currentMatch = null;
            HideMatchEntryLoadingsBestEffort();
            await ShowRetryableRejoinFailureAsync();
        }
        else
        {
            BlockMatchEntryUntilFreshMatchmaking();
            await ForceEndMatch();
        }
    }

    /// <summary>The server's record of the match stays, so that the next start can try again.</summary>
    void AbortStuckRejoinJoinWithoutScene()
    {
        ForgetRejoin();
        var matchId = currentMatchId;
        currentMatch = null;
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

    /// <summary>The table is laid, and still empty.</summary>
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
