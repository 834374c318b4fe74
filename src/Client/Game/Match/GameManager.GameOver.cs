namespace Brelta.Client;

// The end of the match.
public partial class GameManager
{
    const double GameOverPanelDelay = 3;

    /// <summary>How a match ends that looked like an online one: the panel itself reports the result.</summary>
    const string LocalGameOverReason = "fake_online_local_game_over";

    public bool isGameOver;

    /// <summary>One seat or team is left that can pay. Online the server says so, and this device waits for its word.</summary>
    void EndMatch()
    {
        if (isFakeOnline)
            GameOver(new GameOverResult { skipped = true, reason = LocalGameOverReason });
        else if (!isOnline)
            GameOver(myResult: null);
    }

    /// <summary>Clears the table and shows the standings after a moment. Further calls only clear the table.</summary>
    public void GameOver(GameOverResult? myResult)
    {
        StopAllTurnTimeoutAudio();
        CloseDecisions();
        Try(ReportEnd);
        if (isGameOver)
            return;
        isGameOver = true;
        After(GameOverPanelDelay, () => ShowStandings(myResult), ClockKind.Real);
    }

    void CloseDecisions()
    {
        boardManager?.CloseTileAndOfferPanelsOnGameOver();
        GameUICache.CloseGameplayPanels();
    }

    void ShowStandings(GameOverResult? myResult)
    {
        CloseDecisions();
        GameOverPanel? panel = is2Versus2Mode ? GameUICache.GetOrLoadSync<GameOverPanel2Vs2>() : GameUICache.GetOrLoadSync<GameOverPanel>();
        panel?.GameOver(GetPlayersRankedForGameOverPanel(), dontGiveReward: !IsOnlineOrFakeOnline, myResult);
    }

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

    /// <summary>The winner first, then the others from the last to drop out to the first.</summary>
    public List<Player> GetPlayersRankedByBrokeOrder() => [.. ActivePlayers.Except(brokeOrder), .. brokeOrder.AsEnumerable().Reverse()];

    /// <summary>The standings. Two against two, both winners stand in front, although one of them may have dropped out early.</summary>
    public List<Player> GetPlayersRankedForGameOverPanel()
    {
        var ranked = GetPlayersRankedByBrokeOrder();
        return is2Versus2Mode && ranked.Count > 0 ? [.. ranked.OrderBy(seat => SideOf(seat) != SideOf(ranked[0]))] : ranked;
    }
}
