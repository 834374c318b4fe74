namespace Brelta.Client;

// The last line of each chat, which stands on the friend's card.
public sealed partial class FriendService
{
    /// <summary>The last message or the unread mark of that friend has changed. It comes after the change, never inside it.</summary>
    public event Action<string>? OnFriendMarkedAsRead;

    string? MyId => allData.thisPlayer?.UserId;

    public Task RefreshFriendsLastMessages() => FetchFriendsLastMessagesOnly();

    /// <summary>Asks nothing for a player without friends, and keeps a failure to itself.</summary>
    public Task FetchFriendsLastMessagesOnly() => KnownFriends.Count > 0 ? TryFetchLastMessages() : Task.CompletedTask;

    public async Task FetchFriendsLastMessages()
    {
        if (!await TryFetchLastMessages())
            Log.Warning(nameof(FriendService), "Failed to get friends last messages from batch API.");
    }

    /// <summary>False when the server did not tell; nothing changes then.</summary>
    async Task<bool> TryFetchLastMessages()
    {
        if ((await serverHandler.GetFriendsLastMessages()).Data?.messages is not { } messages)
            return false;
        ApplyFriendsLastMessagesResponse(messages);
        return true;
    }

    public void ApplyFriendsLastMessagesResponse(Dictionary<string, FriendMessage?> messages)
    {
        foreach (var friend in KnownFriends)
            ApplyFriendLastMessageData(friend.UserId, messages.GetValueOrDefault(friend.UserId ?? ""));
        UpdateFriendHaveNewMessageFlag();
    }

    /// <summary>A channel doesn't know what was read, so a friend's message counts as new unless it is the one seen last.</summary>
    async Task ReadLastMessageFromChannel(PlayerInfo friend, string channel)
    {
        if ((await serverHandler.GetLastMessage(channel)).Data is not [var newest, ..] || loader.LoadChat(newest) is not { deletedMessage: false } message)
            return;
        var isMine = message.SenderId == MyId;
        friend.haveNewMessage |= !isMine && newest.Content != friendChannelData.lastChannelsMessages.GetValueOrDefault(friend.UserId ?? "");
        ApplyLocalFriendLastMessage(friend.UserId, FriendDirectMessagePreview.GetPreview(message), SentAt(message), isMine);
        UpdateFriendHaveNewMessageFlag();
    }

    public async Task RefreshFriendLastMessageFromServer(string? friendId)
    {
        if (string.IsNullOrEmpty(friendId) || graph is null)
            return;
        var result = await serverHandler.GetFriendLastMessage(friendId);
        if (!result.Success)
        {
            Log.Warning(nameof(FriendService), $"RefreshFriendLastMessageFromServer failed for {friendId}");
            return;
        }

        ApplyFriendLastMessageData(friendId, result.Data?.message);
        UpdateFriendHaveNewMessageFlag();
    }

    public void ApplyFriendLastMessageData(string? friendId, FriendMessage? last)
    {
        if (FriendOf(friendId) is not { UserId: { } id } friend)
            return;
        ApplyLocalFriendLastMessage(id, last is null ? null : last.lastMessage ?? "", last?.timestamp ?? 0, sentByMe: last is not null && last.senderId != id);
        friend.haveNewMessage = last is not null && SettleUnread(id, last.hasNewMessage);
    }

    /// <param name="time">In Unix seconds.</param>
    public void ApplyLocalFriendLastMessage(string? friendId, string? preview, long time, bool sentByMe)
    {
        if (FriendOf(friendId) is not { UserId: { } id } friend)
            return;
        (friend.lastMessage, friend.lastMessageTimestamp, friend.lastMessageIsSentByMe) = (preview, time, sentByMe);
        NotifyFriendLastMessageUpdated(id);
    }

    /// <summary>The listing knows nothing of chats, nor who is there, so a friend's new record takes that over from the old one.</summary>
    void KeepWhatIsKnownOf(PlayerInfo old)
    {
        if (FriendOf(old.UserId) is not { } friend)
            return;
        (friend.haveNewMessage, friend.lastMessage, friend.lastMessageTimestamp, friend.lastMessageIsSentByMe) = (old.haveNewMessage, old.lastMessage, old.lastMessageTimestamp, old.lastMessageIsSentByMe);
        if (serverHandler.Presences.HasAnyOf(friend.UserId))
            (friend.online, friend.inGame) = (old.online, old.inGame);
    }

    public void NotifyFriendLastMessageUpdated(string? friendId) => NotifyFriendsLastMessagesUpdated([friendId]);

    public void NotifyFriendsLastMessagesUpdated(IEnumerable<string?> friendIds)
    {
        List<string> changed = [.. friendIds.OfType<string>().Where(id => id != "").Distinct()];
        Host.Current.Post(() => changed.ForEach(id => OnFriendMarkedAsRead?.Invoke(id)));
    }

    /// <summary>A message of a direct channel. It marks nobody as unread: its notification does that.</summary>
    public void HandleIncomingMessage(ChatMessageDto message)
    {
        if (graph is null)
            return;
        if (message.deletedMessage)
        {
            Host.Run(() => HandleFriendDirectMessageDeletedAsync(message));
            return;
        }

        // What the player sends is noted when it is sent. Only their gifts are written by the server.
        var isMine = !string.IsNullOrEmpty(MyId) && message.SenderId == MyId;
        if (isMine && !message.friendGiftPackage)
            return;
        var peer = !isMine ? message.SenderId
            : message.recipientUserId is { Length: > 0 } recipient ? recipient
            : ResolveDirectMessagePeerId(message);
        if (SentAt(message) >= FriendOf(peer)?.lastMessageTimestamp)
            ApplyLocalFriendLastMessage(peer, FriendDirectMessagePreview.GetPreview(message), SentAt(message), isMine);
    }

    /// <summary>When a message was sent, in Unix seconds. One without a time was sent now.</summary>
    static long SentAt(ChatMessageDto message) =>
        (message.Timestamp == default ? Host.Current.Clock.Now : DateTime.SpecifyKind(message.Timestamp, DateTimeKind.Utc)).ToUnixTimeSeconds();

    public async Task HandleFriendDirectMessageDeletedAsync(ChatMessageDto message)
    {
        MarkFriendMessageDeleted(message.id);
        await RefreshFriendLastMessageFromServer(ResolveDirectMessagePeerId(message));
    }

    public string? ResolveDirectMessagePeerId(ChatMessageDto message) => string.IsNullOrEmpty(MyId) ? null
        : new[] { message.SenderId, message.userId1, message.userId2 }.FirstOrDefault(id => !string.IsNullOrEmpty(id) && id != MyId);
}
