/*
 * Brings a returning player's table level with the server. Once the match and the table are ready,
 * the server is asked for its snapshot; the parts of the answer are gathered, laid on the table,
 * and the turn goes on from there. Reconnect and rejoin share the flags used here and must reset
 * them before a new return begins. Work that waits compares handshake before and after, and
 * FailSceneRejoinHydration is the way out when a limit runs out.
 */
namespace Brelta.Client;

// Whoever has joined a running match again says when the table is laid, gets the server's snapshot, and goes on from there.
public sealed partial class NetworkGameManager
{
    const string ReconnectTag = "Reconnect";
    /// <summary>
    /// The first try carries 40 and each retry one less, so there are 41 looks before the return is
    /// broken off at 0.
    /// </summary>
    const int MaxReconnectSnapshotReadyRetries = 40;
    const double ReconnectSnapshotTimeoutSeconds = 45;
    /// <summary>
    /// With 0.1 seconds between looks, the wait for the table lasts about 6 seconds. After that the
    /// snapshot is laid anyway.
    /// </summary>
    const int LooksForTable = 60;
    const double SecondsBetweenQuickLooks = 0.1;

    readonly SnapshotParts reconnectSnapshotAccumulator = new();

    /// <summary>Counts the returns. Work that finds another number here after a wait belongs to one that was broken off.</summary>
    int handshake;

    bool reconnectSnapshotReadySent;
    Timer? reconnectSnapshotReadyRetry, reconnectSnapshotTimeoutTween;

    void TrySendReconnectSnapshotReady(int retriesLeft = MaxReconnectSnapshotReadyRetries)
    {
        // A retry can fire after the return has ended or its snapshot has come, so the whole state
        // is checked again on each try.
        if (GameEnded || !UsesOpcodeReconnectSnapshot || !isReconnecting || reconnectSnapshotReadySent || reconnectSnapshotApplied || rejoinHydrationComplete)
            return;
        if (HasMatch && CanApplyStartTurnNow)
        {
            // Set before sending, since both Reconnect and AskForRejoinSnapshot lead here and only
            // one question may go out per return.
            reconnectSnapshotReadySent = true;
            BeginAwaitingReconnectSnapshot();
            Send(OpCodes.ReconnectAnswer, MatchDataJson.ReconnectSnapshotReady(GetNakamaUserId));
        }
        else if (retriesLeft > 0)
        {
            ScheduleReconnectSnapshotReadyRetry(retriesLeft - 1);
        }
        else
        {
            FailSceneRejoinHydration("Game scene not ready to signal snapshot — giving up retries.");
        }
    }

    void ScheduleReconnectSnapshotReadyRetry(int retriesLeft)
    {
        // The field holds one timer. Without the cancel, a second caller would leave two chains of
        // retries counting down side by side.
        reconnectSnapshotReadyRetry?.Cancel();
        reconnectSnapshotReadyRetry = AfterRealSeconds(RetrySeconds, () => TrySendReconnectSnapshotReady(retriesLeft));
    }

    void BeginAwaitingReconnectSnapshot()
    {
        ExpectReconnectSnapshot();
        CancelReconnectSnapshotTimeout();
        reconnectSnapshotTimeoutTween = AfterRealSeconds(ReconnectSnapshotTimeoutSeconds, OnReconnectSnapshotTimeout);
        ShowInGameReconnectLoading();
    }

    void CancelReconnectSnapshotTimeout() => reconnectSnapshotTimeoutTween?.Cancel();

    /// <summary>
    /// Checks nothing itself, so it must be cancelled as soon as a state is laid or the return is
    /// forgotten.
    /// </summary>
    void OnReconnectSnapshotTimeout() =>
        FailSceneRejoinHydration("Timed out waiting for opcode 2201 reconnectSnapshot — server must push snapshot on join/reconnect.");

    /// <summary>Breaks the return off: nothing is held back any longer, and the player can try again.</summary>
    void FailSceneRejoinHydration(string warning)
    {
        Log.Warning(ReconnectTag, warning);
        // Clears the flags that block play, while the next step raises handshake so that a
        // snapshot still waiting for the table is dropped.
        ForgetRejoin();
        ForgetSnapshotHandshake();
        EndRejoinHydration();
        HideInGameReconnectLoading();
        HideMatchEntryLoadingsBestEffort();
        if (!InGame)
            connectionService?.RequestHomeDisconnectErrorUi();
        else if (!ShouldSuppressDisconnectErrorUi)
            connectionService?.NotifyInGameMatchOpcodeSilence();
    }

    /// <summary>Takes a part of the snapshot, which may come before it was asked for.</summary>
    void ReceiveReconnectSnapshotPart(MatchStateSyncDto part)
    {
        if (reconnectSnapshotApplied || (!IsAwaitingReconnectSnapshot && !isReconnecting))
            return;
        // Also needed for a part that came unasked: CompleteReconnectFromSnapshotAsync gives up
        // when no snapshot is awaited.
        ExpectReconnectSnapshot();
        if (reconnectSnapshotAccumulator.TryAccumulateReconnectSnapshotPart(part) is not { } snapshot)
            return;
        if (Manager is { HasPlayerListReady: true })
            ApplyReconnectSnapshotSideEffects(part);
        Host.Run(() => CompleteReconnectFromSnapshotAsync(snapshot));
    }

    /// <summary>
    /// For a broke player the tiles are released through the seat, and nothing happens if no seat
    /// matches. Otherwise they are just shown as for sale.
    /// </summary>
    void ApplyReconnectSnapshotSideEffects(MatchStateSyncDto sync)
    {
        if (!sync.IsBroke)
            sync.ReleasedTileIds.ForEach(tileId => Board?.EnsureBankForSaleVisual(tileId, animateVisual: false));
        else if (MatchPlayerIdentity.ResolvePlayerFromWire(sync.UserId, sync.PlayerIndex, gamePlayerInfos) is { } seat)
            ApplyPlayerBrokeFromStateSync(seat, sync.ReleasedTileIds, isHydrating: true);
    }

    async Task CompleteReconnectFromSnapshotAsync(Dictionary<string, string> snapshot)
    {
        var mine = handshake;
        for (var look = 0; look < LooksForTable && !(InGame && CanApplyStartTurnNow); look++)
            await RealTime.Delay(SecondsBetweenQuickLooks);
        if (mine != handshake || !IsAwaitingReconnectSnapshot || reconnectSnapshotApplied)
            return;

        ResetPendingStartTurnRetries();
        DropPendingActionResult();
        // Must be set before the state is laid. That clears the earlier flags, and this one then
        // keeps play blocked; a turn start that arrives during the wait can also end it in time.
        ExpectPostReconnectStartTurn();
        await ApplyReconnectSnapshotStateAsync(snapshot, isDelivery: true);
        if (mine != handshake)
            return;
        // From here there are three ways on: the turn has already started and only the report is
        // left, a held turn start is released, or the snapshot itself serves as the start. If the
        // roster gives no local seat (below 0), the wait stays open for a later message.
        MarkReconnectSnapshotApplied();
        // The server's own start of turn usually comes while the offers are being fetched.
        if (!IsAwaitingPostReconnectStartTurn)
            TrySendBackToGameConnectedWhenFullyBack();
        else if (isTurnStartPending)
            StartPendingTurn();
        else if (MatchPlayerIdentity.ResolveLocalSeatFromRoster(snapshot, gamePlayerInfos) >= 0)
            StartTurnAction(snapshot, rawJson: null);
    }

    /// <summary>Lays a whole state on the table, be it the server's or a save's. The table has it before the first wait.</summary>
    /// <param name="isDelivery">It is the server's snapshot for a player who comes back.</param>
    public async Task ApplyReconnectSnapshotStateAsync(IReadOnlyDictionary<string, string> state, bool isDelivery = false)
    {
        var mine = handshake;
        try
        {
            LayOnTable(state, isDelivery);
        }
        catch (Exception error)
        {
            // The steps below run even after an error, or the player would stay behind the loading
            // screen with play held back.
            Log.Error(Tag, $"recieving exception while syncing data {error}");
        }

        StopReconnecting();
        CancelReconnectSnapshotTimeout();
        ParticipantOf(GetNakamaUserId)?.isReconnecting = false;
        if (HasMatch)
        {
            await RequestMatchLogSyncAsync();
            if (Board is { } board)
                ScheduleDeferredLoanStickerRefresh(board);
        }

        // A newer return shows its own loading, which this older one must not take away.
        if (mine == handshake)
            HideInGameReconnectLoading();
    }

    void LayOnTable(IReadOnlyDictionary<string, string> state, bool isDelivery)
    {
        GameUICache.CloseGameplayPanels();
        // These may wait for an answer that was lost with the line.
        if (GameUICache.TryGet<TileColorSetPanel>(out var building))
            building.OnServerDevelopmentResult(success: false);
        GameUICache.CloseIfOpen<TileColorSetPanel>();
        Board?.DismissTileDetailPanelsIfOpen();
        // Read before the caller clears isReconnecting. A save loaded outside any return merges
        // with ApplyPawnPosition alone; a delivery gets all five flags.
        var isWhole = isDelivery || isReconnecting || gameState.rejoin;
        ApplyMatchStateCore(state, MatchStateMerge.ApplyPawnPosition
            | (isWhole ? MatchStateMerge.FullBoardResync | MatchStateMerge.ForceSnapshotTileSync : MatchStateMerge.None)
            | (isDelivery ? MatchStateMerge.ReconnectSnapshot | MatchStateMerge.ExitLocalAutoMode : MatchStateMerge.None));
        // A missing or zero price leaves the seat's own untouched.
        if (isDelivery && state.Int("rerollPrice") is > 0 and var price)
            LocalSeat?.TakeRerollPrice(price);
        Manager?.auctionManager?.GoOnAfterReconnect();
        // Only logged, and a match where nothing is built yet gives the same line.
        if (isDelivery && state.HasTileEntries && !(BoardSnapshot.Read(state, LocalSeatFromGlobalSeat).devData ?? []).Values.Any(tile => tile.Houses > 0 || tile.HasHotel))
            Log.Warning(ReconnectTag, "Snapshot has tiles but no house/hotel segments parsed — verify server tile values use owner:houses:hotel:...");
        if (OpenSocket is not null)
            Host.Run(RefreshIranTourismTileEnteredAfterReconnectAsync);
    }

    void ForgetSnapshotHandshake()
    {
        // Work that noted 3 before its wait now finds 4 and stops.
        handshake++;
        reconnectSnapshotReadySent = false;
        reconnectSnapshotAccumulator.Clear();
        reconnectSnapshotReadyRetry?.Cancel();
        CancelReconnectSnapshotTimeout();
    }
}
