namespace Brelta.Client;

// The chat's pages, and how far the player has read.
public sealed partial class ClanService
{
    /// <summary>Empty for the newest page; none after the oldest.</summary>
    string? groupChannelCursor = "";

    public bool GroupChatHasMoreHistory { get; private set; }

    /// <summary>The next page: the first oldest first, later ones newest first. None when it can't be had; asking again tries the same page.</summary>
    public Task<List<ChatMessageDto>?> LoadGroupChatHistory(string groupId) => allData.WithLoading(LoadingSource.Chat, true, async () =>
    {
        if (loader.IsJoiningFirstTime(groupId))
            AnalyticsManager.Instance?.LogJoinClan();
        var channel = joinedGroupChannelId = (await serverHandler.JoinGroupChat(groupId)).Data;
        var page = string.IsNullOrEmpty(channel) ? null : (await serverHandler.GetChatHistory(channel, groupChannelCursor)).Data;
        if (page is null)
            return null;
        groupChannelCursor = page.Cursor;
        GroupChatHasMoreHistory = !string.IsNullOrEmpty(page.Cursor);
        return (List<ChatMessageDto>?)await loader.LoadChatHistory(page.MessagesList);
    });

    public void ResetGroupCursor() => (groupChannelCursor, GroupChatHasMoreHistory) = ("", false);

    public void MarkGroupMessagesAsRead()
    {
        fetchedGroupLastChannelMessage = lastGroupMessage ?? "";
        SaveGroupLists();
        SetBadge(false);
    }

    public void MarkGroupMessagesAsReadWithMessage(string? messageContent)
    {
        if (string.IsNullOrEmpty(messageContent))
            return;
        lastGroupMessage = messageContent;
        MarkGroupMessagesAsRead();
    }

    public void SaveGroupLists() => loader.SaveGroupChannels(CurrentGroupId, fetchedGroupLastChannelMessage ?? lastGroupMessage);
}
