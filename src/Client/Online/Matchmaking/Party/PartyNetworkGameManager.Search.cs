using Nakama;

namespace Brelta.Client;

// The leader starts: alone, as one ticket for the whole party, or, with four, straight into a match of their own.
public sealed partial class PartyNetworkGameManager
{
    /// <summary>The members as they stood when the search began, so that later leaves change no team.</summary>
    List<string> queuedPartyMemberIdsForTeamPreference = [];

    /// <summary>The leader has pressed start. Nobody is let in any more.</summary>
    bool partyMatchmakingOrCreatingGame;

    /// <summary>The party waits in the server's queue.</summary>
    bool partyMatchmakingStarted;

    bool partyMatchFound;

    public bool IsPartyMatchmakingActive => partyMatchmakingStarted || partyMatchmakingOrCreatingGame || partyMatchFound;

    public List<string> CaptureOrderedPartyMemberIds() => [.. queuedPartyMemberIdsForTeamPreference = GetOrderedPartyMemberIds()];

    public List<string> GetQueuedPartyMemberIdsForTeamPreference() =>
        queuedPartyMemberIdsForTeamPreference.Count > 0 ? [.. queuedPartyMemberIdsForTeamPreference] : GetOrderedPartyMemberIds();

    public void NotifyPartyMatchFound() => partyMatchFound = true;

    /// <inheritdoc cref="NetworkGameManager.FindMatch"/>
    public void StartPartyMatchmaking(GameMode mode, bool allowFakeOnlineFallback = false, int? fallbackTimeoutSeconds = null) => Host.Run(async () =>
    {
        if (IsMember)
        {
            MatchmakingDebugLog.Warn("StartPartyMatchmaking ignored — not party leader");
            return;
        }

        partyMatchmakingOrCreatingGame = true;
        MatchmakingDebugLog.Log($"StartPartyMatchmaking mode={mode} party={MatchmakingDebugLog.ShortId(connection.GetPartyId())} "
            + $"members={PartyMemberCount} fakeFallback={allowFakeOnlineFallback} timeout={fallbackTimeoutSeconds}");
        if (!connection.HasCreatedParty())
        {
            networkGameManager.FindMatch(mode, allowFakeOnlineFallback, fallbackTimeoutSeconds);
            return;
        }

        var mine = generation;
        CaptureOrderedPartyMemberIds();
        if (await serverHandler.DismissPartyInvitationsAsync(connection.GetPartyId()) is { Success: false } refused)
            Log.Warning(Tag, $"dismiss_party_invitations failed: {refused.Error}");
        if (mine != generation || HasItsMatch)
            return;
        await (connection.PartyIsReadyToStartGame(CaptureOrderedPartyMemberIds().Count) ? SendGameStartData(mode) : QueueParty(mode));
        if (mine != generation)
            return;
        partyDataHandler.TerminateParty(removeFromQueue: true);
        await TerminatePendingInvites();
    });

    Task QueueParty(GameMode mode)
    {
        partyMatchmakingStarted = true;
        // Somebody may have left since the lobby saw a full party.
        if (Lobby is { IsSearching: false } lobby)
            lobby.StartFindingGameVisual();
        networkGameManager.FindPartyMatch(mode);
        return Send(PartyOpcodes.startFindingGame);
    }

    /// <summary>
    /// The server drops the ticket of a party when one of its lines ends, also when that member has another. Whoever is left alone
    /// doesn't search on: they wanted to play with friends.
    /// </summary>
    async Task QueueAnew()
    {
        if (!IsLeader || !partyMatchmakingOrCreatingGame || partyMatchFound || HasItsMatch)
            return;
        if ((partyPresentUserIds.Values.All(userId => userId == MyId) && EndWithoutMatch()) || !partyMatchmakingStarted)
            return;
        var mine = generation;
        partyMatchmakingStarted = false;
        await connection.CancelMatchmaking();
        if (mine == generation && !HasItsMatch)
            StartPartyMatchmaking(LobbyMode);
    }

    async Task SendGameStartData(GameMode mode)
    {
        var mine = generation;
        var members = GetQueuedPartyMemberIdsForTeamPreference().ToArray();
        networkGameManager.EnterPartyMatchmakingAsMember(mode);
        IMatch match;
        try
        {
            match = await connection.CreateGroupGameData(
                new StartMatchPayload { player_ids = members, party_member_ids = members, game_mode = $"{mode}", game_type = $"{mode}", party_id = connection.GetPartyId() });
        }
        catch (Exception error)
        {
            MatchmakingDebugLog.Warn($"Creating the party's match failed: {error.Message}");
            var reason = await Data.FindBan() ?? LocalizationManager.Get("matchmaking.match_not_made");
            if (mine == generation)
                DisbandSaying(reason);
            return;
        }

        if (mine != generation)
        {
            await OnSocket("Leaving the party's match failed", socket => socket.LeaveMatchAsync(match.Id));
            return;
        }

        Host.Run(() => networkGameManager.HandleMatchFoundAsync(match.Id, members, join: false, match));
        await Send(PartyOpcodes.matchId, MatchDataJson.PartyMatchId(match.Id, members));
        await Send(PartyOpcodes.startCreatingGame);
    }

    void OnReceivedPartyMatchmaking()
    {
        if (networkGameManager.IsMatchFoundFlowAborted)
            return;
        partyMatchmakingStarted = true;
        EnterPartyMatchmakingSessionAsMember();
        if (Lobby is { IsMatchmakingActive: false } lobby)
            lobby.StartFindingGameVisual();
    }

    void EnterPartyMatchmakingSessionAsMember()
    {
        if (IsLeader || HasItsMatch)
            return;
        networkGameManager.EnterPartyMatchmakingAsMember(Lobby?.MatchmakingGameMode ?? Host.Current.Own<GameState>().gameMode);
        CaptureOrderedPartyMemberIds();
    }

    /// <summary>Leaves the search and the party. Everything is asked for at once, so that nothing of it can hit a search that begins next.</summary>
    public void LeaveMatchmaking()
    {
        MatchmakingDebugLog.Log("Party LeaveMatchmaking");
        if (IsLeader)
            partyDataHandler.TerminateParty(removeFromQueue: true);
        else
            Host.Run(() => Send(PartyOpcodes.farewell));
        Host.Run(connection.LeaveParty);
        Host.Run(connection.CancelMatchmaking);
        ClearLocalPartyStateOnly();
    }

    /// <summary>Leaves search and party when the game is paused or the line lost: a leader closes the party, and nothing is waited for long.</summary>
    public void LeaveMatchmakingBestEffort()
    {
        MatchmakingDebugLog.Log("Party LeaveMatchmakingBestEffort");
        if (IsLeader)
            partyDataHandler.TerminateParty(removeFromQueue: true);
        Host.Current.FinishBeforeEnd(Task.WhenAll(connection.AbandonPartyBestEffort(IsLeader), connection.CancelMatchmakingBestEffort()));
        ClearLocalPartyStateOnly();
    }

    void ForgetSearch()
    {
        partyMatchmakingOrCreatingGame = partyMatchmakingStarted = partyMatchFound = false;
        queuedPartyMemberIdsForTeamPreference = [];
    }
}
