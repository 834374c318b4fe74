/*
 * Times a frame of a crowded screen, built anew on its own host for each run.
 */
using System.Diagnostics;

namespace Brelta.Bench;

static class Crowd
{
    /// <summary>A frame of a screen with 1,000 parts, 100 of which move at once all over it.</summary>
    [Figure("crowd-frame-ms")]
    static double Frame()
    {
        const int across = 25, down = 40;
        using var host = new HeadlessHost(seed: 1);
        var width = host.CanvasSize.X / across;
        var height = host.CanvasSize.Y / down;
        host.Root.Add(new Background(Background.Home));
        for (var i = 0; i < across * down; i++)
        {
            // The remainder gives the column and the quotient the row: part 27 lies in column 2,
            // row 1.
            var part = host.Root.Add(new Image("coin") { Place = Place.TopStart(width, height, i % across * width, i / across * height) });
            if (i % 10 == 0)
                part.MoveTo(new(host.Random.Next(-200, 200), host.Random.Next(-200, 200)), 1).Repeat(how: Loop.Yoyo);
        }

        host.Watch();
        // Half a second passes before the clock starts, which keeps the first frames out of the
        // figure.
        host.Play(0.5);
        var clock = Stopwatch.StartNew();
        host.Play(1);
        // One played second counts as 60 frames.
        return clock.Elapsed.TotalMilliseconds / 60;
    }
}
