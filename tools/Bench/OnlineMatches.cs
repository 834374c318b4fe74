using System.Diagnostics;

namespace Brelta.Bench;

/// <summary>Whole matches of four games and the server, on one clock.</summary>
static class OnlineMatches
{
    const string Name = "online-matches-finished";
    const int Matches = 1000;

    static int nextSeed;

    /// <summary>How many of a thousand come through slow and cut lines, idle players and restarted games without a fault.</summary>
    [Figure(Name, runs: 1)]
    static double Finished() => ManyWorlds.CountSound(Name, Matches, seed =>
    {
        using var world = new World(seed);
        new TroubledMatch(world).PlayToTheEnd();
    });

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
