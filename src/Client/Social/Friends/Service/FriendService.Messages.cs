namespace Brelta.Client;

// Reading, writing and taking back the messages of one chat.
public sealed partial class FriendService
{
    /// <summary>Where the next older page begins; null after the oldest. Without an entry it is the newest page.</summary>
    readonly Dictionary<string, string?> directChannelsCursor = [];

    /// <summary>Counts the pages asked for and the new beginnings: a page from before them doesn't say where the next one begins.</summary>
    int historySteps;

    /// <summary>The chat whose history was loaded last goes back further.</summary>
    public bool FriendChatHasMoreHistory { get; private set; }

    /// <summary>The next older page: the first one oldest first, later ones newest first. Null when it can't be had; asking again tries the same page.</summary>
    public Task<List<ChatMessageDto>?> LoadFriendChatHistory(string friendId) => allData.WithLoading(LoadingSource.Chat, true, async () =>
    {
        var step = ++historySteps;
        if (await JoinedChannel(friendId) is not { } channel)
            return null;
        if (directChannelsCursor.GetValueOrDefault(friendId, "") is not { } cursor)
            return [];
        if ((await serverHandler.GetChatHistory(channel, cursor)).Data is not { } page)
            return null;
        var messages = await loader.LoadChatHistory(page.MessagesList);
        if (step != historySteps)
            return null;
        directChannelsCursor[friendId] = page.Cursor;
        FriendChatHasMoreHistory = page.Cursor is not null;
        return messages;
    });

    public void ResetFriendCursor(string friendId)
    {
        directChannelsCursor.Remove(friendId);
        FriendChatHasMoreHistory = false;
        historySteps++;
    }

    public void MarkFriendMessagesAsRead(string friendId) => MarkFriendMessagesAsReadWithMessage(friendId, null);

    /// <param name="message">Becomes the friend's last message where none is known.</param>
    public void MarkFriendMessagesAsReadWithMessage(string friendId, string? message) => Host.Run(async () =>
    {
        ClearUnreadFriendMessagesForFriend(friendId);
        Settle();
        await serverHandler.MarkFriendMessageSeen(friendId);
        // A refresh may have brought the mark back while the server had not yet heard.
        Settle();

        void Settle()
        {
            if (FriendOf(friendId) is { } friend)
            {
                friend.haveNewMessage = HasTrackedUnread(friendId);
                friend.lastMessage = friend.lastMessage ?? message;
            }
            UpdateFriendHaveNewMessageFlag();
            NotifyFriendLastMessageUpdated(friendId);
        }
    });

    /// <summary>False when it did not reach the server. The bubble comes with the channel's echo.</summary>
    public async Task<bool> SendFriendChatMessage(ChatMessageDto message, string chatOwnerID)
    {
        message.SenderId = MyId ?? message.SenderId;
        message.SenderName = await Loader.ResolveOutgoingChatSenderNameAsync(allData.thisPlayer);
        if (await JoinedChannel(chatOwnerID) is not { } channel)
        {
            Log.Warning(nameof(FriendService), $"SendFriendChatMessage: no channel for {chatOwnerID}");
            return false;
        }

        var isWritten = (await serverHandler.SendMessage(loader.ConvertToMessage(message), channel)).Success;
        if (isWritten)
        {
            FriendOf(chatOwnerID)?.haveNewMessage = false;
            ApplyLocalFriendLastMessage(chatOwnerID, message.Content, Host.Current.Clock.Now.ToUnixTimeSeconds(), sentByMe: true);
            UpdateFriendHaveNewMessageFlag();
            await serverHandler.SaveChannelMessage(chatOwnerID, message.Content ?? "");
        }
        AnalyticsManager.Instance?.LogDirectChat();
        return isWritten;
    }

    /// <summary>Turns the record, and the player's message with it, into the mark of a deleted one.</summary>
    /// <param name="updateLastPreview">It was the newest of the chat.</param>
    public async Task<bool> DeleteFriendChatMessage(ChatMessageDto message, string chatOwnerID, bool updateLastPreview)
    {
        if (string.IsNullOrEmpty(message.id) || (directChannels.GetValueOrDefault(chatOwnerID) ?? await JoinedChannel(chatOwnerID)) is not { } channel)
            return false;
        message.stickerMassage = false;
        message.deletedMessage = true;
        message.Content = "";
        if (!(await serverHandler.UpdateChatMessage(loader.ConvertToMessage(message), channel, message.id)).Success)
            return false;

        var preview = updateLastPreview ? (await serverHandler.GetLastNonDeletedChannelMessagePreview(channel)).Data ?? "" : "Message deleted";
        await serverHandler.SaveChannelMessage(chatOwnerID, preview, updatedMessage: true, message.id, deletedMessage: true);
        await RefreshFriendLastMessageFromServer(chatOwnerID);
        return true;
    }

    async Task<string?> JoinedChannel(string friendId) => await EnsureDirectChannelAsync(friendId) ? directChannels[friendId] : null;
}
