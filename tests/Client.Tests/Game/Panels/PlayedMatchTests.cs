namespace Brelta.Client.Tests;

public sealed class PlayedMatchTests
{
    [Fact]
    public void APersonPlaysWholeMatchesWithTheButtonsOfThePanels()
    {
        HashSet<string> decisions = [];
        for (var seed = 1; seed <= 3; seed++)
        {
            using var host = new HeadlessHost(seed);
            host.Own<GameState>().gameMode = GameMode.FakeOnline4Player;
            host.Scenes.Register("Game", () => new GameScene());
            host.Scenes.Load("Game");
            host.PlayUntil(() => GameManager.Instance is { gameStarted: true });
            var audit = new CoinAudit(GameManager.Instance!);
            var person = new PersonAtTable(host);
            host.LeapUntil(() =>
            {
                person.Act();
                audit.Check();
                return GameManager.Instance!.isGameOver;
            }, atMost: 4 * 3600);
            decisions.UnionWith(person.Decisions);
            Assert.DoesNotContain(host.Lines, line => line.Level != LogLevel.Info);
        }

        Assert.Equal(["auction", "bid", "buy", "card", "give up", "luck", "pass", "redraw", "rent", "roll", "tax", "walk"], decisions.Order());
    }
}
