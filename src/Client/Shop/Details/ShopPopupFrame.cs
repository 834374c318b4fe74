/*
 * Shows a frame in the showcase and, through TryOn, on the player's own profile.
 */
namespace Brelta.Client;

public sealed class ShopPopupFrame() : ShopPopup(CosmeticItemKind.frames)
{
    public void ShowFrame(ShopCosmeticItem? cell, CosmeticItemData item, ItemStatus status) => Show(cell, item, status);

    protected override void ShowPicture(CosmeticConfig? config) => TryOn(config);
}
