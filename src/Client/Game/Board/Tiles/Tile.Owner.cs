namespace Brelta.Client;

// Who holds the tile: nobody, a seat, or the bank, to charge rent or to sell it. The money has been moved before; these
// operations only change the tile. The bank is never `owner`, only `TileConfig.Owner`.
public partial class Tile
{
    public Player? owner;

    public bool HasOwner => owner is not null;

    /// <summary>Somebody holds it, be it a seat or the bank.</summary>
    public bool HasAnyOwnerConfig => currentConfig.Owner is not null;

    [Spare]
    public Player? GetOwner() => owner;

    public int GetOwnerIndex() => owner?.config.playerIndex ?? -1;

    public bool IsBankHeldTile => !HasOwner && (GameManager.IsBankOwnerConfig(currentConfig.Owner) || HasBankOffer);

    public bool IsBankOwnedForRent => IsBankHeldTile;

    public bool IsBankOwnedForSale => !HasOwner
        && (BankOffer is { Price: > 0 } || (GameManager.IsBankOwnerConfig(currentConfig.Owner) && currentConfig.offerPrice > 0));

    public bool HasActiveBankForSaleListing => !HasOwner && HasBankOffer;

    bool HasBankOffer => BankOffer is not null;

    TilesForSaleManager.OfferData? BankOffer =>
        TilesForSaleManager.Instance is { } offers && offers.TryGetOffer(GetId(), out var offer) && offer.IsBankOffer ? offer : null;

    /// <summary>A seat offers it to the others.</summary>
    bool HasSellerListing => TilesForSaleManager.Instance is { } offers && offers.TryGetOffer(GetId(), out var offer)
        ? !offer.IsBankOffer
        : HasOwner && currentConfig.offerPrice >= 1;

    public bool IsOwnedForLanding => HasOwner || HasAnyOwnerConfig || IsBankHeldTile;

    /// <summary>The bank is everybody's opponent.</summary>
    public bool IsTileOwnedByOpponentOf(Player? player) =>
        player is not null && (HasOwner ? !owner!.IsSameTeamAs(player) : IsBankHeldTile);

    public bool IsOwnedByPlayerOrTeammate(Player? player) => player is not null && owner?.IsSameTeamAs(player) == true;

    /// <summary>Gives the tile to a seat that has paid for it: in a purchase, an auction, a trade or a sale by the bank.</summary>
    public void BuyTile(Player? player, bool animateVisual = true)
    {
        if (player is null)
            return;
        if (owner == player)
        {
            SyncPlayerOwnerMarkVisual();
            return;
        }

        ClearPendingUtilityDiceRoll();
        ClearBankForSaleRevealCompleted();
        var wasBankHeld = IsBankHeldTile;
        TakeBy(player);
        currentConfig.hasDiscount = false;
        tileUI?.ShowDiscountSticker(false);
        SetAuctionCandidate(false);
        if (wasBankHeld)
        {
            currentConfig.offerPrice = 0;
            TilesForSaleManager.Instance?.Unregister(GetId());
        }

        NotifyOwnerChanged();
        ShowPurchase(wasBankHeld, animateVisual);
    }

    /// <summary>Takes an owner over from a snapshot or a rollback. Discount, offer and die stay as they are.</summary>
    public void OwnTile(Player? player, bool animateVisual)
    {
        if (player is null || owner == player)
            return;
        var wasBankListed = IsBankOwnedForSale || HasActiveBankForSaleListing;
        ClearBankForSaleRevealCompleted();
        TakeBy(player);
        NotifyOwnerChanged();
        ShowTakeOver(wasBankListed, animateVisual);
    }

    void TakeBy(Player player)
    {
        owner = player;
        currentConfig.Owner = player.config;
    }

    public void DisOwnTile(bool animateDisown = false, Action? onComplete = null)
    {
        ClearPendingUtilityDiceRoll();
        ClearBankForSaleRevealCompleted();
        owner = null;
        currentConfig.Owner = null;
        currentConfig.offerPrice = 0;
        currentConfig.hasDiscount = false;
        tileUI?.ShowDiscountSticker(false);
        SetForSale(false);
        ResetDevelopment();
        NotifyOwnerChanged();
        RetractOwnerMark(animateDisown, onComplete);
    }

    public void ResetTile(bool animateDisown = false, Action? onComplete = null, bool clearIranTourismEnteredMatchState = true)
    {
        Vacate(clearIranTourismEnteredMatchState);
        DisOwnTile(animateDisown, onComplete);
    }

    /// <summary>A broke seat lets go of the tile; a conversion to the bank follows.</summary>
    public void ReleasePlayerOwnershipForBankConversion(bool clearIranTourismEnteredMatchState)
    {
        Vacate(clearIranTourismEnteredMatchState);
        // Two against two, the partner plays on with the buildings.
        if (ShowsBankOwnership)
            ResetDevelopment();
        owner = null;
        ClearDiscount();
        SetAuctionCandidate(false);
        HideForSaleStickerImmediate();
    }

    void Vacate(bool clearTourism)
    {
        if (clearTourism)
            iranTourismTileEnteredThisGame = false;
        ClearPendingUtilityDiceRoll();
        UpdateJailAnimation();
        SetLoanState(false, animateVisual: true);
    }

    /// <summary>The bank offers the tile at a price.</summary>
    public void ConvertToBankForSale(GamePlayerInfo? bankConfig, int salePrice, bool animateVisual)
    {
        if (HasOwner)
            return;
        bankConfig = Manager?.bankPlayerConfig ?? bankConfig;
        salePrice = Math.Max(0, salePrice);
        var wasForSale = IsBankOwnedForSale;
        var isSameHolder = wasForSale && currentConfig.Owner == bankConfig;
        if (isSameHolder && currentConfig.offerPrice == salePrice && !animateVisual && IsBankForSaleVisualComplete)
        {
            EnsureBankForSaleStickerVisible();
            return;
        }

        var markStoodOwned = tileUI?.IsOwnerMarkAtOwnedPose == true;
        GiveToBank(bankConfig, salePrice);
        if (isSameHolder && animateVisual && markStoodOwned)
        {
            PlayBankOwnerRevealAnimation();
            return;
        }

        if (TilesForSaleManager.Instance is { } offers && offers.TryGetOffer(GetId(), out var offer) && !offer.IsBankOffer)
            offers.Unregister(GetId());
        ShowBankSale(markStoodOwned, animateVisual, animateMark: animateVisual && (!wasForSale || markStoodOwned));
    }

    /// <summary>The bank keeps the tile and collects its rent.</summary>
    public void ConvertToBankForRent(GamePlayerInfo? bankConfig, bool animateVisual)
    {
        bankConfig = Manager?.bankPlayerConfig ?? bankConfig;
        if (bankConfig is null)
            return;
        var retractsFirst = HasOwner || tileUI?.IsOwnerMarkAtOwnedPose == true;
        owner = null;
        GiveToBank(bankConfig, 0);
        ShowBankRent(retractsFirst, animateVisual);
    }

    void NotifyOwnerChanged()
    {
        NotifyColorSetBoosterChanged();
        boardManager?.RefreshTileDetailsIfShowing(GetId());
    }

    void GiveToBank(GamePlayerInfo? bankConfig, int salePrice)
    {
        currentConfig.Owner = bankConfig;
        currentConfig.offerPrice = salePrice;
        currentConfig.hasDiscount = false;
        SetLoanState(false, animateVisual: false);
        NotifyOwnerChanged();
    }
}
