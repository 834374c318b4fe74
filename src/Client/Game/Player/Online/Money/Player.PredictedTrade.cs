namespace Brelta.Client;

// An offered tile, taken ahead of the server's answer. The panels don't do so, since somebody else may have been quicker.
public partial class Player
{
    /// <summary>The purchase that is shown ahead of the server's answer. No seller stands for the bank.</summary>
    (Tile Tile, int Price, Player? Seller)? pendingMarketplacePurchasePrediction;

    [Spare]
    public bool TryApplyPredictedMarketplaceBankBuy(Tile tile, int price) => !tile.HasOwner && TryPredictTrade(tile, price);

    [Spare]
    public bool TryApplyPredictedMarketplacePlayerBuy(Tile tile, int price) => tile.HasOwner && TryPredictTrade(tile, price);

    [Spare]
    bool TryPredictTrade(Tile tile, int price)
    {
        if (tile.owner == this || !CanSpendMoney(price))
            return false;
        pendingMarketplacePurchasePrediction = (tile, price, tile.owner);
        TradeTheTile(tile, price, movesMoney: true);
        return true;
    }

    /// <summary>Forgets that the tile was taken ahead: the server has agreed.</summary>
    /// <param name="tileId">-1 for any.</param>
    public void ClearMarketplacePurchasePrediction(int tileId) => TryConsumeMarketplacePurchasePrediction(tileId);

    /// <summary>Forgets that the tile was taken ahead, since the server has agreed. False when it wasn't taken ahead.</summary>
    public bool TryConsumeMarketplacePurchasePrediction(int tileId) => ConsumePredictedTrade(tileId) is not null;

    /// <summary>Takes the purchase back: the tile is on offer again, and both wallets are as they were. False when it wasn't taken ahead.</summary>
    public bool TryRollbackMarketplacePurchasePrediction(int tileId)
    {
        if (ConsumePredictedTrade(tileId) is not var (tile, price, seller))
            return false;
        if (tile.owner == this)
            GiveBack(tile, price, seller);
        RecieveMoney(price, isFromBank: true, playFx: false);
        return true;
    }

    void GiveBack(Tile tile, int price, Player? seller)
    {
        tile.DisOwnTile();
        if (seller is null)
        {
            TilesForSaleManager.Instance?.RegisterBankOffer(tile.GetId(), price);
            tile.ConvertToBankForSale(Manager?.bankPlayerConfig, price, animateVisual: false);
        }
        else
        {
            tile.OwnTile(seller, animateVisual: false);
            seller.ChangeMoney(-Math.Min(price, seller.Wallet));
            seller.RefreshMoneyDisplays();
            seller.ListForSale(tile, price, fromNetwork: true);
        }

        board.ReconcileBankForSaleVisuals();
    }

    (Tile Tile, int Price, Player? Seller)? ConsumePredictedTrade(int tileId)
    {
        if (pendingMarketplacePurchasePrediction is not { } trade || (tileId >= 0 && trade.Tile.GetId() != tileId))
            return null;
        pendingMarketplacePurchasePrediction = null;
        return trade;
    }
}
