using System.Text.Json;
using System.Text.Json.Nodes;
using Nakama;

namespace Brelta.Client;

/// <summary>Sorts the notifications of one fetch by their code.</summary>
public sealed class InboxSorter
{
    readonly FetchedNotificationsDtos inbox = new();

    /// <summary>The ids of those that may be deleted.</summary>
    public List<string> Useless { get; } = [];

    /// <summary>Whose records <see cref="WithSenders"/> needs.</summary>
    public List<string> SenderIds { get; } = [];

    /// <summary>One that can't be read is passed over and stays on the server, since it may hold a prize.</summary>
    public void Add(IApiNotification notification)
    {
        try
        {
            if (!Keep(notification))
                Useless.Add(notification.Id);
        }
        catch (Exception error) when (error is JsonException or ArgumentException)
        {
            Log.Warning(nameof(InboxSorter), $"Skipped the unreadable notification {notification.Id} of code {notification.Code}: {error.Message}");
        }
    }

    bool Keep(IApiNotification notice) => (NotificationType)notice.Code switch
    {
        NotificationType.FriendRequestReceived => FromSender(notice, inbox.friendInvites, new() { notifId = notice.Id, senderId = notice.SenderId }),
        NotificationType.FriendDeclinedMyRequest => FromSender(notice, inbox.friendDeclines,
            new(notice.SenderId, notice.Id) { playerName = Wire.Read<FriendDeclineNotifDto>(notice.Content)?.playerName }),
        NotificationType.PartyInfoRecieved => FromSender(notice, inbox.partyInviteDatas, ReadInvitation(notice)),
        NotificationType.WeeklyLeaderboardReward => Into(inbox.leaderboardRewards, ReadPrize(notice, LeaderboardRewardNotificationDto.Weekly)),
        NotificationType.MonthlyLeaderboardReward => Into(inbox.leaderboardRewards, ReadPrize(notice, LeaderboardRewardNotificationDto.Monthly)),
        NotificationType.ClanMonthlyLeaderboardReward => Into(inbox.leaderboardRewards, ReadPrize(notice, type: null)),
        NotificationType.TournamentLeaderboardReward => Into(inbox.tournamentLeaderboardRewardNotifs, ReadTournamentPrize(notice)),
        NotificationType.OfflineMatchRewards => Into(inbox.offlineMatchRewards, OfflineMatchRewardsService.TryParse(notice)),
        NotificationType.PlayerPersonalNotification => Into(inbox.playerPersonalNotifications,
            PlayerPersonalNotificationDto.TryParse(notice.Id, notice.Subject, notice.Content, notice.CreateTime)),
        NotificationType.NewsNotification => true,
        _ => false,
    };

    static bool Into<T>(List<T> list, T? item) where T : class
    {
        if (item is not null)
            list.Add(item);
        return item is not null;
    }

    bool FromSender<T>(IApiNotification notice, List<T> list, T item) where T : class
    {
        // The server refuses the whole look-up over one id that is none.
        if (!string.IsNullOrEmpty(notice.SenderId))
            SenderIds.Add(notice.SenderId);
        return Into(list, item);
    }

    static GameInviteNotifDto ReadInvitation(IApiNotification notice)
    {
        var content = Read<JsonObject>(notice);
        return new()
        {
            notifId = notice.Id,
            senderId = notice.SenderId,
            partyId = WireValues.ReadText(content["message"]) ?? throw new JsonException("It names no party."),
            gameMode = PartyGameMode.Read(WireValues.ReadText(content["game_mode"])),
        };
    }

    /// <param name="type">None for a clan's prize, whose content may name its board.</param>
    static LeaderboardRewardNotificationDto ReadPrize(IApiNotification notice, string? type)
    {
        var prize = Read<LeaderboardRewardNotificationDto>(notice);
        prize.notifId = notice.Id;
        prize.leaderboard_type = type ?? (prize.leaderboard_type is { Length: > 0 } named ? named : LeaderboardRewardNotificationDto.ClansMonthly);
        prize.sentDate = NotificationSentDateUtility.FormatFromNakamaCreateTime(notice.CreateTime);
        return prize;
    }

    static TournamentLeaderboardRewardNotificationDto ReadTournamentPrize(IApiNotification notice)
    {
        var prize = Read<TournamentLeaderboardRewardNotificationDto>(notice);
        prize.notifId = notice.Id;
        prize.title = string.IsNullOrEmpty(notice.Subject) ? prize.title : notice.Subject;
        prize.sentDate = NotificationSentDateUtility.FormatFromNakamaCreateTime(notice.CreateTime);
        return prize;
    }

    static T Read<T>(IApiNotification notice) => Wire.Read<T>(notice.Content) ?? throw new JsonException("It is empty.");

    /// <summary>The inbox, without the invitations and declines of senders who have no player's record.</summary>
    public FetchedNotificationsDtos WithSenders(List<IApiUser> users)
    {
        inbox.friendInvites.RemoveAll(item => (item.playerData = Sender(item.senderId)) is null);
        inbox.friendDeclines.RemoveAll(item => (item.playerData = Sender(item.senderId)) is null);
        inbox.partyInviteDatas.RemoveAll(item => (item.playerData = Sender(item.senderId)) is null);
        return inbox;

        IApiUser? Sender(string? id) => users.FindLast(user => user.Id == id) is { Metadata.Length: > 0 } user ? user : null;
    }
}
