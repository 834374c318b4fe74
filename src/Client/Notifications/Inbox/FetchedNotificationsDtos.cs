/*
 * Gathers what InboxSorter reads from the server's notifications, for
 * Loader.LoadServerNotifications to turn into the items of the inbox.
 */
namespace Brelta.Client;

/// <summary>The server's inbox, sorted by kind, each list oldest first.</summary>
public sealed class FetchedNotificationsDtos
{
    public List<FriendDeclineNotifDto> friendDeclines = [];
    public List<GameInviteNotifDto> partyInviteDatas = [];
    public List<FriendInviteNotifDto> friendInvites = [];
    public List<LeaderboardRewardNotificationDto> leaderboardRewards = [];
    public List<TournamentLeaderboardRewardNotificationDto> tournamentLeaderboardRewardNotifs = [];
    /// <summary>
    /// LoadServerNotifications doesn't carry these over, so they get no row in the inbox.
    /// </summary>
    public List<OfflineMatchRewardsNotificationDto> offlineMatchRewards = [];
    public List<PlayerPersonalNotificationDto> playerPersonalNotifications = [];
}
