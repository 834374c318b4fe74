namespace Brelta.Client;

/// <summary>Stands for an older pack of picture stickers: with its face, or with its first sticker where it has none.</summary>
[Spare]
public sealed class ImageStickerUI : Stack
{
    readonly Image icon = new();

    public ImageStickerUI() => Add(icon);

    public OldPicStickerPackConfig? Pack { get; private set; }

    public void UpdateUI(OldPicStickerPackConfig pack)
    {
        Pack = pack;
        icon.Picture = pack.face ?? (pack.spriteList is [var first, ..] ? Host.Content.Picture(first.sprite) : null);
    }
}
