/*
 * Shows the inbox in three tabs, each with a marker for what is unseen. Opening it or choosing a
 * tab runs UpdateViews, which clears the rows and calls Fill. Fill fetches the inbox, settles the
 * tab if nobody has chosen one, adds that tab's rows, marks them as seen and then refreshes the
 * markers. NoteArrival asks for a catch-up when its tab is open, which ends in Fill as well.
 */
namespace Brelta.Client;

/// <summary>The inbox. Each choice of a tab fetches it anew, and what a tab shows counts as seen.</summary>
public sealed partial class NotificationPopup : Popup
{
    /// <summary>
    /// Must keep the order of NotificationPopupType, whose values select the segment and index the
    /// marker: News = 2 is the third name.
    /// </summary>
    static readonly string[] tabNames = ["notif.tab_friends", "notif.tab_invitations", "notif.tab_news"];

    readonly AllData allData = ServiceLocator.Get<AllData>();
    readonly Segments notificationToggles = new();
    readonly List<Badge> notificationNotis = [];
    readonly SettlingColumn content = new() { Gap = 16, DistrustsNewcomers = true };
    readonly ScrollView list = new() { Padding = new Edges(0, 6) };
    readonly EmptyState empty = new("mailbox-open", "chat.no_messages_yet") { Active = false };

    /// <summary>Fetches, counted as they set out, and the newest that is shown: answers overtake each other.</summary>
    int lastFetch, shownFetch;

    /// <summary>By the player or the banner that led here. Else the first answer chooses.</summary>
    bool isTabChosen;

    public NotificationPopup()
    {
        foreach (var key in tabNames)
        {
            var name = new TextPrefab(key);
            notificationNotis.Add(name.Add(new Badge { Active = false, Place = Place.TopEnd(34, 34, 10, -10) }));
            notificationToggles.AddSegment(name);
        }

        notificationToggles.Changed = _ =>
        {
            // From here on Fill leaves the tab alone, even if another one has something new.
            isTabChosen = true;
            Run(UpdateViews);
        };
        list.Add(content);
        var sheet = new Sheet("notif.inbox", Look.Teal, "mailbox") { Width = 1000, Children = [notificationToggles, new Node { Height = 1120, Children = [list, empty] }] };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    /// <summary>
    /// Makes a new list at each call, without the rows that are already destroyed but may still be
    /// among the children.
    /// </summary>
    public List<NotificationItem> Items => [.. content.Children.OfType<NotificationItem>().Where(row => row.IsAlive())];

    /// <summary>
    /// The constructor puts each marker on its tab's label, so the marker's parent is that label.
    /// </summary>
    public Node TabOf(NotificationPopupType type) => MarkerOf(type).Parent!;

    NotificationPopupType Tab => (NotificationPopupType)notificationToggles.Selected;

    public Badge MarkerOf(NotificationPopupType type) => notificationNotis[(int)type];

    public override void OnOpen()
    {
        base.OnOpen();
        // The home marker goes out at once, without waiting for the fetch.
        allData.SetHomeNotif(HomeNotificationType.Notification, false);
        Run(UpdateViews);
    }

    /// <summary>Chooses the tab while nothing is shown yet.</summary>
    public void StartAt(NotificationPopupType tab) => (notificationToggles.Selected, isTabChosen) = ((int)tab, true);

    /// <summary>Something has come for a tab. Whoever looks at another one stays there, and sees the marker.</summary>
    public void NoteArrival(NotificationPopupType tab)
    {
        if (tab == Tab)
            CatchUpSoon();
        else
            SetNotificationNotifActive(tab, true);
    }

    protected override Task CatchUp() => Fill();

    public async Task UpdateViews()
    {
        // Clears before the fetch, so the former tab's rows don't stand under the new tab while
        // the answer is awaited.
        ClearOldItems();
        try
        {
            await Fill();
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            // A cancellation isn't caught here and raises no connection error.
            Log.Warning(Name, $"NotificationPopup UpdateViews failed: {error.Message}");
            ErrorPopup_Connection.ShowConnectionErrorAndRetry();
        }
    }

    async Task Fill()
    {
        var fetch = ++lastFetch;
        var inbox = await Await(allData.GetNotifications(checkNotif: false));
        // Say fetches 1 and 2 are under way and 2 answers first: shownFetch becomes 2, and the
        // late answer 1 is dropped, since 1 < 2. If they answer in order, both pass.
        if (fetch < shownFetch)
            return;
        shownFetch = fetch;
        // Has to come before the rows are built, since they follow Tab. The sorts behind the
        // choice are stable, so when nothing sets the tabs apart, Friend wins.
        if (!isTabChosen)
            StartAt(FirstTabToRead(inbox));
        ApplyViewsForType(Tab, inbox);
        // Runs after ApplyViewsForType has marked the shown ids as seen, so the markers don't
        // count what the player now has in view.
        UpdateNotificaionNotifs(inbox);
        // Fill only ever puts the home marker out; it stays as it is while any tab holds something
        // unseen.
        if (!allData.HasAnyUnseenNotification(inbox))
            allData.SetHomeNotif(HomeNotificationType.Notification, false);
    }

    /// <summary>The first with something new, else the first with anything.</summary>
    NotificationPopupType FirstTabToRead(FetchedNotifications inbox) => Enum.GetValues<NotificationPopupType>()
        .OrderByDescending(tab => allData.HasUnseenNotificationsForTab(tab, inbox))
        .ThenByDescending(tab => GetNotificationIdsForTab(tab, inbox).Any())
        .First();

    void ApplyViewsForType(NotificationPopupType type, FetchedNotifications inbox)
    {
        if (type == NotificationPopupType.Friend)
            InstantiateFriends(inbox);
        else if (type == NotificationPopupType.GameInvite)
            InstantiateGameInvites(inbox);
        else if (type == NotificationPopupType.News)
            InstantiateNewsTabBySentTime(inbox);
        allData.MarkNotificationsAsSeen(GetNotificationIdsForTab(type, inbox));
    }

    /// <summary>
    /// News are not in ItemsOf, so they are added here for the news tab, with a prefix that tells
    /// them from notification ids: an item with id 7 gives "news_7". News that were never fetched
    /// add nothing.
    /// </summary>
    static IEnumerable<string?> GetNotificationIdsForTab(NotificationPopupType type, FetchedNotifications inbox)
    {
        var news = type == NotificationPopupType.News ? inbox.news : null;
        return [.. inbox.ItemsOf(type).Select(item => item.notifId), .. news?.Select(item => $"news_{item.id}") ?? []];
    }

    void UpdateNotificaionNotifs(FetchedNotifications inbox)
    {
        foreach (var tab in Enum.GetValues<NotificationPopupType>())
            SetNotificationNotifActive(tab, allData.HasUnseenNotificationsForTab(tab, inbox));
    }

    void SetNotificationNotifActive(NotificationPopupType type, bool active) => MarkerOf(type).Active = active;
}
