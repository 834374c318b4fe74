namespace Brelta.Client;

public sealed class ShopPopupAvatar() : ShopPopup(CosmeticItemKind.avatars)
{
    protected override void ShowPicture(CosmeticConfig? config) => TryOn(config);
}
