/*
 * Shows a pawn with the picture and buttons of the base unchanged.
 */
namespace Brelta.Client;

public sealed class ShopPopupPawn() : ShopPopup(CosmeticItemKind.pawns)
{
    public void ShowPawn(ShopCosmeticItem? cell, CosmeticItemData item, ItemStatus status) => Show(cell, item, status);
}
