namespace Brelta.Client;

// The tile is for sale: others may buy it, its owner may change their mind.
public sealed partial class TileDetailBoughtPanel
{
    readonly TextPrefab forSaleStatusText = new(fontSize: 34) { Wrap = true, Align = TextAlign.Center, Weight = Weight.Bold };
    public readonly Button forSaleBuyButton = new(null, Tone.Green, "money-bag");
    public readonly Button forSaleCancelButton = new("game.end_sale", Tone.Red, size: ButtonSize.Small);
    readonly Column forSaleContainer = new() { Gap = 16 };
    TilesForSaleManager.OfferData offer;

    /// <summary>A purchase was sent and has not been answered.</summary>
    Timer? marketplaceAnswer;

    public bool IsMarketplaceBuyPending => marketplaceAnswer is { IsPending: true };

    public bool IsMarketplaceBuyPendingFor(int tileId) => IsMarketplaceBuyPending && CurrentTile?.GetId() == tileId;

    protected override bool AwaitsAnswer => IsMarketplaceBuyPending;

    void ShowListing(Tile tile, bool isOwn)
    {
        forSaleContainer.Active = HasMarketplace && FindOffer(tile);
        forSaleBuyButton.Active = !isOwn;
        forSaleCancelButton.Active = isOwn;
        forSaleStatusText.SetText(isOwn
            ? LocalizationManager.GetFormatted("game.put_this_city_up_trade", offer.Price)
            : LocalizationManager.GetFormatted("game.has_put_this_property_up", SellerName, offer.Price));
        forSaleBuyButton.Label.SetText(LocalizationManager.GetFormatted("game.buy_for", offer.Price));
        forSaleBuyButton.Interactable = !IsMarketplaceBuyPending;
        RefreshForMoney();
    }

    public override void RefreshForMoney() => forSaleBuyButton.Refused = Viewer?.CanSpendMoney(offer.Price) != true;

    /// <summary>Looks up who sells the tile, and for how much. What the bank sells may have no entry of its own.</summary>
    bool FindOffer(Tile tile)
    {
        if (TilesForSaleManager.Instance?.TryGetOffer(tile.GetId(), out offer) == true)
            // The tiles of a broke seat are announced before they reach the bank.
            return !offer.IsBankOffer || !tile.HasOwner;
        offer = new(Seller: null, tile.GetOfferPrice() >= 1 ? tile.GetOfferPrice() : tile.GetOriginalPrice(), IsBankOffer: true);
        return tile.IsBankOwnedForSale;
    }

    string SellerName => offer.Seller is { } seller ? RichText.Name(seller.config.playerInfo.playerName ?? "") : LocalizationManager.Get("game.bank");

    void Buy()
    {
        if (IsMarketplaceBuyPending || CurrentTile is not { } tile || Viewer is not { } buyer)
            return;
        if (!buyer.CanSpendMoney(offer.Price))
        {
            ErrorHandler.Instance?.TypeError(LocalizationManager.Get("common.don_t_have_enough_money"));
            return;
        }

        marketplaceAnswer = After(MaxWaitSeconds, ClearMarketplaceBuyPending, ClockKind.Real);
        forSaleBuyButton.Interactable = false;
        var isAccepted = offer.IsBankOffer ? buyer.TryPurchaseBankTileFromMarketplace(tile.GetId()) : buyer.TradeTile(tile.GetId(), offer.Price);
        if (!isAccepted)
            ClearMarketplaceBuyPending();
        else if (tile.owner == buyer)
            CompleteMarketplaceBuyAndClose();
    }

    /// <summary>The purchase is settled, one way or the other.</summary>
    public void CompleteMarketplaceBuyAndClose()
    {
        marketplaceAnswer?.Cancel();
        if (IsOpen)
            CloseByItself();
    }

    /// <summary>Nothing came of it: the player may try again.</summary>
    public void ClearMarketplaceBuyPending()
    {
        marketplaceAnswer?.Cancel();
        RefreshCurrentTileDisplayIfOpen();
    }

    void CancelListing(Tile tile)
    {
        offer.Seller?.CancleOffer(tile.GetId());
        Close();
    }
}
