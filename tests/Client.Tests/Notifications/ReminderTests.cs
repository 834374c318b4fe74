/*
 * Checks when reminders fall due, which of them are replaced or cancelled, and how they reach the
 * player. Some tests call GameNotificationScheduler directly or use a bare HeadlessHost with a
 * clock set by hand; the others run a whole game and move the date with World.Jump. A jump alone
 * shows nothing: time must be played after it for the due reminders to be noticed. What the system
 * was given to show is then read from Notified.
 */
using System.Globalization;

namespace Brelta.Client.Tests.Notifications;

public sealed class ReminderTests : InboxFixture
{
    /// <summary>
    /// Takes a date with a time and reads it at the fixed offset of +03:30, whatever the machine's
    /// own zone or culture.
    /// </summary>
    static DateTimeOffset InTehran(string time) => DateTimeOffset.Parse($"{time}+03:30", CultureInfo.InvariantCulture);

    /// <summary>
    /// Ids from DynamicIdBase upwards mark the campaigns, which leaves out the game's other
    /// reminders. The tests rely on the order in which they were scheduled.
    /// </summary>
    static List<Reminder> Campaigns(Device game) => [.. game.Reminders.Scheduled.Where(reminder => reminder.Id >= GameNotificationScheduler.DynamicIdBase)];

    /// <summary>
    /// 20 November 2026 is a Friday, so at 21:00 both dates are still that same evening. Half a
    /// second after 23:59:59 they move on to the next Friday and the next month. Exactly at
    /// midnight the wheel's time is the following midnight, not the present one. Despite the 2030
    /// in the method names, 23:59:59 is expected.
    /// </summary>
    [Theory]
    [InlineData("2026-11-20 21:00:00", "2026-11-21", "2026-11-20", "2026-11-20")]
    [InlineData("2026-11-20 23:59:59.5", "2026-11-21", "2026-11-27", "2026-12-20")]
    [InlineData("2026-12-26 00:00:00", "2026-12-27", "2027-01-01", "2027-01-20")]
    public void FireTimesFollowTheClocksOfTehran(string now, string midnight, string friday, string twentieth)
    {
        using var host = new HeadlessHost();
        host.Clock.StartedAt = InTehran(now).ToUniversalTime();
        Assert.Equal(InTehran($"{midnight} 00:00"), GameNotificationScheduler.GetNextWheelTime());
        Assert.Equal(InTehran($"{friday} 23:59:59"), GameNotificationScheduler.GetNextFriday2030Tehran());
        Assert.Equal(InTehran($"{twentieth} 23:59:59"), GameNotificationScheduler.GetNextDay20_2030Tehran());
    }

    /// <summary>
    /// The fixed 1801 asks for a hash that is the same in each run, which string.GetHashCode
    /// doesn't give in .NET. A blank id gives -1.
    /// </summary>
    [Theory]
    [InlineData("abc", 1801)]
    [InlineData("1999", 1999)]
    [InlineData(" ", -1)]
    public void ACampaignsIdIsItsNumberOrItsHash(string entryId, int id) => Assert.Equal(id, GameNotificationScheduler.ResolveDynamicNotificationId(entryId));

    [Fact]
    public void CampaignsAreKeptReplacedOrCancelled()
    {
        var game = Player();
        var first = Campaigns(game);
        Assert.Equal([DayOfWeek.Thursday, DayOfWeek.Friday], first.Select(push => push.FireTime.ToOffset(Server.Tehran.Offset).DayOfWeek));
        var entries = game.Get<AllData>().GetCachedGameInfo()!.scheduled_push_notifications!;

        // Only the second campaign changes. The first must remain the very same object, which
        // shows that it wasn't cancelled and scheduled anew.
        entries[1]!.title_fa = "تازه";
        GameNotificationScheduler.SyncScheduledPushNotifications(entries);
        Assert.Same(first[0], Campaigns(game)[0]);
        Assert.Equal("تازه", Campaigns(game)[1].Title);

        // Two reasons to cancel at once: the first campaign now lies in the past, and the second
        // is missing from the list.
        entries[0]!.fire_at = "2020-01-01 10:00";
        GameNotificationScheduler.SyncScheduledPushNotifications([entries[0]]);
        Assert.Empty(Campaigns(game));
    }

    /// <summary>
    /// 21 days are three weeks, so each weekly title must come three times, with the home panel
    /// open or another one.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void CampaignsComeInEveryWeekOfAGameThatStaysOpen(bool isAtHome)
    {
        var game = Player();
        var titles = game.Get<AllData>().GetCachedGameInfo()!.scheduled_push_notifications!.Select(push => push.PushTitle).ToArray();
        if (!isAtHome)
            game.Wait(() => ClientCoordinator.Instance!.OpenPanel<FriendPanel>());
        // Goes day by day and plays 2 seconds after each jump, so that what falls due can be shown
        // and scheduled again for the next week.
        for (var day = 0; day < 21; day++)
        {
            World.Jump(TimeSpan.FromDays(1));
            World.Play(2);
        }

        Assert.All(titles, title => Assert.Equal(3, game.Notified.Count(notice => notice == title)));
    }

    [Fact]
    public void TheWheelsReminderComesOnceAndNotForANightWhenTheGameWasClosed()
    {
        var game = Player();
        var title = LocalizationManager.Get("notif.prize_wheel_ready");
        // One second past the wheel's time, so that the reminder is due without waiting for a
        // whole day.
        World.Jump(GameNotificationScheduler.GetNextWheelTime() - World.Now + TimeSpan.FromSeconds(1));
        game.Play(5);
        Assert.Single(game.Notified, title);

        game.Close();
        World.Jump(TimeSpan.FromDays(2));
        game = game.StartAgain().PlayUntilHome();
        Assert.Empty(game.Notified);
    }

    [Fact]
    public void WhatFellDueWhileTheMachineSleptComesSoonAfterAndOnce()
    {
        using var host = new HeadlessHost();
        host.Clock.StartedAt = InTehran("2026-11-20 21:00").ToUniversalTime();
        host.Reminders.Send(new Reminder(1, "", "Tomorrow", "", host.Clock.Now.AddDays(1)));
        host.Reminders.Send(new Reminder(2, "", "Hourly", "", host.Clock.Now.AddHours(1), TimeSpan.FromHours(1)));

        // Its timers stand still meanwhile, and only the date moves on.
        host.Clock.StartedAt += TimeSpan.FromHours(23.99);
        // 23.99 hours and 31 seconds have passed, 5 seconds less than a day. The hourly reminder
        // has missed 23 times but comes once, and tomorrow's isn't due yet. The next 60 seconds
        // cross the full day, which brings tomorrow's and the 24th hour.
        host.Play(31);
        Assert.Equal(["Hourly"], host.Notified);
        host.Play(60);
        Assert.Equal(["Hourly", "Tomorrow", "Hourly"], host.Notified);
    }

    /// <summary>
    /// The banner is held back while the friend panel is open, though the reminder is already due,
    /// and comes once Back has left that panel.
    /// </summary>
    [Fact]
    public void WithoutTheSystemsNotificationsABannerWaitsForThePlayer()
    {
        var game = Player();
        game.ShowsNotifications = false;
        game.Wait(() => ClientCoordinator.Instance!.OpenPanel<FriendPanel>());
        game.Reminders.Send(new Reminder(1, "", "", LocalizationManager.Get("notif.we_miss"), World.Now.AddSeconds(1)));
        game.Play(2);
        Assert.Empty(Banners(game));
        game.Press(Key.Back);
        Banner(game, "notif.we_miss");
    }
}
