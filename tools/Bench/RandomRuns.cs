namespace Brelta.Bench;

/// <summary>Three games and the server under random presses and every kind of trouble.</summary>
static class RandomRuns
{
    const int Runs = 200, Presses = 1000;

    /// <summary>How many end without a logged error, with a way home from every screen, and with every purse equal to the server's.</summary>
    [Figure("random-runs-clean", runs: 1)]
    static double Clean()
    {
        var clean = 0;
        Parallel.For(0, Runs, new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount }, seed =>
        {
            try
            {
                using (var run = new RandomRun(seed, Presses))
                    run.Play();
                Interlocked.Increment(ref clean);
            }
            catch (Exception error)
            {
                Console.Error.WriteLine($"seed {seed}: {error.Message}");
            }
        });
        return clean;
    }
}
