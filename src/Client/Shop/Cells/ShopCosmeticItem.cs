/*
 * Adds to the plain card what a shop needs: a height that suits the kind, a status mark under the
 * name, and a rarity or a speech bubble. The constructor settles all of it from the kind, the item
 * and the status, and a press hands the same three to ShopPopup along with the cell. Status is
 * read from the mark, so it isn't kept twice.
 */
namespace Brelta.Client;

/// <summary>A cell of the shop or of an inventory. A press opens the item's details.</summary>
public sealed class ShopCosmeticItem : CosmeticItem
{
    readonly StatusMark statusMark = new();

    public ShopCosmeticItem(CosmeticItemKind kind, CosmeticItemData item, ItemStatus status)
    {
        productId = item.id;
        Height = kind switch { CosmeticItemKind.boards => 540, CosmeticItemKind.banners or CosmeticItemKind.text_sticker_packs => 340, _ => 400 };
        parts.Add(statusMark).UpdateToStatus(item, status);
        IsChosen = status == ItemStatus.Selected;
        InitializeItem(item);
        // Must follow InitializeItem, which sets the face picture that ShowNameAsFace takes away.
        if (kind == CosmeticItemKind.text_sticker_packs)
            ShowNameAsFace(item);
        if (!kind.IsStickerPack())
        {
            showcase.ShowRarity(item.Rare);
            // Index 1 is between the showcase and the title.
            parts.Insert(1, new Node { Height = 8 });
        }

        PressedAsync = () => ShopPopup.Open(kind, item, status, this);
    }

    public int productId { get; }

    public ItemStatus Status => statusMark.Status;

    /// <summary>Has the open shop build its grid anew and come back to this item.</summary>
    public void UpdatePanel()
    {
        // Scrolls by id in a callback, because a rebuilt grid holds new cells. With no shop shown,
        // nothing happens.
        if (ClientCoordinator.Shown<ShopPanel>() is { } shop)
            shop.UpdateItems(() => shop.MoveToTargetId(productId));
    }

    void ShowNameAsFace(CosmeticItemData item)
    {
        title.Active = false;
        showcase.Face.Picture = null;
        var bubble = new Sticker();
        bubble.Initialize(item.LocalizedName, item.id, null);
        bubble.Blocks = false;
        showcase.Add(new Column { Along = Align.Center, Across = Align.Center, Padding = 12, Children = [bubble] });
        parts.Gap = 14;
    }
}
