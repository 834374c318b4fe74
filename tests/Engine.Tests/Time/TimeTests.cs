/*
 * Checks the host's clocks, timers and awaitable waits by playing frames by hand, so that seconds
 * of game time pass without waiting. Work starts with After, Every or Host.Run and moves on only
 * while Play, PlayFrame or PlayUntil runs.
 */
using System.IO.Pipes;

namespace Brelta.Engine.Tests;

public sealed class TimeTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1);

    public void Dispose() => host.Dispose();

    [Fact]
    public void AFrozenGameStopsGameTimeOnly()
    {
        List<string> seen = [];
        host.After(1, () => seen.Add("game"));
        host.After(1, () => seen.Add("real"), ClockKind.Real);
        host.Clock.Scale = 0;
        host.Play(2);
        Assert.Equal(["real"], seen);
        host.Clock.Scale = 1;
        // The frozen two seconds did not count for the game timer, so it still needs its whole
        // second; 1.1 is just enough.
        host.Play(1.1);
        Assert.Equal(["real", "game"], seen);
    }

    [Fact]
    public void WorkOfOtherThreadsComesBackToTheMainThread()
    {
        var main = Environment.CurrentManagedThreadId;
        var after = 0;
        Host.Run(async () =>
        {
            await Task.Run(() => Thread.Yield());
            after = Environment.CurrentManagedThreadId;
        });
        // The continuation runs only when a frame is played, so the waiting thread has to play
        // them itself. After five seconds it gives up, after stays 0 and the comparison fails.
        SpinWait.SpinUntil(() =>
        {
            host.PlayFrame();
            return after != 0;
        }, 5000);
        Assert.Equal(main, after);
    }

    [Fact]
    public void ARepeatingTimerStopsWhenCancelledAndNeitherFailuresNorAClosedTerminalStopIt()
    {
        var before = Console.Error;
        using var terminal = new AnonymousPipeServerStream();
        // With the reading end closed, each write to the pipe throws, and AutoFlush makes that
        // happen at once instead of in a buffer.
        terminal.DisposeLocalCopyOfClientHandle();
        Console.SetError(new StreamWriter(terminal) { AutoFlush = true });
        host.Logger = Log.ToConsole;
        var calls = 0;
        Timer timer = null!;
        timer = host.Every(1, () =>
        {
            // The third call cancels and still throws. Ten seconds would bring about ten calls, so
            // 3 proves both that failures did not stop the timer and that Cancel did.
            if (++calls == 3)
                timer.Cancel();
            throw new InvalidOperationException();
        });
        try
        {
            host.Play(10);
        }
        finally
        {
            // Console.Error belongs to the whole process, so it must be put back even when Play
            // throws.
            Console.SetError(before);
        }

        Assert.Equal(3, calls);
    }

    [Fact]
    public void WaitsFollowEachOther()
    {
        var node = host.Root.Add(new Node());
        var rounds = 0;
        var done = false;
        Host.Run(async () =>
        {
            for (; rounds < 500; rounds++)
            {
                await node.Seconds(0.7);
                await node.ScaleTo(rounds % 2, 0.2);
                await node.NextFrame();
            }

            done = true;
        });
        host.PlayUntil(() => done);
        // 500 rounds of 0.7 and 0.2 seconds make 450; the rest is the extra frame of each round
        // and what is lost to whole frames, 16 to 56 milliseconds a round.
        Assert.InRange(host.Clock.Game, 458, 478);
    }
}
