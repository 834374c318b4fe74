/*
 * Tests the reroll offer and the home button of the person's own seat. Each test builds a fresh
 * TableFixture, changes a control through ThisPlayerUI, plays the table forward and reads what is
 * left.
 */
namespace Brelta.Client.Tests.Game;

public sealed class OwnControlsTests
{
    static ThisPlayerUI Controls => TableFixture.Seat(0).thisPlayerUI!;

    /// <summary>
    /// A window of 0 or less falls back to 3 seconds. With 4.5 the offer still stands after 4.4 s
    /// and has run out, with one callback, by 4.6 s.
    /// </summary>
    [Theory]
    [InlineData(4.5f, 4.5)]
    [InlineData(0, 3)]
    [InlineData(-1, 3)]
    public void ARerollIsOfferedForAWhile(float window, double seconds)
    {
        using var table = new TableFixture(GameMode.FakeOnline4Player);
        var finished = 0;
        Controls.ActiveRerollButton(true, () => finished++, window);
        table.Play(seconds - 0.1);
        Assert.True(Controls.IsRerollOffered);
        Assert.Equal(0, finished);
        table.Play(0.2);
        Assert.False(Controls.IsRerollOffered);
        Assert.Equal(1, finished);
        Controls.ActiveRerollButton(true, () => finished++, window);
        // Withdrawing an offer drops its callback too, so 10 more seconds leave the count at 1.
        Controls.ActiveRerollButton(false);
        table.Play(10);
        Assert.Equal(1, finished);
    }

    [Fact]
    public void SomebodyWhoOnlyWatchesGetsHome()
    {
        using var table = new TableFixture(GameMode.FakeOnline4Player);
        var home = Controls.Find<IconButton>()!;
        Assert.False(home.Active);
        Controls.SetBrokeHomeButtonActive(true);
        table.Press(home);
        table.PlayUntil(() => table.Scenes.Active == "Home", atMost: 1);
        Assert.DoesNotContain(table.Lines, line => line.Level == LogLevel.Error);
    }
}
