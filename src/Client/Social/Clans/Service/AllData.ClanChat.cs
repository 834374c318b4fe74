/*
 * Forwards the screens' chat calls to the ClanService behind Clans, which holds the cursor, the
 * read marks and the seen party messages. LoadGroupChatHistory continues from the last cursor, so
 * ResetGroupCursor must come before a chat is read from its newest page again.
 */
namespace Brelta.Client;

// The way of the clan's chat to the clan service.
public sealed partial class AllData
{
    public bool GroupChatHasMoreHistory => Clans.GroupChatHasMoreHistory;

    /// <inheritdoc cref="ClanService.LoadGroupChatHistory"/>
    public Task<List<ChatMessageDto>?> LoadGroupChatHistory(string groupId) => Clans.LoadGroupChatHistory(groupId);

    public void ResetGroupCursor() => Clans.ResetGroupCursor();

    public void MarkHomeGroupAsSeen() => Clans.MarkHomeGroupAsSeen();

    public void MarkGroupMessagesAsRead() => Clans.MarkGroupMessagesAsRead();

    /// <summary>
    /// Ignores a null or empty id.
    /// </summary>
    public void MarkGroupMessagesAsReadWithMessage(string? messageId) => Clans.MarkGroupMessagesAsReadWithMessage(messageId);

    public void SaveGroupLists() => Clans.SaveGroupLists();

    public void MarkPartyMessagesAsSeen(IEnumerable<string> ids) => Clans.MarkPartyMessagesAsSeen(ids);

    public bool HasSeenPartyMessage(string? id) => Clans.HasSeenPartyMessage(id);
}
