namespace Brelta.Client;

// The server keeps the offers of its matches and decides who gets a tile. A purchase shows only with its answer, since somebody
// else may have been quicker.
public partial class Player
{
    /// <summary>An offer that was made on another device, or that the server knows from before.</summary>
    public void ApplyOfferSellTileFromNetwork(int tileId, int value)
    {
        if (board.GetTileById(tileId) is not { } tile)
            return;
        if (OfferOf(tile) is null)
            ListForSale(tile, value, fromNetwork: true);
        else
            tile.currentConfig.offerPrice = value;
    }

    /// <summary>False when nothing was asked.</summary>
    /// <param name="price">The one that the person saw; 0 for any.</param>
    bool RequestTrade(Tile tile, int price)
    {
        var offer = OfferOf(tile);
        if (offer is { IsBankOffer: true })
            return TryPurchaseBankTileFromMarketplace(tile.GetId());
        if (RefusesInAutoMode(OpCodes.PurchaseTile))
            return false;
        var refusal = isBroke ? "common.bankrupt_player_can_t_buy"
            : offer is not { Price: > 0 } ? "common.this_offer_no_longer_available"
            : price > 0 && price != offer.Value.Price ? "common.property_s_price_has_changed"
            : null;
        if (refusal is not null)
        {
            Refuse(refusal);
            return false;
        }

        Driver.SendPurchaseTilePlayerListing(tile.GetId(), offer!.Value.Price, GetThisPlayerUserId);
        RestorePawnMoveReadyAfterSideAction();
        return true;
    }

    /// <summary>
    /// True, with a word to the person, while the server plays the seat. The press on the button has also asked for the seat
    /// back, and until the server has answered nothing else leaves: a trade would show on this table alone.
    /// </summary>
    bool RefusesInAutoMode(long opCode)
    {
        if (!IsOwnOnlineSeat || !NetworkGameManager.ShouldBlockMatchStateDuringServerAutoMode(opCode))
            return false;
        Refuse("game.can_t_trade_auto_mode");
        return true;
    }

    void RequestBankTile(int tileId)
    {
        Driver.SendPurchaseTileBank(tileId);
        RestorePawnMoveReadyAfterSideAction();
    }
}
