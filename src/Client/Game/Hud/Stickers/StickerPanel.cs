/*
 * Fills a row of pack titles and, below it, a grid with the stickers of the chosen pack.
 * OpenForPlayer sets the seat and opens the panel; opening or changing the tab runs
 * CreateStickerTitlesAsync, which waits for the visible packs and then adds a title for each.
 * Pressing an owned title fills the grid, pressing a locked one offers the pack for sale, and
 * pressing a sticker sends it and closes the panel.
 */
namespace Brelta.Client;

/// <summary>Where the player chooses a sticker to show to the table: first the pack, then one of its stickers.</summary>
public sealed partial class StickerPanel : GameUIPopup
{
    readonly Segments tabs = new("game.sticker_texts", "game.sticker_pictures");
    readonly Row titleContainers = new() { Gap = 16 };
    readonly Grid stickersContainers = new() { Gap = 16 };
    /// <summary>
    /// Must be set before the panel opens, because Config reads through it without a null check.
    /// </summary>
    Player? player;

    /// <summary>Counts the fills. One that was overtaken by a newer one, of whichever tab, leaves the packs alone.</summary>
    int titlesGeneration;

    public enum StickerType { None = 0, Text = 1, Pic = 2 }

    public StickerPanel()
    {
        var sheet = new Sheet("game.stickers", Look.Of(TileColor.Purple), "cool")
        {
            Width = 960,
            Children =
            [
                tabs,
                new ScrollView { Sideways = true, Height = 148, Padding = new Edges(8, 12), Children = [titleContainers] },
                new ScrollView { Height = 400, Padding = 8, Children = [stickersContainers] },
            ],
        };
        // Text stickers speak Persian.
        tabs.Active = !LocalizationManager.IsForeign;
        tabs.Changed = tab => Run(tab == 0 ? ShowTextTabAsync : ShowPicTabAsync);
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    static AllData Data => ServiceLocator.Get<AllData>();

    GamePlayerInfo Config => player!.config;

    /// <param name="player">The seat that sends.</param>
    public static void OpenForPlayer(Player player)
    {
        if (GameUICache.GetOrLoadSync<StickerPanel>() is not { } panel)
            return;
        panel.player = player;
        panel.Open();
    }

    public override void Open()
    {
        // Read before the base call, so that it tells the state before this opening. A panel that
        // was already open keeps its contents.
        var isOpenAlready = IsOpen;
        base.Open();
        if (!isOpenAlready)
            Run(LocalizationManager.IsForeign ? ShowPicTabAsync : ShowTextTabAsync);
    }

    Task ShowTextTabAsync() => CreateStickerTitlesAsync(StickerType.Text);

    Task ShowPicTabAsync() => CreateStickerTitlesAsync(StickerType.Pic);

    async Task CreateStickerTitlesAsync(StickerType type)
    {
        tabs.Selected = type == StickerType.Text ? 0 : 1;
        titleContainers.DestroyChildren();
        stickersContainers.DestroyChildren();
        // If the text tab takes 1 and the picture tab takes 2 while the first still waits, the
        // text fill finds 1 against 2 and stops before adding titles to the wrong tab.
        var generation = ++titlesGeneration;
        var owned = type == StickerType.Text ? Config.ownedTextStickerPackIds : Config.ownedPicStickerPackIds;
        var visible = await (type == StickerType.Text ? Data.GetVisibleTextStickerPackIds(owned) : Data.GetVisiblePicStickerPackIds(owned));
        if (generation != titlesGeneration)
            return;
        foreach (var pack in PacksOf(type).Where(pack => visible.Contains(pack.Id)))
        {
            var isOwned = owned.Contains(pack.Id);
            var title = new StickerTitle(pack.Face, isOwned);
            title.Pressed = isOwned ? () => CreateStickers(title, pack) : () => Run(() => OpenBuyStickerPopup(type, pack));
            titleContainers.Add(title);
            // The count is 1 just after the first title is added, so only the first visible pack
            // can open by itself. If that one is locked, the grid stays empty until a title is
            // pressed.
            if (isOwned && titleContainers.Children.Count == 1)
                CreateStickers(title, pack);
        }
    }

    void CreateStickers(StickerTitle chosen, Pack pack)
    {
        foreach (var title in titleContainers.Children.OfType<StickerTitle>())
            title.Selected = title == chosen;
        stickersContainers.DestroyChildren();
        stickersContainers.Columns = pack.Columns;
        foreach (var sticker in pack.Stickers())
            stickersContainers.Add(sticker);
    }

    void SendSticker(int stickerId, StickerType type)
    {
        player.Live()?.SendSticker(stickerId, type);
        Close();
    }
}
