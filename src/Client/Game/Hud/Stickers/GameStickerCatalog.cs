namespace Brelta.Client;

/// <summary>Turns the numbers of sticker messages back into stickers, for all packs that the seats of the match know.</summary>
public sealed class GameStickerCatalog
{
    readonly Dictionary<int, PicStickerConfig> pictures = [];
    readonly Dictionary<int, TextStickerConfig> texts = [];

    public static GameStickerCatalog Instance => Host.Current.Own<GameStickerCatalog>();

    public void RegisterPlayerPacks(IEnumerable<PicStickerPackConfig> picturePacks, IEnumerable<TextStickerPackConfig> textPacks)
    {
        foreach (var sticker in picturePacks.SelectMany(pack => pack.spriteList))
            pictures[sticker.id] = sticker;
        foreach (var sticker in textPacks.SelectMany(pack => pack.stickerList))
            texts[sticker.id] = sticker;
    }

    public PicStickerConfig? GetPicStickerById(int id) => pictures.GetValueOrDefault(id);

    public TextStickerConfig? GetTextStickerById(int id) => texts.GetValueOrDefault(id);

    public void Clear()
    {
        pictures.Clear();
        texts.Clear();
    }
}
