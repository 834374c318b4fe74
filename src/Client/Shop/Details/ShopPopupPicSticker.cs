namespace Brelta.Client;

public class ShopPopupPicSticker() : ShopPopupSticker(CosmeticItemKind.image_sticker_packs, columns: 4);

/// <summary>The same, opened by the picker of a match.</summary>
public sealed class GameShopPopupPicSticker : ShopPopupPicSticker;
