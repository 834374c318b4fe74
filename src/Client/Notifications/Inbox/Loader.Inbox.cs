/*
 * Turns the sorted server inbox into the items that the tabs show. Friend requests, declines and
 * party invitations pass through FromPlayers, which reads the sender's record and drops an entry
 * when none comes of it. Leaderboard prizes get their history key resolved on the way, and the
 * remaining lists are copied as they are. The order within each list stays, so the rows can rely
 * on it.
 */
using Nakama;

namespace Brelta.Client;

// The server's inbox as the items that the game shows.
public sealed partial class Loader
{
    /// <summary>
    /// An invitation whose mode is GameMode.None becomes Online4Player, so that its row has a mode
    /// to take the text, price and required level from.
    /// </summary>
    public static FetchedNotifications LoadServerNotifications(FetchedNotificationsDtos inbox) => new()
    {
        friendDeclines = FromPlayers(inbox.friendDeclines, item => item.playerData,
            (item, player) => new FriendDeclineNotif { notifId = item.notifId, playerInfo = player }),
        partyInviteDatas = FromPlayers(inbox.partyInviteDatas, item => item.playerData, (item, player) => new GameInviteNotif
        {
            notifId = item.notifId,
            senderId = item.senderId,
            partyId = item.partyId,
            gameMode = item.gameMode == GameMode.None ? GameMode.Online4Player : item.gameMode,
            playerInfo = player,
        }),
        friendInvites = FromPlayers(inbox.friendInvites, item => item.playerData,
            (item, player) => new FriendInviteNotif { notifId = item.notifId, playerInfo = player }),
        leaderboardRewards = inbox.leaderboardRewards.ConvertAll(WithResolvedHistoryKey),
        tournamentLeaderboardRewards = [.. inbox.tournamentLeaderboardRewardNotifs],
        playerPersonalNotifications = [.. inbox.playerPersonalNotifications],
    };

    /// <summary>
    /// Writes the resolved key into the DTO itself, so the inbox passed in changes too.
    /// </summary>
    static LeaderboardRewardNotif WithResolvedHistoryKey(LeaderboardRewardNotificationDto prize)
    {
        prize.history_key = prize.GetResolvedHistoryKey();
        return prize;
    }

    /// <summary>Leaves out those whose sender's record can't be read.</summary>
    static List<TItem> FromPlayers<TSent, TItem>(List<TSent> sent, Func<TSent, IApiUser?> senderOf, Func<TSent, PlayerInfo, TItem> make) where TItem : class =>
        [.. sent.Select(item => GetPlayerInfo(senderOf(item)) is { } player ? make(item, player) : null).OfType<TItem>()];
}
