namespace Brelta.Client;

// Taking or leaving a tile that nobody owns.
public partial class Player
{
    /// <param name="bcastLogPrice">What a message says was paid; -1 when it doesn't.</param>
    public void BuyTile(int tileId, bool serverMessage = false, int bcastLogPrice = -1)
    {
        if (board.GetTileById(tileId) is not { } tile || (serverMessage && tile.owner == this))
            return;
        if (isOnline)
        {
            if (serverMessage)
                ApplyAuthoritativeBuyBroadcast(tile, bcastLogPrice >= 1 ? bcastLogPrice : tile.GetPrice());
            else
                RequestBuyTile(tile);
            return;
        }

        SetUnCompletedAction(null);
        if (CanSpendMoney(tile.GetPrice()))
        {
            EconomySpend(tile.GetPrice(), logType.Purchase, new() { Tile = tile });
            Take(tile);
            TellTutorial(StepType.BuyTile, tile);
            if (tile.CanBuildHouse(this))
                TellTutorial(StepType.OwnColor, tile);
        }
        else
        {
            Refuse("common.don_t_have_enough_money");
        }

        EndMyTurnUnless(serverMessage);
    }

    /// <summary>Gives the seat a tile for which it has paid.</summary>
    void Take(Tile tile)
    {
        tile.BuyTile(this);
        Manager?.auctionManager.Live()?.HandleTileBought(tile);
        EndOffer(tile);
    }

    public void PassOnBuyTile(int tileId)
    {
        if (isOnline)
        {
            RequestPassOnBuyTile(tileId);
            return;
        }

        SetUnCompletedAction(null);
        EndMyTurn();
    }

    /// <summary>Pays for an auction that the seat has won; the tile changes hands right after.</summary>
    public void PresentAuctionPurchaseEconomy(Tile tile, int amount, bool serverBroadcast = false)
    {
        var key = EconomyDedupeKeyAuction(tile.GetId());
        if (EconomyAlreadyConsumed(key))
            return;
        // Only the server's turns empty the ledger.
        if (isOnline)
            EconomyMarkConsumed(key, Math.Max(0, amount));
        if (amount >= 1)
            EconomySpend(amount, logType.Auction, new() { Tile = tile, MutateWallet = !(isOnline && serverBroadcast) });
        else
            AddLog(logType.Auction, 0, new() { Tile = tile });
    }
}
