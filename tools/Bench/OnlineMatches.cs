using System.Diagnostics;

namespace Brelta.Bench;

/// <summary>Whole matches of four games and the server, on one clock.</summary>
static class OnlineMatches
{
    const int Matches = 1000;

    static int nextSeed;

    /// <summary>How many of a thousand come through slow and cut lines, idle players and restarted games without a fault.</summary>
    [Figure("online-matches-finished", runs: 1)]
    static double Finished()
    {
        var finished = 0;
        Parallel.For(0, Matches, seed =>
        {
            try
            {
                using (var world = new World(seed))
                    new TroubledMatch(world).PlayToTheEnd();
                Interlocked.Increment(ref finished);
            }
            catch (Exception error)
            {
                Console.Error.WriteLine($"seed {seed}: {error.Message}");
            }
        });
        return finished;
    }

    /// <summary>From the search to the standings, with every panel and motion, but without drawing. The modes take turns.</summary>
    [Figure("online-match-ms", runs: 21)]
    static double One()
    {
        using var world = new World(nextSeed++);
        var games = OnlineMatch.People(world, 4);
        var clock = Stopwatch.StartNew();
        var match = new OnlineMatch(world.Seed % 2 == 0 ? GameMode.Online4Player : GameMode.Online2Vs2, games);
        match.PlayToTheEnd();
        match.Verify();
        return clock.Elapsed.TotalMilliseconds;
    }
}
