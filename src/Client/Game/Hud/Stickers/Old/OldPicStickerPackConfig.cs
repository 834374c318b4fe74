namespace Brelta.Client;

/// <summary>A pack of picture stickers as it was described before the shop sold them.</summary>
[Spare]
public sealed class OldPicStickerPackConfig : OldItemConfig
{
    public Picture? face;
    public List<PicStickerConfig> spriteList = [];

    readonly Dictionary<int, PicStickerConfig> stickers = [];

    /// <summary>To be called once the list is complete.</summary>
    public void Init()
    {
        stickers.Clear();
        foreach (var sticker in spriteList)
            stickers[sticker.id] = sticker;
    }

    public PicStickerConfig? GetSticker(int id) => stickers.GetValueOrDefault(id);
}
