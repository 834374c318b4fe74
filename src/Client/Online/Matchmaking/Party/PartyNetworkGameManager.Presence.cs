using Nakama;

namespace Brelta.Client;

// What the server tells of the party: who asks to enter, who comes and goes, and whether the leader is still there.
public sealed partial class PartyNetworkGameManager
{
    const int PartyLeaderPresenceTimeoutMs = 12_000;

    /// <summary>
    /// Whose each line is, by its session, as they joined. The server gives a dead one up late, so that somebody who has come back has
    /// two, and is away only when none is left.
    /// </summary>
    readonly OrderedDictionary<string, string> partyPresentUserIds = [];

    /// <summary>
    /// The members as the leader has seen them come; empty on the leader's own device. The server's list promises no order, and all
    /// devices have to show the same partners.
    /// </summary>
    List<string> leadersOrder = [];

    ISocket? boundSocket;
    Timer? partyLeaderPresenceWatchdog;

    /// <summary>The leader whom the server named when it admitted the player. Nobody else is obeyed.</summary>
    string? confirmedLeaderId;

    /// <summary>The player has asked this leader to be let in, and has got no answer yet.</summary>
    public bool WaitsFor(string userId) => userId == leaderId && confirmedLeaderId is null;

    public bool IsLeaderPresenceVisible => IsPresent(leaderId);

    public bool ShouldMonitorLeaderPresence => !IsLeader && connection.HasCreatedParty() && !HasItsMatch;

    /// <summary>Listens to the socket after it was opened.</summary>
    public void OnConnect()
    {
        if (connection.Socket is not { } socket)
        {
            Log.Warning(nameof(PartyNetworkGameManager), "Socket is null in OnConnect!");
            return;
        }

        if (socket == boundSocket)
            return;
        boundSocket = socket;
        socket.ReceivedParty += party => Take(party.Id, () => SeedPartyPresenceAfterJoin(party));
        socket.ReceivedPartyJoinRequest += request => Take(request.PartyId, () => Host.Run(() => RecievePartyJoinRequest(request)));
        socket.ReceivedPartyPresence += change => Take(change.PartyId, () => Host.Run(() => OnRecievedPartyPresence(change)));
        socket.ReceivedPartyClose += close => Take(close.PartyId, () => HandlePartyMemberLeft(leaderId));
        socket.ReceivedPartyData += data => Take(data.PartyId, () => Host.Run(() => OnRecievePartyData(data)));
        socket.ReceivedPartyMatchmakerTicket += ticket => Take(ticket.PartyId, OnReceivedPartyMatchmaking);
    }

    /// <summary>Handles news of the present party. One that the player has left may still be heard of.</summary>
    void Take(string partyId, Action handle)
    {
        if (IsThisParty(partyId))
            Log.Guard(Tag, handle);
    }

    void SeedPartyPresenceAfterJoin(IParty party)
    {
        confirmedLeaderId = party.Leader?.UserId;
        leaderId = confirmedLeaderId ?? leaderId;
        partyPresentUserIds.Clear();
        foreach (var member in party.Presences)
            TrackPartyPresenceJoin(member);
        // Whoever leaves and comes back at once may still have heard how it was before.
        foreach (var userId in partyMembersIds.Where(userId => !IsPresent(userId)).ToArray())
            HandlePartyMemberLeft(userId);
    }

    async Task RecievePartyJoinRequest(IPartyJoinRequest request)
    {
        var isTooLate = networkGameManager.InGame || networkGameManager.InMatchmaking || partyMatchmakingOrCreatingGame;
        // The advert in the clan's chat also leads those whom the player has blocked here.
        var requesters = request.Presences.ToLookup(requester => !isTooLate && !Data.IsPlayerBlocked(requester.UserId));
        await RejectPartyJoinRequestersAsync(request.PartyId, requesters[false]);
        foreach (var requester in requesters[true])
            await OnSocket($"AcceptPartyMemberAsync failed for {requester.UserId}", socket => socket.AcceptPartyMemberAsync(request.PartyId, requester));
    }

    async Task RejectPartyJoinRequestersAsync(string partyId, IEnumerable<IUserPresence> requesters)
    {
        foreach (var requester in requesters)
        {
            await OnSocket($"RemovePartyMemberAsync (reject join) failed for {requester.UserId}", socket => socket.RemovePartyMemberAsync(partyId, requester));
            await serverHandler.SendPartyJoinRejectedNotification(MyId, requester.UserId);
        }
    }

    async Task OnRecievedPartyPresence(IPartyPresenceEvent change)
    {
        if (networkGameManager.InGame || networkGameManager.HasMatch)
            return;
        var mine = generation;
        List<string> joins = [.. change.Joins.Select(member => member.UserId)];
        foreach (var member in change.Joins)
            TrackPartyPresenceJoin(member);
        foreach (var member in change.Leaves)
        {
            partyPresentUserIds.Remove(member.SessionId);
            if (!IsPresent(member.UserId))
                HandlePartyMemberLeft(member.UserId);
        }

        if (change.Leaves.Any())
        {
            Lobby?.LayInPartyOrder();
            Host.Run(QueueAnew);
        }

        if (joins.Count > 0)
            await Welcome(joins);
        if (!IsLeader || mine != generation)
            return;

        partyDataHandler.UpdatePartyCount(PartyMemberCount);
        await SendPlayersData();
        if (joins.Count > 0)
            await ResendStartFindingGameIfSearching();
    }

    /// <summary>Takes somebody who was let in at the last moment along into the search.</summary>
    Task ResendStartFindingGameIfSearching() => partyMatchmakingStarted ? Send(PartyOpcodes.startFindingGame) : Task.CompletedTask;

    bool IsPresent(string userId) => partyPresentUserIds.ContainsValue(userId);

    void TrackPartyPresenceJoin(IUserPresence member)
    {
        if (partyPresentUserIds.TryAdd(member.SessionId, member.UserId) && member.UserId == leaderId)
            Log.Info(Tag, $"Leader presence tracked ({leaderId}).");
    }

    /// <summary>Ends the party when its leader isn't there. One who never answers the request to enter sends no leave either.</summary>
    void StartPartyLeaderPresenceWatchdog()
    {
        CancelPartyLeaderPresenceWatchdog();
        partyLeaderPresenceWatchdog = Host.Current.Every(PartyLeaderPresenceTimeoutMs / 1000.0, HandlePartyLeaderPresenceWatchdogTick, ClockKind.Real);
    }

    void CancelPartyLeaderPresenceWatchdog() => partyLeaderPresenceWatchdog?.Cancel();

    void HandlePartyLeaderPresenceWatchdogTick()
    {
        if (!ShouldMonitorLeaderPresence || IsLeaderPresenceVisible)
            return;
        Log.Warning(Tag, "Leader presence missing after watchdog — leaving party.");
        Disband(AsksAgain ? "matchmaking.match_not_made" : "matchmaking.leader_is_gone");
    }

    void ForgetPresence()
    {
        CancelPartyLeaderPresenceWatchdog();
        partyPresentUserIds.Clear();
        leadersOrder = [];
        confirmedLeaderId = null;
    }
}
