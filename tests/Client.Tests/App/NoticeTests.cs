/*
 * Checks how long toasts and error lines stay on screen, how a new one replaces the old, and which
 * is drawn in front. The tests add the notice nodes to a headless host, advance its clock, and
 * look at the parent of the notice's label, which fades, moves and is switched off at the end.
 * SecondsInFullSight measures the reading time for the tests that compare it with the length of
 * the text.
 */
namespace Brelta.Client.Tests.App;

public sealed class NoticeTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1);

    public void Dispose() => host.Dispose();

    static Label LineOf(Node notice) => notice.Find<Label>()!;

    /// <summary>
    /// Plays frame by frame until the line is switched off and counts the frames at full alpha, so
    /// fading in and out is left out. The notice must be showing already, or the result is 0.
    /// </summary>
    double SecondsInFullSight(Node notice)
    {
        var line = LineOf(notice).Parent!;
        var frames = 0;
        for (; line.Active; host.Play(HeadlessHost.FrameTime))
            frames += line.Alpha == 1 ? 1 : 0;
        return frames * HeadlessHost.FrameTime;
    }

    [Fact]
    public void AToastRisesStaysAndGoesAndANewOneTakesItsPlace()
    {
        var toast = host.Root.Add(new TextCautionNotif());
        toast.ShowSuccess("first", delayfactor: 1);
        host.Play(0.6);
        var line = LineOf(toast).Parent!;
        Assert.Equal(1, line.Alpha);
        Assert.Equal(-50, line.Offset.Y);

        // The first toast is still up. The second resets alpha and offset at once and then runs
        // its full time: still there after 1.8 seconds, gone by 1.9.
        toast.ShowSuccess("second");
        Assert.Equal(0, line.Alpha);
        Assert.Equal(0, line.Offset.Y);
        host.Play(1.8);
        Assert.True(line.Active);
        Assert.Equal("second", LineOf(toast).Text);
        host.Play(0.1);
        Assert.False(line.Active);

        toast.ShowError("");
        Assert.False(line.Active);
    }

    /// <summary>
    /// A toast stays one second plus 0.05 for each character, so "Saved." gets 1.3 seconds and the
    /// 57 characters 3.85. A hold of 4 gives 4.2, which is longer and wins. The Persian line has 48
    /// characters with its zero-width joiner control counted.
    /// </summary>
    [Theory]
    [InlineData("Saved.", 0.2f, 1 + 6 * 0.05)]
    [InlineData("We couldn't confirm this trip, but your tickets are safe.", 0.2f, 1 + 57 * 0.05)]
    [InlineData("We couldn't confirm this trip, but your tickets are safe.", 4, 4.2)]
    [InlineData("خبر این سفر به سرور نرسید، ولی بلیت\u200Cهات سر جاشه.", 0.2f, 1 + 48 * 0.05)]
    public void AToastStaysUntilItIsNoticedAndRead(string text, float hold, double secondsInFullSight)
    {
        var toast = host.Root.Add(new TextCautionNotif());
        toast.ShowSuccess(text, hold);
        Assert.Equal(secondsInFullSight, SecondsInFullSight(toast), tolerance: 0.04);
    }

    [Fact]
    public void ALongErrorLineStaysUntilItIsRead()
    {
        var errors = host.Root.Add(new ErrorHandler());
        errors.TypeError("خبر این سفر به سرور نرسید، ولی بلیت\u200Cهات سر جاشه.");
        // An error line gets the same 0.05 for each character but no extra second: 2.4 seconds
        // here. The tolerance is smaller than one character's share.
        Assert.Equal(48 * 0.05, SecondsInFullSight(errors), tolerance: 0.04);
    }

    [Fact]
    public void OfTwoNoticesAtOnceTheNewerIsInFront()
    {
        var errors = host.Root.Add(new ErrorHandler());
        var toast = host.Root.Add(new TextCautionNotif());
        toast.Show("Voice chat is switched off for now.");
        // The error node was added first, so it is in front only because showing a line moves it
        // there. The last node in drawing order covers the others.
        errors.TypeError("You don't have enough money.");
        Assert.Same(errors, host.Root.InDrawingOrder[^1]);
        toast.Show("Voice chat is switched off for now.");
        Assert.Same(toast, host.Root.InDrawingOrder[^1]);
    }

    [Fact]
    public void AnErrorLineIsFeltAndComesAndGoesInAFrozenGame()
    {
        host.Root.Add(new ErrorHandler());
        var handler = host.Root.Add(new ErrorHandler());
        // Adding a second handler leaves just one in the tree.
        Assert.Single(host.Root.FindAll<ErrorHandler>());

        handler.TypeError(" ");
        Assert.Empty(HapticManager.Felt);
        // A server code isn't shown to the player; a general localized line takes its place. The
        // blank text before it gave no haptic.
        handler.TypeError("NOT_ENOUGH_MONEY");
        Assert.Equal(LocalizationManager.Get("error.server_rejected"), LineOf(handler).Text);
        Assert.Equal(["Failure"], HapticManager.Felt);
        // With the scale at 0 game time stands still, so the line must run on real time to appear
        // and be gone 3.2 seconds later.
        host.Clock.Scale = 0;
        host.Play(0.6);
        Assert.Equal(1, LineOf(handler).Parent!.Alpha);
        host.Play(2.6);
        Assert.False(LineOf(handler).Parent!.Active);
    }
}
