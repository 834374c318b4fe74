namespace Brelta.Client;

public partial class Tile
{
    /// <summary>The price before discounts and offers.</summary>
    public int GetOriginalPrice() => currentConfig.value;

    /// <summary>What the tile costs now; for a tax tile, the tax.</summary>
    public int GetPrice() => IsBankOwnedForSale && currentConfig.offerPrice > 0 ? currentConfig.offerPrice : GetDiscountedPrice();

    public int GetDiscountedPrice() => currentConfig.DiscountedPrice;

    public int GetOfferPrice() => currentConfig.offerPrice;

    public int GetHousePrice() => currentConfig.HousePrice;

    public int GetHotelPrice() => currentConfig.HotelPrice;

    public int GetHouseSellPrice() => currentConfig.HouseSellPrice;

    public int GetHotelSellPrice() => currentConfig.HotelSellPrice;

    public bool HasDiscount => currentConfig.IsDiscounted;

    public int GetDiscountPercentage() => currentConfig.discountPercentage;

    /// <summary>Lowers the price. An owned tile has none to lower.</summary>
    public void ApplyDiscount(int percentage, bool showSticker)
    {
        if (HasOwner)
            return;
        currentConfig.Discount(percentage);
        if (showSticker)
            tileUI?.ShowDiscountSticker(true);
    }

    /// <summary>Lowers the price for a snapshot, which says that there is a discount but not how much.</summary>
    [Spare]
    public void ApplyDiscountFromReconnect() => ApplyDiscount(DiscountSchedule.Percentage, showSticker: true);

    public void ClearDiscount()
    {
        currentConfig.hasDiscount = false;
        currentConfig.discountPercentage = 0;
        tileUI?.ShowDiscountSticker(false);
    }

    public void ShowDiscountStickerNow()
    {
        if (!HasDiscount)
            return;
        tileUI?.ShowDiscountSticker(true);
        boardManager?.RefreshTileDetailsIfShowing(GetId());
    }

    public bool IsInLoan => currentConfig.isInLoan;

    public int GetLoanPrincipal() => currentConfig.loanPrincipal;

    public int GetLoanRepayAmount() => currentConfig.loanRepayAmount;

    public void SetLoanState(bool inLoan, bool animateVisual)
    {
        var changed = currentConfig.isInLoan != inLoan;
        currentConfig.isInLoan = inLoan;
        tileUI?.ShowLoanSticker(inLoan, animate: changed && animateVisual);
        if (changed)
            boardManager?.RefreshRentPanel();
    }
}
