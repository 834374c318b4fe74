namespace Brelta.Client;

// The red badges of the home screen, kept while it is closed.
public sealed partial class AllData
{
    readonly HashSet<HomeNotificationType> homeBadges = [];

    public bool HaveNotification => GetHomeNotif(HomeNotificationType.Notification);

    public bool GroupHaveNewMessage => GetHomeNotif(HomeNotificationType.Group);

    public bool FriendHaveNewMessage => GetHomeNotif(HomeNotificationType.Friend);

    public bool GetHomeNotif(HomeNotificationType type) => homeBadges.Contains(type);

    /// <summary>The badges of the invitations and the pass are only shown: the home screen works them out when it opens.</summary>
    public void SetHomeNotif(HomeNotificationType type, bool active)
    {
        ClientCoordinator.Shown<HomePanel>()?.UpdateNotif(type, active);
        if (active && type is HomeNotificationType.Notification or HomeNotificationType.Group or HomeNotificationType.Friend)
            homeBadges.Add(type);
        else
            homeBadges.Remove(type);
    }

    /// <summary>Only notes it: the home screen shows it when it next reads its badges.</summary>
    public void UpdateNotificationNotif(bool active)
    {
        Log.Info(nameof(AllData), $"we set notificationnnnnnnnnnnn of news to: {active}");
        if (active)
            homeBadges.Add(HomeNotificationType.Notification);
        else
            homeBadges.Remove(HomeNotificationType.Notification);
    }

    void ForgetHomeBadges() => homeBadges.Clear();
}
