using Nakama;

namespace Brelta.Client;

// The server's inbox as the items that the game shows.
public sealed partial class Loader
{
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
        leaderboardRewards = inbox.leaderboardRewards.ConvertAll(prize => new LeaderboardRewardNotif
        {
            notifId = prize.notifId,
            rewards = prize.rewards,
            rank = prize.rank,
            leaderboard_type = prize.leaderboard_type,
            message = prize.message,
            history_key = prize.GetResolvedHistoryKey(),
            history_collection = prize.history_collection,
            clan_rank = prize.clan_rank,
            cups = prize.cups,
            sentDate = prize.sentDate,
        }),
        tournamentLeaderboardRewards = inbox.tournamentLeaderboardRewardNotifs.ConvertAll(LoadTournamentPrize),
        playerPersonalNotifications = inbox.playerPersonalNotifications.ConvertAll(message => new PlayerPersonalNotificationNotif
        {
            notifId = message.notifId,
            title = message.title,
            description = message.description,
            image_url = message.image_url,
            redirect_url = message.redirect_url,
            ok_button_text = message.ok_button_text,
            notifType = message.notifType,
            sentDate = message.sentDate,
        }),
    };

    public static TournamentLeaderboardRewardNotif LoadTournamentPrize(TournamentLeaderboardRewardNotificationDto prize) => new()
    {
        notifId = prize.notifId,
        rank = prize.rank,
        message = prize.message,
        title = prize.title,
        url = prize.url,
        tournament_title = prize.tournament_title,
        sentDate = prize.sentDate,
    };

    /// <summary>Leaves out those whose sender's record can't be read.</summary>
    static List<TItem> FromPlayers<TSent, TItem>(List<TSent> sent, Func<TSent, IApiUser?> senderOf, Func<TSent, PlayerInfo, TItem> make) where TItem : class =>
        [.. sent.Select(item => GetPlayerInfo(senderOf(item)) is { } player ? make(item, player) : null).OfType<TItem>()];
}
