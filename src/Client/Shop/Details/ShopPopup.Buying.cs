namespace Brelta.Client;

// Buying and putting on. Both outlive the popup: who closes it meanwhile still sees the purse and the grid change.
public abstract partial class ShopPopup
{
    async Task Buy(ShopCosmeticItem? cell, CosmeticItemData item, Action<Price_Kind>? afterPurchase)
    {
        if (!allData.HaveEnoughCurrency(item.price_kind, item.price))
        {
            await RefuseForLackOf(item.price_kind);
            return;
        }

        var (isBought, inventory) = await allData.BuyCosmeticItem(kind, item.id, item.name, item.englishTitle, item.price_kind, item.price);
        ServiceLocator.Get<CurrencyUIHolder>().UpdateCurrency(await allData.GetThisPlayerData());
        // When only the answer was lost, the item is there all the same.
        if (!isBought && inventory?.Of(kind).Contains(item.id) != true)
        {
            Toast.Error("shop.purchase_failed");
            return;
        }

        afterPurchase?.Invoke(item.price_kind);
        NotifyShopItemChanged(cell, item.id);
        CloseUnderPress();
    }

    /// <summary>Sticker packs are bought during a match, too, where the store would hide the table. So the player is only told.</summary>
    async Task RefuseForLackOf(Price_Kind currency)
    {
        if (kind.IsStickerPack() && ErrorHandler.Instance is { } errorLine)
        {
            errorLine.TypeError(LocalizationManager.Get(currency == Price_Kind.Gem ? "error.not_enough_gems" : "error.not_enough_coins"));
            return;
        }

        await StorePopup.OpenForShortage(currency);
        ClosePopup();
    }

    async Task Equip(ShopCosmeticItem? cell, CosmeticItemData item)
    {
        if (!(await allData.SelectCosmetic(kind, item.id)).Success)
        {
            Toast.Error("shop.selection_failed");
            return;
        }

        cell?.UpdatePanel();
        RaiseCosmeticSelected(kind, item.id);
        CloseUnderPress();
    }

    /// <summary>Whoever presses on must not buy or put on what lay behind the button.</summary>
    void CloseUnderPress()
    {
        if (!IsDestroyed)
            PressGuard.AwaitCalm();
        ClosePopup();
    }

    void NotifyShopItemChanged(ShopCosmeticItem? cell, int id)
    {
        if (cell is not null)
        {
            cell.UpdatePanel();
            NotifyCollectionsOwnershipMaybeChanged(kind);
        }
        else if (!kind.IsStickerPack())
        {
            RaiseCosmeticGranted(kind, id);
        }
    }
}
