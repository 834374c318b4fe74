namespace Brelta.Client;

public sealed class ShopPopupLogo() : ShopPopup(CosmeticItemKind.logos)
{
    protected override void ShowPicture(CosmeticConfig? config) => TryOn(config);
}
