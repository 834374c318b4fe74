namespace Brelta.Client;

// Showing a banner, and where a press on it may lead.
public sealed partial class NotificationSerives
{
    const double LookForHomeEvery = 1;

    /// <param name="redirect">What a press does.</param>
    public static Task ShowNotif(string notifText, Func<Task>? redirect = null) => ShowNotif(notifText, null, redirect);

    public static async Task ShowNotif(string notifText, PlayerInfo? playerInfo, Func<Task>? redirect = null) =>
        (await BannerFor(redirect))?.ShowNotif(notifText, playerInfo, Started(redirect));

    public static async Task ShowFriendGiftNotif(FriendGiftKind kind, string notifText, PlayerInfo? playerInfo, Func<Task>? redirect) =>
        (await BannerFor(redirect))?.ShowFriendGiftNotif(kind, notifText, playerInfo, Started(redirect));

    /// <summary>A press must not lead away from the lobby, a lost line, being offline or an update. Such a banner is dropped, not kept for later.</summary>
    public static bool ShouldBlockDynamicNotification(Func<Task>? redirect) => redirect is not null
        && (ClientCoordinator.Shown<MatchmakingPopup>() is not null || ClientCoordinator.Shown<HomePanel_Offline>() is not null
            || LoadingPopup.Instance is { IsShowingNetworkDisconnection: true } || ClientCoordinator.Shown<ChangeVersionPopup>() is not null);

    static async Task<DynamicNotificationPopup?> BannerFor(Func<Task>? redirect) =>
        ShouldBlockDynamicNotification(redirect) ? null : ClientCoordinator.Shown<DynamicNotificationPopup>() ?? await Open<DynamicNotificationPopup>();

    /// <summary>The lobby may have opened since the banner came, or the line been lost.</summary>
    static Action? Started(Func<Task>? redirect) => redirect is null ? null : () =>
    {
        if (!ShouldBlockDynamicNotification(redirect))
            Host.Run(redirect);
    };

    /// <summary>A banned player is only told of the ban.</summary>
    static Func<Task> UnlessBanned(Func<Task> redirect) => () => Data.TryNotifyBanBlockedIfNeeded() ? Task.CompletedTask : redirect();

    static string Naming(string key, string? name) => LocalizationManager.GetFormatted(key, RichText.Name(name ?? ""));

    /// <summary>Shows a reminder that the system could not show. It waits until the player looks at the home screen.</summary>
    public static void ShowWhenAtHome(Reminder reminder) => Host.Run(async () =>
    {
        while (Host.Current.IsHidden || Screens is not { TopPanel: HomePanel } || LoadingPopup.Instance is { IsVisible: true })
            await RealTime.Delay(LookForHomeEvery);
        await ShowNotif(RichText.Escape(reminder.Text));
    });
}
