namespace Brelta.Client;

// A lost line takes the player out of the lobby, and ends the party of a leader. Whoever is soon back goes on: a guest asks to be let in
// again, and a leader invites everybody anew. A guest who still reads that it was over comes along.
public sealed partial class PartyNetworkGameManager
{
    const double SecondsToReturn = 60;

    sealed record FormerLobby(string LeaderId, string PartyId, GameMode Mode, List<string> Friends, bool IsAdvertised, double EndedAt);

    /// <summary>The last lobby that has ended, however that was.</summary>
    FormerLobby? former;

    /// <summary>Why it ended, as the player has read it.</summary>
    string? reason;

    /// <summary>The way back into a lobby, one at a time.</summary>
    Task<bool> returning = Task.FromResult(false);

    /// <summary>When others have left the party. Their lines may be lost, too.</summary>
    readonly Dictionary<string, double> leaves = [];

    /// <summary>Somebody else is in the lobby, or may come.</summary>
    public bool HasCompany => IsMember || SentGroupParty || Friends.Count > 0;

    /// <summary>The player has been in this party before.</summary>
    public bool AsksAgain => requestedPartyId == former?.PartyId;

    List<string> Friends => [.. AcceptList.Union(PendingList).Union(leaves.Keys.Where(userId => IsRecent(leaves[userId])))];

    static bool IsRecent(double time) => Host.Current.Clock.Real < time + SecondsToReturn;

    void RememberLobby()
    {
        if (leaderId != "")
            former = new(leaderId, requestedPartyId ?? "", Host.Current.Own<GameState>().gameMode, Friends, SentGroupParty, Host.Current.Clock.Real);
    }

    /// <summary>Leads back into the lobby that was lost with the line. False when it is too late for that.</summary>
    public Task<bool> Return() => returning = ReturnTo(former);

    async Task<bool> ReturnTo(FormerLobby? lobby)
    {
        if (lobby is null || Lobby is not null || !IsRecent(lobby.EndedAt))
            return false;
        if (lobby.LeaderId == MyId)
            return (lobby.Friends.Count > 0 || lobby.IsAdvertised) && await InviteAnew(lobby);
        return await FollowAnew(lobby.LeaderId) || await GetInParty(lobby.PartyId, lobby.LeaderId, lobby.Mode) == GetInPartyResult.Joined;
    }

    async Task<bool> InviteAnew(FormerLobby lobby)
    {
        if (await MatchmakingPopup.OpenAsLeader(lobby.Mode) is null)
            return false;
        // Before they are sent, since the line may break again.
        PendingList.AddRange(lobby.Friends);
        lobby.Friends.ForEach(friendId => Host.Run(async () =>
        {
            if (!await SendPartyInvite(friendId) && connection.IsConnected)
                PendingList.Remove(friendId);
        }));
        if (lobby.IsAdvertised)
            Host.Run(SendPartyInviteToGroup);
        return true;
    }

    /// <summary>Whether the player goes along with a leader who has had to open a new lobby: they sit in the old one, or still read that it is gone.</summary>
    public async Task<bool> FollowsByItself(GameInviteNotifDto invitation)
    {
        while (!returning.IsCompleted)
            await returning;
        if (IsThisParty(invitation.partyId!))
            return true;
        return invitation.senderId == leaderId && Lobby is not null && !HasItsMatch
            ? await (returning = FollowAnew(leaderId))
            : invitation.senderId == former?.LeaderId && ErrorPopup.Instance is { IsShowing: true } && await FollowFormerLeader();
    }

    /// <summary>Nothing for whoever has closed the message that the lobby is gone.</summary>
    public Task<bool> FollowFormerLeader() =>
        former is not null && ErrorPopup.Instance?.IsUnread(reason) == true ? returning = FollowAnew(former.LeaderId) : Task.FromResult(false);

    /// <summary>False without an invitation.</summary>
    async Task<bool> FollowAnew(string userId)
    {
        if (await FindInvitationOf(userId) is not { } invitation)
            return false;
        ErrorPopup.Instance?.Dismiss();
        return await Follow(invitation);
    }
}
