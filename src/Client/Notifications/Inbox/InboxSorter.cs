using System.Text.Json;
using Nakama;

namespace Brelta.Client;

/// <summary>Sorts the notifications of one fetch by their code.</summary>
/// <param name="needsSender">Says by the id of a notification whether to look up its sender. Without a sender it is left out. Null looks up all.</param>
public sealed class InboxSorter(Predicate<string>? needsSender = null)
{
    readonly FetchedNotificationsDtos inbox = new();

    /// <summary>The ids of the notifications that may be deleted.</summary>
    public List<string> Useless { get; } = [];

    /// <summary>The users whose records <see cref="WithSenders"/> needs.</summary>
    public List<string> SenderIds { get; } = [];

    /// <summary>Sorts one notification in. One that can't be read is passed over and stays on the server, since it may hold a prize.</summary>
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
        NotificationType.PartyInfoRecieved => FromSender(notice, inbox.partyInviteDatas, NotificationContent.Invitation(notice)),
        NotificationType.WeeklyLeaderboardReward or NotificationType.MonthlyLeaderboardReward or NotificationType.ClanMonthlyLeaderboardReward =>
            Into(inbox.leaderboardRewards, NotificationContent.Prize(notice)),
        NotificationType.TournamentLeaderboardReward => Into(inbox.tournamentLeaderboardRewardNotifs, NotificationContent.TournamentPrize(notice)),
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
        // The server refuses the whole look-up over one id that is empty.
        if (!string.IsNullOrEmpty(notice.SenderId) && needsSender?.Invoke(notice.Id) != false)
            SenderIds.Add(notice.SenderId);
        return Into(list, item);
    }

    /// <summary>The inbox, without the invitations and declines of senders who have no player's record.</summary>
    public FetchedNotificationsDtos WithSenders(List<IApiUser> users)
    {
        inbox.friendInvites.ForEach(item => item.playerData = Sender(item.senderId));
        inbox.friendDeclines.ForEach(item => item.playerData = Sender(item.senderId));
        inbox.partyInviteDatas.ForEach(item => item.playerData = Sender(item.senderId));
        inbox.friendInvites.RemoveAll(item => item.playerData is null);
        inbox.friendDeclines.RemoveAll(item => item.playerData is null);
        inbox.partyInviteDatas.RemoveAll(item => item.playerData is null);
        return inbox;

        IApiUser? Sender(string? id) => users.FindLast(user => user.Id == id) is { Metadata.Length: > 0 } user ? user : null;
    }
}
