using Nakama;

namespace Brelta.Client;

// Tickets for the server's matchmaker, alone or as a party. When to search and when to stop is up to the callers.
public partial class NakamaConnection
{
    const int MinPlayers = 2;

    /// <summary>Ends with true when a match was found, with false when the search was called off.</summary>
    TaskCompletionSource<bool>? matchFoundWait;

    /// <summary>Counts searches and cancels. A ticket that arrives for an earlier one is not wanted any more.</summary>
    int search;

    /// <summary>Empty for none.</summary>
    string currentMatchmakingTicket = "";

    public string GetMatchmakingTicket() => currentMatchmakingTicket;

    static string QueryFor(GameMode mode) => $"+properties.game_type:{mode}";

    /// <summary>Searches alone. The task ends when a match is found, or the search was called off or has failed.</summary>
    public async Task FindMatch(Action? onFailed, GameMode gameMode)
    {
        MatchmakingDebugLog.Log(
            $"Nakama FindMatch start mode={gameMode} existingTicket={MatchmakingDebugLog.ShortId(currentMatchmakingTicket)} socket={IsConnected}");
        var mine = ++search;
        await RemoveOldTicket();
        if (mine != search)
            return;
        matchFoundWait?.TrySetResult(false);
        var found = matchFoundWait = new TaskCompletionSource<bool>();
        try
        {
            var socket = ConnectedSocket;
            var query = QueryFor(gameMode);
            AnalyticsManager.Instance?.LogMatchmakingStart(gameMode);
            var ticket = (await socket.AddMatchmakerAsync(query, MinPlayers, partyMaxGameCount, new() { ["game_type"] = $"{gameMode}" })).Ticket;
            if (mine != search)
            {
                await Quietly(() => socket.RemoveMatchmakerAsync(ticket));
                return;
            }

            currentMatchmakingTicket = ticket;
            MatchmakingDebugLog.Log($"Nakama AddMatchmaker ticket={MatchmakingDebugLog.ShortId(ticket)} query={query}");
            await ServiceLocator.Get<ServerHandler>().StartMatchmakingAsync(gameMode, ticket);
            MatchmakingDebugLog.Log("Nakama FindMatch waiting for MatchmakerMatched");
            if (!await found.Task)
                MatchmakingDebugLog.Log("Nakama FindMatch wait cancelled");
        }
        catch (Exception error)
        {
            Log.Warning(nameof(NakamaConnection), $"Matchmaking failed: {Describe(error)}");
            MatchmakingDebugLog.Warn($"Nakama FindMatch failed: {Describe(error)}");
            if (await CancelUnlessFound(mine))
                onFailed?.Invoke();
        }
    }

    /// <summary>Searches with the party, or alone when there is none any more.</summary>
    /// <param name="orderedMemberIds">Null for those that the party manager knows.</param>
    public async Task FindPartyMatch(GameMode gameMode, IEnumerable<string>? orderedMemberIds, Action? onFailed)
    {
        if (!HasCreatedParty())
        {
            Log.Warning(nameof(NakamaConnection), "FindPartyMatch skipped — empty party id, using solo matchmaker");
            await FindMatch(onFailed, gameMode);
            return;
        }

        var mine = ++search;
        await RemoveOldTicket();
        try
        {
            if (mine == search)
                await QueueParty(mine, gameMode, orderedMemberIds ?? ServiceLocator.Get<PartyNetworkGameManager>().GetOrderedPartyMemberIds());
        }
        catch (Exception error)
        {
            Log.Warning(nameof(NakamaConnection), $"Party matchmaking failed: {Describe(error)}");
            if (!await CancelUnlessFound(mine))
                return;
            if (!error.Message.Contains("Invalid party ID", StringComparison.OrdinalIgnoreCase))
            {
                onFailed?.Invoke();
                return;
            }

            ClearPartyData();
            await FindMatch(onFailed, gameMode);
        }
    }

    /// <summary>Called when no ticket came. The server may have made one all the same, and takes it back now. False when a match was found meanwhile.</summary>
    async Task<bool> CancelUnlessFound(int mine)
    {
        if (mine != search)
            return false;
        currentMatchmakingTicket = "";
        if (IsConnected)
            await ServiceLocator.Get<ServerHandler>().TryCancelMatchmakingAsync();
        return mine == search;
    }

    async Task QueueParty(int mine, GameMode gameMode, IEnumerable<string> orderedMemberIds)
    {
        var socket = ConnectedSocket;
        var partyId = currentPartyId;
        var members = TwoVsTwoPartyTeamAssignment.SanitizeOrderedIds(orderedMemberIds);
        var properties = TwoVsTwoPartyTeamAssignment.BuildMatchmakerStringProperties(gameMode, partyId, members);
        var ticket = (await socket.AddMatchmakerPartyAsync(partyId, QueryFor(gameMode), MinPlayers, partyMaxGameCount, properties)).Ticket;
        if (mine != search)
        {
            await Quietly(() => socket.RemoveMatchmakerPartyAsync(partyId, ticket));
            return;
        }

        currentMatchmakingTicket = ticket;
        AnalyticsManager.Instance?.LogPartyMatchmakingStart(gameMode);
        MatchmakingDebugLog.Log($"Nakama AddMatchmakerParty ticket={MatchmakingDebugLog.ShortId(ticket)} "
            + $"party={MatchmakingDebugLog.ShortId(partyId)} members={members.Count} mode={gameMode}");
        if (HasCreatedParty())
            await ServiceLocator.Get<ServerHandler>().AddToPartyStorage(partyId, members, $"{gameMode}");
    }

    Task RemoveOldTicket() => currentMatchmakingTicket == "" ? Task.CompletedTask : Quietly(() => ConnectedSocket.RemoveMatchmakerAsync(currentMatchmakingTicket));

    /// <summary>What is taken back may be gone already, as a ticket that was matched. So a refusal is no trouble.</summary>
    static async Task Quietly(Func<Task> removal)
    {
        try
        {
            await removal();
        }
        catch (Exception error)
        {
            Log.Info(nameof(NakamaConnection), $"Not taken back: {Describe(error)}");
        }
    }

    public void OnMatchFound()
    {
        MatchmakingDebugLog.Log("Nakama OnMatchFound — wait completed");
        // What becomes of the ticket no longer counts: its answer may have been lost.
        search++;
        matchFoundWait?.TrySetResult(true);
    }

    public void AbortMatchFoundWait()
    {
        MatchmakingDebugLog.Log("Nakama AbortMatchFoundWait");
        search++;
        matchFoundWait?.TrySetResult(false);
    }

    public Task CancelMatchmaking()
    {
        AbortMatchFoundWait();
        return CancelMatchmakerTicketAsync();
    }

    /// <summary>Takes the ticket back, and keeps its id.</summary>
    public async Task CancelMatchmakerTicketAsync()
    {
        var ticket = currentMatchmakingTicket;
        var partyId = currentPartyId;
        MatchmakingDebugLog.Log(
            $"Nakama CancelMatchmakerTicket ticket={MatchmakingDebugLog.ShortId(ticket)} party={MatchmakingDebugLog.ShortId(partyId)} socket={IsConnected}");
        search++;
        if (Socket is not { IsConnected: true } socket || ticket == "")
            return;
        await Quietly(() => socket.RemoveMatchmakerAsync(ticket));
        if (partyId != "")
            await Quietly(() => socket.RemoveMatchmakerPartyAsync(partyId, ticket));
    }

    /// <summary>
    /// Ends the search of a player who leaves: the requests are on their way when it returns. The task ends when the server
    /// knows, or that took too long.
    /// </summary>
    public Task CancelMatchmakingBestEffort()
    {
        AbortMatchFoundWait();
        var ticket = currentMatchmakingTicket;
        var partyId = currentPartyId;
        if (Socket is not { } socket || ticket == "")
            return Task.CompletedTask;
        currentMatchmakingTicket = "";
        return Task.WhenAll(
            BestEffort(nameof(CancelMatchmakingBestEffort), () => socket.RemoveMatchmakerAsync(ticket), " ticket"),
            partyId == ""
                ? Task.CompletedTask
                : BestEffort(nameof(CancelMatchmakingBestEffort), () => socket.RemoveMatchmakerPartyAsync(partyId, ticket), " party ticket"));
    }

    /// <summary>A full party needs no matchmaker: the server makes its match, and the leader joins it.</summary>
    public async Task<IMatch> CreateGroupGameData(StartMatchPayload payload)
    {
        var reply = Wire.Read<CreateMatchResponse>(await RPCCall("create_authoritative_match", Wire.Write(payload)));
        if (string.IsNullOrEmpty(reply?.match_id))
            throw new InvalidOperationException($"The server made no match. {reply?.error}");
        Log.Info(nameof(NakamaConnection), $"Created authoritative match with id: {reply.match_id}");
        return await ConnectedSocket.JoinMatchAsync(reply.match_id);
    }

    /// <summary>Joins a match that is under way. It may take longer to answer than one that has just been made.</summary>
    public Task<IMatch> ReturnToMatch(string matchId)
    {
        var socket = ConnectedSocket;
        socketWire?.ReturnsTo = matchId;
        return socket.JoinMatchAsync(matchId);
    }

    [Spare]
    public async Task<CreateMatchResponse?> CreateSoloMatchmakingMatchAsync(CreateSoloMatchmakingMatchPayload payload) =>
        await ServiceLocator.Get<ServerHandler>().CreateSoloMatchmakingMatchAsync(payload);
}
