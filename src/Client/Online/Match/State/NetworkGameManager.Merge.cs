/*
 * Merges a flat state from the server into the running table, with MatchStateMerge deciding how
 * much of it is believed. ApplyMatchStateCore takes mode and orchestration first, then tiles,
 * seats, counters, the turn and at last the loans. TryApplyAuthoritativeWalletSlice sends only the
 * seat entries of a message down the same path. The steps share isApplyingReconnectSnapshot, which
 * holds for a single merge, so they rely on being called from ApplyMatchStateCore.
 */
namespace Brelta.Client;

// Whatever the server says about tiles, seats and counters reaches the table through this one merge.
public sealed partial class NetworkGameManager
{
    static readonly double[] deferredLoanStickerSeconds = [0.15, 0.6];

    /// <summary>
    /// Set at the start of a merge and reset at its end. It is wider than the ReconnectSnapshot
    /// flag: a full resync while reconnecting counts as well.
    /// </summary>
    bool isApplyingReconnectSnapshot;

    /// <summary>The server tells of every purchase as it happens.</summary>
    public bool UsesAuthoritativeLiveTileOwnership => AuthoritativeMatchFlow.UsesServerGameplayActions(gameState);

    public void ApplyMatchStateCore(IReadOnlyDictionary<string, string> state, MatchStateMerge how = MatchStateMerge.None)
    {
        // A state that comes before the seats and the board are ready is dropped, not kept for
        // later.
        if (state.Count == 0 || Manager is not { HasPlayerListReady: true, boardManager: { } board } manager)
            return;
        isApplyingReconnectSnapshot = how.HasFlag(MatchStateMerge.ReconnectSnapshot) || (how.HasFlag(MatchStateMerge.FullBoardResync) && isReconnecting);
        try
        {
            // Mode and orchestration go into gameState first, because MergeTiles asks it whether
            // the server tells of purchases live.
            TryApplyGameModeFromMatchStateKeys(manager, state);
            TryApplyServerOrchestrationFromMatchStateKeys(state);
            var tiles = BoardSnapshot.Read(state, LocalSeatFromGlobalSeat, isPartial: !how.HasFlag(MatchStateMerge.FullBoardResync));
            MergeTiles(manager, board, state, tiles, how);
            MergeSeats(manager, state, how);
            MergeCounters(manager, state, how);
            if (isApplyingReconnectSnapshot)
                TakeTurnFromSnapshot(state);
            else
                MergeTurn(manager, state);
            // Comes after the tiles have been laid, so that the loans are drawn on the board as it
            // now stands.
            ReconcileLoanVisualsAfterBoardSync(board, tiles.tileLoans ?? []);
        }
        finally
        {
            // Also after an exception, or the next ordinary merge would be treated as a snapshot.
            isApplyingReconnectSnapshot = false;
        }
    }

    [Spare]
    public void TryApplyPlayerSliceFromWireJson(string rawJson) => TryApplyAuthoritativeWalletSlice(FlatMessage.Parse(rawJson));

    /// <summary>Only the seat entries of a message.</summary>
    void TryApplyAuthoritativeWalletSlice(IReadOnlyDictionary<string, string> state)
    {
        if (!state.HasSeatEntries)
            return;
        var before = LocalSeat?.config.money;
        ApplyMatchStateCore(state.Where(entry => MatchPlayerIdentity.IsPlayerSnapshotKey(entry.Key)).ToDictionary());
        Manager?.ReconcileTeamWalletConfigsAfterAuthoritativeSlice();
        RestoreOwnWalk();
        // Only a rise counts: from 200 to 350 the purchase is offered again, at 200 or less it is
        // not. Without an own seat beforehand the comparison with null is false.
        if (LocalSeat is { } own && own.config.money > before)
            own.TryRetryUnownedPropertyBuyPanelAfterWalletSync();
    }

    void TryApplyGameModeFromMatchStateKeys(GameManager manager, IReadOnlyDictionary<string, string> state)
    {
        if (MatchStateKeys.ModeOf(state) is { IsOnline: true } mode && mode != gameState.gameMode)
        {
            gameState.gameMode = mode;
            manager.SyncTwoVsTwoModeFromGameState();
        }
    }

    void TryApplyServerOrchestrationFromMatchStateKeys(IReadOnlyDictionary<string, string> state)
    {
        // Orchestration is only switched on here; a state without these keys leaves it as it was.
        // The auction tiles alone are enough.
        if ((state.Present("server_turn_orchestration", "serverTurnOrchestration") ?? state.Trimmed("auctionTileIds")) is not null)
            AuthoritativeMatchFlow.ApplyOrchestrationFromInit(gameState);
    }

    void MergeTiles(GameManager manager, BoardManager board, IReadOnlyDictionary<string, string> state, BoardSnapshot tiles, MatchStateMerge how)
    {
        var isFull = how.HasFlag(MatchStateMerge.FullBoardResync);
        // A reconnect snapshot counts as whole even without FullBoardResync, so its listings and
        // development are not cut down below.
        var isWhole = isFull || isApplyingReconnectSnapshot;
        if (isFull && isApplyingReconnectSnapshot)
        {
            ForgetSyncedOffers();
            // A tile that was sold may have been offered again unheard.
            ForgetSoldTiles();
        }

        if (how.HasFlag(MatchStateMerge.SkipDevelopmentFromPartialSync) && !isFull)
            tiles.devData = [];
        // The player has kept this table through the break, so its live loans are captured before
        // the board is laid anew.
        if (how.HasFlag(MatchStateMerge.ReconnectSnapshot) && isFull && !isRejoined)
        {
            board.CaptureLiveLoansIntoRegistry();
            board.MergeAuthoritativeLoansIntoSnapshot(tiles.tileLoans);
        }

        // During play the players' offers come from the server's log alone.
        var isLogDriven = UsesAuthoritativeMatchLogOpcodes && !isWhole;
        // Null means that nothing is said about offers, so the last line of this method marks none
        // as synced.
        if (isLogDriven)
            tiles.playerMarketplaceListings = null;

        // A full, forced or not live-tracked state goes through ReconnectForBoard. Otherwise a
        // state that names tiles only corrects owners and flags, and with
        // SkipBoardWideOwnerRefresh the tiles stay as they are.
        if (isFull || how.HasFlag(MatchStateMerge.ForceSnapshotTileSync) || !UsesAuthoritativeLiveTileOwnership)
        {
            if (!isWhole)
                ClampDevelopmentSliceForLocalOptimisticBuild(tiles.devData, opCode: 0);
            manager.ReconnectForBoard(tiles, isFull, applyOwnershipFromPartialSync: how.HasFlag(MatchStateMerge.ForceSnapshotTileSync) && !isFull);
        }
        else if (!how.HasFlag(MatchStateMerge.SkipBoardWideOwnerRefresh) && state.HasTileEntries)
        {
            // Owners change first, since the marks are then redrawn from the board's runtime
            // state.
            manager.ApplyLiveOwnershipDeltaFromSnapshot(tiles);
            board.SyncAllOwnerMarksFromRuntimeState();
            ClampDevelopmentSliceForLocalOptimisticBuild(tiles.devData, state.Int("actionOpCode") ?? 0);
            manager.ReconnectForBoardTileFlagsOnly(tiles);
            board.ApplyPlayerMarketplaceListings(tiles.playerMarketplaceListings);
        }

        MarkSnapshotMarketplaceOffersSynced((tiles.playerMarketplaceListings ?? []).Keys);
    }

    void MergeSeats(GameManager manager, IReadOnlyDictionary<string, string> state, MatchStateMerge how)
    {
        var entries = ParsedPlayerData.TryParsePlayerEntriesFromState(state, gamePlayerInfos);
        if (entries.Count == 0)
            return;
        foreach (var entry in entries)
            manager.ReconnectForEachPlayer(entry, how.HasFlag(MatchStateMerge.ApplyPawnPosition), how.HasFlag(MatchStateMerge.ForceIdlePawnReconcile));
        // Waits until all entries are in, so that the seats are compared with their new values.
        manager.CacluateRichestPlayer();
        manager.ReapplyPlayerIdentityAfterReconnect(isApplyingReconnectSnapshot);
        ApplyParsedPlayerAutoModeFlags(entries, how.HasFlag(MatchStateMerge.ExitLocalAutoMode));
    }

    void MergeCounters(GameManager manager, IReadOnlyDictionary<string, string> state, MatchStateMerge how)
    {
        SyncTurnCounters(state);
        var isBack = isReconnecting || gameState.rejoin;
        if (state.Text("bankRentDoubled") is { } doubled)
            manager.SyncBankRentDoubled(FlatMessage.IsTrue(doubled), isBack);
        else
            manager.ReconcileBankRentDoubledAfterMatchStateSync(isBack);
        // A full state is passed on even without the key; a partial one that lacks it leaves the
        // pending activation alone.
        if (state.ContainsKey("reconnectPendingActivation") || how.HasFlag(MatchStateMerge.FullBoardResync))
            TakePendingActivation(state);
    }

    static void SyncTurnCounters(IReadOnlyDictionary<string, string> state)
    {
        // Both numbers are needed; one alone changes nothing.
        if (state.Int("roundsUntilNextDiscount") is { } rounds && state.Int("totalTurnsCompleted") is { } turns)
            Manager?.SyncTurnCounters(rounds, turns);
    }

    /// <summary>How far the move of the seat on turn has come.</summary>
    void MergeTurn(GameManager manager, IReadOnlyDictionary<string, string> state)
    {
        // News of an earlier roll is dropped whole, so it can't set the turn back. A state without
        // a number is tested as -1.
        if (manager.currentPlayer?.IsOlderRoll(state.Int("rollSeq", "roll_seq") ?? -1) == true)
            return;
        var resume = AutoModeExitResume.TryParseFromState(state);
        var plan = AuthoritativeLandingPlan.TryParse(state);
        var tellsOfMove = plan is not null || state.Present("pawnMoveCommitted", "predictedLandingTileId") is not null;
        if (tellsOfMove && resume?.IsInPhase(AutoModeExitResumePhases.PawnAnimating) != true)
        {
            // A full plan goes first. Without one, predictedLandingTileId 12 becomes a plan that
            // holds only tile 12; with pawnMoveCommitted alone, told stays null.
            var told = plan ?? (state.Int("predictedLandingTileId") is { } tileId ? new AuthoritativeLandingPlan { LandingTileId = tileId } : null);
            ResolveLandingPlanPlayer(told, state)?.ApplyReconnectMovementStateFromServer(told, state.Flag("pawnMoveCommitted"));
        }

        TryApplyLiveTurnPhaseFromMatchState(state, resume);
        // The number is taken over last, after the movement and the phase; negative ones are
        // ignored.
        if (state.Int("rollSeq", "roll_seq") is >= 0 and var rollSeq)
            ResolveLandingPlanPlayer(plan, state)?.RestoreAuthoritativeRollSeqFromReconnect(rollSeq);
    }

    void TryApplyLiveTurnPhaseFromMatchState(IReadOnlyDictionary<string, string> state, AutoModeExitResume? resume)
    {
        // Only the seat of this device, while it is on turn and play is not blocked by a
        // reconnect, follows the server's phase.
        if (resume is not null && state.Present("turnPhase", "turn_phase") is not null && !IsReconnectGameplayBlocked
            && Manager?.currentPlayer is { isThisPlayer: true, IsMyTurn: true } own)
            own.ApplyTurnPhaseFromServer(resume);
    }

    void ReconcileLoanVisualsAfterBoardSync(BoardManager board, Dictionary<int, bool> loans)
    {
        board.MergeAuthoritativeLoansIntoSnapshot(loans);
        board.ReconcileTileLoansFromSnapshot(loans);
        board.ApplyAuthoritativeLoanRegistry();
        if (isApplyingReconnectSnapshot)
            ScheduleDeferredLoanStickerRefresh(board);
    }

    static void ScheduleDeferredLoanStickerRefresh(BoardManager board)
    {
        // Repeats the refresh 0.15 and 0.6 seconds after the merge.
        foreach (var seconds in deferredLoanStickerSeconds)
            Host.Current.After(seconds, board.ForceRefreshAllLoanStickers, owner: board);
    }
}
