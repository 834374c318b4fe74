namespace Brelta.Client;

/// <param name="face">The picture that stands for the pack.</param>
public sealed record PicStickerPackConfig(int ID, string face, PicStickerConfig[] spriteList);

/// <param name="id">Its number among all picture stickers.</param>
/// <param name="sprite">The name of its picture.</param>
public sealed record PicStickerConfig(int id, string sprite);
