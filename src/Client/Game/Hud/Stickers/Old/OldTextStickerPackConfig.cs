namespace Brelta.Client;

/// <summary>A pack of text stickers as it was described before the shop sold them.</summary>
[Spare]
public sealed class OldTextStickerPackConfig : OldItemConfig
{
    public Picture? face;
    public List<string> stringList = [];
}
