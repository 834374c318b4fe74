/*
 * Keeps the friend lists in step with what other players do, and tells the player of it on the
 * home scene. The handlers change Data whether or not the player is at home wherever the news
 * would otherwise be lost, and return before the banner when away. Presses lead to the inbox, the
 * friends panel or a chat, and go through UnlessBanned. ChatWith tells whether the player is
 * already looking at the friend concerned.
 */
namespace Brelta.Client;

// Requests and their answers, partings, messages and gifts.
public sealed partial class NotificationSerives
{
    async Task OnFriendRequest(FriendReqNotification request)
    {
        // A request from somebody blocked ends here, before it can reach the list, the badge or a
        // banner.
        if (Data.DeleteIfBlocked(request.SenderId, request.notificationId))
            return;
        if (!IsAtHome)
        {
            // Away from home the request is only stored and flagged, to be found later.
            Data.AddToFriendsRequestList(request.SenderId, request.Sender);
            Data.UpdateNotificationNotif(true);
            return;
        }

        await ShowNotif(Naming("notif.sent_friend_request_2", request.SenderName), request.Sender, UnlessBanned(() => OpenInbox(NotificationPopupType.Friend)));
        Data.AddToFriendsRequestList(request.SenderId, request.Sender);
        LightInbox();
        NoteArrival(NotificationPopupType.Friend);
    }

    async Task OnFriendAccepted(FriendAccNotification answer)
    {
        // In this order, or an open profile would offer to ask them again.
        await Data.AddToFriendsList(answer.SenderId, answer.Sender);
        Data.RemoveFromFriendRequestsSentList(answer.SenderId);
        if (!IsAtHome)
            return;
        await ShowNotif(Naming("notif.accepted_friend_request", answer.SenderName), answer.Sender, UnlessBanned(OpenFriends));
    }

    static async Task OpenFriends()
    {
        // Has to be read before the panels move, because the fallback below closes all popups and
        // the answer would be lost.
        var wasSearching = ClientCoordinator.Shown<SearchPeoplePopup>() is not null;
        // Null means that there was no friends panel to return to, or no coordinator; the panel is
        // then opened afresh.
        if (await ReOpenFriends() is null)
        {
            Screens?.CloseAllPopups();
            await GoTo<FriendPanel>();
        }

        if (wasSearching)
            Screens?.ClosePopup<SearchPeoplePopup>();
    }

    static async Task<FriendPanel?> ReOpenFriends() => Screens is { } screens ? await screens.ReOpenPanel<FriendPanel>() : null;

    async Task OnFriendDeclined(FriendDeclineNotifDto answer)
    {
        // NoteDeclineBy stands first so that it runs away from home too. Where it returns false,
        // the player is told nothing.
        if (!Data.Friends.NoteDeclineBy(answer.senderId) || !IsAtHome)
            return;
        await ShowNotif(Naming("notif.didn_t_accept_friend_request", answer.playerName), Loader.GetPlayerInfo(answer.playerData));
        NoteArrival(NotificationPopupType.Friend);
    }

    async Task OnFriendRemovedMe(FriendRemovedMeNotification parting)
    {
        // Has to be asked before the removal, after which nobody would be found. A parting from
        // somebody who is not in the list, such as one that arrives twice, brings no banner.
        var wasFriend = Data.Friends.FriendOf(parting.SenderId) is not null;
        Data.RemoveFromFriendsList(parting.SenderId);
        if (!wasFriend || !IsAtHome)
            return;
        await ShowNotif(Naming("notif.removed_from_their_friends_list", parting.SenderName), parting.Sender);
        ChatWith(parting.SenderId)?.ClosePopup();
    }

    /// <summary>A message has no banner, and the decoder has already marked it as unread.</summary>
    void OnFriendMessageNotification(FriendMessageNotificationDto message)
    {
        if (!message.deleted && IsAtHome && ChatWith(message.sender_id) is { } chat)
            Data.MarkFriendMessagesAsRead(chat.ChatOwnerId);
    }

    async Task OnFriendGiftPackageNotification(FriendGiftPackageNotificationDto gift)
    {
        if (!IsAtHome || string.IsNullOrEmpty(gift.purchaser_id))
            return;
        // With the giver's chat open the gift counts as read and needs no banner. A chat with
        // another friend does not count.
        if (ChatWith(gift.purchaser_id) is not null)
        {
            Data.MarkFriendMessagesAsRead(gift.purchaser_id);
            return;
        }

        // May be null. The banner then has an empty name, and a press stops at the friends panel
        // without opening a chat.
        var giver = await Data.GetPlayerInfo(gift.purchaser_id);
        await ShowFriendGiftNotif(FriendGiftKindMapper.FromPackageId(gift.package_id), Naming("notif.have_gift_from", giver?.playerName), giver, UnlessBanned(async () =>
        {
            Screens?.CloseAllPopups();
            await GoTo<FriendPanel>();
            if (giver is not null)
                (await Open<ChatFriendPopup>())?.LoadData(giver);
        }));
    }

    /// <summary>
    /// Null also when a chat is open but belongs to somebody else.
    /// </summary>
    static ChatFriendPopup? ChatWith(string? friendId) => ClientCoordinator.Shown<ChatFriendPopup>() is { } chat && chat.ChatOwnerId == friendId ? chat : null;
}
