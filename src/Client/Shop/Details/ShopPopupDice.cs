/*
 * Shows dice that grow from nothing to full size whenever an item is drawn.
 */
namespace Brelta.Client;

public sealed class ShopPopupDice() : ShopPopup(CosmeticItemKind.dices)
{
    const double ShowDiceDuration = 0.5;

    public void ShowDice(ShopCosmeticItem? cell, CosmeticItemData item, ItemStatus status) => Show(cell, item, status);

    protected override void ShowPicture(CosmeticConfig? config)
    {
        base.ShowPicture(config);
        // Starts from zero, or ScaleTo would have nothing to grow.
        showcase.Face.Scale = default;
        showcase.Face.ScaleTo(1, ShowDiceDuration);
    }
}
