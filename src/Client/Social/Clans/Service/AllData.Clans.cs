namespace Brelta.Client;

// The way of the screens to the clan service.
public sealed partial class AllData
{
    public ClanService Clans => field ??= new(this, loader, handler);

    /// <inheritdoc cref="ClanService.GetCurrentGroup"/>
    public ClanGroup? GetCurrentGroup => Clans.GetCurrentGroup;

    public Task<ClanGroup?> GetUserGroup(bool forceFetch = false) => Clans.GetUserGroup(forceFetch);

    /// <inheritdoc cref="ClanService.RereadGroup"/>
    public Task<ClanGroup?> RereadGroup() => Clans.RereadGroup();

    public Task<bool> CheckGroupJoinRequest() => Clans.CheckGroupJoinRequest();

    public Task RefreshGroupHomeNotifAsync() => Clans.RefreshGroupHomeNotifAsync();

    public void LoadChatsChannels() => Clans.LoadGroupChannels();

    public Task SetGroupChannleData() => Clans.SetGroupChannelData();

    public Task GetInGroupChannel() => Clans.GetInGroupChannel();

    /// <inheritdoc cref="ClanService.SendGroupChatMessage"/>
    public Task<ServerResult<string>> SendGroupChatMessageAsync(ChatMessageDto message) => Clans.SendGroupChatMessage(message);

    /// <summary>Writes into the clan's chat. Nobody learns whether it has arrived.</summary>
    [Spare]
    public void SendGroupChatMessage(ChatMessageDto message) => Host.Run(() => Clans.SendGroupChatMessage(message));

    /// <summary>As the configuration has listed them; null before it is loaded.</summary>
    [Spare]
    public IReadOnlyList<ActivePartyInvite>? GetActivePartyInvites() => gameInfo?.activePartyInvites;

    /// <inheritdoc cref="ServerHandler.SavePartyInvitationAsync"/>
    public Task<ServerResult<SavePartyInvitationResponse>> SaveGroupPartyInvitationAsync(
        string? partyId, GameMode gameMode, string? channelId, string? messageId, string? groupId, ChatMessageDto? groupInviteContent) =>
        handler.SavePartyInvitationAsync(partyId, gameMode, channelId, messageId, groupId, groupInviteContent);

    /// <inheritdoc cref="ServerHandler.DismissPartyInvitationsAsync"/>
    public Task<ServerResult<DismissPartyInvitationsResponse>> DismissPartyInvitationsAsync(string? partyId = null) => handler.DismissPartyInvitationsAsync(partyId);

    /// <summary>A message has come on the socket, from the clan or from a friend.</summary>
    public void RecievedANewMessage(ChatMessageDto message)
    {
        if (message.IsGroupMessage)
            Clans.HandleIncomingMessage(message);
        else
            Friends.HandleIncomingMessage(message);
    }
}
