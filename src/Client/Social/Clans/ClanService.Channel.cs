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

    /// <summary>Joins the channel of a player who has had its chat open before. Throws when that fails.</summary>
    public async Task SetGroupChannelData()
    {
        if (groupChannelIsSet)
            return;
        fetchedGroupLastChannelMessage = groupChannelData.lastGroupMessage;
        // The stored id may be of a clan that the player has left. The server would refuse that channel at every start.
        if (groupChannelData.currentGroupId is not null && GetCurrentGroup is { } clan)
        {
            var joined = await allData.WithLoading(LoadingSource.Groups, true, () => serverHandler.JoinGroupChat(clan.Id));
            joinedGroupChannelId = joined.Success ? joined.Data : throw new InvalidOperationException("Unable to join group chat!");
        }

        groupChannelIsSet = true;
    }

    /// <summary>Sets the badge by the channel's newest message. Throws when that can't be had.</summary>
    public async Task GetInGroupChannel()
    {
        if (groupChannelIsGet || joinedGroupChannelId is not { Length: > 0 } channel)
            return;
        var newest = (await allData.WithLoading(LoadingSource.Chat, true, () => serverHandler.GetLastMessage(channel))).Data
            ?? throw new InvalidOperationException("Unable to get group channel messages!");
        lastGroupMessage = newest is [var message, ..] && message.SenderId != MyId ? TextOf(message) : "";
        SetBadge(HasUnreadChat);
        groupChannelIsGet = true;
    }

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

    void ForgetChannel()
    {
        lastGroupMessage = fetchedGroupLastChannelMessage = null;
        groupChannelData = new();
        ResetChannelState();
    }
}
