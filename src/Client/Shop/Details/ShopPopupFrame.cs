namespace Brelta.Client;

public sealed class ShopPopupFrame() : ShopPopup(CosmeticItemKind.frames)
{
    protected override void ShowPicture(CosmeticConfig? config) => TryOn(config);
}
