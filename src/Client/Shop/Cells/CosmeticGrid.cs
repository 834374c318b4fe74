/*
 * Holds the cells of one kind in a scrolling grid, where Clear empties it and returns to the top,
 * AddCell appends, and MoveToTargetId looks up a cell by product id.
 */
namespace Brelta.Client;

/// <summary>The cells of one kind of cosmetic.</summary>
public sealed class CosmeticGrid : ScrollView
{
    readonly Grid grid = new() { Gap = 20 };

    public CosmeticGrid() => Add(grid);

    public IEnumerable<ShopCosmeticItem> Items => grid.Children.OfType<ShopCosmeticItem>();

    public void Clear()
    {
        grid.DestroyChildren();
        JumpTo(0);
    }

    public ShopCosmeticItem AddCell(CosmeticItemKind kind, CosmeticItemData item, ItemStatus status)
    {
        // Set again with each cell, so the kind added last decides the columns for the whole grid.
        grid.Columns = kind is CosmeticItemKind.boards or CosmeticItemKind.banners or CosmeticItemKind.image_sticker_packs ? 2 : 3;
        return grid.Add(new ShopCosmeticItem(kind, item, status));
    }

    public void MoveToTargetId(int id, double seconds)
    {
        // An id that has no cell here leaves the scroll position as it was.
        if (Items.FirstOrDefault(cell => cell.productId == id) is { } target)
            BringToMiddle(target, seconds);
    }
}
