using System.Text.Json;
using Nakama;

namespace Brelta.Client;

// The clan's chat channel. What was read is remembered by its text, not by an id.
public sealed partial class ClanService
{
    readonly HashSet<string> seenPartyMessageIds = [];

    GroupChannelsData groupChannelData = new();
    string? joinedGroupChannelId;

    /// <summary>The newest text that somebody else wrote.</summary>
    string? lastGroupMessage;

    /// <summary>The newest text that the player has seen.</summary>
    string? fetchedGroupLastChannelMessage;

    // Joining, and reading the newest message, each happen once for each socket.
    bool groupChannelIsSet;
    bool groupChannelIsGet;

    bool HasUnreadChat => !string.IsNullOrEmpty(lastGroupMessage) && lastGroupMessage != fetchedGroupLastChannelMessage;

    public void LoadGroupChannels() => groupChannelData = loader.LoadGroupChannels();

    /// <summary>Joins the channel of the player's clan. Throws only when the server can't even tell which clan that is.</summary>
    public async Task SetGroupChannelData()
    {
        if (groupChannelIsSet)
            return;
        // A refusal means that the player was removed while away, and may be in another clan by now.
        if (GetCurrentGroup is not null && !await Loading(JoinChannel))
        {
            if (!await TryFetchUserGroup())
                throw new InvalidOperationException("Unable to join group chat!");
            await Loading(JoinChannel);
            await RefreshGroupHomeNotifAsync();
        }

        fetchedGroupLastChannelMessage = groupChannelData.currentGroupId == CurrentGroupId ? groupChannelData.lastGroupMessage : null;
        groupChannelIsSet = true;
    }

    async Task<bool> JoinChannel()
    {
        joinedGroupChannelId = GetCurrentGroup is { } clan ? (await serverHandler.JoinGroupChat(clan.Id)).Data : null;
        return !string.IsNullOrEmpty(joinedGroupChannelId);
    }

    /// <summary>Sets the badge by the newest message that somebody wrote. Throws when that can't be had.</summary>
    public async Task GetInGroupChannel()
    {
        if (groupChannelIsGet || joinedGroupChannelId is not { Length: > 0 } channel)
            return;
        var newest = await allData.WithLoading(LoadingSource.Chat, true, () => NewestMessages(channel))
            ?? throw new InvalidOperationException("Unable to get group channel messages!");
        lastGroupMessage = newest.FindLast(IsWritten) is { } message && message.SenderId != MyId ? TextOf(message) : "";
        SetBadge(HasUnreadChat || HasPendingNewGroupJoinNotif || hasRequestToAnswer);
        groupChannelIsGet = true;
    }

    /// <summary>Oldest first. One is enough, unless it only tells of a join, a leave or a role.</summary>
    async Task<List<IApiChannelMessage>?> NewestMessages(string channel)
    {
        var newest = (await serverHandler.GetLastMessage(channel)).Data;
        return newest is [var message] && !IsWritten(message) ? (await serverHandler.GetChatHistory(channel, "")).Data?.MessagesList : newest;
    }

    static bool IsWritten(IApiChannelMessage message) =>
        message.Code == (int)ChannelMessageCode.Chat && !WireValues.ReadOptionalBool(Wire.TryParse(message.Content)?[nameof(ChatMessageDto.deletedMessage)], false);

    static string TextOf(IApiChannelMessage message)
    {
        try
        {
            return Wire.Read<ChatMessageDto>(message.Content)?.Content ?? "";
        }
        catch (JsonException)
        {
            return message.Content;
        }
    }

    public static bool IsGroupMembershipChangeMessage(ChatMessageDto message) =>
        message.IsGroupMessage && (message.joinedMessage || message.requestDenied || message.leftMessage || message.kickedMessage);

    public void HandleIncomingMessage(ChatMessageDto message)
    {
        if (!message.IsGroupMessage || IsGroupMembershipChangeMessage(message) || message.SenderId == MyId)
            return;
        lastGroupMessage = message.Content;
        // A party's advert is rewritten whenever somebody joins it. That is no news.
        if (!message.isPartyMessage || !(string.IsNullOrEmpty(message.id) || HasSeenPartyMessage(message.id)))
            SetBadge(true);
    }

    public void MarkPartyMessagesAsSeen(IEnumerable<string> ids) => seenPartyMessageIds.UnionWith(ids.Where(id => id != ""));

    public bool HasSeenPartyMessage(string? id) => id is not null && seenPartyMessageIds.Contains(id);

    /// <summary>A channel is joined by a socket, and lost with it.</summary>
    public void ResetChannelState() => (groupChannelIsSet, groupChannelIsGet, joinedGroupChannelId) = (false, false, null);

    void LeaveChannelBehind() => (joinedGroupChannelId, lastGroupMessage, fetchedGroupLastChannelMessage, groupChannelCursor) = (null, null, null, "");

    void ForgetChannel()
    {
        LeaveChannelBehind();
        groupChannelData = new();
        ResetChannelState();
    }
}
