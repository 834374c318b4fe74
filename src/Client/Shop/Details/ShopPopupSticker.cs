/*
 * Fills a grid inside the showcase with a pack's stickers instead of one picture. Show empties the
 * grid through ClearPopup before ShowPicture adds the next pack.
 */
namespace Brelta.Client;

/// <summary>A sticker pack with all that is in it.</summary>
public abstract class ShopPopupSticker : ShopPopup
{
    readonly Grid content;

    protected ShopPopupSticker(CosmeticItemKind kind, int columns) : base(kind)
    {
        content = new Grid { Columns = columns, Gap = 20 };
        showcase.Add(new Column { Along = Align.Center, Padding = 28, Children = [content] });
    }

    protected override void ClearPopup() => content.DestroyChildren();

    protected override void ShowPicture(CosmeticConfig? config)
    {
        // A cast that fails gives an empty list, so a pack runs only the loop of its own type, and
        // a missing config adds nothing.
        foreach (var sticker in (config as PicStickerPackConfig)?.spriteList ?? [])
            content.Add(new Sticker()).Initialize(sticker, sticker.id, null);
        foreach (var phrase in (config as TextStickerPackConfig)?.stickerList ?? [])
            content.Add(new Sticker { Height = 116 }).Initialize(phrase.text, phrase.id, null);
    }
}
