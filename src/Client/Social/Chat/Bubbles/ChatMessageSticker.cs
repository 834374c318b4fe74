/*
 * Shows a sticker without paper where other messages have their text. The text it is sent is a
 * reference, which StickerData.Read splits into a pack and a sticker; Show then loads the pack and
 * looks up the picture.
 */
namespace Brelta.Client;

/// <summary>A picture in the place of words.</summary>
public sealed class ChatMessageSticker : ChatMessage
{
    readonly Image sticker = new() { Width = 220, Height = 220 };

    public ChatMessageSticker(bool isOwn) : base(isOwn)
    {
        LightenLabels();
        contentHolder.Paper = null;
        contentHolder.Across = Align.Center;
        chatText.Active = false;
        // Takes the position of the hidden text, between the name row and the time.
        contentHolder.Insert(chatText.SiblingIndex, sticker);
    }

    public override void SendMessage(string text, string? name, PlayerInfo? info, GamePlayerInfo? seat)
    {
        ShowName(name);
        OfferOptions(Record?.SenderId, text);
        // Text that cannot be read as a sticker starts no loading.
        if (StickerData.Read(text) is { } data)
            Run(() => Show(data));
    }

    async Task Show(StickerData data)
    {
        var pack = await Await(ServiceLocator.Get<AllData>().GetSingleConfig<PicStickerPackConfig>(CosmeticItemKind.image_sticker_packs, data.Item1));
        // An unknown pack or a sticker missing from it leaves the picture as it was.
        if (pack?.spriteList.FirstOrDefault(candidate => candidate.id == data.Item2) is { } found)
            sticker.Picture = Host.Content.Picture(found.sprite);
    }
}
