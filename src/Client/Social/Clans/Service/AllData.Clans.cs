namespace Brelta.Client;

// The way of the screens to the clan service.
public sealed partial class AllData
{
    public ClanService clanService => field ??= new(this, loader, handler);

    /// <inheritdoc cref="ClanService.GetCurrentGroup"/>
    public ClanGroup? GetCurrentGroup => clanService.GetCurrentGroup;

    public Task<ClanGroup?> GetUserGroup(bool forceFetch = false) => clanService.GetUserGroup(forceFetch);

    /// <inheritdoc cref="ClanService.RereadGroup"/>
    public Task<ClanGroup?> RereadGroup() => clanService.RereadGroup();

    public Task<bool> CheckGroupJoinRequest() => clanService.CheckGroupJoinRequest();

    public Task RefreshGroupHomeNotifAsync() => clanService.RefreshGroupHomeNotifAsync();

    public void LoadChatsChannels() => clanService.LoadGroupChannels();

    public Task SetGroupChannleData() => clanService.SetGroupChannelData();

    public Task GetInGroupChannel() => clanService.GetInGroupChannel();

    /// <inheritdoc cref="ClanService.SendGroupChatMessage"/>
    public Task<ServerResult<string>> SendGroupChatMessageAsync(ChatMessageDto message) => clanService.SendGroupChatMessage(message);

    /// <inheritdoc cref="ServerHandler.DismissPartyInvitationsAsync"/>
    public Task<ServerResult<DismissPartyInvitationsResponse>> DismissPartyInvitationsAsync(string? partyId = null) => handler.DismissPartyInvitationsAsync(partyId);

    /// <summary>A message has come on the socket, from the clan or from a friend.</summary>
    public void RecievedANewMessage(ChatMessageDto message)
    {
        if (message.IsGroupMessage)
            clanService.HandleIncomingMessage(message);
        else
            friendService.HandleIncomingMessage(message);
    }
}
