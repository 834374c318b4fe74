namespace Brelta.Client;

/// <summary>What the inbox shows.</summary>
public sealed class FetchedNotifications
{
    public List<FriendDeclineNotif> friendDeclines = [];
    public List<GameInviteNotif> partyInviteDatas = [];
    public List<FriendInviteNotif> friendInvites = [];
    public List<LeaderboardRewardNotif> leaderboardRewards = [];
    public List<TournamentLeaderboardRewardNotif> tournamentLeaderboardRewards = [];
    public List<PlayerPersonalNotificationNotif> playerPersonalNotifications = [];

    /// <summary>Null while the news were never fetched.</summary>
    public List<Message>? news;

    /// <summary>The items of one tab. News are not among them: they have read marks of their own.</summary>
    public IEnumerable<InboxItem> ItemsOf(NotificationPopupType tab) => tab switch
    {
        NotificationPopupType.Friend => [.. friendInvites, .. friendDeclines],
        NotificationPopupType.GameInvite => partyInviteDatas,
        NotificationPopupType.News => [.. leaderboardRewards, .. tournamentLeaderboardRewards, .. playerPersonalNotifications],
        _ => [],
    };
}
