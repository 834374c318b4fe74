/*
 * Checks countdowns, a button whose handler is set up repeatedly, and labels that change with the
 * language. Show puts a widget into the current scene, and the test then lets time pass and
 * compares texts, events or offsets. Callbacks write into lists or counters, so an event that
 * comes twice is noticed.
 */
namespace Brelta.Client.Tests.UI;

public sealed class WidgetTests() : ScreenFixture("Home")
{
    T Show<T>(T node) where T : Node => Game.Scenes.Root!.Add(node);

    /// <summary>
    /// Turns the digits Western, so the expected texts hold in whatever language the timer shows.
    /// </summary>
    static string Shown(CountdownTimer timer) => LocalizationManager.ToWesternDigits(timer.Text);

    [Fact]
    public void ACountdownShowsWhatIsLeftAndEndsOnce()
    {
        var timer = Show(new CountdownTimer());
        var told = new List<string>();
        timer.OnTick += left => told.Add($"{left.TotalSeconds}");
        timer.OnTimerFinished += () => told.Add("end");

        // 26 hours and 5 minutes are 1 day, 2 hours and 5 minutes; without days the hours run on
        // to 26.
        timer.StartTimer(new TimeSpan(26, 5, 0));
        Assert.Equal("01 : 02 : 05 : 00", Shown(timer));
        timer.showDays = false;
        timer.StartTimer(new TimeSpan(26, 5, 0));
        Assert.Equal("26 : 05 : 00", Shown(timer));

        // Ticks come a second apart: 1.5 - 1 = 0.5, then 0 rather than a negative rest, then the
        // end.
        timer.StartTimer(TimeSpan.FromSeconds(1.5));
        Game.Play(3);
        Assert.Equal(["0.5", "0", "end"], told);

        // The window was away for a moment, so the seconds no longer begin with the countdown's ticks.
        told.Clear();
        timer.StartTimer(TimeSpan.FromSeconds(3));
        // Game time stands still for 0.6 s while real time runs on. The end is measured in real
        // time and may come up to a second late, but not early.
        Game.Clock.Scale = 0;
        var due = Game.Clock.Real + 3;
        Game.Play(0.6);
        Game.Clock.Scale = 1;
        Game.PlayUntil(() => told.Contains("end"));
        Assert.InRange(Game.Clock.Real, due, due + 1);
    }

    [Fact]
    public void ACountdownThatIsSetToZeroForgetsTheEarlierOne()
    {
        var timer = Show(new CountdownTimer());
        var ends = 0;
        timer.OnTimerFinished += () => ends++;
        timer.StartTimer(TimeSpan.FromSeconds(2));
        // Zero ends at once and drops the running countdown, which would otherwise raise ends to
        // 2.
        timer.StartTimer(TimeSpan.Zero);
        Game.Play(3);
        Assert.Equal(1, ends);
        Assert.Equal("00 : 00 : 00 : 00", Shown(timer));
    }

    [Fact]
    public void AButtonThatIsSetUpAgainActsOnceAndRestsWhenTheGiftIsTaken()
    {
        var button = Show(new Button("home.ok", Tone.Green) { Place = Place.Center(300, 120) });
        var handler = new ActiveButtonHandler(button);
        var presses = 0;
        handler.SetupPunch(true, () => presses++);
        // Replaces the first action; if both stayed, one press would count twice.
        handler.SetupPunch(true, () => presses++);
        Game.Play(0.1);
        Assert.NotEqual(0, button.Offset.Y);
        Game.Press(button);
        // Must also end the animation, bring the button back to its place and leave no tween
        // running.
        handler.SetupPunch(false, null);
        Game.Play(1);
        Assert.Equal(1, presses);
        Assert.Equal(0, button.Offset.Y);
        Assert.False(Game.Tweens.AnyRunning);
    }

    [Fact]
    public void ALabelFollowsTheLanguageAndAPlainTextOnlyItsDigits()
    {
        LocalizationManager.SyncAccountRegionFromPlayerMeta("fa");
        var label = Show(new TextPrefab("home.retry"));
        var plain = Show(new TextPrefab());
        plain.SetText("12");
        Assert.Equal("دوباره", label.Text);
        Assert.Equal("۱۲", plain.Text);

        // An inactive label misses the change of language and has to catch up when it becomes
        // active again.
        plain.Active = false;
        LocalizationManager.SyncAccountRegionFromPlayerMeta("en");
        plain.Active = true;
        Assert.Equal("Try again", label.Text);
        Assert.Equal("12", plain.Text);
    }
}
