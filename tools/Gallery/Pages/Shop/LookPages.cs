/*
 * Lays the pictures of one kind of cosmetic out in a grid for comparison. Each page gives Show the
 * kind, the columns and a function that picks pictures from a config.
 */
namespace Brelta.Gallery;

/// <summary>Everything that is drawn in code, side by side.</summary>
static class LookPages
{
    /// <summary>
    /// Two pictures for each die in six columns put three dice on a row.
    /// </summary>
    [Page]
    static void DiceLooks(Device game) => Show(game, CosmeticItemKind.dices, 6, look => [look.ShopFace, ((DiceConfig)look).Side(6)]);

    [Page]
    static void FrameLooks(Device game) => Show(game, CosmeticItemKind.frames, 4, look => [look.face]);

    [Page]
    static void BannerLooks(Device game) => Show(game, CosmeticItemKind.banners, 2, look => [look.face]);

    [Page]
    static void ClanLooks(Device game) => Show(game, CosmeticItemKind.groupAvatars, 3, look => [look.face]);

    static void Show(Device game, CosmeticItemKind kind, int columns, Func<CosmeticConfig, Picture[]> pictures)
    {
        var data = game.AtHome().Get<AllData>();
        var grid = new Grid { Columns = columns, Gap = 12, Padding = 24 };
        // Tries ids 0 to 59. OfType drops the nulls of ids without a config; higher ids are not
        // shown.
        foreach (var look in Enumerable.Range(0, 60).Select(id => data.GetConfigById<CosmeticConfig>(kind, id)).OfType<CosmeticConfig>())
        {
            // Two or six columns give 480 / 4 = 120; three or four double that to 240. The 0.6
            // only counts from seven columns up.
            foreach (var picture in pictures(look))
                grid.Add(new Image { Picture = picture, Height = 480f / Math.Max(4, columns * 0.6f) * (columns is 3 or 4 ? 2 : 1) });
        }

        PopupUICanves.instance!.Add(new Background(Background.Match), grid);
    }
}
