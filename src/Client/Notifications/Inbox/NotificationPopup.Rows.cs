using static Brelta.Client.NotificationSentDateUtility;

namespace Brelta.Client;

// Which rows a tab has, newest first.
public sealed partial class NotificationPopup
{
    /// <summary>The tab's rows by their ids, also those that the player has settled: an older answer doesn't bring them back.</summary>
    readonly Dictionary<string, NotificationItem> rows = [];

    void InstantiateFriends(FetchedNotifications inbox) => ShowRows(
    [
        .. Enumerable.Reverse(inbox.friendInvites).Select(request => RowOf(request, () => new FriendInviteNotificationItem(request))),
        .. Enumerable.Reverse(inbox.friendDeclines).Select(answer => RowOf(answer, () => new FriendDeclineNotification(answer))),
    ]);

    void InstantiateGameInvites(FetchedNotifications inbox) =>
        ShowRows(Enumerable.Reverse(inbox.partyInviteDatas).Select(invitation => RowOf(invitation, () => new GameInviteNotificationItem(invitation))));

    /// <summary>Fills the news tab, newest first. Rows of the same moment keep the order in which they are named here.</summary>
    void InstantiateNewsTabBySentTime(FetchedNotifications inbox)
    {
        List<(DateTime Sent, NotificationItem Row)> entries =
        [
            .. (inbox.news ?? []).Select(item => (GetSortUtcFromMessageSentDate(item.sentDate, item.id), RowOf($"news_{item.id}", () => new NewsNotification(item)))),
            .. inbox.playerPersonalNotifications.Select(item => (GetSortUtcFromSentDate(item.sentDate), RowOf(item, () => new PlayerPersonalNotificationItem(item)))),
            .. inbox.leaderboardRewards.Select(item => (GetSortUtcFromSentDate(item.sentDate), RowOf(item, () => new RewardNotificationItem(item)))),
            .. inbox.tournamentLeaderboardRewards.Select(item => (GetSortUtcFromSentDate(item.sentDate), RowOf(item, () => new TournamentNotification(item)))),
        ];
        ShowRows(entries.OrderByDescending(entry => entry.Sent).Select(entry => entry.Row));
    }

    NotificationItem RowOf(InboxItem item, Func<NotificationItem> make) => RowOf(item.notifId ?? "", make);

    NotificationItem RowOf(string id, Func<NotificationItem> make) => rows.TryGetValue(id, out var known) ? known : rows[id] = make();

    /// <summary>Leaves those alone that stay: somebody may be pressing one, or wait for what comes of it.</summary>
    void ShowRows(IEnumerable<NotificationItem> wanted)
    {
        List<NotificationItem> present = [.. wanted.Where(row => !row.IsDestroyed)];
        var before = Items;
        foreach (var gone in before.Except(present))
            gone.Destroy();
        var place = 0;
        foreach (var row in present)
        {
            if (row.Parent is null)
                content.Insert(place, row).Removed = ShowWhetherEmpty;
            place = row.SiblingIndex + 1;
        }

        if (before.Count == 0)
            list.JumpTo(0);
        ShowWhetherEmpty();
    }

    void ClearOldItems()
    {
        Items.ForEach(row => row.Destroy());
        rows.Clear();
        empty.Active = false;
    }

    void ShowWhetherEmpty() => empty.Active = Items.Count == 0;
}
