/*
 * Keeps picture and text stickers in two separate tables by id, so the same number may stand in
 * both. Registering adds to what is there until Clear empties both.
 */
namespace Brelta.Client;

/// <summary>Turns the numbers of sticker messages back into stickers, for all packs that the seats of the match know.</summary>
public sealed class GameStickerCatalog
{
    readonly Dictionary<int, PicStickerConfig> picById = [];
    readonly Dictionary<int, TextStickerConfig> textById = [];

    public static GameStickerCatalog Instance => Host.Current.Own<GameStickerCatalog>();

    public void RegisterPlayerPacks(IEnumerable<PicStickerPackConfig> picturePacks, IEnumerable<TextStickerPackConfig> textPacks)
    {
        // Where an id comes twice, the later sticker replaces the earlier, so players sharing a
        // pack cause no error.
        foreach (var sticker in picturePacks.SelectMany(pack => pack.spriteList))
            picById[sticker.id] = sticker;
        foreach (var sticker in textPacks.SelectMany(pack => pack.stickerList))
            textById[sticker.id] = sticker;
    }

    /// <summary>
    /// Gives null for an id that no registered pack holds.
    /// </summary>
    public PicStickerConfig? GetPicStickerById(int id) => picById.GetValueOrDefault(id);

    public TextStickerConfig? GetTextStickerById(int id) => textById.GetValueOrDefault(id);

    public void Clear()
    {
        picById.Clear();
        textById.Clear();
    }
}
