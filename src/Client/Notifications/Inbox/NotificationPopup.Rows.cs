/*
 * Builds the rows of a tab from a fetched inbox and keeps the empty notice in step with them.
 * Friends and invitations arrive oldest first and are reversed, while the news tab merges four
 * kinds by sent time. Rows enter through AddRows, which also hooks their removal.
 */
using static Brelta.Client.NotificationSentDateUtility;

namespace Brelta.Client;

// Which rows a tab has, newest first.
public sealed partial class NotificationPopup
{
    /// <summary>
    /// Requests stand above declines whatever their age; only within each group does the newest
    /// come first.
    /// </summary>
    void InstantiateFriends(FetchedNotifications inbox) => AddRows(
    [
        .. Enumerable.Reverse(inbox.friendInvites).Select(request => new FriendInviteNotificationItem(request)),
        .. Enumerable.Reverse(inbox.friendDeclines).Select(answer => new FriendDeclineNotification(answer)),
    ]);

    void InstantiateGameInvites(FetchedNotifications inbox) =>
        AddRows(Enumerable.Reverse(inbox.partyInviteDatas).Select(invitation => new GameInviteNotificationItem(invitation)));

    /// <summary>Fills the news tab, newest first. Rows of the same moment keep the order in which they are named here.</summary>
    void InstantiateNewsTabBySentTime(FetchedNotifications inbox)
    {
        List<(DateTime Sent, NotificationItem Row)> rows =
        [
            .. (inbox.news ?? []).Select(item => (GetSortUtcFromMessageSentDate(item.sentDate, item.id), new NewsNotification(item))),
            .. inbox.playerPersonalNotifications.Select(item => (GetSortUtcFromSentDate(item.sentDate), new PlayerPersonalNotificationItem(item))),
            .. inbox.leaderboardRewards.Select(item => (GetSortUtcFromSentDate(item.sentDate), new RewardNotificationItem(item))),
            .. inbox.tournamentLeaderboardRewards.Select(item => (GetSortUtcFromSentDate(item.sentDate), new TournamentNotification(item))),
        ];
        // The sort is stable: a news item and a prize with equal times keep the news on top.
        AddRows(rows.OrderByDescending(entry => entry.Sent).Select(entry => entry.Row));
    }

    void AddRows(IEnumerable<NotificationItem> rows)
    {
        // Remove destroys a row before it calls Removed, so the count no longer includes it and
        // the notice appears once the last row goes.
        foreach (var row in rows)
            content.Add(row).Removed = ShowWhetherEmpty;
        list.JumpTo(0);
        ShowWhetherEmpty();
    }

    void ClearOldItems()
    {
        shownIds = null;
        // Items is a fresh list, so destroying rows doesn't disturb the walk.
        Items.ForEach(row => row.Destroy());
        // Nothing is known of the new answer yet, so the notice waits for AddRows.
        empty.Active = false;
    }

    void ShowWhetherEmpty() => empty.Active = Items.Count == 0;
}
