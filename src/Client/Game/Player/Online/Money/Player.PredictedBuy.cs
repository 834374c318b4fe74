namespace Brelta.Client;

// A purchase in a match of the server. The person's own shows at once, and is taken back when the server refuses it.
public partial class Player
{
    int pendingPredictedBuyPrice;

    /// <summary>What the tile loses with its purchase, and gets back with a refusal.</summary>
    (bool Discount, bool Auction) marksBeforePredictedBuy;

    public int PendingPredictedBuyTileId { get; private set; } = NoTile;

    void RequestBuyTile(Tile tile)
    {
        var (tileId, price) = (tile.GetId(), tile.GetPrice());
        if (tile.IsBankOwnedForSale && TryPurchaseBankTileFromMarketplace(tileId, closePanelsOnSend: true))
            return;
        if (!CanSpendMoney(price))
        {
            Refuse("common.don_t_have_enough_money");
            EndMyTurn();
            return;
        }

        LeaveLandingToServer();
        var request = MatchDataJson.BuyTileRequest(tileId, GetThisPlayerUserId, moveSeq: moveSession.MoveSeqForRequest, landingTileId: tileId);
        if (!TrySetState(OpCodes.BuyTile, request) || !CanPredictLandingEconomyForTile(tileId) || tile.owner == this)
            return;
        PredictPayment(price, logType.Purchase, new() { Tile = tile, DedupeKey = LedgerKeys.Buy(tileId) });
        marksBeforePredictedBuy = (tile.HasDiscount, tile.isAuctionCandidate);
        Take(tile);
        MarkPredictedBuyPending(tileId, price);
        Trace($"predict buy pending tile={tileId} price={price} seat={id}");
    }

    /// <summary>The person has decided; the rest is the server's.</summary>
    void LeaveLandingToServer()
    {
        uncompletedAction = null;
        CloseOwnPanels();
        EndMyTurn();
    }

    void ApplyAuthoritativeBuyBroadcast(Tile tile, int pricePaid)
    {
        ClearPredictedBuyPending(tile.GetId());
        ClearUtilityRentWaits();
        Take(tile);
        EconomySpend(pricePaid, logType.Purchase, new() { Tile = tile, DedupeKey = LedgerKeys.Buy(tile.GetId()), MutateWallet = false });
        board.ReconcileBankForSaleVisuals();
        if (HasWalkToStart)
            RestorePawnMoveReadyAfterSideAction();
        else
            OnLandingSettledByServer();
    }

    void RequestPassOnBuyTile(int tileId)
    {
        LeaveLandingToServer();
        if (IsOwnOnlineSeat && board.GetTileById(tileId) is { HasOwner: false, IsBankHeldTile: false })
            TrySetState(OpCodes.PassBuyTile, MatchDataJson.PassBuyTileRequest(tileId, GetThisPlayerUserId));
    }

    /// <summary>A sale has brought the money that was missing for the tile on which the pawn stands.</summary>
    public void TryRetryUnownedPropertyBuyPanelAfterWalletSync()
    {
        if (!IsOwnTurnToPlay || !CanApplyLocalGameplayPrediction || isInJail || !pawnMoveCommittedThisRoll || HasWalkAhead
            || board.HasInteractiveLandingPanelsOpen || IsTurnTimerFrozen)
            return;
        if (pawn.finalTile is { IsPurchasable: true, IsOwnedForLanding: false } tile && CanSpendMoney(tile.GetPrice()))
            TriggerInteractiveLandingAtTile(tile.GetId(), fromAutoModeExitResume: false);
    }

    /// <param name="tileId">None for any.</param>
    public bool HasPendingPredictedBuy(int? tileId = null) => PendingPredictedBuyTileId != NoTile && (tileId ?? PendingPredictedBuyTileId) == PendingPredictedBuyTileId;

    public void MarkPredictedBuyPending(int tileId, int pricePaid) => (PendingPredictedBuyTileId, pendingPredictedBuyPrice) = (tileId, pricePaid);

    public void ClearPredictedBuyPending(int? tileId = null)
    {
        if (HasPendingPredictedBuy(tileId))
            PendingPredictedBuyTileId = NoTile;
    }

    /// <summary>The tile is the seat's. It was paid for before, or is by the message that tells of the purchase.</summary>
    /// <param name="tileId">-1 for the one that is pending.</param>
    public void ConfirmPredictedBuyFromServer(int tileId)
    {
        var tile = board.GetTileById(tileId < 0 ? PendingPredictedBuyTileId : tileId);
        ClearPredictedBuyPending(tile?.GetId());
        if (tile is null || tile.owner == this)
            return;
        tile.BuyTile(this, animateVisual: false);
        Manager?.auctionManager.Live()?.HandleTileBought(tile);
    }

    /// <summary>The server knows nothing of it: the tile goes, and the money comes back, once.</summary>
    public void RollbackPendingPredictedBuyIfAny()
    {
        if (!HasPendingPredictedBuy())
            return;
        var (tileId, price) = (PendingPredictedBuyTileId, pendingPredictedBuyPrice);
        ClearPredictedBuyPending();
        if (board.GetTileById(tileId) is { } tile && tile.owner == this)
            GiveBackToBoard(tile);
        ledger.Forget(LedgerKeys.Buy(tileId));
        RecieveMoney(price, isFromBank: true, playFx: false);
        Trace($"rollback predicted buy tile={tileId} refund={price} seat={id}");
    }

    void GiveBackToBoard(Tile tile)
    {
        tile.DisOwnTile();
        board.UpdateTileDiscount(tile.GetId(), marksBeforePredictedBuy.Discount);
        tile.SetAuctionCandidate(marksBeforePredictedBuy.Auction);
        Manager?.auctionManager.Live()?.SyncAuctionTileIdRegistryFromBoard();
    }
}
