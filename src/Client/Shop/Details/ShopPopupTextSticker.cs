namespace Brelta.Client;

public class ShopPopupTextSticker() : ShopPopupSticker(CosmeticItemKind.text_sticker_packs, columns: 2)
{
    public void ShowTextSticker(ShopCosmeticItem? cell, CosmeticItemData item, ItemStatus status) => Show(cell, item, status);

    /// <summary>Opens a pack for a picker of stickers, which learns what was paid with.</summary>
    public void ShowTextStickerForPurchase(CosmeticItemData item, ItemStatus status, Action<Price_Kind> afterPurchase) => Show(null, item, status, afterPurchase);
}

/// <summary>Sells a pack of text stickers during a match, from the picker.</summary>
public sealed class GameShopPopupTextSticker : ShopPopupTextSticker;
