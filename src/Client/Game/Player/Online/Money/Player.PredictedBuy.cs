namespace Brelta.Client;

// A purchase in a match of the server. The person's own shows at once, and is taken back when the server refuses it.
public partial class Player
{
    int pendingPredictedBuyPrice;

    /// <summary>What the tile loses with its purchase, and gets back with a refusal.</summary>
    (bool Discount, bool Auction) marksBeforePredictedBuy;

    /// <summary>The person, or the end of their time, has decided about the tile. Money that comes later changes nothing.</summary>
    bool hasAnsweredLanding;

    public int PendingPredictedBuyTileId { get; private set; } = NoTile;

    void RequestBuyTile(Tile tile)
    {
        var tileId = tile.GetId();
        var price = tile.GetPrice();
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
        if (!TrySetState(OpCodes.BuyTile, request) || !CanPredictLandingEconomyForTile(tileId) || !TryApplyPredictedBuyLocally(tile, price))
            return;
        MarkPredictedBuyPending(tileId, price);
        Trace($"predict buy pending tile={tileId} price={price} seat={id}");
    }

    public bool TryApplyPredictedBuyLocally(Tile tile, int pricePaid)
    {
        if (tile.owner == this || !CanSpendMoney(pricePaid))
            return false;
        PredictPayment(pricePaid, logType.Purchase, new() { Tile = tile, DedupeKey = EconomyDedupeKeyBuy(tile.GetId()) });
        marksBeforePredictedBuy = (tile.HasDiscount, tile.IsAuctionCandidate);
        Take(tile);
        return true;
    }

    /// <summary>The person has decided; the rest is the server's.</summary>
    void LeaveLandingToServer()
    {
        hasAnsweredLanding = true;
        SetUnCompletedAction(null);
        CloseOwnPanels();
        EndMyTurn();
    }

    public void ApplyAuthoritativeBuyBroadcast(Tile tile, int pricePaid)
    {
        ClearPredictedBuyPending(tile.GetId());
        ClearUtilityRentWaits();
        Take(tile);
        EconomySpend(pricePaid, logType.Purchase, new() { Tile = tile, DedupeKey = EconomyDedupeKeyBuy(tile.GetId()), MutateWallet = false });
        board.ReconcileBankForSaleVisuals();
        if (HasWalkToStart)
            RestorePawnMoveReadyAfterSideAction();
        else
            OnLandingSettledByServer();
    }

    void RequestPassOnBuyTile(int tileId)
    {
        LeaveLandingToServer();
        if (IsTrulyUnownedBuyableTile(board.GetTileById(tileId)))
            SendPassBuyTile(tileId);
    }

    public static bool IsTrulyUnownedBuyableTile(Tile? tile) => tile is { HasOwner: false, IsBankHeldTile: false };

    void SendPassBuyTile(int tileId)
    {
        if (ShouldSendGameplayRequestToServer)
            TrySetState(OpCodes.PassBuyTile, MatchDataJson.PassBuyTileRequest(tileId, GetThisPlayerUserId));
    }

    /// <summary>
    /// Offers the tile on which the pawn stands again: a sale or a loan, also the partner's, may have brought the money that
    /// was missing.
    /// </summary>
    public void TryRetryUnownedPropertyBuyPanelAfterWalletSync()
    {
        if (!hasAnsweredLanding && !isInJail && !board.HasInteractiveLandingPanelsOpen && !IsTurnTimerFrozen && pawn.finalTile is { IsPurchasable: true, IsOwnedForLanding: false } tile)
            TryEnsurePropertyLandingPanelAfterMove(tile);
    }

    /// <param name="tileId">-1 for any.</param>
    public bool HasPendingPredictedBuy(int tileId = NoTile) => PendingPredictedBuyTileId != NoTile && (tileId < 0 || tileId == PendingPredictedBuyTileId);

    /// <param name="pricePaid">-1 keeps the one that is known.</param>
    public void MarkPredictedBuyPending(int tileId, int pricePaid = -1)
    {
        if (tileId >= 0)
        {
            PendingPredictedBuyTileId = tileId;
            pendingPredictedBuyPrice = pricePaid >= 0 ? pricePaid : pendingPredictedBuyPrice;
        }
    }

    public void ClearPredictedBuyPending(int tileId = NoTile)
    {
        if (HasPendingPredictedBuy(tileId))
            PendingPredictedBuyTileId = NoTile;
    }

    /// <summary>
    /// Gives the seat the tile that the server says it has bought. It was paid for before, or is by the message that tells
    /// of the purchase.
    /// </summary>
    /// <param name="tileId">-1 for the one that is pending.</param>
    public void ConfirmPredictedBuyFromServer(int tileId)
    {
        var tile = board.GetTileById(tileId < 0 ? PendingPredictedBuyTileId : tileId);
        ClearPredictedBuyPending(tile?.GetId() ?? NoTile);
        if (tile is null || tile.owner == this)
            return;
        tile.BuyTile(this, animateVisual: false);
        Manager?.auctionManager.Live()?.HandleTileBought(tile);
    }

    /// <summary>The wallet was set to a figure of the server's, which a refused purchase has never lessened.</summary>
    void ForgetRefundOfPredictedBuy() => pendingPredictedBuyPrice = 0;

    /// <summary>Takes back a purchase of which the server knows nothing: the tile goes, and the money comes back, once.</summary>
    public void RollbackPendingPredictedBuyIfAny()
    {
        if (!HasPendingPredictedBuy())
            return;
        var tileId = PendingPredictedBuyTileId;
        var price = pendingPredictedBuyPrice;
        ClearPredictedBuyPending();
        if (board.GetTileById(tileId) is { } tile && tile.owner == this)
            GiveBackToBoard(tile);
        EconomyRevoke(EconomyDedupeKeyBuy(tileId));
        RecieveMoney(price, isFromBank: true, playFx: false);
        Trace($"rollback predicted buy tile={tileId} refund={price} seat={id}");
    }

    /// <summary>A tile that was never paid for ahead goes without money back.</summary>
    [Spare]
    public void RollbackPredictedBuyIfNeeded(int tileId = NoTile)
    {
        if (HasPendingPredictedBuy(tileId))
            RollbackPendingPredictedBuyIfAny();
        else if (!HasPendingPredictedBuy() && board.GetTileById(tileId) is { } tile && tile.owner == this)
            DisOwnTile(tile);
    }

    void GiveBackToBoard(Tile tile)
    {
        tile.DisOwnTile();
        board.UpdateTileDiscount(tile.GetId(), marksBeforePredictedBuy.Discount);
        tile.SetAuctionCandidate(marksBeforePredictedBuy.Auction);
        Manager?.auctionManager.Live()?.SyncAuctionTileIdRegistryFromBoard();
    }
}
