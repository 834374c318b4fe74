namespace Brelta.Client;

// A newcomer is not kept waiting: when the queue finds nobody, bots on this device play a match that looks like an online one.
public sealed partial class NetworkGameManager
{
    public const int FirstTimeOnboardingMatchmakingTimeoutSeconds = 10;

    /// <summary>This search may end with bots, whatever the server's settings say.</summary>
    bool onboardingFakeOnlineFallbackAllowed;

    Timer? matchmakingFallbackTimeout;

    /// <summary>Whether the server allows such a match, by the settings that are known: nobody waits for newer ones.</summary>
    public static bool CanStartFakeOnlineFromGameInfo => Data.gameInfo is { can_play_fake_online: true };

    bool MayPlayFakeOnline => onboardingFakeOnlineFallbackAllowed || CanStartFakeOnlineFromGameInfo;

    public static GameMode MapQueueModeToFakeOfflineFallback(GameMode mode) =>
        GameModeDifficultyRules.IsTwoVsTwo(mode) ? GameMode.FakeOnline2Vs2Player : GameMode.FakeOnline4Player;

    void AllowFakeOnlineFallback(bool isAllowed) => onboardingFakeOnlineFallbackAllowed = isAllowed;

    void StartMatchmakingFallbackTimeout(int seconds)
    {
        CancelMatchmakingFallbackTimeout();
        matchmakingFallbackTimeout = AfterRealSeconds(seconds, () =>
        {
            if (InMatchmaking)
                Host.Run(HandleFakeOnlineMatchmakingTimeoutFallback);
        });
    }

    void CancelMatchmakingFallbackTimeout() => matchmakingFallbackTimeout?.Cancel();

    async Task HandleFakeOnlineMatchmakingTimeoutFallback()
    {
        if (!matchFoundOrJoining && !MayPlayFakeOnline)
        {
            Log.Warning("FakeOnline", "fallback skipped; continuing online matchmaking");
            LogMatchmaking("FakeOnline fallback skipped — re-queue online");
            ResumeOnlineMatchmakingAfterSkippedFakeFallback(gameState.gameMode);
            return;
        }

        var mine = session;
        if (!matchFoundOrJoining)
        {
            connection?.AbortMatchFoundWait();
            await BestEffort("cancel matchmaking before fallback", () => connection?.CancelMatchmaking());
        }

        // The server may have found a match while the ticket was being taken back.
        if (matchFoundOrJoining)
        {
            Log.Warning("FakeOnline", "fallback aborted — real match already found/joining");
        }
        else if (mine == session)
        {
            ClearMatchmakingOnlyState();
            LogMatchmaking("FakeOnline fallback starting offline mode");
            await HandleOfflineMode(MapQueueModeToFakeOfflineFallback(gameState.gameMode), playerCount: 4);
        }
    }

    static void TryCompleteFirstLoginOnboarding()
    {
        if (Data.IsNewUser)
            Data.SetNewUserEntered();
    }
}
