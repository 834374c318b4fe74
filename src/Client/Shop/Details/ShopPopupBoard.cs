namespace Brelta.Client;

public sealed class ShopPopupBoard : ShopPopup
{
    public ShopPopupBoard() : base(CosmeticItemKind.boards) => showcase.Height = 740;
}
