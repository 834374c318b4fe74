namespace Brelta.Client;

// The way of the clan's chat to the clan service.
public sealed partial class AllData
{
    public bool GroupChatHasMoreHistory => clanService.GroupChatHasMoreHistory;

    /// <inheritdoc cref="ClanService.LoadGroupChatHistory"/>
    public Task<List<ChatMessageDto>> LoadGroupChatHistory(string groupId) => clanService.LoadGroupChatHistory(groupId);

    public void ResetGroupCursor() => clanService.ResetGroupCursor();

    public void MarkHomeGroupAsSeen() => clanService.MarkHomeGroupAsSeen();

    public void MarkGroupMessagesAsRead() => clanService.MarkGroupMessagesAsRead();

    public void MarkGroupMessagesAsReadWithMessage(string? messageContent) => clanService.MarkGroupMessagesAsReadWithMessage(messageContent);

    public void SaveGroupLists() => clanService.SaveGroupLists();

    public void MarkPartyMessagesAsSeen(IEnumerable<string> ids) => clanService.MarkPartyMessagesAsSeen(ids);

    public bool HasSeenPartyMessage(string? id) => clanService.HasSeenPartyMessage(id);
}
