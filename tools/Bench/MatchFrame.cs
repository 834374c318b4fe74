using System.Diagnostics;

namespace Brelta.Bench;

static class MatchFrame
{
    /// <summary>A frame while a pawn walks, drawn at 1080×1920: the average of all such frames in a minute of a match.</summary>
    [Figure("match-frame-ms")]
    static double Upright() => Walking(1080, 1920);

    [Figure("match-frame-wide-ms")]
    static double Wide() => Walking(1366, 700);

    static double Walking(int width, int height)
    {
        using var host = new HeadlessHost(seed: 1);
        host.LoadMatch(GameMode.OfflineBot, hasPerson: false);
        host.Resize(host.CanvasFor(width, height));
        host.Watch(height / host.CanvasSize.Y);

        var players = GameManager.Instance!.playerList;
        var clock = new Stopwatch();
        var frames = 0;
        for (var end = host.Clock.Real + 60; host.Clock.Real < end;)
        {
            if (!players.Exists(player => player.isMoving))
            {
                host.PlayFrame();
                continue;
            }

            clock.Start();
            host.PlayFrame();
            clock.Stop();
            frames++;
        }

        return clock.Elapsed.TotalMilliseconds / frames;
    }

    /// <summary>A match that waits for somebody to roll: a ring fills and the die can't keep still. Where all seats are people, it always does.</summary>
    [Figure("wait-cpu-percent", runs: 3)]
    static double Waiting() => Start.ProcessorShare(from: 8, seconds: 5, "--scene", ClientCoordinator.GameSceneName, "--mode", nameof(GameMode.OfflinePlayer));
}
