namespace Brelta.Client;

// What the start and the end of a match have to do with the server.
public partial class GameManager
{
    /// <summary>The seats are built: they take what the server has drawn, and the server hears that the table is laid.</summary>
    void TakeOverServerStart()
    {
        if (!IsOnlineOrFakeOnline)
            return;
        networkGameManager.ApplyPendingInitWalletsIfAny();
        networkGameManager.ApplyPendingAuctionTilesFromInitIfAny();
        networkGameManager.ApplyPendingGameOverIfAny();
        if (networkGameManager.IsSceneRejoinFlow)
            CarryOn();
        else
            BeginAfresh();
    }

    void CarryOn()
    {
        ChallengeQuestGameReporter.LoadForMatch(networkGameManager.MatchId);
        networkGameManager.ApplyCachedWalletToLocalPlayerBestEffort();
    }

    void BeginAfresh()
    {
        ServiceLocator.Get<AllData>().ResetMinigameMatchFeedbackIdempotency();
        ChallengeQuestGameReporter.ResetForNewGame(networkGameManager.MatchId);
        Run(() => networkGameManager.RequestMatchLogSyncAsync());
    }

    /// <summary>Friends see the player in a match, and the purse and the side games are up to date.</summary>
    void ReportEntryToServer()
    {
        if (!IsOnlineOrFakeOnline)
            return;
        if (!networkGameManager.IsSocketOpen)
        {
            if (networkGameManager.HasMatch)
                ClientCoordinator.Instance?.OpenErrorPopup()?.ShowError(LocalizationManager.Get("error.check_internet_and_vpn"), () => Host.Run(ServiceLocator.Get<ConnectionService>().Connect));
            return;
        }

        if (isOnline)
            Run(networkGameManager.CheckConnection);
        Run(() => networkGameManager.SetPresence(gameState.gameMode));
        var store = ServiceLocator.Get<AllData>();
        Run(() => store.GetActiveIranTourismMinigames(showLoading: false));
        Run(() => store.GetActiveChallengesMinigames(showLoading: false));
    }

    /// <summary>The doors are open: what the server has said meanwhile is played now.</summary>
    void CatchUpWithServer()
    {
        Try(() => AnalyticsManager.Instance?.LogMatchPlayerCount(gameState.realPlayerCountInGame, isOnline: true, gameState.gameMode));
        networkGameManager.ApplyPendingGameOverIfAny();
        if (thisPlayer is { isBroke: true })
            thisPlayer.EnableBrokeSpectatorHomeButton();
        if (networkGameManager.IsSceneRejoinFlow || networkGameManager.IsReconnectGameplayBlocked)
            return;
        networkGameManager.ApplyPendingStartTurnIfAny();
        networkGameManager.ApplyPendingActionResultIfAny();
    }

    /// <summary>The person at this device leaves the table.</summary>
    public void Leave()
    {
        StopAllTurnTimeoutAudio();
        voiceMng?.Leave();
    }
}
