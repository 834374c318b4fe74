namespace Brelta.Client;

/// <summary>Players abroad neither see nor send text stickers, so these speak Persian only.</summary>
public sealed record TextStickerPackConfig(int ID, string packName, TextStickerConfig[] stickerList) : CosmeticConfig(ID)
{
    public override string name => $"TextStickerPack{ID}";

    public override Picture face => Named("speech");
}

/// <param name="id">Its number among all text stickers.</param>
public sealed record TextStickerConfig(int id, string text);
