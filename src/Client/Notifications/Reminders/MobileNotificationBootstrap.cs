namespace Brelta.Client;

/// <summary>Gets the device's <see cref="Reminders"/> going: after the first connection, and again on every return to the home scene.</summary>
public static class MobileNotificationBootstrap
{
    public const string DefaultChannelId = "default_channel", CampaignChannelId = "campaign_channel";

    internal const string Tag = "Notifications";

    sealed class State
    {
        public bool IsReady;
    }

    public static bool IsReady => Host.Current.Own<State>().IsReady;

    static Reminders Reminders => Host.Current.Reminders;

    /// <summary>Asks for the permission, and schedules the reminders also without it.</summary>
    public static void RequestPermissionAndInitialize()
    {
        var isAllowed = Reminders.RequestPermission();
        if (isAllowed)
            Log.Info(Tag, "POST_NOTIFICATIONS granted.");
        else
            Log.Warning(Tag, "POST_NOTIFICATIONS denied (Denied) — scheduled notifications will not appear in the status bar.");
        AnalyticsManager.Instance?.LogOnboardingStep(2, $"notification_permission:{(isAllowed ? "granted" : "denied")}", AnalyticsManager.TryGetIsNewUserCohort());
        Initialize();
    }

    public static void Initialize()
    {
        InitializeAndroid();
        GameNotificationScheduler.ScheduleWheelNotification();
        GameNotificationScheduler.ScheduleInactive3DaysNotification();
        GameNotificationScheduler.ScheduleWeeklyLeaderboardNotification();
        GameNotificationScheduler.ScheduleMonthlyLeaderboardNotification();
        Host.Current.Own<State>().IsReady = true;
        SyncScheduledFromCachedGameInfo();
    }

    /// <summary>Sets up the device's side, whatever its system. A desktop's timers are exact, and no battery saver holds them back.</summary>
    static void InitializeAndroid()
    {
        Reminders.Register(new ReminderChannel(DefaultChannelId, "Default", "Main notifications"));
        Reminders.Register(new ReminderChannel(CampaignChannelId, "Events", "Live events and campaign reminders", IsImportant: true));
        LogAndroidSchedulingDiagnostics();
        Reminders.NotShown = NotificationSerives.ShowWhenAtHome;
    }

    static void LogAndroidSchedulingDiagnostics() => Log.Info(Tag, "Android diagnostics: exactScheduling=True ignoringBatteryOptimizations=True");

    /// <summary>Takes back what the system shows of the other reminders. Their schedules stay.</summary>
    [Spare]
    public static void CancelAllOtherNotifications(int clickedNotificationId)
    {
        foreach (var id in GameNotificationScheduler.FixedIds.Concat(GameNotificationScheduler.GetDynamicNotificationIdsForDismissal()).Except([clickedNotificationId]))
            Reminders.Dismiss(id);
    }

    /// <param name="info">Null cancels every campaign's reminder.</param>
    public static void SyncScheduledFromGameInfo(GameInfo? info)
    {
        if (IsReady)
            GameNotificationScheduler.SyncScheduledPushNotifications(info?.scheduled_push_notifications);
    }

    public static void SyncScheduledFromCachedGameInfo()
    {
        if (ServiceLocator.Get<AllData>().GetCachedGameInfo() is { } info)
            SyncScheduledFromGameInfo(info);
    }
}
