namespace Brelta.Engine.Tests;

public sealed class RestTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1);

    public void Dispose() => host.Dispose();

    /// <summary>How long the loop would rest, in hundredths of a second, after the scene has settled.</summary>
    double Rest()
    {
        host.PlayFrame();
        host.Arrange();
        return Math.Round(host.UntilNextFrame * 100);
    }

    [Fact]
    public void RestsUntilSomethingIsDue()
    {
        const double smooth = 2, calm = 3;
        Assert.Equal(double.PositiveInfinity, Rest());

        var timer = host.After(5, () => { });
        Assert.Equal(498, Rest());
        host.Clock.Scale = 0;
        Assert.Equal(double.PositiveInfinity, Rest());
        host.Clock.Scale = 1;
        timer.Cancel();

        var bounce = host.Root.MoveTo(new(0, 10), 1).Repeat();
        Assert.Equal(calm, Rest());
        var step = host.Root.FadeTo(0, 1);
        Assert.Equal(smooth, Rest());
        step.Kill();
        bounce.Kill();

        host.Receive(new KeyDown(Key.Back));
        Assert.Equal(smooth, Math.Round(host.UntilNextFrame * 100));
        Assert.Equal(double.PositiveInfinity, Rest());
    }

    [Fact]
    public void FollowsOnlyRealTimeWhilePaused()
    {
        host.After(1, () => { });
        host.SetPaused(true);
        Assert.Equal(double.PositiveInfinity, Rest());

        host.After(3, () => { }, ClockKind.Real);
        Assert.Equal(298, Rest());
    }
}
