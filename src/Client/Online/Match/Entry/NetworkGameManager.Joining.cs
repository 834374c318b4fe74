/*
 * Carries a found match from the matchmaker's event to a joined match that waits for the server's
 * opcode 0. OnReceivedMatchmakerMatched filters the event and posts AcceptFoundMatch, which starts
 * Join; a party's match reaches the same Join through HandleMatchFoundAsync. Join sets HasMatch,
 * and WaitForOpening reports the player as present and starts the timeout. AcceptFoundMatch, Join
 * and WaitForOpening compare the session number noted earlier with the current one, and don't
 * carry on with a match whose session has passed.
 */
using Nakama;

namespace Brelta.Client;

// A match was found: the socket joins it, and waits for the server to open it.
public sealed partial class NetworkGameManager
{
    const double FreshMatchOpcode0TimeoutSeconds = 20;

    /// <summary>
    /// Raised before the join and lowered by StopJoining or ForgetJoinedMatch. The bot fallback
    /// reads it after taking back its ticket, to learn whether a real match came first.
    /// </summary>
    bool matchFoundOrJoining;

    /// <summary>The id of the match that is joined or about to be.</summary>
    string currentMatchId = "";

    /// <summary>The players whom the matchmaker or the party named.</summary>
    List<string> playerIds = [];

    Timer? freshMatchOpcode0Timeout;

    /// <summary>The server has the player in the match.</summary>
    public bool HasMatch { get; private set; }

    /// <summary>
    /// Before the join is confirmed this gives "SomeRoom", even if currentMatchId is already set,
    /// so testing it for an empty string tells nothing.
    /// </summary>
    public string MatchId => HasMatch ? currentMatchId : "SomeRoom";

    public bool IsMatchFoundOrJoining => matchFoundOrJoining || onlineGameStartInFlight;

    public bool IsEnteringMatch => IsMatchFoundOrJoining || MatchFoundTransitionRunner.IsRunning;

    [Spare]
    public bool TryGetIranTourismGrantAuthoritativeMatchId(out string matchId)
    {
        // The id is handed out even when the result is false because the mode isn't online.
        matchId = HasMatch ? currentMatchId.Trim() : "";
        return gameState.gameMode.IsOnline && matchId != "";
    }

    void OnReceivedMatchmakerMatched(IMatchmakerMatched matched)
    {
        LogMatchmaking($"MatchmakerMatched matchId={MatchmakingDebugLog.ShortId(matched.MatchId)} users={matched.Users?.Count() ?? 0}");
        // A call-off counts only while no search runs. With a search active, the flags are left
        // over from before and are cleared below.
        if (IsMatchFoundFlowAborted && !InMatchmaking)
        {
            MatchmakingDebugLog.Warn("MatchmakerMatched ignored — " + (matchmakingCancelledByUser ? "cancelled by user"
                : MatchmakingAbortedByBackground ? "aborted (disconnect/background)"
                : "entry blocked after finished/failed rejoin"));
            return;
        }

        if (IsMatchFoundFlowAborted)
        {
            // Clears all three flags behind IsMatchFoundFlowAborted; one left set would make
            // AcceptFoundMatch drop this match.
            ClearBackgroundAbortForHomeReconnect();
            Log.Warning(Tag, "MatchmakerMatched — cleared sticky abort flags for active queue");
            LogMatchmaking("MatchmakerMatched cleared sticky abort flags (still in queue)");
        }

        if (!InMatchmaking && !matchFoundOrJoining)
        {
            MatchmakingDebugLog.Warn("MatchmakerMatched ignored — not in matchmaking (stale event)");
            return;
        }

        // Set here and not in the posted step, so that a fallback timeout running in between
        // already sees the match.
        matchFoundOrJoining = true;
        CancelMatchmakingFallbackTimeout();
        LogMatchmaking("MatchmakerMatched accepted — joining");
        var mine = session;
        Host.Current.Post(() => AcceptFoundMatch(matched, mine));
    }

    void AcceptFoundMatch(IMatchmakerMatched matched, int mine)
    {
        if (mine != session)
            return;
        // Asked again, because the player may have cancelled between the event and this posted
        // step.
        if (ShouldAbortMatchEntry("MatchmakerMatched main thread"))
        {
            MatchmakingDebugLog.Warn("MatchmakerMatched main thread aborted — clearing joining flag");
            matchFoundOrJoining = false;
            return;
        }

        ForgetRejoin();
        TryCompleteFirstLoginOnboarding();
        partyService?.NotifyPartyMatchFound();
        OnMatchFoundInNetwork();
        AnalyticsManager.Instance?.LogMatchFound(gameState.gameMode);
        connection?.OnMatchFound();
        LogMatchmaking($"MatchmakerMatched → JoinMatch matchId={MatchmakingDebugLog.ShortId(matched.MatchId)}");

        playerIds = [.. (matched.Users ?? []).Select(user => user.Presence.UserId)];
        // An event without a match id leaves this empty until Join takes the id from the joined
        // match.
        currentMatchId = matched.MatchId ?? "";
        Host.Run(() => Join("HandleMatchFoundAsync after JoinMatch", socket => socket.JoinMatchAsync(matched), clearsWhenAborted: true));
    }

    /// <summary>Enters a match that needed no matchmaker.</summary>
    /// <param name="join">False for the leader, who is in <paramref name="createdMatch"/> already.</param>
    public async Task HandleMatchFoundAsync(string matchId, IEnumerable<string>? partyMemberIds, bool join, IMatch? createdMatch = null)
    {
        if (ShouldAbortMatchEntry("HandleMatchFoundAsync party"))
            return;
        matchFoundOrJoining = true;
        playerIds = [.. partyMemberIds ?? []];
        currentMatchId = matchId;
        LogMatchmaking($"HandleMatchFoundAsync party join={join} matchId={MatchmakingDebugLog.ShortId(matchId)} members={playerIds.Count}");
        CancelMatchmakingFallbackTimeout();
        // The argument check runs inside Join's try block, so a leader without a created match
        // ends as a failed join and not as an exception to the caller.
        await Join("HandleMatchFoundAsync party after JoinMatch", socket => join
            ? socket.JoinMatchAsync(matchId)
            : Task.FromResult(createdMatch ?? throw new ArgumentNullException(nameof(createdMatch))), clearsWhenAborted: false);
    }

    /// <summary>
    /// Handles its own failures: a closed socket, a refused join and a missing created match all
    /// reach the catch below, which gives up the search if it is still this session's.
    /// </summary>
    async Task Join(string checkpoint, Func<ISocket, Task<IMatch>> join, bool clearsWhenAborted)
    {
        var mine = session;
        try
        {
            var match = await join(OpenSocket ?? throw new FrameNotSentException("The socket is not connected."));
            // The joined match is left unless it is the one now wanted. After a cancel,
            // currentMatchId is empty and match "A" is left; if a new try has set "A" again,
            // leaving would throw the player out of it.
            if (mine != session)
            {
                // Called off while the join was under way.
                if (match.Id != currentMatchId)
                    await LeaveOnSocket(match.Id, nameof(LeaveJoinedMatchBestEffortForUserCancel));
                return;
            }

            // Id and HasMatch are set before the abort check, since the leave below takes the id
            // from the field.
            currentMatchId = match.Id;
            HasMatch = true;
            LogMatchmaking($"HandleMatchFoundAsync joined match={MatchmakingDebugLog.ShortId(match.Id)}");
            if (!ShouldAbortMatchEntry(checkpoint))
                await WaitForOpening();
            else if (matchmakingCancelledByUser)
                LeaveJoinedMatchBestEffortForUserCancel();
            // Whoever didn't choose to go stays joined on the server, and can come back.
            else if (clearsWhenAborted)
                ClearData();
        }
        catch (Exception error)
        {
            MatchmakingDebugLog.Warn($"HandleMatchFoundAsync failed: {error.GetType().Name}: {error.Message}");
            // A late join error is ignored once the match has begun, or when another session has
            // taken over.
            if (mine == session && !HasBegun)
                GiveUpSearch("join match failure", "matchmaking.match_not_made");
        }
    }

    /// <summary>The server speaks of a match only to who is in it. So it has let the player in, although its answer to the join is late or lost.</summary>
    void TakeOpenedMatch()
    {
        // Keeps a second message, or one after a normal join, from reporting the player again.
        if (HasMatch)
            return;
        HasMatch = true;
        Host.Run(ReportPlayerIsInMatch);
    }

    async Task WaitForOpening()
    {
        var mine = session;
        await ReportPlayerIsInMatch();
        // Without this, a search called off during the report would still get a timeout for its
        // abandoned match.
        if (mine != session)
            return;
        LogMatchmaking("HandleMatchFoundAsync SetMatchPlayerState(1) done — waiting opcode 0");
        StartFreshMatchOpcode0Timeout();
    }

    Task ReportPlayerIsInMatch() => ReportPlayerState(isInMatch: true);

    Task ReportPlayerState(bool isInMatch) => handler?.SetMatchPlayerState(currentMatchId, GetNakamaUserId, isInMatch ? 1 : 0) ?? Task.CompletedTask;

    void StartFreshMatchOpcode0Timeout()
    {
        CancelFreshMatchOpcode0Timeout();
        freshMatchOpcode0Timeout = AfterRealSeconds(FreshMatchOpcode0TimeoutSeconds, GiveUpOnOpening);
    }

    void CancelFreshMatchOpcode0Timeout() => freshMatchOpcode0Timeout?.Cancel();

    void GiveUpOnOpening()
    {
        // The timer may fire after the match has begun or the search has ended; then there is
        // nothing to give up.
        if (HasBegun || (!matchFoundOrJoining && !InMatchmaking))
            return;
        Log.Error("MatchFound", $"Timed out waiting for opcode 0 after {FreshMatchOpcode0TimeoutSeconds}s. Leaving matchmaking.");
        ResetMatchmaking("opcode 0 timeout", closeMatchmaking: true);
        TextCautionNotif.instance?.ShowError(LocalizationManager.Get("common.error"));
    }

    /// <summary>Leaves a match that hasn't begun. One that has is left by <see cref="QuitMatch"/>.</summary>
    void LeaveJoinedMatchBestEffortForUserCancel()
    {
        if (InGame)
            return;
        // The id is copied before the field is cleared, because the leave needs it and the field
        // must no longer name this match.
        var matchId = currentMatchId;
        HasMatch = false;
        currentMatchId = "";
        Host.Run(() => LeaveOnSocket(matchId, nameof(LeaveJoinedMatchBestEffortForUserCancel)));
    }

    /// <summary>
    /// With an empty id or no open socket the function yields null, and no leave is sent.
    /// </summary>
    Task LeaveOnSocket(string matchId, string caller) => BestEffort(caller, () => matchId == "" ? null : OpenSocket?.LeaveMatchAsync(matchId));

    void StopJoining() => matchFoundOrJoining = false;

    void ExpectMatch(string matchId) => currentMatchId = matchId;

    /// <param name="recordedIds">Whom the server's record of the match names, if anybody.</param>
    void TakeRejoinedMatch(IMatch match, IReadOnlyList<string>? recordedIds)
    {
        HasMatch = true;
        // The server's record is preferred, as the presences name only those connected at the time
        // of the join.
        playerIds = recordedIds is { Count: > 0 } ? [.. recordedIds] : [.. (match.Presences ?? []).Select(presence => presence.UserId)];
    }

    /// <summary>Forgets the join, which has ended with its socket. The match's id stays, for the next try.</summary>
    void DropJoinedMatch() => HasMatch = false;

    void ForgetJoinedMatch()
    {
        matchFoundOrJoining = HasMatch = false;
        currentMatchId = "";
        playerIds = [];
        // A timer left running could fire during the next search and end that one through
        // ResetMatchmaking.
        CancelFreshMatchOpcode0Timeout();
    }
}
