namespace Brelta.Client;

public class ShopPopupTextSticker() : ShopPopupSticker(CosmeticItemKind.text_sticker_packs, columns: 2);

/// <summary>The same, opened by the picker of a match.</summary>
public sealed class GameShopPopupTextSticker : ShopPopupTextSticker;
