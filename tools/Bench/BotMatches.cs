using System.Diagnostics;

namespace Brelta.Bench;

/// <summary>Whole matches of four bots, without a window.</summary>
static class BotMatches
{
    const string Name = "bot-matches-finished";
    const int Matches = 1000;

    static readonly GameMode[] modes = [GameMode.OfflineTutorial, GameMode.OfflineBot, GameMode.FakeOnline4Player, GameMode.FakeOnline2Vs2Player];

    /// <summary>How many of a thousand end with a winner and every coin accounted for. Each of the modes, and with them both boards, has its share.</summary>
    [Figure(Name, runs: 1)]
    static double Finished()
    {
        var finished = 0;
        Parallel.ForEach(Seeds.Take(Name, Matches), seed =>
        {
            var mode = modes[seed % modes.Length];
            try
            {
                using var match = new BotMatch(mode, seed);
                match.PlayToTheEnd();
                Interlocked.Increment(ref finished);
            }
            catch (Exception error)
            {
                Console.Error.WriteLine($"{mode}, seed {seed}: {error.Message}");
            }
        });
        return finished;
    }

    static int nextSeed;

    /// <summary>Rules, board, seats, clocks and walks, but nothing that is only there to be seen.</summary>
    [Figure("bot-match-ms", runs: 101)]
    static double One()
    {
        var clock = Stopwatch.StartNew();
        using var match = new BotMatch(GameMode.FakeOnline4Player, nextSeed++);
        match.PlayToTheEnd();
        return clock.Elapsed.TotalMilliseconds;
    }
}
