using System.Diagnostics;
using System.Globalization;

namespace Brelta.Bench;

static class MatchMemory
{
    const string Name = "match-memory-mb";

    /// <summary>Set in the process that is measured. The other figures would leave their own memory behind.</summary>
    const string Alone = "BENCH_ALONE";

    [Figure(Name, runs: 1)]
    static double AfterTenMatches()
    {
        if (Environment.GetEnvironmentVariable(Alone) is null)
            return MeasureAlone();
        using var host = new HeadlessHost(seed: 1);
        host.Watch();
        for (var match = 0; match < 10; match++)
        {
            // Without services it seats new players.
            ServiceLocator.Clear();
            host.LoadMatch(GameMode.OfflineBot, hasPerson: false);
            host.Play(10);
            host.PlayUntil(() => GameManager.Instance!.isGameOver, atMost: 4 * 3600, unseen: true);
            host.Play(5);
        }

        using var process = Process.GetCurrentProcess();
        return process.WorkingSet64 / 1e6;
    }

    static double MeasureAlone()
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!, [Name]) { RedirectStandardOutput = true, Environment = { [Alone] = "1" } };
        using var process = Process.Start(start)!;
        var line = process.StandardOutput.ReadToEnd();
        return double.Parse(line.AsSpan(Name.Length), CultureInfo.InvariantCulture);
    }
}
