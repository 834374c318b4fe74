namespace Brelta.Client;

// The chat's pages, and how far the player has read.
public sealed partial class ClanService
{
    /// <summary>Empty for the newest page; none after the oldest.</summary>
    string? groupChannelCursor = "";

    public bool GroupChatHasMoreHistory { get; private set; }

    /// <summary>The next page: the first oldest first, later ones newest first. Empty when it can't be had.</summary>
    public Task<List<ChatMessageDto>> LoadGroupChatHistory(string groupId) => allData.WithLoading(LoadingSource.Chat, true, async () =>
    {
        if (loader.IsJoiningFirstTime(groupId))
            AnalyticsManager.Instance?.LogJoinClan();
        var channel = joinedGroupChannelId = (await serverHandler.JoinGroupChat(groupId)).Data;
        var page = string.IsNullOrEmpty(channel) ? null : (await serverHandler.GetChatHistory(channel, groupChannelCursor)).Data;
        GroupChatHasMoreHistory = !string.IsNullOrEmpty(page?.Cursor);
        if (page is null)
            return [];
        groupChannelCursor = page.Cursor;
        return await loader.LoadChatHistory(page.MessagesList);
    });

    public void ResetGroupCursor() => groupChannelCursor = "";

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
