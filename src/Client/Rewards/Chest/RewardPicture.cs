namespace Brelta.Client;

/// <summary>The picture of one reward, wherever it is shown. A cosmetic's comes from the catalog, and so may come a moment later.</summary>
public sealed class RewardPicture : Stack
{
    int fills;

    public RewardPicture(float? size = null) => (Width, Height) = (size, size);

    public void Show(Picture picture) => Put(new Image { Picture = picture });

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
        return kind.Title(value, item?.LocalizedName);
    }

    void Put(Node look)
    {
        fills++;
        DestroyChildren();
        Add(look);
    }
}
