/*
 * Lets the gift page's countdown run out and checks that a fresh page, starting from a full day,
 * replaces the old one just once.
 */
namespace Brelta.Client.Tests;

public sealed class DailyTimerTests() : ScreenFixture("Home")
{
    [Fact]
    public void ThePageOfGiftsCountsDownToMidnightAndOpensAnew()
    {
        LocalizationManager.SyncAccountRegionFromPlayerMeta("en");
        LocalizationManager.TimeZone = TimeZoneInfo.CreateCustomTimeZone("test", TimeSpan.FromHours(2), "test", "test");
        // In the zone two hours ahead this is 23:59:58, two seconds before midnight. The seconds
        // the clock has already run are taken off, so that it reads this time now.
        Game.Clock.StartedAt = new DateTimeOffset(2026, 5, 1, 21, 59, 58, TimeSpan.Zero) - TimeSpan.FromSeconds(Game.Clock.Real);
        var page = Finish(Coordinator.OpenPopup<FreeGiftPopup>())!;
        string Left(FreeGiftPopup from) => from.Find<DailyTimer>()!.timeText1!.Text;

        Assert.Equal("0:0:2", Left(page));
        Game.Play(1);
        Assert.Equal("0:0:1", Left(page));
        Game.Play(1);
        var fresh = Coordinator.IsOpenPopup<FreeGiftPopup>().Popup!;
        Assert.True(page.IsDestroyed);
        Assert.Equal("24:0:0", Left(fresh));
        Game.Play(3);
        Assert.Same(fresh, Coordinator.IsOpenPopup<FreeGiftPopup>().Popup);
    }
}
