/*
 * Works out when the game's own reminders fire and hands them to the device's Reminders. The
 * public Schedule methods each pair a fixed id with text keys, a fire time and perhaps a repeat;
 * Schedule looks the texts up, and Replace swaps the new reminder in for the earlier one of that
 * id. Scheduling again is therefore the way to move a reminder, and
 * MobileNotificationBootstrap.Initialize does so for the wheel, the inactivity and both
 * leaderboard reminders. Calendar dates are reckoned in Tehran, not in the device's time zone.
 */
namespace Brelta.Client;

/// <summary>Decides when the player is reminded. This file holds the five reminders of the game itself.</summary>
public static partial class GameNotificationScheduler
{
    public const int IdWheel = 1000, IdDailyReward = 1001, IdInactive3Days = 1002, IdWeeklyLeaderboard = 1003, IdMonthlyLeaderboard = 1004;

    /// <summary>
    /// CancelAllOtherNotifications goes through these ids, so a new fixed reminder that is not
    /// listed here would stay on show after it.
    /// </summary>
    internal static readonly int[] FixedIds = [IdWheel, IdDailyReward, IdInactive3Days, IdWeeklyLeaderboard, IdMonthlyLeaderboard];
    static readonly TimeOnly lastSecond = new(23, 59, 59);

    static Reminders Reminders => Host.Current.Reminders;

    static DateTimeOffset Now => Host.Current.Clock.Now;

    static DateOnly TehranToday => DateOnly.FromDateTime(Now.ToOffset(NotificationSentDateUtility.TehranOffset).DateTime);

    public static void ScheduleWheelNotification() =>
        Schedule(IdWheel, "notif.prize_wheel_ready", "notif.prize_wheel_waiting_with_tons", GetNextWheelTime(), TimeSpan.FromDays(1));

    public static void ScheduleDailyRewardNotification() => Schedule(IdDailyReward, "notif.today_s_reward_ready", "notif.check_game_so_don_t", Now.AddDays(1));

    /// <summary>
    /// Counted from the latest call, which replaces the earlier reminder: it fires only if three
    /// days pass without another call.
    /// </summary>
    public static void ScheduleInactive3DaysNotification() => Schedule(IdInactive3Days, "notif.we_miss", "notif.tons_prizes_prize_wheel_waiting", Now.AddDays(3));

    public static void ScheduleWeeklyLeaderboardNotification() =>
        Schedule(IdWeeklyLeaderboard, "notif.weekly_leaderboard_title", "notif.weekly_leaderboard_text", GetNextFriday2030Tehran(), TimeSpan.FromDays(7));

    /// <summary>
    /// With no repeat it fires once, and the next month's reminder exists only after this has run
    /// again.
    /// </summary>
    public static void ScheduleMonthlyLeaderboardNotification() =>
        Schedule(IdMonthlyLeaderboard, "notif.monthly_leaderboard_title", "notif.monthly_leaderboard_text", GetNextDay20_2030Tehran());

    /// <summary>The coming midnight in Tehran.</summary>
    public static DateTimeOffset GetNextWheelTime() => InTehran(TehranToday.AddDays(1), TimeOnly.MinValue);

    /// <summary>Whatever the name says, the last second of the day.</summary>
    public static DateTimeOffset GetNextFriday2030Tehran()
    {
        // Days until Friday, where adding 7 keeps the remainder from going negative: Saturday
        // gives (5 - 6 + 7) % 7 = 6, Sunday gives 5, and Friday itself 0.
        var friday = InTehran(TehranToday.AddDays((DayOfWeek.Friday - TehranToday.DayOfWeek + 7) % 7), lastSecond);
        return Now <= friday ? friday : friday.AddDays(7);
    }

    /// <summary>The last second of the Gregorian month's twentieth day.</summary>
    public static DateTimeOffset GetNextDay20_2030Tehran()
    {
        var twentieth = InTehran(new DateOnly(TehranToday.Year, TehranToday.Month, 20), lastSecond);
        // Each month has a twentieth day, so neither the date above nor the step into the next
        // month can miss; from December it leads to 20 January.
        return Now <= twentieth ? twentieth : twentieth.AddMonths(1);
    }

    [Spare]
    public static DateTime GetNextFriday2030TehranAsLocalDateTime() => Host.Current.Clock.ToLocal(GetNextFriday2030Tehran());

    [Spare]
    public static DateTime GetNextDay20_2030TehranAsLocalDateTime() => Host.Current.Clock.ToLocal(GetNextDay20_2030Tehran());

    static DateTimeOffset InTehran(DateOnly day, TimeOnly time) => new(day, time, NotificationSentDateUtility.TehranOffset);

    /// <summary>
    /// The texts are fixed here in the language of the moment; a later change of language shows
    /// only once the reminder is scheduled again.
    /// </summary>
    static void Schedule(int id, string titleKey, string textKey, DateTimeOffset fireTime, TimeSpan? repeat = null) =>
        Replace(new Reminder(id, MobileNotificationBootstrap.DefaultChannelId, LocalizationManager.Get(titleKey), LocalizationManager.Get(textKey), fireTime, repeat));

    static void Replace(Reminder reminder)
    {
        Reminders.Cancel(reminder.Id);
        // A time that is not in the future becomes one minute from now. If it is exactly 23:59:59
        // on a Friday, the weekly time equals Now, and the reminder goes out at 00:00:59.
        Reminders.Send(reminder.FireTime > Now ? reminder : reminder with { FireTime = Now.AddMinutes(1) });
    }
}
