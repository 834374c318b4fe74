using System.Text.Json;
using System.Text.Json.Nodes;
using Nakama;

namespace Brelta.Client;

/// <summary>Turns one notification of the server into the record of its code, and publishes that on <see cref="NakamaEvent{T}"/>.</summary>
sealed class NotificationDecoder(IApiNotification notification, AllData allData, ServerHandler server)
{
    readonly string id = notification.Id;
    readonly string senderId = notification.SenderId ?? "";

    string SentDate => NotificationSentDateUtility.FormatFromNakamaCreateTime(notification.CreateTime);

    public async Task Run()
    {
        try
        {
            await Decode();
        }
        catch (Exception error)
        {
            Log.Error(nameof(ConnectionService), $"Error processing notification: {error.Message}");
        }
    }

    Task Decode() => notification.Code switch
    {
        -2 or 104 when allData.IsPlayerBlocked(senderId) => Discard(),
        -2 => PublishNamed(name => new FriendReqNotification(id, senderId, name)),
        -3 => PublishNamed(name => new FriendAccNotification(id, senderId, name)),
        -4 => Publish(ClanJoin()),
        -5 => ClanJoinRequest(),
        -9 => FriendshipEnded(),
        102 => PublishNamed(name => new PartyInviteNotification(id, senderId, name)),
        103 => PublishNamed(name => new DeclinePartyInviteNotification(id, senderId, name)),
        104 => Publish(GameInvite()),
        105 => PublishNamed(name => new PartyJoinRejectedNotification(id, senderId, name)),
        110 => Publish(InviteReward()),
        111 => RequestDeclined(),
        112 => Publish(ReadExactly<ClanDecline>("clanName", "clanId", "clanAvatar") with { senderId = senderId, notifId = id }),
        113 => PublishFriendRemoved(),
        114 => FriendMessage(),
        116 => FriendGift(),
        117 => Publish(Donation()),
        200 => Publish(LeaderboardReward(LeaderboardRewardNotificationDto.Weekly)),
        201 => Publish(LeaderboardReward(LeaderboardRewardNotificationDto.Monthly)),
        202 => Publish(LeaderboardReward(LeaderboardRewardNotificationDto.ClansMonthly, unlessNamed: true)),
        300 => Publish(TournamentReward()),
        1002 when PlayerPersonalNotificationDto.TryParse(id, notification.Subject, notification.Content, notification.CreateTime) is { } personal =>
            Publish(personal),
        1003 => Publish(ReadOrEmpty<GroupJoinRequestSuperAdminNotifContent>()),
        _ => Task.CompletedTask,
    };

    Task Discard()
    {
        allData.DeleteNotification(id, showLoading: false);
        return Task.CompletedTask;
    }

    /// <summary>Subscribers never run inside the decoder, so what fails in them is their own.</summary>
    static Task Publish<T>(T record) => Later(() => NakamaEvent<T>.Publish(record));

    static Task Later(Action work)
    {
        Host.Current.Post(work);
        return Task.CompletedTask;
    }

    /// <summary>What comes from somebody whom the server doesn't know is dropped.</summary>
    async Task PublishFromSender<T>(Func<IApiUser, T> make)
    {
        if (senderId != "" && await server.GetUser(senderId) is { Success: true, Data: { } sender })
            await Publish(make(sender));
    }

    Task PublishNamed<T>(Func<string, T> make) => PublishFromSender(sender => make(sender.DisplayName ?? ""));

    Task PublishFriendRemoved() => PublishNamed(name => new FriendRemovedMeNotification(id, senderId, name));

    Task PublishDecline() => PublishFromSender(sender => new FriendDeclineNotifDto(senderId, sender.DisplayName ?? "", id, sender));

    bool IsSenderAmong(IEnumerable<PlayerInfo?>? players) => players?.Any(player => player?.UserId == senderId) ?? false;

    /// <summary>The server has one code for an ended friendship, a declined request and a withdrawn one.</summary>
    async Task FriendshipEnded()
    {
        if (IsSenderAmong(await allData.GetFriendsList()))
            await PublishFriendRemoved();
        else if (IsSenderAmong(await allData.GetFriendsRequestsSentList()))
            await PublishDecline();
    }

    async Task RequestDeclined()
    {
        if (IsSenderAmong(await allData.GetFriendsList()))
            return;
        // Nothing of the content is kept, but one that is damaged is no notice.
        Read<JsonObject>();
        await PublishDecline();
    }

    ClanJoinNotif ClanJoin()
    {
        var clan = Read<ClanJoinNotifContent>();
        return new ClanJoinNotif(senderId, clan.group_id, clan.name);
    }

    Task ClanJoinRequest()
    {
        var clan = Wire.Read<ClanInfo?>(notification.Content) ?? default;
        return PublishNamed(name => new PrivateClanJoinNotification(id, senderId, name, clan));
    }

    GameInviteNotifDto GameInvite()
    {
        var content = Read<JsonObject>();
        return new GameInviteNotifDto
        {
            notifId = id,
            senderId = senderId,
            partyId = WireValues.ReadText(content["message"]) ?? throw new JsonException("The invitation names no party."),
            gameMode = PartyGameMode.Read(WireValues.ReadText(content["game_mode"])),
        };
    }

    InviteRewardDto InviteReward()
    {
        var reward = ReadExactly<InviteRewardDto>("numberOfPlayersInvited", "recieverName", "reward") ?? throw Empty();
        (reward.NotifId, reward.recieverID) = (id, senderId);
        return reward;
    }

    Task FriendMessage()
    {
        var message = ReadOrEmpty<FriendMessageNotificationDto>();
        message.sender_id = OrElse(message.sender_id, senderId);
        return Later(() => Host.Run(async () =>
        {
            allData.HandleFriendMessageNotification(message);
            if (message.deleted)
                return;
            await allData.RefreshFriendsLastMessages();
            NakamaEvent<FriendMessageNotificationDto>.Publish(message);
        }));
    }

    Task FriendGift()
    {
        var gift = ReadOrEmpty<FriendGiftPackageNotificationDto>();
        var giver = gift.purchaser_id = OrElse(gift.purchaser_id, senderId);
        return Later(() => Host.Run(async () =>
        {
            await allData.RefreshFriendsLastMessages();
            if (giver != "")
                allData.SetNewMessageFromFriend(giver, gift.message_id);
            NakamaEvent<FriendGiftPackageNotificationDto>.Publish(gift);
        }));
    }

    ClanDonationNotificationDto Donation()
    {
        var donation = ReadOrEmpty<ClanDonationNotificationDto>();
        donation.clanId = OrElse(donation.clanId, notification.Subject);
        return donation;
    }

    LeaderboardRewardNotificationDto LeaderboardReward(string board, bool unlessNamed = false)
    {
        var reward = Read<LeaderboardRewardNotificationDto>();
        (reward.notifId, reward.sentDate, reward.leaderboard_type) = (id, SentDate, unlessNamed ? OrElse(reward.leaderboard_type, board) : board);
        return reward;
    }

    TournamentLeaderboardRewardNotificationDto TournamentReward()
    {
        var reward = Read<TournamentLeaderboardRewardNotificationDto>();
        (reward.notifId, reward.sentDate, reward.title) = (id, SentDate, OrElse(notification.Subject, reward.title));
        return reward;
    }

    static string OrElse(string? text, string? other) => string.IsNullOrEmpty(text) ? other ?? "" : text;

    static JsonException Empty() => new("The content is empty.");

    T Read<T>() where T : class => Wire.Read<T>(notification.Content) ?? throw Empty();

    /// <summary>Reads only these keys, and only in this spelling.</summary>
    T? ReadExactly<T>(params string[] keys) => Wire.Read<JsonObject>(notification.Content) is { } content
        ? Wire.Read<T>(new JsonObject(content.Where(entry => keys.Contains(entry.Key)).Select(entry => KeyValuePair.Create(entry.Key, entry.Value?.DeepClone()))))
        : default;

    T ReadOrEmpty<T>() where T : class, new()
    {
        try
        {
            return Wire.Read<T>(notification.Content) ?? new T();
        }
        catch (JsonException)
        {
            return new T();
        }
    }
}
