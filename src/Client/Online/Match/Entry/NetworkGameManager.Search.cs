namespace Brelta.Client;

// The player waits in the server's queue, alone or with a party.
public sealed partial class NetworkGameManager
{
    public bool InMatchmaking { get; private set; }

    /// <summary>There is a match, or one is on its way: nothing may come in between.</summary>
    public bool IsPlayingOrSearching => InGame || InMatchmaking || IsEnteringMatch;

    public bool IsInMatchmakingSession => !ShouldCloseSocketOnBackground
        && (InMatchmaking || IsEnteringMatch || Lobby is not null || connection?.HasCreatedParty() == true);

    /// <param name="fallbackTimeoutSeconds">When nobody is found by then, bots on this device stand in, if that is allowed.</param>
    public void FindMatch(GameMode mode, bool allowFakeOnlineFallback = false, int? fallbackTimeoutSeconds = null)
    {
        LogMatchmaking($"FindMatch start mode={mode} fakeFallback={allowFakeOnlineFallback} timeout={fallbackTimeoutSeconds}");
        connectionService?.ClearPendingInGameDisconnectError();
        BeginSearch(mode);
        AllowFakeOnlineFallback(allowFakeOnlineFallback);
        QueueAlone(mode);
        if (allowFakeOnlineFallback && fallbackTimeoutSeconds is > 0 and var seconds)
            StartMatchmakingFallbackTimeout(seconds);
        LogMatchmaking("FindMatch queued");
    }

    public void FindPartyMatch(GameMode mode)
    {
        LogMatchmaking($"FindPartyMatch start mode={mode} hasParty={connection?.HasCreatedParty()}");
        if (connection?.HasCreatedParty() != true)
        {
            FindMatch(mode);
            return;
        }

        BeginSearch(mode);
        LogMatchmaking("FindPartyMatch queued");
        var members = partyService?.CaptureOrderedPartyMemberIds() ?? [];
        Host.Run(() => connection.FindPartyMatch(mode, members, () => GiveUpSearch("party matchmaking failure")));
    }

    /// <summary>Waits without a ticket: the leader's covers the whole party, and a full party needs none.</summary>
    public void EnterPartyMatchmakingAsMember(GameMode mode)
    {
        if (HasBegun || InMatchmaking)
            return;
        BeginSearch(mode);
        LogMatchmaking($"Party member joined matchmaking session (mode={mode}) — no own ticket");
    }

    void BeginSearch(GameMode mode)
    {
        ClearData();
        EnsureMatchSocketHandlersBound();
        gameState.gameMode = mode;
        GameModeDifficultyRules.ApplyDefaultDifficulty(gameState);
        InMatchmaking = true;
        wasSearchLost = false;
    }

    void QueueAlone(GameMode mode)
    {
        if (connection is not null)
            Host.Run(() => connection.FindMatch(() => GiveUpSearch("matchmaking failure"), mode));
    }

    /// <summary>Ends a search for which the server gave no ticket, or no seat. A lost line has an error of its own.</summary>
    void GiveUpSearch(string cause, string textKey = "matchmaking.search_refused")
    {
        EndFailedSearch(cause);
        Data.DoubtPlayer();
        if (OpenSocket is not null)
            Host.Run(() => LeadBackOrRefuse(textKey));
    }

    /// <summary>Whoever a match still holds gets no ticket, and may know nothing of it.</summary>
    async Task LeadBackOrRefuse(string textKey)
    {
        if (!await Data.WithLoading(LoadingSource.Panel, true, () => CheckUnCompletedMatchAsync()))
            await Toast.BanOr(textKey, hold: 1.5f);
    }

    /// <summary>Asks for a new ticket: the old one ended with its socket.</summary>
    [Spare]
    public void ResumeMatchmakingAfterSocketReconnect()
    {
        LogMatchmaking("ResumeAfterSocketReconnect");
        if (InMatchmaking)
            ResumeOnlineMatchmakingAfterSkippedFakeFallback(gameState.gameMode);
        else
            MatchmakingDebugLog.Warn("ResumeAfterSocketReconnect skipped — not in matchmaking");
    }

    void ResumeOnlineMatchmakingAfterSkippedFakeFallback(GameMode mode)
    {
        if (!mode.IsOnline)
        {
            MatchmakingDebugLog.Warn($"ResumeOnlineMatchmaking skipped — unsupported mode={mode}");
            return;
        }

        InMatchmaking = true;
        LogMatchmaking($"Re-queue online matchmaking mode={mode}");
        QueueAlone(mode);
    }

    /// <summary>Asks whether the search may still be called off. Null when the server didn't say.</summary>
    public async Task<TryCancelMatchmakingResponse?> TryCancelMatchmakingSessionAsync()
    {
        var partyId = connection?.GetPartyId();
        var members = partyService?.GetPartyMemberIdsForCancelRpc() ?? [];
        LogMatchmaking($"TryCancel RPC start party={MatchmakingDebugLog.ShortId(partyId)} members={members.Count}");
        var answer = handler is null ? null : await handler.TryCancelMatchmakingAsync(partyId, members);
        LogMatchmaking($"TryCancel RPC result can_cancel={answer?.can_cancel} reason={answer?.reason ?? "-"} match_id={MatchmakingDebugLog.ShortId(answer?.match_id)}");
        return answer;
    }

    public void ClearMatchmaking(bool closeMatchmaking) => Host.Run(async () =>
    {
        var mine = session;
        if (connection is not null)
            await connection.CancelMatchmaking();
        if (mine != session)
            return;
        if (closeMatchmaking)
            CloseLobby();
        ReturnToHomeIfMatchEntryAbortedBestEffort();
    });

    public void ClearMatchmakingOnlyState() => InMatchmaking = false;

    void ForgetSearch()
    {
        InMatchmaking = false;
        AllowFakeOnlineFallback(false);
        CancelMatchmakingFallbackTimeout();
    }

    public void LogMatchmaking(string happening) => MatchmakingDebugLog.Log($"{happening} | {DescribeMatchmakingState()}");

    public string DescribeMatchmakingState() => string.Join(' ',
        $"inMM={InMatchmaking} joining={matchFoundOrJoining} cancelled={matchmakingCancelledByUser}",
        $"abortedBG={MatchmakingAbortedByBackground} blockEntry={blockMatchEntryUntilFreshMatchmaking}",
        $"hasMatch={HasMatch} inGame={InGame} startInFlight={onlineGameStartInFlight}",
        $"mode={gameState.gameMode} matchId={MatchmakingDebugLog.ShortId(currentMatchId)}",
        $"ticket={MatchmakingDebugLog.ShortId(connection?.GetMatchmakingTicket())} socket={OpenSocket is not null}",
        $"popup={Lobby is not null} finding={Lobby?.IsMatchmakingActive}");
}
