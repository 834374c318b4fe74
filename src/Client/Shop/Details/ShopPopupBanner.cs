/*
 * Shows a banner in the showcase and, through TryOn, on the player's own profile.
 */
namespace Brelta.Client;

public sealed class ShopPopupBanner() : ShopPopup(CosmeticItemKind.banners)
{
    public void ShowBanner(ShopCosmeticItem? cell, CosmeticItemData item, ItemStatus status) => Show(cell, item, status);

    protected override void ShowPicture(CosmeticConfig? config) => TryOn(config);
}
