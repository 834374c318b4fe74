namespace Brelta.Client;

/// <summary>All packs of the game. Pictures and texts are numbered apart: a sticker is named by its number and its kind.</summary>
public sealed record StickerPacks(PicStickerPackConfig[] pictures, TextStickerPackConfig[] texts);
