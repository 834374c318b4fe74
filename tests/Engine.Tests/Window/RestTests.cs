/*
 * Checks how long the loop may sleep before its next frame, and what a paused or hidden game still
 * does. Rest plays a frame, arranges the scene and reads UntilNextFrame; infinity means that
 * nothing is due. The hiding tests change IsHidden and IsAwaited, then play a frame for the host
 * to take notice.
 */
namespace Brelta.Engine.Tests;

public sealed class RestTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1);

    public void Dispose() => host.Dispose();

    /// <summary>How long the loop would rest, in hundredths of a second, after the scene has settled.</summary>
    double Rest()
    {
        // This frame moves the clocks on, so a timer of 5 seconds set just before reads 498 and
        // not 500.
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
        // At scale 0 the game clock stands still, so its timer can never become due and does not
        // shorten the rest.
        Assert.Equal(double.PositiveInfinity, Rest());
        host.Clock.Scale = 1;
        timer.Cancel();

        var bounce = host.Root.MoveTo(new(0, 10), 1).Repeat();
        Assert.Equal(calm, Rest());
        var step = host.Root.FadeTo(0, 1);
        // The shortest need wins: the endless move alone allows 3 hundredths, and the one-time
        // fade beside it brings that down to 2.
        Assert.Equal(smooth, Rest());
        step.Kill();
        bounce.Kill();

        host.Receive(new KeyDown(Key.Back));
        // Read without Rest, whose frame would use up the key press; the next line shows that the
        // loop has nothing to do after it.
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

    [Fact]
    public void AHiddenWindowPausesTheGameAsLongAsNobodyWaitsForIt()
    {
        var isAwaited = true;
        host.IsAwaited = () => isAwaited;
        host.IsHidden = true;
        host.PlayFrame();
        Assert.False(host.IsPaused);
        isAwaited = false;
        host.PlayFrame();
        Assert.True(host.IsPaused);
        isAwaited = true;
        host.PlayFrame();
        Assert.False(host.IsPaused);
        isAwaited = false;
        host.PlayFrame();
        // Showing the window ends the pause at once, without a frame in between.
        host.IsHidden = false;
        Assert.False(host.IsPaused);
    }

    [Fact]
    public void WhereTheGameGoesOnUnseenNothingIsDrawnOrHeldAndOnlyTheMusicIsOff()
    {
        host.IsAwaited = () => true;
        host.Watch(0.1f);
        host.Receive(new PointerDown(0, new(500)));
        host.PlayFrame();
        Assert.True(host.Input.IsDown);

        host.IsHidden = true;
        host.PlayFrame();
        // Hiding lets go of the pointer, though no PointerUp has come.
        Assert.False(host.Input.IsDown);
        host.Root.Redraw();
        // A redraw is wanted, yet it must not wake the loop while nobody can see it.
        Assert.Equal(double.PositiveInfinity, Rest());
        Assert.Equal((Audio.Silence, 0), (host.Audio.GetDecibels(SoundGroup.Music), host.Audio.GetDecibels(SoundGroup.Sound)));

        host.IsHidden = false;
        // What was not drawn while hidden is still owed, so the display has to be stale on return.
        Assert.True(host.Display!.IsStale);
        Assert.Equal(0, host.Audio.GetDecibels(SoundGroup.Music));
    }
}
