/*
 * Shows an avatar in the showcase and, through TryOn, on the player's own profile.
 */
namespace Brelta.Client;

public sealed class ShopPopupAvatar() : ShopPopup(CosmeticItemKind.avatars)
{
    public void ShowDefault(ShopCosmeticItem? cell, CosmeticItemData item, ItemStatus status) => Show(cell, item, status);

    protected override void ShowPicture(CosmeticConfig? config) => TryOn(config);
}
