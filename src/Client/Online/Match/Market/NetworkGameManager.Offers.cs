namespace Brelta.Client;

// Puts the lines of the server's log on the table, each once, and takes ended offers off it.
public sealed partial class NetworkGameManager
{
    /// <summary>Tiles whose offer is on the table already.</summary>
    readonly HashSet<int> syncedMarketplaceOfferTileIds = [];

    /// <param name="entries">The newest first.</param>
    /// <param name="isBulk">They are old news: recorded, and not shown.</param>
    void ApplyMatchLogSnapshot(List<MatchLogEntryWire> entries, bool isBulk)
    {
        foreach (var entry in Enumerable.Reverse(entries))
            ApplyMatchLogEntryWire(entry, isBulk);
        if (entries.Count > 0)
            ReconcileSaleVisuals();
    }

    void ApplyMatchLogEntryWire(MatchLogEntryWire entry, bool isBulk)
    {
        if (string.IsNullOrEmpty(entry.message) || MatchLogLine.Read(entry.message) is not { } line
            || Manager is not { HasPlayerListReady: true, boardManager: { } board } manager)
            return;
        var sender = PlayerAtGlobalSeat(line.SenderSeat);
        var tile = board.GetTileById(line.TileId);
        if (tile is not null && line.Type == logType.OfferSell)
        {
            if (!syncedMarketplaceOfferTileIds.Add(line.TileId))
                return;
            ClearMarketplacePurchaseApplied(line.TileId);
            ShowOffer(manager, tile, sender, line.Value, animate: !isBulk);
        }
        else if (tile is not null && line.Type is logType.PutTileInLoan or logType.PayTileLoan)
        {
            board.UpdateTileLoan(line.TileId, isInLoan: line.Type == logType.PutTileInLoan, animate: !isBulk);
        }

        if (sender is not null)
            LogManager.Instance?.AddLog(line.Type, line.Value, sender, tile?.GetName() ?? line.City, PlayerAtGlobalSeat(line.ReceiverSeat), tile, isBulk, fromNetwork: true);
    }

    /// <param name="seller">Null for the bank.</param>
    void ShowOffer(GameManager manager, Tile tile, Player? seller, int price, bool animate)
    {
        tile.currentConfig.offerPrice = price;
        if (seller is not null && !tile.IsBankOwnedForSale)
        {
            TilesForSaleManager.Instance?.Register(tile.GetId(), seller, price);
            if (!tile.IsForSaleTagShowing)
                tile.SetForSale(true);
            tile.RefreshOwnerVisual();
            return;
        }

        TilesForSaleManager.Instance?.RegisterBankOffer(tile.GetId(), price);
        if (manager.ShouldShowBankTileOwnershipVisuals && !ShouldDeferBrokeReleasedTileVisual(tile.GetId()))
            tile.ConvertToBankForSale(manager.bankPlayerConfig, price, animate);
        else
            tile.RefreshOwnerVisual();
    }

    public Task SendMarketplaceCancelAsync(int tileId, string? userId, string? logId = null) => UsesAuthoritativeMatchLogOpcodes && tileId >= 0
        ? SendMatchState(OpCodes.CancleOffer, MatchDataJson.CancleOfferAuthoritative(tileId, userId, logId))
        : Task.CompletedTask;

    /// <summary>The offer of a seat has ended. What the bank sells stays on sale until somebody has it.</summary>
    public void ApplyMarketplaceOfferRemoved(int tileId)
    {
        if (Board is not { } board || board.GetTileById(tileId) is not { } tile)
            return;
        if (!tile.HasOwner && (tile.IsBankHeldTile || tile.IsBankOwnedForSale || TilesForSaleManager.Instance?.IsBankOffer(tileId) == true))
        {
            board.EnsureBankForSaleVisual(tileId, animateVisual: false);
            return;
        }

        syncedMarketplaceOfferTileIds.Remove(tileId);
        LogManager.Instance?.DestroyLogForOfferTile(tileId);
        TilesForSaleManager.Instance?.Unregister(tileId);
        tile.currentConfig.offerPrice = 0;
        tile.SetForSale(false);
        if (tile.HasOwner)
            tile.SyncPlayerOwnerMarkVisual();
        board.ReconcileBankForSaleVisuals();
    }

    /// <summary>Takes over a list that holds all open offers: whatever a player offers beside it has ended.</summary>
    void ReconcileMarketplaceFromSnapshot(List<MatchLogEntryWire> entries)
    {
        var listed = entries.Select(entry => entry.tileId).ToHashSet();
        foreach (var (tileId, offer) in TilesForSaleManager.Instance?.GetAllOffersSnapshot() ?? [])
        {
            if (!offer.IsBankOffer && !listed.Contains(tileId))
                ApplyMarketplaceOfferRemoved(tileId);
        }

        LogManager.Instance?.RemoveMarketplaceLogsNotInSnapshot(listed);
        ApplyMatchLogSnapshot(entries, isBulk: true);
    }

    void MarkSnapshotMarketplaceOffersSynced(IEnumerable<int> tileIds) => syncedMarketplaceOfferTileIds.UnionWith(tileIds);

    void ForgetSyncedOffers() => syncedMarketplaceOfferTileIds.Clear();

    /// <summary>
    /// Whether a device's word that it has bought a tile is passed over: where the server sells the tiles, nobody else is
    /// believed.
    /// </summary>
    bool ShouldIgnoreLegacyTradeTileRelay(IReadOnlyDictionary<string, string> state) =>
        UsesAuthoritativeLiveTileOwnership || MatchLogEntryWire.TileOfOffer(state.Text("logId")) >= 0;
}
