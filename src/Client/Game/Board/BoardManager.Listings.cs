/*
 * Keeps the sale marks on tiles in step with the offers, for the bank and for seats. Single tiles
 * are completed or converted as events arrive, while the Reconcile methods go over the offers and
 * repair what is shown. Bank marks depend on ShouldShowBankTileOwnershipVisuals, and silent passes
 * hold back from tiles whose reveal is deferred. Seats' listings pass through ShowListing, whether
 * they come from a snapshot or from offers already registered.
 */
namespace Brelta.Client;

// Brings the bank's marks and the for-sale stickers in line with the offers of TilesForSaleManager.
public partial class BoardManager
{
    /// <summary>
    /// Also false without a gameManager, as null doesn't match the pattern.
    /// </summary>
    static bool ShowsBankOwnership => gameManager is { ShouldShowBankTileOwnershipVisuals: true };

    /// <summary>Completes the look of a tile that the bank sells.</summary>
    public void EnsureBankForSaleVisual(int tileId, bool animateVisual)
    {
        // A deferred reveal stops only the silent call; the animated one goes through.
        if (!ShowsBankOwnership || GetTileById(tileId) is not { } tile || (!animateVisual && IsRevealDeferred(tile)))
            return;
        if (!tile.IsBankOwnedForSale)
            return;
        // Adds only the step that is missing: the whole conversion without an owner, nothing when
        // complete, the sticker once the mark is ready, else the mark itself. Repeated calls
        // therefore don't convert a tile twice.
        if (tile.currentConfig.Owner is null)
            tile.ConvertToBankForSale(gameManager!.bankPlayerConfig, BankPrice(tile), animateVisual);
        else if (tile.IsBankForSaleVisualComplete)
            return;
        else if (tile.IsBankOwnerMarkReadyForForSaleSticker)
            tile.EnsureBankForSaleStickerVisible();
        else if (animateVisual)
            tile.PlayBankOwnerRevealAnimation();
        else
            tile.RefreshOwnerVisual();
    }

    /// <summary>Shows how a tile of a broke seat goes to the bank.</summary>
    public void ApplyBankruptcyReleasedTileVisual(int tileId, bool animateVisual)
    {
        if (!ShowsBankOwnership || GetTileById(tileId) is not { } tile || gameManager?.bankPlayerConfig is not { } bank)
            return;
        // The seat has to let go before the bank takes over; a tile that is already free goes
        // straight to the conversion.
        if (tile.HasOwner)
            tile.ReleasePlayerOwnershipForBankConversion(clearIranTourismEnteredMatchState: false);
        tile.ConvertToBankForSale(bank, BankPrice(tile), animateVisual);
    }

    /// <summary>The price of the bank's offer, else the tile's value.</summary>
    static int BankPrice(Tile tile) =>
        TilesForSaleManager.Instance is { } offers && offers.TryGetOffer(tile.GetId(), out var offer) && offer is { IsBankOffer: true, Price: >= 1 }
            ? offer.Price
            : tile.GetOriginalPrice();

    /// <summary>The seats' offers of a snapshot. Whoever owns a tile now is its seller.</summary>
    public void ApplyPlayerMarketplaceListings(IReadOnlyDictionary<int, int>? listingsByTileId)
    {
        // Null counts as no listings. Offers that the snapshot leaves out are not withdrawn here.
        foreach (var (id, price) in listingsByTileId ?? new Dictionary<int, int>())
        {
            // The seller is read from the tile, so owners must be applied before listings: a tile
            // still without one is skipped.
            if (price <= 0 || GetTileById(id) is not { owner: { } seller } tile)
                continue;
            TilesForSaleManager.Instance?.Register(id, seller, price);
            ShowListing(tile, price);
        }
    }

    public void ReconcilePlayerListingForSaleVisuals()
    {
        foreach (var (id, offer) in TilesForSaleManager.Instance?.GetAllOffersSnapshot() ?? [])
        {
            if (!offer.IsBankOffer && GetTileById(id) is { } tile)
                ShowListing(tile, offer.Price);
        }
    }

    /// <summary>
    /// Price and flag are set first, so that they are in place when the tile is refreshed.
    /// </summary>
    static void ShowListing(Tile tile, int price)
    {
        tile.currentConfig.offerPrice = price;
        tile.SetForSale(true);
        tile.RefreshOwnerVisual();
    }

    public void ReconcileBankForSaleVisuals()
    {
        // Without a gameManager this doesn't match: the tiles that the bank holds are still shown,
        // and the method ends at the missing bankPlayerConfig.
        if (gameManager is { ShouldShowBankTileOwnershipVisuals: false })
        {
            SuppressBankForSaleVisualsForTwoVsTwo();
            return;
        }

        foreach (var tile in tiles.Where(tile => tile.IsBankOwnedForSale && !WaitsForReveal(tile)))
            ShowBankSale(tile);
        if (gameManager?.bankPlayerConfig is not { } bank)
            return;
        // The first pass went by the tiles, this one goes by the offers, and so also converts
        // tiles that don't yet count as the bank's. Tiles with an owner are passed over.
        foreach (var id in TilesForSaleManager.Instance?.GetBankOffersSnapshot().Keys.ToList() ?? [])
        {
            if (GetTileById(id) is not { HasOwner: false } tile || WaitsForReveal(tile))
                continue;
            if (IsLocalBankOwned(tile))
                ShowBankSale(tile);
            else
                tile.ConvertToBankForSale(bank, BankPrice(tile), animateVisual: false);
        }
    }

    /// <summary>
    /// A deferred tile waits only until its owner mark is ready; from then on a silent pass may add
    /// the sticker.
    /// </summary>
    static bool WaitsForReveal(Tile tile) => IsRevealDeferred(tile) && !tile.IsBankOwnerMarkReadyForForSaleSticker;

    static void ShowBankSale(Tile tile)
    {
        tile.RefreshOwnerVisual();
        tile.EnsureBankForSaleStickerVisible();
    }

    /// <summary>
    /// Refreshes the look alone and removes no offer. Either sign of a bank sale is enough for a
    /// tile to be included.
    /// </summary>
    public void SuppressBankForSaleVisualsForTwoVsTwo()
    {
        foreach (var tile in tiles.Where(tile => tile.IsBankOwnedForSale || tile.HasActiveBankForSaleListing))
            tile.RefreshOwnerVisual();
    }
}
