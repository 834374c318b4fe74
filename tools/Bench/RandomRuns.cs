namespace Brelta.Bench;

/// <summary>Three games and the server under random presses and every kind of trouble.</summary>
static class RandomRuns
{
    const string Name = "random-runs-clean";
    const int Runs = 200, Presses = 1000;

    /// <summary>How many end without a logged error, with a way home from every screen, and with every purse equal to the server's.</summary>
    [Figure(Name, runs: 1)]
    static double Clean() => ManyWorlds.CountSound(Name, Runs, seed =>
    {
        using var run = new RandomRun(seed, Presses);
        run.Play();
    });
}
