namespace Brelta.Client;

/// <summary>The picture of one reward, wherever it is shown. A cosmetic's comes from the catalog, and so may come a moment later.</summary>
public sealed class RewardPicture : Stack
{
    int fills;

    public RewardPicture(float? size = null) => (Width, Height) = (size, size);

    /// <summary>What the cosmetic that it shows is called, once the catalog has found it; null while the shop's list is missing.</summary>
    public string? ItemName { get; private set; }

    public void Show(Picture picture) => Put(new Image { Picture = picture });

    /// <param name="asHeap">Three of them, one on top of the other two.</param>
    public void Show(string picture, bool asHeap = false)
    {
        Image At(float x, float y) => new(picture) { Place = new Place(new Extent(x, 0, x + 0.62f, 0), new Extent(y, 0, y + 0.62f, 0)) };
        Put(asHeap ? new Node { Children = [At(0.19f, 0), At(0, 0.38f), At(0.38f, 0.38f)] } : new Image(picture));
    }

    /// <summary>Gives the reward's name. Ends quietly when the picture is gone or shows something else by then.</summary>
    public async Task<string> Show(AllData data, RewardItem kind, int value, bool showLoading = true)
    {
        Show(kind.Picture(value));
        if (kind.Catalog() is not { } catalog)
            return kind.Title(value);

        var fill = fills;
        var item = await Await(data.GetSingleItem(catalog, value, showLoading, applyForeignRemap: true));
        if (fill != fills)
            throw new OperationCanceledException();
        if (kind != RewardItem.TextSticker && item?.config?.ShopFace is { } face)
            Show(face);
        ItemName = item is { IsNamed: true } ? item.LocalizedName : null;
        return kind.Title(value, ItemName);
    }

    void Put(Node look)
    {
        fills++;
        ItemName = null;
        DestroyChildren();
        Add(look);
    }
}
