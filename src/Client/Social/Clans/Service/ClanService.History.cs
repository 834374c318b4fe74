namespace Brelta.Client;

// The chat's pages, and how far the player has read.
public sealed partial class ClanService
{
    /// <summary>Empty for the newest page; null after the oldest.</summary>
    string? groupChannelCursor = "";

    /// <summary>Counts the pages asked for and the new beginnings: a page from before them doesn't say where the next one begins.</summary>
    int historySteps;

    public bool GroupChatHasMoreHistory { get; private set; }

    /// <summary>The next page: the first oldest first, later ones newest first. Null when it can't be had; asking again tries the same page.</summary>
    public Task<List<ChatMessageDto>?> LoadGroupChatHistory(string groupId) => allData.WithLoading(LoadingSource.Chat, true, async () =>
    {
        var step = ++historySteps;
        if (loader.IsJoiningFirstTime(groupId))
            AnalyticsManager.Instance?.LogJoinClan();
        var channel = joinedGroupChannelId = (await serverHandler.JoinGroupChat(groupId)).Data;
        var page = string.IsNullOrEmpty(channel) ? null : (await serverHandler.GetChatHistory(channel, groupChannelCursor)).Data;
        if (page is null)
            return null;
        var messages = await loader.LoadChatHistory(page.MessagesList);
        if (step != historySteps)
            return null;
        groupChannelCursor = page.Cursor;
        GroupChatHasMoreHistory = !string.IsNullOrEmpty(page.Cursor);
        return messages;
    });

    public void ResetGroupCursor()
    {
        groupChannelCursor = "";
        GroupChatHasMoreHistory = false;
        historySteps++;
    }

    public void MarkGroupMessagesAsRead()
    {
        fetchedGroupLastChannelMessage = lastGroupMessage ?? "";
        SaveGroupLists();
        SetBadge(false);
    }

    public void MarkGroupMessagesAsReadWithMessage(string? messageId)
    {
        if (string.IsNullOrEmpty(messageId))
            return;
        lastGroupMessage = messageId;
        MarkGroupMessagesAsRead();
    }

    public void SaveGroupLists() => loader.SaveGroupChannels(CurrentGroupId, fetchedGroupLastChannelMessage ?? lastGroupMessage);
}
