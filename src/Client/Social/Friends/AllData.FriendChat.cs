namespace Brelta.Client;

// The way of the screens to the chats with friends.
public sealed partial class AllData
{
    public bool FriendChatHasMoreHistory => friendService.FriendChatHasMoreHistory;

    public Task SetChannelsData() => friendService.SetChannelsData();

    public Task GetInChannels() => friendService.GetInChannels();

    public Task RefreshFriendsLastMessages() => friendService.RefreshFriendsLastMessages();

    public Task RefreshFriendLastMessage(string? friendId) => friendService.RefreshFriendLastMessageFromServer(friendId);

    public void SetNewMessageFromFriend(string senderId, string? messageId) => friendService.SetNewMessageFromFriend(senderId, messageId);

    public void HandleFriendMessageNotification(FriendMessageNotificationDto notification) => friendService.HandleFriendMessageNotification(notification);

    public void SetActiveFriendChat(string friendId) => friendService.SetActiveFriendChat(friendId);

    public void ClearActiveFriendChat(string? friendId) => friendService.ClearActiveFriendChat(friendId);

    /// <inheritdoc cref="FriendService.LoadFriendChatHistory"/>
    public Task<List<ChatMessageDto>?> LoadFriendChatHistory(string friendId) => friendService.LoadFriendChatHistory(friendId);

    public void ResetFriendCursor(string friendId) => friendService.ResetFriendCursor(friendId);

    public void MarkFriendMessagesAsRead(string friendId) => friendService.MarkFriendMessagesAsRead(friendId);

    public void MarkFriendMessagesAsReadWithMessage(string friendId, string? message) => friendService.MarkFriendMessagesAsReadWithMessage(friendId, message);

    /// <inheritdoc cref="FriendService.SendFriendChatMessage"/>
    public Task<bool> SendFriendChatMessage(ChatMessageDto message, string chatOwnerID) => friendService.SendFriendChatMessage(message, chatOwnerID);

    public Task<bool> DeleteFriendChatMessage(ChatMessageDto message, string chatOwnerID, bool updateLastPreview) =>
        friendService.DeleteFriendChatMessage(message, chatOwnerID, updateLastPreview);
}
