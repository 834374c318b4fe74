namespace Brelta.Client;

// The end of the match.
public partial class GameManager
{
    const double GameOverPanelDelay = 3;

    /// <summary>How long the panel of a person who is out stays open, so that it doesn't vanish before the standings cover it.</summary>
    const double brokePanelCloseDelayAfter2Vs2GameOverSeconds = 0.35;

    /// <summary>How a match ends that looked like an online one: the panel itself reports the result.</summary>
    const string LocalGameOverReason = "fake_online_local_game_over";

    public bool isGameOver;

    /// <summary>The places as the server gave them; empty in a match that it didn't rank.</summary>
    public IReadOnlyDictionary<Player, int> lastServerGameOverRanks = new Dictionary<Player, int>();

    /// <summary>Ends the match when one seat or team is left that can pay. Online the server does so, and this device waits for its word.</summary>
    void EndMatch()
    {
        if (isFakeOnline)
            GameOver(new GameOverResult { skipped = true, reason = LocalGameOverReason });
        else if (isOnline)
            Run(TrySendAuthoritativeGameOverStandingsAsync);
        else
            LocalGameOver();
    }

    /// <summary>The end of a match that brings nothing.</summary>
    public void LocalGameOver(double delay = GameOverPanelDelay) => GameOver(myResult: null, delay: delay);

    /// <summary>The person has seen how they went broke. Where that ended the match, they have waited long enough.</summary>
    public void TriggerGameOverFromBrokePanel()
    {
        if (!IsGameOver().Over)
            return;
        if (IsFullyLocalOfflineMode)
            LocalGameOver(delay: 0);
        else
            EndMatch();
    }

    void DeliverGameOverNow(PendingGameOver over)
    {
        if (!GameRewards.ServerRewardsLookEmpty(over.Result.rewards))
            RememberRewards(over.Result.rewards);
        CountBrokePanelAsOpened();
        if (!is2Versus2Mode)
            GameUICache.CloseIfOpen<YouAreBorkePanel>();
        GameOver(over.Result, over.RawJson);
    }

    /// <summary>Clears the table and shows the standings after a moment. Further calls only clear the table.</summary>
    /// <param name="myResult">What the person at this device has reached; null in matches that bring nothing.</param>
    /// <param name="rawJson">The server's standings, if it sent any.</param>
    public void GameOver(GameOverResult? myResult, string? rawJson = null, double delay = GameOverPanelDelay)
    {
        StopAllTurnTimeoutAudio();
        CloseDecisions();
        if (isGameOver)
            return;
        isGameOver = true;
        DismissTutorialOnGameOver();
        lastServerGameOverRanks = BuildServerRankMapFromGameOverJson(rawJson);
        networkGameManager.GameOver();
        Try(ReportEnd);
        After(delay, () => Run(() => ShowStandings(myResult, rawJson)), ClockKind.Real);
    }

    void DismissTutorialOnGameOver()
    {
        if (isTutorial)
            TutorialManager.instance?.EndTutorial();
    }

    void CloseDecisions()
    {
        boardManager?.CloseTileAndOfferPanelsOnGameOver();
        GameUICache.CloseGameplayPanels();
        GameExitConfirmation.Withdraw();
    }

    async Task ShowStandings(GameOverResult? myResult, string? rawJson)
    {
        CloseDecisions();
        // The panel may still be on its way, and nobody asks for it a second time.
        var panel = await ResolveGameOverPanel();
        panel?.GameOver(GetPlayersRankedForGameOverPanel(rawJson), dontGiveReward: IsFullyLocalOfflineMode, myResult, lastServerGameOverRanks);
        After(brokePanelCloseDelayAfter2Vs2GameOverSeconds, GameUICache.CloseIfOpen<YouAreBorkePanel>, ClockKind.Real);
    }

    async Task<GameOverPanel?> ResolveGameOverPanel() =>
        is2Versus2Mode ? await GameUICache.GetOrLoadAsync<GameOverPanel2Vs2>() : await GameUICache.GetOrLoadAsync<GameOverPanel>();

    /// <summary>For trying out how a team's win looks; the match is left as it is.</summary>
    [Spare]
    public static void WinMe() => GameUICache.GetOrLoadSync<GameOverPanel2Vs2>()?.OpenForTest();

    void ReportEnd()
    {
        if (AnalyticsManager.Instance is not { } analytics)
            return;
        if (isTutorial)
        {
            analytics.LogTutorialComplete();
            return;
        }

        analytics.LogGameEnd(gameState.gameMode);
        analytics.LogOnboardingStepForSession(11, "game_end");
        analytics.LogRetentionMilestone("first_game_end");
    }
}
