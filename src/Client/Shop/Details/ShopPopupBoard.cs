/*
 * Shows a board with the base behaviour, in a showcase 740 high instead of 500.
 */
namespace Brelta.Client;

public sealed class ShopPopupBoard : ShopPopup
{
    public ShopPopupBoard() : base(CosmeticItemKind.boards) => showcase.Height = 740;

    public void ShowBoard(ShopCosmeticItem? cell, CosmeticItemData item, ItemStatus status) => Show(cell, item, status);
}
