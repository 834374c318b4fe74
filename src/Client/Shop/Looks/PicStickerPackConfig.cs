namespace Brelta.Client;

/// <param name="cover">The name of the picture that stands for the pack.</param>
public sealed record PicStickerPackConfig(int ID, string packName, string cover, PicStickerConfig[] spriteList) : CosmeticConfig(ID)
{
    public override string name => $"PicStickerPack{ID}";

    public override Picture face => Named(cover);
}

/// <param name="id">Its number among all picture stickers.</param>
/// <param name="sprite">The name of its picture.</param>
public sealed record PicStickerConfig(int id, string sprite);
