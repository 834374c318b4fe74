namespace Brelta.Client;

public class ShopPopupPicSticker() : ShopPopupSticker(CosmeticItemKind.image_sticker_packs, columns: 4)
{
    public void ShowPicSticker(ShopCosmeticItem? cell, CosmeticItemData item, ItemStatus status) => Show(cell, item, status);

    /// <summary>Opens a pack for a picker of stickers, which learns what was paid with.</summary>
    public void ShowPicStickerForPurchase(CosmeticItemData item, ItemStatus status, Action<Price_Kind> afterPurchase) => Show(null, item, status, afterPurchase);
}

/// <summary>Sells a pack of picture stickers during a match, from the picker.</summary>
public sealed class GameShopPopupPicSticker : ShopPopupPicSticker;
