/*
 * Starts the client straight in the game scene on a headless host and checks how a match gets
 * under way: its mode, seats and money, and who has the first turn. Load starts the app and plays
 * one frame; only then do the tests use Manager and let time run until a turn begins. The test
 * framework builds the class anew for each case, so each has its own host, which Dispose ends.
 */
namespace Brelta.Client.Tests.Game;

public sealed class MatchStartTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1) { IsWatched = false };

    /// <summary>
    /// Looked up at each use, because a second Load puts another manager in its place; a test that
    /// needs the earlier one has to keep it in a variable.
    /// </summary>
    static GameManager Manager => GameManager.Instance!;

    public void Dispose() => host.Dispose();

    void Load(GameMode mode)
    {
        ClientApp.Start(host, ClientCoordinator.GameSceneName, mode);
        host.PlayFrame();
    }

    /// <summary>
    /// Both online modes fall back to a simple match against bots when no match was prepared,
    /// whereas the fake online one keeps its mode and is difficult.
    /// </summary>
    [Theory]
    [InlineData(GameMode.Online4Player, GameMode.OfflineBot, GameDifficulty.Simple)]
    [InlineData(GameMode.Online2Vs2, GameMode.OfflineBot, GameDifficulty.Simple)]
    [InlineData(GameMode.FakeOnline2Vs2Player, GameMode.FakeOnline2Vs2Player, GameDifficulty.Difficult)]
    public void AMatchThatNobodyPreparedIsPlayedOnTheDevice(GameMode asked, GameMode played, GameDifficulty difficulty)
    {
        Load(asked);
        host.PlayUntil(() => Manager.gameStarted, atMost: 1);
        Assert.Equal(played, Manager.gameState.gameMode);
        Assert.Equal(difficulty, Manager.gameState.difficulty);
        Assert.True(Manager.currentPlayer!.playerTurnManager.IsTurnRunning);
        // Whoever plays needs the tutorial a little less.
        Assert.Equal(1, host.Own<TutorialState>().tutorialCurrentLevel);
    }

    [Fact]
    public void TheTutorialBeginsWithThePersonAndGivesTheBotsHalfTheMoney()
    {
        Load(GameMode.OfflineTutorial);
        host.PlayUntil(() => Manager.gameStarted, atMost: 1);
        Assert.Equal(Manager.thisPlayer, Manager.currentPlayer);
        Assert.Equal([800, 400, 400, 400], Manager.playerList.Select(seat => seat.config.money));
    }

    /// <summary>
    /// Two configs fill the first and third of four places, so the pawns of the second and fourth
    /// stay inactive. Nobody has the turn until the match-found screen reports its end.
    /// </summary>
    [Fact]
    public void TwoPlayersSitFaceToFaceAndOnlyOneOfThemBegins()
    {
        GamePlayerInfo[] configs = [new() { side = 1 }, new() { isBot = true, isServerBot = true }];
        OfflineServices.Start(seats: configs);
        Load(GameMode.OfflineBot);
        Assert.Equal(configs, Manager.playerList.Select(seat => seat.config));
        Assert.Equal([true, false, true, false], host.Scenes.Root!.FindAll<Player>().Select(seat => seat.pawn.Active));
        Assert.Null(Manager.currentPlayer);

        Manager.OnMatchFoundSlapDoorFinished();
        // The report may come twice; the second must not start a turn for the other seat as well,
        // which Single below would notice.
        Manager.OnMatchFoundSlapDoorFinished();
        host.Play(0.2);
        Assert.Single(Manager.playerList, seat => seat.playerTurnManager.IsTurnRunning);
    }

    /// <summary>
    /// Analytics that throw on every call leave an error in the log, but the exception must not
    /// reach the code that starts the turn.
    /// </summary>
    [Fact]
    public void TheFirstTurnComesWhateverElseFails()
    {
        _ = new AnalyticsManager(new DeafSink());
        Load(GameMode.OfflineBot);
        host.Play(0.2);
        Assert.Contains(host.Lines, line => line.Level == LogLevel.Error);
        Assert.True(Manager.currentPlayer!.playerTurnManager.IsTurnRunning);
    }

    [Fact]
    public void AfterOneMatchComesAnother()
    {
        Load(GameMode.OfflineBot);
        var first = Manager;
        // Clears the services of the first match before the app starts again on the same host.
        ServiceLocator.Clear();
        Load(GameMode.FakeOnline4Player);
        host.Play(0.2);
        Assert.NotSame(first, Manager);
        Assert.True(Manager.gameStarted);
    }

    sealed class DeafSink : IAnalyticsSink
    {
        public void Design(string name, double? value) => throw new IOException("nobody listens");

        public void Resource(AnalyticsLogType flow, string currency, int amount, string itemType, string itemId) => throw new IOException("nobody listens");

        public void Attribution(string token, IReadOnlyDictionary<string, object> attributes) => throw new IOException("nobody listens");

        public void Dimension(string value) => throw new IOException("nobody listens");
    }
}
