/*
 * Tests the basic controls by themselves, on a bare host without scenes or services. A control is
 * added to the host's root, pressed through the host's input, and judged by its handler's count or
 * its place on the screen after some played time. Much of it concerns buttons: refusing, giving
 * way, waiting and ignoring presses on things that have just moved. The rest covers the counter,
 * the switch and the segments.
 */
namespace Brelta.Client.Tests.UI;

public sealed class KitTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test, so the host and the count of presses
    /// start afresh.
    /// </summary>
    readonly HeadlessHost host = new(seed: 1);
    int pressed;

    public void Dispose() => host.Dispose();

    Button Add(Button button)
    {
        // The surrounding node gives the button its size; a test that needs another width changes
        // the parent's place.
        host.Root.Add(new Node { Place = Place.Center(400, 124), Children = [button] });
        button.Pressed = () => pressed++;
        return button;
    }

    [Fact]
    public void AButtonThatRefusesStillAnswersAndOneThatIsOffDoesNot()
    {
        var button = Add(new Button("home.ok", Tone.Green));
        // Refused still runs the handler and is felt, so the player can be told why. With
        // Interactable off neither happens, and both counts stay at 1.
        button.Refused = true;
        host.Press(button);
        Assert.Equal(1, pressed);
        Assert.Single(HapticManager.Felt);

        button.Interactable = false;
        host.Press(button);
        Assert.Equal(1, pressed);
        Assert.Single(HapticManager.Felt);
    }

    [Fact]
    public void WhatARefusedButtonSaysCanBeRead()
    {
        foreach (var tone in new[] { Tone.Green, Tone.Gold, Tone.Blue, Tone.Red, Tone.Grey, Tone.White }.Select(tone => tone.Dull))
            Assert.All([tone.Body.Top, tone.Body.Bottom], ground => Assert.InRange(Contrast(ground, tone.Text), 4.5, 21));

        static double Contrast(Color light, Color dark) => (Luminance(light) + 0.05) / (Luminance(dark) + 0.05);

        static double Luminance(Color color) => 0.2126 * Linear(color.R) + 0.7152 * Linear(color.G) + 0.0722 * Linear(color.B);

        // Turns an sRGB part into linear light, which the weights in Luminance need; 255 gives 1.
        static double Linear(byte part) => Math.Pow((part / 255.0 + 0.055) / 1.055, 2.4);
    }

    [Fact]
    public void AButtonGivesWayUnderTheFingerAndSpringsBack()
    {
        var button = Add(new Button("home.ok", Tone.Green));
        // A motion of the screen at the same time does not disturb it, nor is it disturbed.
        button.Scale = new(2);
        var rest = button.Label.ScreenRect;
        host.Receive(new PointerDown(0, button.ScreenRect.Center));
        host.Play(0.2);
        // Both widths are measured at the doubled scale, so the factor 0.96 is the effect of the
        // press alone.
        Assert.Equal(rest.Width * 0.96f, button.Label.ScreenRect.Width, 0.1);
        Assert.True(button.Label.ScreenRect.Center.Y > rest.Center.Y);
        host.Receive(new PointerUp(0, button.ScreenRect.Center));
        host.Play(0.5);
        Assert.Equal(rest, button.Label.ScreenRect);

        // What takes its time keeps it down, even if that switches it off.
        var work = new TaskCompletionSource();
        button.PressedAsync = () => work.Task;
        host.Press(button);
        button.Interactable = false;
        host.Play(2);
        // The button is switched off but must not turn grey while its work is still running.
        Assert.True(button.Label.ScreenRect.Center.Y > rest.Center.Y && button.Label.ScreenRect.Width < rest.Width && !button.Grey);
        button.Interactable = true;
        work.SetResult();
        host.Play(0.5);
        Assert.Equal(rest, button.Label.ScreenRect);
    }

    [Theory]
    [InlineData(104)]
    [InlineData(220)]
    [InlineData(800)]
    public void AButtonThatWaitsIsSeenToBreatheHoweverSmallItIs(float width)
    {
        var button = Add(new Button(null, Tone.Green));
        button.Parent!.Place = Place.Center(width, 88);
        // This task never ends, so the button goes on waiting for the whole test.
        button.PressedAsync = () => new TaskCompletionSource().Task;
        host.Press(button);
        host.Play(0.2);
        List<float> widths = [];
        for (var i = 0; i < 50; i++)
        {
            host.Play(0.02);
            widths.Add(button.ScreenRect.Width);
        }
        // The swing is about 20 units at any of these widths: nearly a fifth of 104, but only a
        // fortieth of 800. A fixed percentage would be hard to see on a small button.
        Assert.InRange(widths.Max() - widths.Min(), 19, 21);
        Assert.True(widths.Max() < width);
    }

    [Fact]
    public void WhatWaitsBeforeItIsLaidOutDoesNotVanish()
    {
        var button = Add(new Button(null, Tone.Green));
        button.PressedAsync = () => new TaskCompletionSource().Task;
        // The handler is called directly, before a frame has been played, so the waiting begins
        // before the button has been laid out.
        button.Pressed!();
        host.Play(0.3);
        Assert.InRange(button.Squeeze, 0.5f, 1);
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void WhatHasJustMovedUnderTheFingerTakesNoPress(bool distrustsNewcomers, int pressedAtOnce)
    {
        var column = host.Root.Add(new SettlingColumn { DistrustsNewcomers = distrustsNewcomers });
        // The cards add 1, 10 and 100, so the total tells which of them took a press.
        Node Come(Action press) => column.Add(new Card { Height = 200, Pressed = press });
        var first = Come(() => pressed++);
        Come(() => pressed += 10);
        var place = first.ScreenRect.Center;
        host.Press(place);
        Assert.Equal(pressedAtOnce, pressed);

        host.Play(1);
        pressed = 0;
        // The second card moves up to the point of the first. Presses at 0 and 0.3 seconds are
        // refused, and the one at 0.5 adds 10.
        first.Destroy();
        host.Press(place);
        host.Play(0.3);
        host.Press(place);
        Assert.Equal(0, pressed);
        host.Play(0.2);
        host.Press(place);
        Assert.Equal(10, pressed);

        // The last one has gone, and another comes a little later.
        column.FindAll<Card>().Single().Destroy();
        // Lays out the empty column, so that the next card arrives at a place known to be empty.
        // It is refused at first even where newcomers are otherwise trusted.
        host.Arrange();
        host.Play(0.3);
        Come(() => pressed += 100);
        host.Press(place);
        Assert.Equal(10, pressed);
        host.Play(0.6);
        host.Press(place);
        Assert.Equal(110, pressed);
    }

    [Fact]
    public void ACounterRunsToItsNewValueAndAnotherOneTakesOver()
    {
        var counter = host.Root.Add(new Counter { Value = 1000 });
        counter.CountTo(2000);
        Assert.Equal("۱,۰۰۰", counter.Text);
        host.Play(0.5);
        Assert.NotEqual("۱,۰۰۰", counter.Text);
        // The second count starts while the first is under way. Ending at 500 shows that the first
        // no longer writes its 2000.
        counter.CountTo(500);
        host.Play(1.1);
        Assert.Equal("۵۰۰", counter.Text);
    }

    [Fact]
    public void ASwitchTellsOnlyWhatThePlayerDid()
    {
        List<bool> told = [];
        var toggle = host.Root.Add(new Node { Place = Place.Center(152, 80) }).Add(new Toggle { Changed = told.Add });
        // Setting the value in code is silent, so the list holds just the player's press, which
        // switches it off again.
        toggle.IsOn = true;
        host.Press(toggle);
        Assert.Equal([false], told);
    }

    [Fact]
    public void ThePlayerChoosesASegment()
    {
        List<int> chosen = [];
        var segments = host.Root.Add(new Node { Place = Place.Center(900, 92) }).Add(new Segments("home.ok", "home.retry", "home.loading") { Changed = chosen.Add });
        var names = segments.FindAll<TextPrefab>().ToArray();
        host.Press(names[2]);
        // Pressing the segment that is already chosen reports nothing, hence two entries for three
        // presses.
        host.Press(names[2]);
        host.Press(names[0]);
        Assert.Equal([2, 0], chosen);
        Assert.True(names[0].ScreenRect.X > names[2].ScreenRect.X, "Persian begins on the right");
    }
}
