/*
 * Turns a single server notification into a typed event. Run is the entry point: it calls Decode,
 * which chooses a branch by the notification's numeric code. Some branches read the JSON content,
 * others first look up who sent it, and a few only update AllData. Records leave through Later,
 * which posts the work to the host, so subscribers have not necessarily been called when Run
 * completes. Failures while decoding end in Run's log, but those of posted work do not reach it.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Nakama;

namespace Brelta.Client;

/// <summary>Turns one notification of the server into the record of its code, and publishes that on <see cref="NakamaEvent{T}"/>.</summary>
sealed class NotificationDecoder(IApiNotification notification, AllData allData, ServerHandler server)
{
    readonly string id = notification.Id;
    /// <summary>
    /// Never null: an empty string stands for a notification without a sender, and the lookups
    /// below test for that.
    /// </summary>
    readonly string senderId = notification.SenderId ?? "";

    public async Task Run()
    {
        // The synchronous readers throw while Decode is still choosing its task, so the call
        // itself has to be inside the try, not just the await. The caller sees a normal completion
        // either way.
        try
        {
            await Decode();
        }
        catch (Exception error)
        {
            Log.Error(nameof(ConnectionService), $"Error processing notification: {error.Message}");
        }
    }

    /// <summary>
    /// The order of the arms matters: the guarded first arm must precede the plain arms of the same
    /// two codes, which take over when the sender is not blocked. A personal notification that
    /// can't be parsed falls through to the last arm and is ignored, as is an unknown code.
    /// </summary>
    Task Decode() => (NotificationType)notification.Code switch
    {
        NotificationType.FriendRequestReceived or NotificationType.PartyInfoRecieved when allData.IsPlayerBlocked(senderId) => Discard(),
        NotificationType.FriendRequestReceived => PublishApproach((name, sender) => new FriendReqNotification(id, senderId, name, sender)),
        NotificationType.FriendRequestAccepted => PublishApproach((name, sender) => new FriendAccNotification(id, senderId, name, sender)),
        NotificationType.IGotAcceptedToJoinClan => Publish(ClanJoin()),
        NotificationType.SomeoneRequeesstedToJoinYourClan => ClanJoinRequest(),
        NotificationType.FriendDeclinedMyRequestNakamaNotif => FriendshipEnded(),
        NotificationType.PartyInviteRecieved => PublishNamed(name => new PartyInviteNotification(id, senderId, name)),
        NotificationType.DeclinePartyInvitataion => PublishPerson((name, sender) => new DeclinePartyInviteNotification(id, senderId, name, sender)),
        NotificationType.PartyInfoRecieved => Publish(NotificationContent.Invitation(notification)),
        NotificationType.PartyJoinRejectedMatchmakingStarted => PublishNamed(name => new PartyJoinRejectedNotification(id, senderId, name)),
        // A match has paid a place in the player's absence, or a clan has ended. Nothing is told, but what is open shows it.
        NotificationType.OfflineMatchRewards => Later(allData.DoubtPlayer),
        NotificationType.InviteReward => Publish(InviteReward()),
        NotificationType.FriendDeclinedMyRequest => RequestDeclined(),
        NotificationType.ClanDeclinedMyRequest =>
            Publish(Wire.ReadExactly<ClanDecline>(notification.Content, "clanName", "clanId", "clanAvatar") with { senderId = senderId, notifId = id }),
        NotificationType.FriendRemovedMe => PublishFriendRemoved(),
        NotificationType.FriendMessage => FriendMessage(),
        NotificationType.FriendGiftPackage => FriendGift(),
        NotificationType.ClanDonation => Publish(Donation()),
        NotificationType.WeeklyLeaderboardReward or NotificationType.MonthlyLeaderboardReward or NotificationType.ClanMonthlyLeaderboardReward =>
            Publish(NotificationContent.Prize(notification)),
        NotificationType.TournamentLeaderboardReward => Publish(NotificationContent.TournamentPrize(notification)),
        NotificationType.PlayerPersonalNotification
            when PlayerPersonalNotificationDto.TryParse(id, notification.Subject, notification.Content, notification.CreateTime) is { } personal => Publish(personal),
        NotificationType.GroupJoinRequestSuperAdminRefresh => Publish(ReadOrEmpty<GroupJoinRequestSuperAdminNotifContent>()),
        _ => Task.CompletedTask,
    };

    Task Discard()
    {
        allData.DeleteNotification(id, showLoading: false);
        return Task.CompletedTask;
    }

    /// <summary>Subscribers never run inside the decoder, so what fails in them is their own.</summary>
    static Task Publish<T>(T record) => Later(() => NakamaEvent<T>.Publish(record));

    /// <summary>
    /// The returned task is already complete and says nothing about whether the work has run.
    /// </summary>
    static Task Later(Action work)
    {
        Host.Current.Post(work);
        return Task.CompletedTask;
    }

    /// <summary>What comes from somebody whom neither the server nor this device can name is dropped.</summary>
    async Task PublishNamed<T>(Func<string, IApiUser?, T> make)
    {
        // The server's answer comes first, and the device's own record is the fallback. Only a
        // null display name falls back to the known player's name; an empty one is kept.
        var sender = await TryResolveNotificationSenderAsync();
        var known = allData.Friends.PersonOf(senderId);
        if (sender is not null || known is not null)
            await Publish(make(sender?.DisplayName ?? known?.playerName ?? "", sender));
    }

    Task PublishNamed<T>(Func<string, T> make) => PublishNamed((name, _) => make(name));

    /// <summary>
    /// Null both when there is no sender id, in which case the server isn't asked, and when the
    /// request does not succeed.
    /// </summary>
    async Task<IApiUser?> TryResolveNotificationSenderAsync() => senderId != "" && await server.GetUser(senderId) is { Success: true } found ? found.Data : null;

    /// <summary>With the sender's record, for those who show it: nobody has to ask for it again.</summary>
    Task PublishPerson<T>(Func<string, PlayerInfo?, T> make) =>
        PublishNamed((name, user) => make(name, Loader.GetPlayerInfo(user) ?? allData.Friends.PersonOf(senderId)));

    /// <summary>
    /// The approach is noted before the sender is looked up, so it counts even if the notification
    /// is then dropped for want of a name.
    /// </summary>
    Task PublishApproach<T>(Func<string, PlayerInfo?, T> make)
    {
        allData.Friends.NoteApproach(senderId);
        return PublishPerson(make);
    }

    Task PublishFriendRemoved() => PublishPerson((name, sender) => new FriendRemovedMeNotification(id, senderId, name, sender));

    Task PublishDecline() => PublishNamed((name, sender) => new FriendDeclineNotifDto(senderId, name, id, sender));

    /// <summary>
    /// A missing list counts as empty, and a null entry never matches because the sender id is
    /// never null.
    /// </summary>
    bool IsSenderAmong(IEnumerable<PlayerInfo?>? players) => players?.Any(player => player?.UserId == senderId) ?? false;

    /// <summary>The server has one code for an ended friendship, a declined request and a withdrawn one.</summary>
    async Task FriendshipEnded()
    {
        // KnownFriends is read after this call, so a friend must still be listed there for the
        // removal to be published. A sender found in neither list causes no event.
        allData.Friends.NoteDeparture(senderId);
        if (IsSenderAmong(allData.Friends.KnownFriends))
            await PublishFriendRemoved();
        else if (IsSenderAmong(await allData.GetFriendsRequestsSentList()))
            await PublishDecline();
    }

    async Task RequestDeclined()
    {
        // A decline from somebody who is in the friends list is ignored.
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
        // Content that reads as null gives the default clan and the request is still published,
        // whereas an exception from reading goes to Run.
        var clan = Wire.Read<ClanInfo?>(notification.Content) ?? default;
        return PublishPerson((name, sender) => new PrivateClanJoinNotification(id, senderId, name, clan, sender));
    }

    InviteRewardDto InviteReward()
    {
        var reward = Wire.ReadExactly<InviteRewardDto>(notification.Content, "numberOfPlayersInvited", "recieverName", "reward") ?? throw Empty();
        // The notification's own id and sender replace whatever the content held for them.
        reward.NotifId = id;
        reward.recieverID = senderId;
        return reward;
    }

    Task FriendMessage()
    {
        var message = ReadOrEmpty<FriendMessageNotificationDto>();
        message.sender_id = OrElse(message.sender_id, senderId);
        return Later(() => Host.Run(async () =>
        {
            // Runs for deleted messages too; those then stop before the refresh and the event.
            allData.HandleFriendMessageNotification(message);
            if (message.deleted)
                return;
            // Awaited before publishing, so subscribers are called only once the refresh has
            // finished.
            await allData.RefreshFriendsLastMessages();
            NakamaEvent<FriendMessageNotificationDto>.Publish(message);
        }));
    }

    Task FriendGift()
    {
        var gift = ReadOrEmpty<FriendGiftPackageNotificationDto>();
        // The resolved id goes into both the record and the local variable. If it is still empty,
        // no friend is marked below, but the event is published all the same.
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
        // With content {} and the subject "c7", clanId becomes "c7".
        donation.clanId = OrElse(donation.clanId, notification.Subject);
        return donation;
    }

    /// <summary>
    /// Unlike ??, this treats an empty text as missing, and it never returns null: "" with "u1"
    /// gives "u1", and two nulls give "".
    /// </summary>
    static string OrElse(string? text, string? other) => string.IsNullOrEmpty(text) ? other ?? "" : text;

    static JsonException Empty() => new("The content is empty.");

    T Read<T>() where T : class => NotificationContent.Read<T>(notification);

    /// <summary>
    /// For records worth publishing even without usable content: null or malformed JSON gives a new
    /// T, whose gaps some callers fill from the notification. Exceptions other than JsonException
    /// still reach Run.
    /// </summary>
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
