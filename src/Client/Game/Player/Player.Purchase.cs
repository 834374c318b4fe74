namespace Brelta.Client;

// Taking or leaving a tile that nobody owns.
public partial class Player
{
    public void BuyTile(int tileId)
    {
        if (board.GetTileById(tileId) is not { } tile)
            return;
        uncompletedAction = null;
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

        EndMyTurn();
    }

    /// <summary>The tile is paid for.</summary>
    void Take(Tile tile)
    {
        tile.BuyTile(this);
        Manager?.auctionManager.Live()?.HandleTileBought(tile);
        EndOffer(tile);
    }

    public void PassOnBuyTile(int tileId)
    {
        uncompletedAction = null;
        EndMyTurn();
    }

    /// <summary>Pays for an auction that the seat has won; the tile changes hands right after.</summary>
    public void PresentAuctionPurchaseEconomy(Tile tile, int amount)
    {
        if (amount >= 1)
            EconomySpend(amount, logType.Auction, new() { Tile = tile });
        else
            AddLog(logType.Auction, 0, new() { Tile = tile });
    }
}
