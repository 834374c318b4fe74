namespace Brelta.Client;

// Brings the board to the word of the server or of a save, without undoing what the person at this device did a moment ago.
// There are three ways in, and each leaves something alone: a repair touches only tiles that differ, the owners alone leave
// predicted purchases and tiles without an owner, and the flags alone leave all owners.
public partial class GameManager
{
    /// <param name="fullResync">The table is laid anew; else only what differs is put right.</param>
    /// <param name="applyOwnershipFromPartialSync">Also the owners, although the server tells of them live.</param>
    public void ReconnectForBoard(BoardSnapshot snapshot, bool fullResync, bool applyOwnershipFromPartialSync = false)
    {
        if (boardManager is not { } board)
            return;
        if (fullResync)
        {
            RebuildBoard(board, snapshot);
        }
        else if (!applyOwnershipFromPartialSync && !board.ServerBoardSnapshotDiffers(snapshot))
        {
            board.SyncAllOwnerMarksFromRuntimeState();
            board.ReconcileBankForSaleVisuals();
            return;
        }
        else
        {
            ApplyPartialBoardSnapshotDelta(board, snapshot, withOwners: applyOwnershipFromPartialSync || !networkGameManager.UsesAuthoritativeLiveTileOwnership);
        }

        voiceMng?.ReconnectVoice();
    }

    void RebuildBoard(BoardManager board, BoardSnapshot snapshot)
    {
        // Loans and the bank's offers outlive a snapshot that doesn't mention them.
        board.CaptureLiveLoansIntoRegistry();
        var loans = snapshot.tileLoans is null ? [] : new Dictionary<int, bool>(snapshot.tileLoans);
        board.MergeAuthoritativeLoansIntoSnapshot(loans);
        var owners = snapshot.tilesWithOwner ?? [];
        var bankTiles = MergeBankOwnedTilesForSale(snapshot.bankOwnedTilesForSale ?? [], CollectLocalBankOwnedTilesForSale(board), owners);

        // A broke seat's tiles are cleared away here in the middle of their way to the bank, and must not go on looking free.
        networkGameManager.ForgetBrokeReleasedTileVisuals();
        board.ResetTiles();
        TilesForSaleManager.Instance?.Clear();
        LogManager.Instance?.ClearLogs();
        foreach (var (id, seat) in owners.Where(tile => !bankTiles.ContainsKey(tile.Key)))
            board.UpdateWithOwner(id, GetPlayerAtIndex(seat), animateVisual: false);
        foreach (var (id, price) in bankTiles)
        {
            ApplyBankTileFromServerSnapshot(id, price);
            if (price > 0 && !networkGameManager.UsesAuthoritativeMatchLogOpcodes && ShouldShowBankTileOwnershipVisuals)
                TilesForSaleManager.Instance?.RegisterBankOffer(id, price);
        }

        foreach (var (id, (houses, hasHotel)) in snapshot.devData ?? [])
            board.UpdateDevelopment(id, houses, hasHotel);
        foreach (var (id, hasDiscount) in snapshot.tileDiscounts ?? [])
            board.UpdateTileDiscount(id, hasDiscount);
        foreach (var (id, isInLoan) in loans)
            board.UpdateTileLoan(id, isInLoan, animate: false);
        board.ApplyIranTourismTileEnteredFromSync(snapshot.iranTourismTileEntered);
        board.ApplyPlayerMarketplaceListings(snapshot.playerMarketplaceListings);
        ApplyAuctionMarks(board, snapshot);
        ReconcileBoardVisualsAfterSnapshot(board);
        board.CheckTiles();
        board.ForceRefreshAllLoanStickers();
    }

    /// <summary>The bank's tiles for sale: the server's, and those of this device of which the server says nothing.</summary>
    public static Dictionary<int, int> MergeBankOwnedTilesForSale(Dictionary<int, int> told, Dictionary<int, int> preserved, Dictionary<int, int> tilesWithOwner) =>
        told.Concat(preserved.Where(tile => !told.ContainsKey(tile.Key) && !tilesWithOwner.ContainsKey(tile.Key))).ToDictionary();

    /// <summary>What the bank sells on this device, by its price.</summary>
    static Dictionary<int, int> CollectLocalBankOwnedTilesForSale(BoardManager board)
    {
        var prices = board.tiles.Where(tile => tile.IsBankOwnedForSale)
            .ToDictionary(tile => tile.GetId(), tile => tile.GetOfferPrice() is >= 1 and var price ? price : tile.GetOriginalPrice());
        foreach (var (id, offer) in TilesForSaleManager.Instance?.GetBankOffersSnapshot() ?? [])
            prices.TryAdd(id, Math.Max(0, offer.Price));
        return prices;
    }

    void ApplyPartialBoardSnapshotDelta(BoardManager board, BoardSnapshot snapshot, bool withOwners)
    {
        var differing = board.CollectDifferingTileIds(snapshot);
        if (withOwners)
            ReassertOwnershipFromServerSnapshot(board, snapshot);
        foreach (var id in differing)
            ApplyTileFlags(board, snapshot, id);
        foreach (var id in (snapshot.devData ?? []).Keys.Except(differing))
            board.GetTileById(id)?.ForceRefreshDevelopmentVisual();
        ApplyAuctionMarks(board, snapshot, differing);
        if (!withOwners)
            return;
        board.SyncAllOwnerMarksFromRuntimeState();
        ReconcileBoardVisualsAfterSnapshot(board);
    }

    /// <summary>Buildings, discounts, loans and marks. Whoever owns a tile keeps it.</summary>
    public void ReconnectForBoardTileFlagsOnly(BoardSnapshot snapshot)
    {
        if (boardManager is not { } board)
            return;
        var touched = snapshot.FlaggedTileIds.ToList();
        if (touched.Count == 0)
            return;
        foreach (var id in touched)
            ApplyTileFlags(board, snapshot, id);
        ApplyAuctionMarks(board, snapshot, touched);
        ReconcileBoardVisualsAfterSnapshot(board);
    }

    static void ApplyTileFlags(BoardManager board, BoardSnapshot snapshot, int id)
    {
        if (snapshot.devData?.TryGetValue(id, out var buildings) == true)
            board.UpdateDevelopment(id, buildings.Houses, buildings.HasHotel);
        if (snapshot.tileDiscounts?.TryGetValue(id, out var hasDiscount) == true)
            board.UpdateTileDiscount(id, hasDiscount);
        if (snapshot.tileLoans?.TryGetValue(id, out var isInLoan) == true)
            board.UpdateTileLoan(id, isInLoan, animate: true);
        if (snapshot.iranTourismTileEntered?.TryGetValue(id, out var isEntered) == true)
            board.GetTileById(id)?.SetIranTourismTileEnteredThisGame(isEntered);
        board.CheckBoosterForTile(board.GetTileById(id));
    }

    void ApplyAuctionMarks(BoardManager board, BoardSnapshot snapshot, IEnumerable<int>? tileIds = null)
    {
        board.ApplyEffectiveAuctionCandidates(snapshot.auctionCandidates, tileIds);
        auctionManager?.SyncAuctionTileIdRegistryFromBoard();
    }

    void ReconcileBoardVisualsAfterSnapshot(BoardManager board)
    {
        board.ReconcileIranTourismTileEnteredAfterBoardSync();
        if (!networkGameManager.HasPendingBrokeReleasedTileVisuals)
            board.ReconcileBankForSaleVisuals();
        board.ReconcilePlayerListingForSaleVisuals();
        TryTriggerBankRentDoubleAfterSecondBroke();
        CacluateRichestPlayer();
        thisPlayer?.RestorePawnMoveReadyAfterSideAction();
    }
}
