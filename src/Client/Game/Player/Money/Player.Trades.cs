namespace Brelta.Client;

// Tiles change hands outside the landing: a seat lists one at a price and anybody may take it, as with those of the bank.
public partial class Player
{
    static TilesForSaleManager.OfferData? OfferOf(Tile tile) =>
        TilesForSaleManager.Instance is { } offers && offers.TryGetOffer(tile.GetId(), out var offer) ? offer : null;

    public void OfferToSellTile(int tileId, int value, bool serverMessage = false)
    {
        if (isOnline && serverMessage)
        {
            ApplyOfferSellTileFromNetwork(tileId, value);
            return;
        }

        if (board.GetTileById(tileId) is not { } tile || RefusesInAutoMode(OpCodes.MatchLogAdd))
            return;
        if (SaleRefusal(tile) is { } reason)
        {
            Refuse(reason);
            return;
        }

        ListForSale(tile, value, serverMessage);
        RestorePawnMoveReadyAfterSideAction();
    }

    /// <summary>Why a tile of the team can't be put up for sale; null when it can.</summary>
    public string? SaleRefusal(Tile tile)
    {
        if (tile.IsInLoan)
            return "game.this_property_mortgaged_bank_pay";
        // A house on another street of the group could never be sold again once this one has another owner.
        if (board.AnyOwnedStreetInColorBuiltOn(tile.GetTileColor(), this))
            return "game.need_demolish_this_property_s";
        return TilesForSaleManager.Instance?.IsTileForSale(tile.GetId()) == true ? "game.cancel_previous_sale_first" : null;
    }

    /// <summary>Around one device people trade by word of mouth, and nobody buys in the lessons.</summary>
    public bool HasTileToSell => gameState.gameMode != GameMode.OfflinePlayer && !isTutorial
        && board.GetPropertyTiles().Any(tile => tile.IsOwnedByPlayerOrTeammate(this) && SaleRefusal(tile) is null);

    /// <summary>Puts the tile up for sale. In a match of the server, it is the line in the event log that tells the others.</summary>
    void ListForSale(Tile tile, int price, bool fromNetwork)
    {
        tile.currentConfig.offerPrice = price;
        TilesForSaleManager.Instance?.Register(tile.GetId(), this, price);
        Driver.ClearMarketplacePurchaseApplied(tile.GetId());
        tile.SetForSale(true);
        tile.RefreshOwnerVisual();
        LogManager.Instance?.AddLog(logType.OfferSell, price, this, tile: tile, fromNetwork: fromNetwork);
    }

    /// <summary>Tells the others that the seat would like to have a tile. Nothing changes hands.</summary>
    public void OfferToBuyTile(int tileId, int value, bool serverMessage = false)
    {
        if (AddLog(logType.OfferBuy, value, new() { Tile = board.GetTileById(tileId) }))
            Relay(serverMessage, OpCodes.OfferBuyTile, MatchDataJson.OfferBuyTile(tileId, value, GetThisPlayerUserId));
    }

    public void CancleOffer(int tileId, bool serverMessage = false)
    {
        // The person at the device may also end a partner's offer.
        if (board.GetTileById(tileId) is not { } tile || (!serverMessage && (Manager?.thisPlayer ?? this).RefusesInAutoMode(OpCodes.CancleOffer)))
            return;
        if (OfferOf(tile) is { IsBankOffer: true })
        {
            if (!serverMessage)
                Refuse("game.bank_sale_can_t_be");
            return;
        }

        ApplyCancelOfferVisuals(tileId);
        if (isOnline && !serverMessage)
            _ = Driver.SendMarketplaceCancelAsync(tileId, GetThisPlayerUserId);
        RestorePawnMoveReadyAfterSideAction();
    }

    public void ApplyCancelOfferVisuals(int tileId)
    {
        if (isOnline)
        {
            Driver.ApplyMarketplaceOfferRemoved(tileId);
        }
        else if (board.GetTileById(tileId) is { } tile)
        {
            EndOffer(tile);
            tile.RefreshOwnerVisual();
        }
    }

    /// <summary>Who is out sells nothing any more, even where the team keeps the tiles.</summary>
    void WithdrawOffers()
    {
        foreach (var tile in board.GetPropertyTiles().Where(tile => OfferOf(tile)?.Seller == this))
            EndOffer(tile);
    }

    static void EndOffer(Tile tile)
    {
        TilesForSaleManager.Instance?.Unregister(tile.GetId());
        LogManager.Instance?.DestroyLogForOfferTile(tile.GetId());
        tile.currentConfig.offerPrice = 0;
        tile.SetForSale(false);
    }

    /// <summary>Takes a tile that another seat has listed. False when nothing came of it.</summary>
    public bool TradeTile(int tileId, int price, bool serverMessage = false)
    {
        if (board.GetTileById(tileId) is not { } tile || tile.owner == this)
            return false;
        if (!serverMessage && !CanSpendMoney(price))
        {
            Refuse("common.don_t_have_enough_money");
            return false;
        }

        if (isOnline && !serverMessage)
            return RequestTrade(tile, price);
        if (!tile.HasOwner && !(serverMessage && tile.IsBankHeldTile))
            return false;
        TradeTheTile(tile, price, movesMoney: !isOnline);
        return true;
    }

    /// <summary>Takes a tile that the bank has for sale. False when nothing came of it.</summary>
    public bool TryPurchaseBankTileFromMarketplace(int tileId, bool closePanelsOnSend = false)
    {
        if (isBroke)
        {
            Refuse("common.bankrupt_player_can_t_buy");
            return false;
        }

        if (board.GetTileById(tileId) is not { IsBankOwnedForSale: true } tile || RefusesInAutoMode(OpCodes.PurchaseTile))
            return false;
        var price = tile.GetPrice();
        if (!CanSpendMoney(price))
        {
            Refuse("common.don_t_have_enough_money");
            return false;
        }

        if (closePanelsOnSend)
            CloseOwnPanels();
        if (isOnline)
            RequestBankTile(tileId);
        else
            TradeWithBank(tile, price);
        return true;
    }

    public void TradeWithBank(Tile tile, int price, bool serverMessage = false) => TradeTheTile(tile, price, movesMoney: !(isOnline && serverMessage));

    /// <summary>Gives a tile up, for money from the bank.</summary>
    [Spare]
    public void SellTile(Tile tile, int amount)
    {
        DisOwnTile(tile);
        RecieveMoney(amount, isFromBank: true, playFx: true);
    }

    public static void DisOwnTile(Tile tile) => tile.DisOwnTile();

    /// <summary>From its owner, or from the bank.</summary>
    /// <param name="movesMoney">Else the server's figures follow, and the payment is only shown.</param>
    void TradeTheTile(Tile tile, int price, bool movesMoney)
    {
        var seller = tile.owner;
        if (seller is not null)
            DisOwnTile(tile);
        EconomySpend(price, logType.Trade, new() { Peer = seller, Tile = tile, MutateWallet = movesMoney });
        Take(tile);
        board.ReconcileBankForSaleVisuals();
        RestorePawnMoveReadyAfterSideAction();
    }
}
