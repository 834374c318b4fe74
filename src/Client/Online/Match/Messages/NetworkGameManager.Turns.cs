namespace Brelta.Client;

// The server gives every turn. One that comes before the table is ready waits in a single slot.
public sealed partial class NetworkGameManager
{
    const int MaxPendingStartTurnRetries = 20;
    const double RetrySeconds = 0.5;

    /// <summary>The last start of turn, which may hold its roll already.</summary>
    TurnStart? lastTurnStart;

    bool isTurnStartPending;
    int pendingStartTurnRetryCount;
    Timer? pendingStartTurnRetry;

    sealed record TurnStart(IReadOnlyDictionary<string, string> State, string? RawJson)
    {
        public int JailTurn => State.Int("jailTurn") ?? 0;

        bool IsRejoinSyncPayload => State.Flag("rejoinSync", "rejoin_sync");

        /// <summary>Where the turn stands, for a player who comes back in the middle of it.</summary>
        public AutoModeExitResume? ReadResume() => IsRejoinSyncPayload ? AutoModeExitResume.TryParseFromState(State, RawJson) : null;
    }

    public bool CanApplyStartTurnNow => gameSceneLoaded && Manager is { HasPlayerListReady: true };

    void HandleStartTurn(string rawJson)
    {
        var state = FlatMessage.Parse(rawJson);
        if (!CanApplyStartTurnNow)
        {
            BufferStartTurnBeforeGameScene(state, rawJson);
        }
        else if (PlayerNamedIn(state) is not null)
        {
            SyncTurnCounters(state);
            TryApplyStartTurnBoardTileSync(state);
            StartTurnAction(state, rawJson);
        }
    }

    /// <summary>Whose turn it is can be asked only when the seats are built.</summary>
    void BufferStartTurnBeforeGameScene(IReadOnlyDictionary<string, string> state, string rawJson) =>
        (lastTurnStart, isTurnStartPending) = (new TurnStart(state, rawJson), true);

    /// <summary>Every start of turn puts right what this device has missed.</summary>
    void TryApplyStartTurnBoardTileSync(IReadOnlyDictionary<string, string> state)
    {
        var healsTiles = state.HasTileEntries && !state.Text("boardTileSync", "board_tile_sync").IsNamed("none");
        if (ServerOrchestratesTurns && (healsTiles || state.HasSeatEntries))
        {
            ApplyMatchStateCore(state, MatchStateMerge.ApplyPawnPosition | MatchStateMerge.ForceIdlePawnReconcile
                | (healsTiles ? MatchStateMerge.ForceSnapshotTileSync : MatchStateMerge.SkipDevelopmentFromPartialSync));
        }
    }

    void StartTurnAction(IReadOnlyDictionary<string, string> state, string? rawJson)
    {
        lastTurnStart = new TurnStart(state, rawJson);
        isTurnStartPending = true;
        StartPendingTurn();
    }

    /// <summary>Begins the turn that has waited: when the doors are open, and at the end of a reconnect.</summary>
    public void ApplyPendingStartTurnIfAny()
    {
        if (CanApplyStartTurnNow)
            StartPendingTurn();
    }

    void StartPendingTurn()
    {
        if (!isTurnStartPending || lastTurnStart is not { } turn || (isReconnecting && !reconnectSnapshotApplied))
            return;
        var isResumed = IsAwaitingPostReconnectStartTurn;
        if (isResumed)
            DropPendingActionResult();
        else
            ReturnToOrdinaryPlay();

        if (!CanApplyStartTurnNow)
        {
            SchedulePendingStartTurnRetry();
            return;
        }

        if (isResumed)
            EndPostReconnectWait(resumesTurn: true);
        isTurnStartPending = false;
        pendingStartTurnRetryCount = 0;
        if (!IsReconnectGameplayBlocked && PlayerNamedIn(turn.State) is { } seat)
            ApplyStartTurnNow(Manager!, seat, turn, isResumed);
    }

    void SchedulePendingStartTurnRetry()
    {
        pendingStartTurnRetry?.Cancel();
        if (pendingStartTurnRetryCount++ < MaxPendingStartTurnRetries)
            pendingStartTurnRetry = AfterRealSeconds(RetrySeconds, StartPendingTurn);
    }

    void ResetPendingStartTurnRetries() => pendingStartTurnRetryCount = 0;

    void ApplyStartTurnNow(GameManager manager, Player seat, TurnStart turn, bool isResumed)
    {
        HideInGameReconnectLoading();
        if (!isResumed && manager.WasLastGivenTheTurn(seat))
        {
            TrySendBackToGameConnectedWhenFullyBack();
            seat.EnsureModeADicePromptForCurrentTurn();
            return;
        }

        var resume = turn.ReadResume();
        if (isResumed && resume is not null && seat.config.playerIndex == OwnLocalSeat)
            RememberReconnectTurnResume(resume);
        manager.RecieveTurn(seat.config.playerIndex, turn.JailTurn, isResumed);
        if (ServerOrchestratesTurns && !AutoModeExitResumePhases.IsMidTurnPhase(resume?.TurnPhase))
            seat.ApplyStartTurnPreRollFromServer(turn.State, turn.RawJson);
        if (!isResumed)
            return;
        // Taking up the turn has closed its panel.
        manager.auctionManager?.GoOnAfterReconnect();
        TrySendBackToGameConnectedWhenFullyBack();
    }

    void ForgetTurns()
    {
        lastTurnStart = null;
        isTurnStartPending = false;
        pendingStartTurnRetryCount = 0;
        DropPendingActionResult();
        pendingStartTurnRetry?.Cancel();
    }
}
