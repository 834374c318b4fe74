namespace Brelta.Client;

/// <summary>The clock of a search, which counts up. While nobody is found, it has the lobby show a made-up opponent now and then.</summary>
public sealed class LobbyTimer : TextPrefab
{
    const double SecondsBetweenPlaceholders = 15;

    Timer? ticks, placeholders;
    double startedAt, stoppedAfter;

    public LobbyTimer(float fontSize = Look.Heading) : base(null, fontSize) => ResetTimer();

    /// <param name="fakePlayerFound">Asks the lobby for a placeholder, until it declines. Stopping the clock does not end that.</param>
    public void StartTimer(Func<bool> fakePlayerFound)
    {
        Tick();
        ResetTimer();
        placeholders?.Cancel();
        placeholders = Every(SecondsBetweenPlaceholders, () =>
        {
            if (!fakePlayerFound())
                placeholders?.Cancel();
        });
    }

    /// <summary>What it shows stays.</summary>
    public void StopTimer()
    {
        stoppedAfter = GetTime();
        ticks?.Cancel();
        ticks = null;
    }

    public double GetTime() => ticks is null ? stoppedAfter : Host.Clock.Game - startedAt;

    /// <summary>A clock that runs goes on from zero.</summary>
    public void ResetTimer()
    {
        startedAt = Host.Clock.Game;
        stoppedAfter = 0;
        SetText("00:00");
        if (ticks is not null)
            Tick();
    }

    /// <summary>Wakes only when the second changes.</summary>
    void Tick()
    {
        var seconds = (int)GetTime();
        SetText($"{seconds / 60:00}:{seconds % 60:00}");
        var toNextSecond = seconds + 1 - GetTime();
        ticks?.Cancel();
        ticks = After(Math.Max(0.001, toNextSecond), Tick);
    }
}
