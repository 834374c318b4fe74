/*
 * Runs tweens and sequences on one node and looks at values and callbacks at chosen times. Play
 * moves the host's clock on by the given seconds, so a test can stop in the middle of a part or a
 * round. Callbacks write into a list, whose order shows when Then, Finally and Call have run.
 */
using System.Numerics;

namespace Brelta.Engine.Tests;

public sealed class TweenTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1);
    readonly Node node;

    public TweenTests() => node = host.Root.Add(new Node());

    public void Dispose() => host.Dispose();

    [Fact]
    public void ASequencePlaysItsPartsInOrder()
    {
        List<string> seen = [];
        // The fade runs beside the first move, not after it. So the move ends at 0.5, the call
        // comes at 0.6 and the way back ends at 1.1, within the 1.45 seconds played.
        new Sequence(node)
            .Add(node.MoveTo(new Vector2(10, 0), 0.5).Then(() => seen.Add("moved")))
            .With(node.FadeTo(0, 0.2).Then(() => seen.Add("faded")))
            .Wait(0.1)
            .Call(() => seen.Add($"called at {node.Offset.X}"))
            .Add(node.MoveTo(Vector2.Zero, 0.5))
            .Then(() => seen.Add("done"));
        host.Play(0.45);
        Assert.Equal(["faded"], seen);
        host.Play(1);
        Assert.Equal(["faded", "moved", "called at 10", "done"], seen);
        Assert.Equal(Vector2.Zero, node.Offset);
    }

    [Theory]
    [InlineData(Loop.Restart, "2.5: 50 0", "3.5: 100 50", "called 3")]
    [InlineData(Loop.Yoyo, "2.5: 100 50", "3.5: 50 0", "called 3")]
    public void EveryRoundOfASequenceIsAWholeOne(Loop loop, params string[] expected)
    {
        var first = 0f;
        var second = 0f;
        var calls = 0;
        // A round lasts 2 seconds. At 2.5 Restart is 0.5 into its second round, with second back
        // at 0. Yoyo runs that round backwards and stands where 1.5 would be, at 100 and 50. The
        // inner call runs once a round in either direction.
        new Sequence(node)
            .Add(Tween.Value(node, 0, 100, 1, value => first = value, Ease.Linear))
            .Add(new Sequence(node).Add(Tween.Value(node, 0, 100, 1, value => second = value, Ease.Linear)).CallAt(0.5, () => calls++))
            .Repeat(3, loop);
        host.Play(2.5);
        var middle = $"2.5: {first:0} {second:0}";
        host.Play(1);
        var later = $"3.5: {first:0} {second:0}";
        host.Play(3);
        Assert.Equal(expected, new[] { middle, later, $"called {calls}" });
        Assert.Equal(100, first);
        Assert.Equal(100, second);
    }

    [Fact]
    public void ASequenceGoesOnWithoutPartsThatWereKilledOrFail()
    {
        List<string> seen = [];
        var gone = host.Root.Add(new Node());
        var killed = node.MoveTo(new Vector2(100, 0), 1, Ease.Linear);
        // None of these parts may hold the sequence up: a killed one, one whose node is destroyed,
        // an endless one and a call that throws. The endless turn must not outlive the sequence
        // either, as nothing may run at the end.
        new Sequence(node)
            .Add(killed)
            .With(gone.FadeTo(0, 1).Then(() => seen.Add("too late")))
            .With(node.TurnTo(10, 0.1).Repeat())
            .Call(() => throw new InvalidOperationException("broken"))
            .Call(() => seen.Add("went on"));
        host.Play(0.5);
        killed.Kill();
        gone.Destroy();
        host.Play(1);
        Assert.Equal(50, node.Offset.X, 2f);
        Assert.Equal(["went on"], seen);
        Assert.Single(host.Lines, line => line.Text.Contains("broken"));
        Assert.False(host.Tweens.AnyRunning);
    }

    [Theory]
    [InlineData(Loop.Restart, 50)]
    [InlineData(Loop.Yoyo, 50)]
    [InlineData(Loop.Incremental, 150)]
    public void RoundsRepeat(Loop loop, float halfwayThroughTheSecond)
    {
        var value = 0f;
        var tween = Tween.Value(node, 0, 100, 1, written => value = written, Ease.Linear).Repeat(3, loop);
        // Halfway through the second round Yoyo is at 50 too, on its way back, while Incremental
        // adds its 50 to the first round's 100.
        host.Play(1.5);
        Assert.Equal(halfwayThroughTheSecond, value, 1f);
        host.Play(1.6);
        Assert.False(tween.IsRunning);
        Assert.Equal(loop == Loop.Incremental ? 300 : 100, value, 0.01f);
    }

    [Fact]
    public void AKilledTweenStaysAndACompletedOneJumps()
    {
        List<string> seen = [];
        // Kill leaves the value where it is and runs Finally but not Then. Complete, further down,
        // jumps to the end and runs Then at once, without a frame.
        node.FadeTo(0, 1, Ease.Linear).Named("fade").Then(() => seen.Add("arrived")).Finally(() => seen.Add("ended"));
        host.Play(0.5);
        host.Tweens.Kill("fade");
        Assert.Equal(0.5f, node.Alpha, 0.02f);
        Assert.Equal(["ended"], seen);

        node.FadeTo(0, 1).Then(() => seen.Add("arrived")).Complete();
        Assert.Equal(0, node.Alpha);
        Assert.Equal(["ended", "arrived"], seen);
    }

    [Fact]
    public void PunchesAndShakesComeBackToRestEvenWhenTheyFollowFast()
    {
        var largest = 0f;
        for (var i = 0; i < 3; i++)
        {
            node.PunchScale(0.15f, 0.2, vibrato: 1, elasticity: 0.5f);
            node.Shake(new Vector2(10, 0), 0.5);
            for (var frame = 0; frame < 6; frame++)
            {
                host.PlayFrame();
                largest = Math.Max(largest, node.Scale.X);
            }

            Assert.NotEqual(0, node.Offset.X);
            Assert.Equal(0, node.Offset.Y);
        }

        host.Play(0.6);
        // The punches follow one another quickly, yet the peak stays at 1 + 0.15: they do not add
        // up.
        Assert.Equal(1.15f, largest, 0.005f);
        Assert.Equal(Vector2.One, node.Scale);
        Assert.Equal(Vector2.Zero, node.Offset);
    }
}
