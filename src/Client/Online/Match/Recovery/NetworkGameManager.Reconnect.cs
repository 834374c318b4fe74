namespace Brelta.Client;

// The line was lost, or the game was started anew: live play is held back until the table has caught up with the server.
public sealed partial class NetworkGameManager
{
    /// <summary>The match was entered again from the server's record of it, not only through a new socket.</summary>
    bool isRejoined;

    bool reconnectSnapshotApplied;
    bool rejoinHydrationComplete;

    // Never set: it is known what ends this wait, but not what begins it. ReconnectPendingActivation alone holds the turn back.
    bool sceneRejoinResumeTurnPending;

    bool backToGameConnectedSent;

    /// <summary>Where the own turn stood when the player came back.</summary>
    AutoModeExitResume? pendingReconnectTurnResume;

    /// <summary>Rolls up to this number are in the snapshot already; null when nothing old can be under way.</summary>
    int? reconnectSuppressedRollSeq;

    public bool isReconnecting { get; private set; }

    public bool ReconnectPendingActivation { get; set; }

    [Spare]
    public bool IsPostReconnectResumeTurn { get; private set; }

    public bool IsAwaitingReconnectSnapshot { get; private set; }

    public bool IsAwaitingPostReconnectStartTurn { get; private set; }

    public bool IsSceneRejoinFlow => isRejoined || isReconnecting || gameState.rejoin;

    public bool UsesOpcodeReconnectSnapshot => gameState.gameMode.IsOnline;

    public bool IsReconnectHydrating => isApplyingReconnectSnapshot || (IsAwaitingReconnectSnapshot && !reconnectSnapshotApplied);

    public bool IsReconnectGameplayBlocked => UsesOpcodeReconnectSnapshot
        ? (isRejoined && !rejoinHydrationComplete) || (isReconnecting && !reconnectSnapshotApplied) || IsAwaitingReconnectSnapshot || IsAwaitingPostReconnectStartTurn
        : isReconnecting;

    /// <summary>The own seat must not start its turn by itself: the server will say where it stands.</summary>
    public bool SuppressLocalTurnBootstrap => sceneRejoinResumeTurnPending || ReconnectPendingActivation;

    void BeginReconnect()
    {
        ResetReconnectSessionFlags();
        isReconnecting = true;
    }

    void BeginSceneRejoin()
    {
        BeginReconnect();
        isRejoined = gameState.rejoin = true;
    }

    // The steps of a return, in their order.
    void ExpectReconnectSnapshot() => IsAwaitingReconnectSnapshot = true;

    void ExpectPostReconnectStartTurn() => IsAwaitingPostReconnectStartTurn = true;

    void StopReconnecting() => isReconnecting = IsAwaitingReconnectSnapshot = false;

    void MarkReconnectSnapshotApplied() => reconnectSnapshotApplied = true;

    void EndRejoinHydration() => rejoinHydrationComplete = true;

    public void CompleteSceneRejoinResumeBootstrap() => sceneRejoinResumeTurnPending = false;

    public void ClearPostReconnectResumeTurn() => IsPostReconnectResumeTurn = false;

    /// <summary>The first roll that is newer than the snapshot ends the suspicion.</summary>
    public bool ShouldSuppressStaleReconnectBcast(int rollSeq)
    {
        if (reconnectSuppressedRollSeq is { } known && rollSeq <= known)
            return true;
        reconnectSuppressedRollSeq = null;
        return false;
    }

    void RememberReconnectTurnResume(AutoModeExitResume resume) => pendingReconnectTurnResume = resume;

    /// <summary>Where the own turn stood when the player came back. Given out once.</summary>
    public AutoModeExitResume? TryConsumeReconnectTurnResumeForLocalPlayer()
    {
        var resume = pendingReconnectTurnResume;
        pendingReconnectTurnResume = null;
        return resume;
    }

    void TakePendingActivation(IReadOnlyDictionary<string, string> state) => ReconnectPendingActivation = state.Flag("reconnectPendingActivation");

    void TakeTurnFromSnapshot(IReadOnlyDictionary<string, string> state)
    {
        pendingReconnectTurnResume = IsReconnectResumeTargetLocalSeat(state) ? AutoModeExitResume.TryParseFromState(state) : null;
        Manager?.RefreshTeamMoneyHud();
        TryArmStaleReconnectBcastSuppression(state);
    }

    bool IsReconnectResumeTargetLocalSeat(IReadOnlyDictionary<string, string> state) => PlayerNamedIn(state) is { config.playerIndex: OwnLocalSeat };

    void TryArmStaleReconnectBcastSuppression(IReadOnlyDictionary<string, string> state)
    {
        var rollSeq = Math.Max(-1, state.Int("rollSeq", "roll_seq") ?? -1);
        reconnectSuppressedRollSeq = rollSeq;
        if (rollSeq >= 0 && AuthoritativeLandingPlan.TryParse(state) is { } plan)
            ResolveLandingPlanPlayer(plan, state)?.RestoreAuthoritativeRollSeqFromReconnect(rollSeq);
    }

    /// <summary>A roll shows that play goes on, also when the start of its turn was missed.</summary>
    void TryResumeLivePlayIfMissedPostReconnectStartTurn(IReadOnlyDictionary<string, string> state, string rawJson)
    {
        if (!IsAwaitingPostReconnectStartTurn || !reconnectSnapshotApplied || !UsesOpcodeReconnectSnapshot)
            return;
        if (MatchPlayerIdentity.ResolveLocalSeatFromRoster(state, gamePlayerInfos) >= 0)
        {
            StartTurnAction(state, rawJson);
            return;
        }

        EndPostReconnectWait(resumesTurn: false);
        HideInGameReconnectLoading();
    }

    void EndPostReconnectWait(bool resumesTurn)
    {
        IsAwaitingPostReconnectStartTurn = false;
        rejoinHydrationComplete = true;
        gameState.rejoin = false;
        IsPostReconnectResumeTurn = resumesTurn;
    }

    void ReturnToOrdinaryPlay()
    {
        sceneRejoinResumeTurnPending = ReconnectPendingActivation = IsPostReconnectResumeTurn = false;
        reconnectSuppressedRollSeq = null;
    }

    /// <summary>Tells the server that the player sees the table again, once for each return.</summary>
    void TrySendBackToGameConnectedWhenFullyBack()
    {
        if (backToGameConnectedSent || GameEnded || !UsesOpcodeReconnectSnapshot || !reconnectSnapshotApplied || IsReconnectGameplayBlocked
            || !HasMatch || OpenSocket is null)
            return;
        backToGameConnectedSent = true;
        connectionService?.NotifyBack();
        Send(OpCodes.BackToGameConnected, MatchDataJson.BackToGameConnected(GetNakamaUserId, "fully_back"));
        Host.Run(ReportPlayerIsInMatch);
    }

    /// <summary>Every return starts from here. A turn that was announced before the line dropped is old news by now.</summary>
    void ResetReconnectSessionFlags()
    {
        reconnectSnapshotApplied = backToGameConnectedSent = rejoinHydrationComplete = false;
        IsAwaitingReconnectSnapshot = IsAwaitingPostReconnectStartTurn = false;
        pendingReconnectTurnResume = null;
        ReturnToOrdinaryPlay();
        ForgetTurns();
        ForgetSnapshotHandshake();
    }

    void FinalizeReconnectSessionForGameOver()
    {
        ResetReconnectSessionFlags();
        MarkLineBack();
        isReconnecting = gameState.rejoin = false;
        rejoinHydrationComplete = reconnectSnapshotApplied = true;
        ParticipantOf(GetNakamaUserId)?.isReconnecting = false;
    }

    /// <summary>What begins now is a new match.</summary>
    void ForgetRejoin()
    {
        isRejoined = isReconnecting = IsAwaitingReconnectSnapshot = IsAwaitingPostReconnectStartTurn = gameState.rejoin = false;
        CancelSceneRejoinOpcode0Timeout();
    }

    void ForgetReconnect()
    {
        MarkLineBack();
        ForgetRejoin();
        ResetReconnectSessionFlags();
    }
}
