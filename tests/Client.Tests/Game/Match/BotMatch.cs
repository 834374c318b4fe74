namespace Brelta.Client.Tests;

/// <summary>A whole match that nobody plays by hand.</summary>
sealed class BotMatch : IDisposable
{
    const double LongestMatch = 24 * 3600;

    readonly HeadlessHost host;
    readonly CoinAudit audit;

    /// <param name="hasIdlePerson">Somebody has the first seat and lets the time run out; in a match of several people, all of them do.</param>
    public BotMatch(GameMode mode, int seed, bool hasIdlePerson = false)
    {
        host = new HeadlessHost(seed) { IsWatched = false };
        host.Own<GameState>().gameMode = mode;
        host.Scenes.Register("Game", () => new GameScene(hasIdlePerson));
        host.Scenes.Load("Game");
        host.PlayUntil(() => GameManager.Instance is { gameStarted: true });
        Manager = GameManager.Instance!;
        audit = new CoinAudit(Manager);
    }

    public GameManager Manager { get; }

    public double Minutes => host.Clock.Real / 60;

    /// <summary>Plays to the standings. Fails when the match doesn't end, or when anything was logged or went wrong with the money.</summary>
    public void PlayToTheEnd()
    {
        host.LeapUntil(() =>
        {
            audit.Check();
            return Manager.isGameOver;
        }, LongestMatch);
        if (host.Lines.Find(line => line.Level != LogLevel.Info) is { Text: not null } line)
            throw new InvalidOperationException(line.Text);
    }

    public void Dispose() => host.Dispose();
}
