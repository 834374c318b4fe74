namespace Brelta.Client.Tests;

/// <summary>A whole match that plays itself, with an eye on every coin.</summary>
sealed class BotMatch : IDisposable
{
    const double MaxMatchSeconds = 24 * 3600;

    readonly HeadlessHost host;
    readonly CoinAudit audit;

    /// <param name="hasPerson">Somebody has the first seat and lets the time run out; in a match of several people, all of them do.</param>
    /// <param name="isWatched">With cards, panels and everything else that is only there to be seen.</param>
    public BotMatch(GameMode mode, int seed, bool hasPerson = false, bool isWatched = false)
    {
        host = new HeadlessHost(seed) { IsWatched = isWatched };
        host.LoadMatch(mode, hasPerson);
        Manager = GameManager.Instance!;
        audit = new CoinAudit(Manager);
    }

    public GameManager Manager { get; }

    /// <summary>Fails when the match doesn't end, when an error was logged, or when something is wrong with the money.</summary>
    /// <param name="meddle">Called between the frames.</param>
    /// <param name="enough">Seconds after which a match that needn't end has lasted long enough.</param>
    public void PlayToTheEnd(Action<HeadlessHost>? meddle = null, double enough = double.PositiveInfinity)
    {
        host.PlayUntil(() =>
        {
            meddle?.Invoke(host);
            if (Manager.IsDestroyed)
                return true;
            audit.Check();
            return Manager.isGameOver || host.Clock.Real > enough;
        }, MaxMatchSeconds);
        if (host.Lines.Find(line => line.Level == LogLevel.Error) is { Text: not null } line)
            throw new InvalidOperationException($"Seed {host.Seed}: {line.Text}");
    }

    public void Dispose() => host.Dispose();
}
