using System.Diagnostics;

namespace Brelta.Bench;

static class MatchMemory
{
    const string Name = "match-memory-mb";

    /// <summary>Set in the process that is measured. The other figures would leave their own memory behind.</summary>
    const string Alone = "BENCH_ALONE";

    /// <summary>With the stand-in in the same process, and drawn at 1080×1920.</summary>
    [Figure(Name, runs: 1)]
    static double AfterTenMatches()
    {
        if (Environment.GetEnvironmentVariable(Alone) is null)
            return Figure.InOwnProcess(Name, (Alone, "1"));
        using var world = new World();
        var tour = new HomeTour(world);
        tour.VisitAll();
        for (var played = 0; played < 10; played++)
        {
            _ = tour.GoHome();
            var match = new OnlineMatch(played % 2 == 0 ? GameMode.Online4Player : GameMode.Online2Vs2, tour.Game);
            tour.Game.Play(10);
            tour.Game.Unseen(match.PlayToTheEnd);
            match.GoHome();
            world.Traffic.Clear();
        }

        _ = tour.GoHome();
        _ = new OnlineMatch(GameMode.Online4Player, tour.Game);
        tour.Game.Play(10);
        using var process = Process.GetCurrentProcess();
        return process.WorkingSet64 / 1e6;
    }
}
