/*
 * Previews one sticker pack and buys it for coins or gems. ShowForPurchase fills the grid and arms
 * the button; Buy checks the purse, has AllData make the purchase, tells the caller the currency
 * and closes. Too little money or a failed purchase leaves the popup open with a message.
 */
namespace Brelta.Client;

/// <summary>Sells a sticker pack in the middle of a match.</summary>
public sealed class GameShopPopupSticker : Popup
{
    readonly Grid stickers = new() { Gap = 12 };
    readonly Button buy = new(null, Tone.Green, "coin");

    public GameShopPopupSticker()
    {
        var sheet = new Sheet("shop.new_stickers", Look.Of(TileColor.Purple), "shopping-bags") { Width = 860, Gap = 36, Children = [stickers, buy] };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    /// <param name="onPurchased">Receives what was paid with.</param>
    public void ShowForPurchase(CosmeticItemKind kind, CosmeticItemData item, int columns, IEnumerable<Sticker> pack, Action<Price_Kind> onPurchased)
    {
        stickers.Columns = columns;
        foreach (var sticker in pack)
        {
            // The stickers come from the caller; without their handler, a press in the preview
            // does nothing.
            sticker.Pressed = null;
            stickers.Add(sticker);
        }

        buy.Label.SetText(LocalizationManager.GetFormatted("shop.buy_for", item.price));
        // The button is built with the coin, so only gems need another picture.
        if (item.price_kind == Price_Kind.Gem)
            buy.Icon!.Picture = Host.Content.Picture("gem");
        buy.Pressed = () => Run(() => Buy(kind, item, onPurchased));
    }

    async Task Buy(CosmeticItemKind kind, CosmeticItemData item, Action<Price_Kind> onPurchased)
    {
        var data = ServiceLocator.Get<AllData>();
        var paysInGems = item.price_kind == Price_Kind.Gem;
        // With 50 coins and a price of 80 it stops here. Without a player record the comparison
        // with null is false, and the purchase call decides.
        if ((paysInGems ? data.thisPlayer?.gem : data.thisPlayer?.coin) < item.price)
        {
            ErrorHandler.Instance?.TypeError(LocalizationManager.Get(paysInGems ? "error.not_enough_gems" : "error.not_enough_coins"));
            return;
        }

        // Keeps a second press from buying again while the first is under way. Only failure
        // enables it again, as success closes the popup.
        buy.Interactable = false;
        if (!(await data.BuyCosmeticItem(kind, item.id, item.name, item.englishTitle, item.price_kind, item.price)).Success)
        {
            TextCautionNotif.instance?.ShowError(LocalizationManager.Get("shop.purchase_failed"));
            buy.Interactable = true;
            return;
        }

        onPurchased(item.price_kind);
        ClosePopup();
    }
}
