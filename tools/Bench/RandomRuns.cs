using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using System.Runtime;

namespace Brelta.Bench;

/// <summary>Three games and the server under random presses and every kind of trouble.</summary>
static class RandomRuns
{
    const string Name = "random-runs-clean";
    const int Runs = 200, Presses = 1000;

    /// <summary>How many end without a logged error, with a way home from every screen, and with every purse equal to the server's.</summary>
    [Figure(Name, runs: 1)]
    static double Clean() => GCSettings.IsServerGC || Environment.ProcessorCount == 1 ? PlayAll() : InOwnProcess();

    /// <summary>The game's garbage collector works on one core, and all others would wait for it half of the time.</summary>
    static double InOwnProcess()
    {
        var start = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, typeof(RandomRuns).Assembly.GetName().Name!), Name)
        {
            RedirectStandardOutput = true,
            Environment = { ["DOTNET_gcServer"] = "1", ["DOTNET_GCDynamicAdaptationMode"] = "0", ["DOTNET_GCgen0size"] = "4000000" },
        };
        using var bench = Process.Start(start)!;
        return double.Parse(bench.StandardOutput.ReadToEnd().Split(' ')[^1], CultureInfo.InvariantCulture);
    }

    static double PlayAll()
    {
        var clean = 0;
        var seeds = Partitioner.Create(Enumerable.Range(0, Runs), EnumerablePartitionerOptions.NoBuffering);
        Parallel.ForEach(seeds, new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount }, seed =>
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

            // The games' pictures lie outside the collector's heap, so it sees no need by itself.
            GC.Collect();
            GC.WaitForPendingFinalizers();
        });
        return clean;
    }
}
