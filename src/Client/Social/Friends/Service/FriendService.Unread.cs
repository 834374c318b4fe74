namespace Brelta.Client;

// Unread messages are followed one by one, so that a deletion takes back exactly the mark that its message caused.
public sealed partial class FriendService
{
    /// <summary>The sender by the id of the message.</summary>
    readonly Dictionary<string, string> activeUnreadFriendMessageIds = [];

    /// <summary>A deletion may be announced before its message.</summary>
    readonly HashSet<string> pendingDeletedMessageIds = [];

    /// <summary>All their unread messages were deleted, although the server may still say that there are some.</summary>
    readonly HashSet<string> friendsWithDeletedUnread = [];

    string? activeFriendChatUserId;

    public void SetActiveFriendChat(string friendId) => activeFriendChatUserId = friendId;

    /// <summary>The player has left a chat. One that was opened meanwhile stays the open one.</summary>
    public void ClearActiveFriendChat(string? friendId)
    {
        if (string.IsNullOrEmpty(friendId) || friendId == activeFriendChatUserId)
            activeFriendChatUserId = null;
    }

    public void HandleFriendMessageNotification(FriendMessageNotificationDto notification)
    {
        if (notification.deleted)
        {
            MarkFriendMessageDeleted(notification.message_id, notification.sender_id);
            Host.Run(() => RefreshFriendLastMessageFromServer(notification.sender_id));
        }
        else if (!string.IsNullOrEmpty(notification.sender_id))
        {
            SetNewMessageFromFriend(notification.sender_id, notification.message_id);
        }
    }

    public void SetNewMessageFromFriend(string senderId, string? messageId)
    {
        var isChatOpen = senderId == activeFriendChatUserId;
        if (!string.IsNullOrEmpty(messageId))
        {
            if (pendingDeletedMessageIds.Contains(messageId))
                return;
            if (isChatOpen)
                activeUnreadFriendMessageIds.Remove(messageId);
            else
                activeUnreadFriendMessageIds[messageId] = senderId;
            friendsWithDeletedUnread.Remove(senderId);
        }

        if (FriendOf(senderId) is not { } friend)
            return;
        friend.haveNewMessage = !isChatOpen;
        UpdateFriendHaveNewMessageFlag();
        NotifyFriendLastMessageUpdated(senderId);
    }

    public void MarkFriendMessageDeleted(string? messageId, string? senderId)
    {
        if (!string.IsNullOrEmpty(messageId))
        {
            pendingDeletedMessageIds.Add(messageId);
            activeUnreadFriendMessageIds.Remove(messageId);
        }

        if (!string.IsNullOrEmpty(senderId) && !HasTrackedUnread(senderId))
            friendsWithDeletedUnread.Add(senderId);
        SyncFriendUnreadBadgeFromTrackedMessages(senderId);
    }

    [Spare]
    public void DismissUnreadFriendMessageIfTracked(string? messageId)
    {
        if (activeUnreadFriendMessageIds.Remove(messageId ?? "", out var senderId))
            SyncFriendUnreadBadgeFromTrackedMessages(senderId);
    }

    public void SyncFriendUnreadBadgeFromTrackedMessages(string? senderId)
    {
        if (string.IsNullOrEmpty(senderId))
            return;
        FriendOf(senderId)?.haveNewMessage = HasTrackedUnread(senderId);
        UpdateFriendHaveNewMessageFlag();
        NotifyFriendLastMessageUpdated(senderId);
    }

    /// <summary>Whether a friend counts as unread, given what the server has just said of it.</summary>
    bool SettleUnread(string friendId, bool serverSaysUnread)
    {
        if (HasTrackedUnread(friendId))
            return true;
        if (!serverSaysUnread)
            friendsWithDeletedUnread.Remove(friendId);
        return serverSaysUnread && friendId != activeFriendChatUserId && !friendsWithDeletedUnread.Contains(friendId);
    }

    public void ClearUnreadFriendMessagesForFriend(string senderId)
    {
        foreach (var (messageId, _) in activeUnreadFriendMessageIds.Where(unread => unread.Value == senderId).ToList())
            activeUnreadFriendMessageIds.Remove(messageId);
        friendsWithDeletedUnread.Remove(senderId);
    }

    bool HasTrackedUnread(string friendId) => activeUnreadFriendMessageIds.ContainsValue(friendId);

    public void UpdateFriendHaveNewMessageFlag() => allData.SetHomeNotif(HomeNotificationType.Friend, KnownFriends.Exists(friend => friend.haveNewMessage));

    void ForgetUnread()
    {
        activeFriendChatUserId = null;
        activeUnreadFriendMessageIds.Clear();
        pendingDeletedMessageIds.Clear();
        friendsWithDeletedUnread.Clear();
    }
}
