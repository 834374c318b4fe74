/*
 * Shows a logo in the showcase and, through TryOn, on the player's own profile.
 */
namespace Brelta.Client;

public sealed class ShopPopupLogo() : ShopPopup(CosmeticItemKind.logos)
{
    public void ShowLogo(ShopCosmeticItem? cell, CosmeticItemData item, ItemStatus status) => Show(cell, item, status);

    protected override void ShowPicture(CosmeticConfig? config) => TryOn(config);
}
