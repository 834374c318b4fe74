namespace Brelta.Client;

/// <summary>The inbox. Each choice of a tab fetches it anew, and what a tab shows counts as seen.</summary>
public sealed class NotificationPopup : Popup
{
    static readonly string[] tabNames = ["notif.tab_friends", "notif.tab_invitations", "notif.tab_news"];

    readonly AllData allData = ServiceLocator.Get<AllData>();
    readonly Segments tabs = new();
    readonly List<Badge> markers = [];
    readonly Column content = new() { Gap = 16 };
    readonly ScrollView list = new() { Padding = new Edges(0, 6) };
    readonly EmptyState empty = new("mailbox-open", key: null) { Active = false };

    /// <summary>Counts the fetches: only the newest may fill the list.</summary>
    int fetches;

    public NotificationPopup()
    {
        foreach (var key in tabNames)
        {
            var name = new TextPrefab(key);
            markers.Add(name.Add(new Badge { Active = false, Place = Place.TopEnd(34, 34, 10, -10) }));
            tabs.AddSegment(name);
        }

        tabs.Changed = tab => Run(() => UpdateViews((NotificationPopupType)tab));
        list.Add(content);
        var sheet = new Sheet("notif.inbox", Look.Teal, "mailbox") { Width = 1000, Children = [tabs, new Node { Height = 1120, Children = [list, empty] }] };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    public List<NotificationItem> Items => [.. content.Children.OfType<NotificationItem>().Where(row => row.IsAlive())];

    public Node TabOf(NotificationPopupType type) => MarkerOf(type).Parent!;

    public Badge MarkerOf(NotificationPopupType type) => markers[(int)type];

    public override void OnOpen()
    {
        base.OnOpen();
        allData.SetHomeNotif(HomeNotificationType.Notification, false);
        Run(() => UpdateViews(NotificationPopupType.Friend));
    }

    async Task UpdateViews(NotificationPopupType type)
    {
        var fetch = ++fetches;
        content.DestroyChildren();
        empty.Active = false;
        try
        {
            var inbox = await Await(allData.GetNotifications(checkNotif: false));
            if (fetch == fetches)
                ApplyViewsForType(type, inbox);
        }
        catch (InvalidOperationException error)
        {
            Log.Warning(Name, $"NotificationPopup UpdateViews failed: {error.Message}");
            ClientCoordinator.Instance?.OpenConnectionErrorPopup()?.ShowError(
                LocalizationManager.Get("common.connection_error_please_try_again"), () => Run(ServiceLocator.Get<ConnectionService>().Connect));
        }
    }

    void ApplyViewsForType(NotificationPopupType type, FetchedNotifications inbox)
    {
        foreach (var row in InboxRows.Of(type, inbox))
            content.Add(row).Removed = ShowWhetherEmpty;
        list.JumpTo(0);
        ShowWhetherEmpty();

        var news = type == NotificationPopupType.News ? inbox.news : null;
        allData.MarkNotificationsAsSeen([.. inbox.ItemsOf(type).Select(item => item.notifId), .. news?.Select(item => $"news_{item.id}") ?? []]);
        foreach (var tab in Enum.GetValues<NotificationPopupType>())
            MarkerOf(tab).Active = allData.HasUnseenNotificationsForTab(tab, inbox);
    }

    void ShowWhetherEmpty() => empty.Active = Items.Count == 0;
}
