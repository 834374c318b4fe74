namespace Brelta.Client;

// Tiles change hands outside the landing: a seat lists one at a price and anybody may take it, as with those of the bank.
public partial class Player
{
    static TilesForSaleManager.OfferData? OfferOf(Tile tile) =>
        TilesForSaleManager.Instance is { } offers && offers.TryGetOffer(tile.GetId(), out var offer) ? offer : null;

    public void OfferToSellTile(int tileId, int value)
    {
        if (board.GetTileById(tileId) is not { } tile)
            return;
        if (tile.IsInLoan)
        {
            Refuse("game.this_property_mortgaged_bank_pay");
            return;
        }

        if (tile.HasAnyDevelopment)
        {
            Refuse("game.need_demolish_this_property_s");
            return;
        }

        if (OfferOf(tile) is not null)
        {
            Refuse("game.cancel_previous_sale_first");
            return;
        }

        tile.currentConfig.offerPrice = value;
        TilesForSaleManager.Instance?.Register(tileId, this, value);
        tile.SetForSale(true);
        tile.RefreshOwnerVisual(animateOwnershipChange: true);
        AddLog(logType.OfferSell, value, new() { Tile = tile });
        RestorePawnMoveReadyAfterSideAction();
    }

    /// <summary>Tells the others that the seat would like to have a tile. Nothing changes hands.</summary>
    public void OfferToBuyTile(int tileId, int value) => AddLog(logType.OfferBuy, value, new() { Tile = board.GetTileById(tileId) });

    public void CancleOffer(int tileId)
    {
        if (board.GetTileById(tileId) is not { } tile)
            return;
        if (OfferOf(tile) is { IsBankOffer: true })
        {
            Refuse("game.bank_sale_can_t_be");
            return;
        }

        EndOffer(tile);
        tile.RefreshOwnerVisual(animateOwnershipChange: true);
        board.RefreshTileDetailBoughtIfShowing(tileId);
        RestorePawnMoveReadyAfterSideAction();
    }

    /// <summary>Who is out sells nothing any more, even where the team keeps the tiles.</summary>
    void WithdrawOffers()
    {
        foreach (var tile in board.GetPropertyTiles().Where(tile => OfferOf(tile)?.Seller == this))
        {
            EndOffer(tile);
            board.RefreshTileDetailBoughtIfShowing(tile.GetId());
        }
    }

    static void EndOffer(Tile tile)
    {
        TilesForSaleManager.Instance?.Unregister(tile.GetId());
        LogManager.Instance?.DestroyLogForOfferTile(tile.GetId());
        tile.currentConfig.offerPrice = 0;
        tile.SetForSale(false);
    }

    /// <summary>Takes a tile that another seat has listed. False when nothing came of it.</summary>
    public bool TradeTile(int tileId, int price)
    {
        if (board.GetTileById(tileId) is not { owner: { } seller } tile || seller == this)
            return false;
        if (!CanSpendMoney(price))
        {
            Refuse("common.don_t_have_enough_money");
            return false;
        }

        tile.DisOwnTile();
        EconomySpend(price, logType.Trade, new() { Peer = seller, Tile = tile });
        FinishTrade(tile);
        return true;
    }

    /// <summary>Takes a tile that the bank has for sale. False when nothing came of it.</summary>
    public bool TryPurchaseBankTileFromMarketplace(int tileId)
    {
        if (isBroke)
        {
            Refuse("common.bankrupt_player_can_t_buy");
            return false;
        }

        if (board.GetTileById(tileId) is not { IsBankOwnedForSale: true } tile)
            return false;
        var price = tile.GetPrice();
        if (!CanSpendMoney(price))
        {
            Refuse("common.don_t_have_enough_money");
            return false;
        }

        EconomySpend(price, logType.Trade, new() { Tile = tile });
        FinishTrade(tile);
        return true;
    }

    void FinishTrade(Tile tile)
    {
        Take(tile);
        board.RefreshTileDetailBoughtIfShowing(tile.GetId());
        board.ReconcileBankForSaleVisuals();
        RestorePawnMoveReadyAfterSideAction();
    }
}
