/*
 * Times the messages that appear over a match: the double-rent announcement, the start banner, the
 * ticket banner and the explanation panel. Each test opens one on a full table and plays exact
 * stretches of time, so the limits of its animation show in whether it is visible, closed or
 * destroyed at each point. Opening something a second time is checked in three of them, because
 * each reacts differently.
 */
using System.Numerics;

namespace Brelta.Client.Tests.Game;

public sealed class AnnouncementTests
{
    [Fact]
    public void RentsDoubleWhenTheirAnnouncementHasBeenSeen()
    {
        using var table = new TableFixture(GameMode.OfflineBot);
        // With two of the four seats broke, the announcement follows by itself within ten seconds.
        TableFixture.Seat(1).Broke();
        TableFixture.Seat(2).Broke();
        var announcement = BankHolderBootstrap.Instance!.FourPlayerLayout!.DoubleRent;
        table.PlayUntil(() => announcement.IsAnimating, atMost: 10);
        table.Play(2);
        // The flag must change between 2 and 2.5 seconds after the animation starts, not along
        // with its start.
        Assert.False(TableFixture.Manager.bankRentDoubled);
        table.Play(0.5);
        Assert.True(TableFixture.Manager.bankRentDoubled);
    }

    [Fact]
    public void TheStartBannerFallsThroughOnce()
    {
        using var table = new TableFixture(GameMode.OfflineBot);
        var panel = GameUICache.GetOrLoadSync<StarterPanel>()!;
        panel.Open();
        table.Play(1);
        // A second Open must not begin the fall again: the panel is gone two seconds after the
        // first one.
        panel.Open();
        table.Play(1);
        Assert.True(panel.IsDestroyed);

        panel = GameUICache.GetOrLoadSync<StarterPanel>()!;
        panel.Open();
        table.Play(0.2);
        // Closing early does not leave the panel behind; it is destroyed 1.1 seconds after
        // opening.
        panel.Close();
        table.Play(0.9);
        Assert.True(panel.IsDestroyed);
    }

    [Fact]
    public void ATicketBannerLeavesByItselfAndANewOneStartsItsTimeAgain()
    {
        using var table = new TableFixture(GameMode.FakeOnline4Player);
        var banner = table.Root.Find<IranTourismTicketLandBanner>()!;
        banner.visibleSeconds = 0.2;
        banner.Show(null, "");
        table.Play(0.4);
        banner.Show(null, "Shiraz");
        table.Play(0.4);
        // It is 0.8 seconds since the first Show but only 0.4 since the second, which therefore
        // must have restarted the time. One second after the second Show the banner is inactive.
        Assert.True(banner.IsVisible);
        table.Play(0.6);
        Assert.False(banner.Active);
    }

    [Fact]
    public void AnExplanationClosesWithAPressAnywhereAndStaysWhenItIsAskedForAgain()
    {
        using var table = new TableFixture(GameMode.OfflineBot);
        var info = TableFixture.Manager.Add(new InfoToggleWidget { Place = Place.Center(72, 72) }.SetText("Why?"));
        info.OpenInfoPanel();
        var panel = GameUICache.GetOrLoadSync<InfoPanel>()!;
        Assert.Equal("Why?", panel.Find<TextPrefab>()!.GetText());
        table.Play(0.4);
        table.Press(new Vector2(100, 300));
        Assert.False(panel.IsOpen);
        // Asked for again right after closing, with no time played. The close still under way must
        // not hide the panel when it ends, which the second played below would reveal.
        info.SetLocalizedText("game.loan_hint").OpenInfoPanel();
        table.Play(1);
        Assert.True(panel.ActiveInTree);
        Assert.Equal(LocalizationManager.Get("game.loan_hint"), panel.Find<TextPrefab>()!.GetText());
    }
}
