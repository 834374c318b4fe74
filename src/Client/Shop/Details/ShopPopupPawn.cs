namespace Brelta.Client;

public sealed class ShopPopupPawn() : ShopPopup(CosmeticItemKind.pawns);
