namespace Brelta.Client;

// A lost line takes a guest out of the lobby, and everybody when it is the leader's. Whoever is soon back goes on: a guest asks to be let
// in again, and a leader opens a new lobby and invites the same friends, who come along by themselves if they still wait.
public sealed partial class PartyNetworkGameManager
{
    const double SecondsToReturn = 60;

    sealed record FormerLobby(string LeaderId, string? PartyId, GameMode Mode, List<string> Friends, bool IsAdvertised, double EndedAt);

    /// <summary>The last lobby that has ended, however that was.</summary>
    FormerLobby? former;

    /// <summary>Why it ended, as the player was told.</summary>
    string? toldReason;

    /// <summary>The way into a leader's new lobby, or back into the old one. Only one is gone at a time.</summary>
    Task<bool> returning = Task.FromResult(false);

    /// <summary>When others have gone without a farewell. Their lines may be lost, too.</summary>
    readonly Dictionary<string, double> leaves = [];

    /// <summary>Somebody else is in the lobby, or may come.</summary>
    public bool HasCompany => IsMember || SentGroupParty || Friends.Count > 0;

    /// <summary>The player was in this party before their line was lost.</summary>
    public bool AsksAgain => requestedPartyId == former?.PartyId;

    List<string> Friends => [.. AcceptList.Union(PendingList).Union(leaves.Keys.Where(userId => IsRecent(leaves[userId])))];

    /// <summary>Whose new lobby the player would go into: they sit in the old one, or still read that it is gone.</summary>
    string? MissedLeaderId => IsMember && !HasItsMatch ? leaderId
        : former is { } lobby && IsRecent(lobby.EndedAt) && ErrorPopup.Instance?.IsUnread(toldReason) == true ? lobby.LeaderId
        : null;

    static bool IsRecent(double time) => Host.Current.Clock.Real < time + SecondsToReturn;

    void RememberLobby()
    {
        if (leaderId != "")
            former = new(leaderId, requestedPartyId, Host.Current.Own<GameState>().gameMode, Friends, SentGroupParty, Host.Current.Clock.Real);
    }

    /// <summary>Leads back into the lobby that was lost with the line. False when it is too late, or the player is banned.</summary>
    public Task<bool> Return() => returning =
        former is { } lobby && Lobby is null && IsRecent(lobby.EndedAt) && !Data.GetBanDisplayState().InForce ? ReturnTo(lobby) : Task.FromResult(false);

    async Task<bool> ReturnTo(FormerLobby lobby) => lobby.LeaderId == MyId
        ? (lobby.Friends.Count > 0 || lobby.IsAdvertised) && await InviteAnew(lobby)
        : await FollowInvitationOf(lobby.LeaderId) || await GetInParty(lobby.PartyId, lobby.LeaderId, lobby.Mode) != GetInPartyResult.Failed;

    async Task<bool> InviteAnew(FormerLobby lobby)
    {
        if (await MatchmakingPopup.OpenAsLeader(lobby.Mode) is null)
            return false;
        // Noted before they are sent, since the line may break again.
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

    /// <summary>Whether the player follows an invitation that has just come without being asked.</summary>
    public async Task<bool> FollowsUnasked(GameInviteNotifDto invitation)
    {
        // After a lost line the load leads back, and finds the invitation by itself.
        while (ServiceLocator.Get<ConnectionService>().IsLoading || !returning.IsCompleted)
            await RealTime.Delay(0.1);
        return (invitation.partyId is { } partyId && IsThisParty(partyId))
            || (invitation.senderId == MissedLeaderId && await FollowMissedLeader());
    }

    public Task<bool> FollowMissedLeader() => returning = MissedLeaderId is { } userId ? FollowInvitationOf(userId) : Task.FromResult(false);

    async Task<bool> FollowInvitationOf(string userId)
    {
        if (await FindInvitationOf(userId) is not { } invitation)
            return false;
        ErrorPopup.Instance?.Dismiss();
        return await Follow(invitation);
    }
}
