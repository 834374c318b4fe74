/*
 * Makes the rows of one tab from a fetched inbox and leaves placing them to the caller. Friends
 * and invitations arrive oldest first and are reversed; a tab that is neither gets the news, whose
 * four kinds are merged by sent time.
 */
using static Brelta.Client.NotificationSentDateUtility;

namespace Brelta.Client;

/// <summary>Which rows a tab has, newest first.</summary>
static class InboxRows
{
    /// <summary>
    /// Invitation rows are made only while the result is walked, so walking it twice makes them
    /// twice. Friend and news rows already exist when this returns.
    /// </summary>
    public static IEnumerable<NotificationItem> Of(NotificationPopupType tab, FetchedNotifications inbox) => tab switch
    {
        NotificationPopupType.Friend =>
        [
            .. Enumerable.Reverse(inbox.friendInvites).Select(request => new FriendInviteNotificationItem(request)),
            .. Enumerable.Reverse(inbox.friendDeclines).Select(answer => new FriendDeclineNotification(answer)),
        ],
        NotificationPopupType.GameInvite => Enumerable.Reverse(inbox.partyInviteDatas).Select(invitation => new GameInviteNotificationItem(invitation)),
        _ => NewsBySentTime(inbox),
    };

    /// <summary>Those of the same moment keep the order in which they are named here.</summary>
    static IEnumerable<NotificationItem> NewsBySentTime(FetchedNotifications inbox)
    {
        // Pairs each row with its time, as the rows themselves offer none to sort by; news that
        // were never fetched count as none.
        List<(DateTime Sent, NotificationItem Row)> rows =
        [
            .. (inbox.news ?? []).Select(item => (GetSortUtcFromMessageSentDate(item.sentDate, item.id), new NewsNotification(item))),
            .. inbox.playerPersonalNotifications.Select(item => (GetSortUtcFromSentDate(item.sentDate), new PlayerPersonalNotificationItem(item))),
            .. inbox.leaderboardRewards.Select(item => (GetSortUtcFromSentDate(item.sentDate), new RewardNotificationItem(item))),
            .. inbox.tournamentLeaderboardRewards.Select(item => (GetSortUtcFromSentDate(item.sentDate), new TournamentNotification(item))),
        ];
        // Relies on the sort being stable to keep equal times in the order above.
        return rows.OrderByDescending(entry => entry.Sent).Select(entry => entry.Row);
    }
}
