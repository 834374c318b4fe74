using System.Collections.Concurrent;
using System.Runtime;

namespace Brelta.Bench;

/// <summary>Plays one world for each of many seeds, on all cores.</summary>
static class ManyWorlds
{
    /// <summary>How many end without an exception. The others are told with their seed.</summary>
    /// <param name="figure">The one that is being measured.</param>
    public static double CountSound(string figure, int seeds, Action<int> play)
    {
        // The game's garbage collector works on one core, and all others would wait for it half of the time.
        if (!GCSettings.IsServerGC && Environment.ProcessorCount > 1)
            return Figure.InOwnProcess(figure, ("DOTNET_gcServer", "1"), ("DOTNET_GCDynamicAdaptationMode", "0"), ("DOTNET_GCgen0size", "4000000"));

        var sound = 0;
        var oneByOne = Partitioner.Create(Seeds.Take(figure, seeds), EnumerablePartitionerOptions.NoBuffering);
        Parallel.ForEach(oneByOne, new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount }, seed =>
        {
            try
            {
                play(seed);
                Interlocked.Increment(ref sound);
            }
            catch (Exception error)
            {
                Console.Error.WriteLine($"seed {seed}: {error.Message}");
            }

            // The games' pictures lie outside the collector's heap, so it sees no need by itself.
            if (seed % Environment.ProcessorCount == 0)
                GC.Collect();
        });
        return sound;
    }
}
