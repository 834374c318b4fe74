using Nakama;

namespace Brelta.Client;

// The clan's chat channel, and the newest message that was read in it.
public sealed partial class ClanService
{
    readonly HashSet<string> seenPartyMessageIds = [];

    GroupChannelsData groupChannelData = new();
    string? joinedGroupChannelId;

    /// <summary>The id of the newest message, if somebody else wrote it and it has a text.</summary>
    string? lastGroupMessage;

    /// <summary>The id of the newest message that the player has seen.</summary>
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
        if (!await ReadNewest(channel, isRead: false, showLoading: true))
            throw new InvalidOperationException("Unable to get group channel messages!");
        groupChannelIsGet = true;
    }

    /// <summary>False when the server can't tell.</summary>
    /// <param name="isRead">The player has seen whatever stands there.</param>
    async Task<bool> ReadNewest(string channel, bool isRead, bool showLoading)
    {
        var knownBefore = lastGroupMessage;
        if (await allData.WithLoading(LoadingSource.Chat, showLoading, () => NewestMessages(channel)) is not { } newest)
            return false;
        // Who writes meanwhile sets the badge, and is not in this answer.
        if (lastGroupMessage != knownBefore)
            return true;

        var standing = newest.FindLastIndex(Stands);
        lastGroupMessage = standing < 0 || newest[standing].SenderId == MyId ? "" : MarkOf(newest[standing]);
        // The player may have read one that came after it and was taken back since.
        if (HasUnreadChat && (isRead || newest.Skip(standing).Any(message => message.id == fetchedGroupLastChannelMessage)))
        {
            fetchedGroupLastChannelMessage = lastGroupMessage;
            SaveGroupLists();
        }

        SetBadge(IsBadgeDue);
        return true;
    }

    /// <summary>What somebody wrote, oldest first. One message is enough, unless the chat doesn't show it.</summary>
    async Task<List<ChatMessageDto>?> NewestMessages(string channel)
    {
        var newest = (await serverHandler.GetLastMessage(channel)).Data;
        if (newest?.Count > 0 && !Written(newest).Exists(Stands))
            newest = (await serverHandler.GetLastMessages(channel)).Data;
        newest?.Reverse();
        return newest is null ? null : Written(newest);
    }

    List<ChatMessageDto> Written(List<IApiChannelMessage> messages) =>
        messages.FindAll(message => message.Code == (int)ChannelMessageCode.Chat).ConvertAll(message => loader.LoadChat(message)!);

    static string? MarkOf(ChatMessageDto message) => string.IsNullOrEmpty(message.Content) ? "" : message.id;

    bool Stands(ChatMessageDto message) => message is { IsTakenBack: false, requestDenied: false } && !allData.Friends.IsUnwanted(message);

    public static bool IsGroupMembershipChangeMessage(ChatMessageDto message) =>
        message.IsGroupMessage && (message.joinedMessage || message.requestDenied || message.leftMessage || message.kickedMessage);

    public void HandleIncomingMessage(ChatMessageDto message)
    {
        if (!message.IsGroupMessage || IsGroupMembershipChangeMessage(message) || message.SenderId == MyId)
            return;
        if (message.IsTakenBack)
        {
            // It may have been the only unread one, or the one by which the reading is remembered.
            if (joinedGroupChannelId is { Length: > 0 } channel)
                Host.Run(() => ReadNewest(channel, isRead: lastGroupMessage is not null && !HasUnreadChat, showLoading: false));
            return;
        }

        if (message.IsChange)
            return;
        lastGroupMessage = MarkOf(message);
        if (!message.isPartyMessage || !(string.IsNullOrEmpty(message.id) || HasSeenPartyMessage(message.id)))
            SetBadge(true);
    }

    public void MarkPartyMessagesAsSeen(IEnumerable<string> ids) => seenPartyMessageIds.UnionWith(ids.Where(id => id != ""));

    public bool HasSeenPartyMessage(string? id) => id is not null && seenPartyMessageIds.Contains(id);

    /// <summary>A channel is joined by a socket, and lost with it.</summary>
    public void ResetChannelState()
    {
        groupChannelIsSet = false;
        groupChannelIsGet = false;
        joinedGroupChannelId = null;
    }

    void LeaveChannelBehind()
    {
        joinedGroupChannelId = null;
        lastGroupMessage = null;
        fetchedGroupLastChannelMessage = null;
        groupChannelCursor = "";
    }

    void ForgetChannel()
    {
        LeaveChannelBehind();
        groupChannelData = new();
        ResetChannelState();
    }
}
