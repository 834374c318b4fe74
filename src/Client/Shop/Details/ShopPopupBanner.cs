namespace Brelta.Client;

public sealed class ShopPopupBanner() : ShopPopup(CosmeticItemKind.banners)
{
    protected override void ShowPicture(CosmeticConfig? config) => TryOn(config);
}
