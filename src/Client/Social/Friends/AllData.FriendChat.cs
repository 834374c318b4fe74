/*
 * Passes calls about chats with friends straight on to the FriendService behind Friends, so that
 * screens need only AllData. No argument is checked and no result is changed here. The tasks are
 * handed back without being awaited, so an error in one reaches whoever awaits it. What a call
 * leaves behind is kept by that service, which is made at the first use of Friends.
 */
namespace Brelta.Client;

// The way of the screens to the chats with friends.
public sealed partial class AllData
{
    /// <summary>
    /// Asks the service again at each access, so a screen that has stored the value must read it
    /// anew after loading history.
    /// </summary>
    public bool FriendChatHasMoreHistory => Friends.FriendChatHasMoreHistory;

    [Spare]
    public Task SetChannelsData() => Friends.SetChannelsData();

    public Task GetInChannels() => Friends.GetInChannels();

    public Task RefreshFriendsLastMessages() => Friends.RefreshFriendsLastMessages();

    /// <summary>
    /// The service's method has a longer name here; the other calls keep theirs.
    /// </summary>
    public Task RefreshFriendLastMessage(string? friendId) => Friends.RefreshFriendLastMessageFromServer(friendId);

    public void SetNewMessageFromFriend(string senderId, string? messageId) => Friends.SetNewMessageFromFriend(senderId, messageId);

    public void HandleFriendMessageNotification(FriendMessageNotificationDto notification) => Friends.HandleFriendMessageNotification(notification);

    public void SetActiveFriendChat(string friendId) => Friends.SetActiveFriendChat(friendId);

    public void ClearActiveFriendChat(string? friendId) => Friends.ClearActiveFriendChat(friendId);

    /// <inheritdoc cref="FriendService.LoadFriendChatHistory"/>
    public Task<List<ChatMessageDto>?> LoadFriendChatHistory(string friendId) => Friends.LoadFriendChatHistory(friendId);

    public void ResetFriendCursor(string friendId) => Friends.ResetFriendCursor(friendId);

    public void MarkFriendMessagesAsRead(string friendId) => Friends.MarkFriendMessagesAsRead(friendId);

    public void MarkFriendMessagesAsReadWithMessage(string friendId, string? message) => Friends.MarkFriendMessagesAsReadWithMessage(friendId, message);

    /// <inheritdoc cref="FriendService.SendFriendChatMessage"/>
    public Task<bool> SendFriendChatMessage(ChatMessageDto message, string chatOwnerID) => Friends.SendFriendChatMessage(message, chatOwnerID);

    public Task<bool> DeleteFriendChatMessage(ChatMessageDto message, string chatOwnerID, bool updateLastPreview) =>
        Friends.DeleteFriendChatMessage(message, chatOwnerID, updateLastPreview);
}
