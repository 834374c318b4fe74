namespace Brelta.Client;

// Unread messages are followed one by one, so that a deletion takes back exactly the mark that its message caused.
public sealed partial class FriendService
{
    /// <summary>Who sent each unread message, by the id of the message.</summary>
    readonly Dictionary<string, string> activeUnreadFriendMessageIds = [];

    /// <summary>A deletion may be announced before its message.</summary>
    readonly HashSet<string> pendingDeletedMessageIds = [];

    /// <summary>All their unread messages were deleted, although the server may still say that there are some.</summary>
    readonly HashSet<string> friendsWithDeletedUnread = [];

    /// <summary>They were unread before the first message that is followed here. What becomes of those older ones, only the server can tell.</summary>
    readonly HashSet<string> friendsWithOlderUnread = [];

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
            MarkFriendMessageDeleted(notification.message_id);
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
            if (!HasTrackedUnread(senderId) && FriendOf(senderId) is { haveNewMessage: true })
                friendsWithOlderUnread.Add(senderId);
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

    /// <summary>Takes back the mark that this message caused. One that caused none, such as an old one that was read, changes nothing.</summary>
    public void MarkFriendMessageDeleted(string? messageId)
    {
        if (string.IsNullOrEmpty(messageId))
            return;
        pendingDeletedMessageIds.Add(messageId);
        if (!activeUnreadFriendMessageIds.Remove(messageId, out var senderId) || HasTrackedUnread(senderId) || friendsWithOlderUnread.Contains(senderId))
            return;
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
            ClearUnreadFriendMessagesForFriend(friendId);
        return serverSaysUnread && friendId != activeFriendChatUserId && !friendsWithDeletedUnread.Contains(friendId);
    }

    public void ClearUnreadFriendMessagesForFriend(string senderId)
    {
        foreach (var (messageId, _) in activeUnreadFriendMessageIds.Where(unread => unread.Value == senderId).ToList())
            activeUnreadFriendMessageIds.Remove(messageId);
        friendsWithDeletedUnread.Remove(senderId);
        friendsWithOlderUnread.Remove(senderId);
    }

    bool HasTrackedUnread(string friendId) => activeUnreadFriendMessageIds.ContainsValue(friendId);

    public void UpdateFriendHaveNewMessageFlag() => allData.SetHomeNotif(HomeNotificationType.Friend, KnownFriends.Exists(friend => friend.haveNewMessage));

    /// <summary>While the line was lost, messages came and went unannounced. From now on the server's word counts alone.</summary>
    void ForgetFollowedMessages()
    {
        activeUnreadFriendMessageIds.Clear();
        friendsWithDeletedUnread.Clear();
        friendsWithOlderUnread.Clear();
    }

    void ForgetUnread()
    {
        activeFriendChatUserId = null;
        pendingDeletedMessageIds.Clear();
        ForgetFollowedMessages();
    }
}
