/*
 * Shows the sticker packs as tabs above a grid, and sends the pressed sticker through the chat
 * that owns it. SlideIn brings up the tray and runs Initialize until a load has found packs; that
 * builds the tabs and opens the pack with the lowest id. Choosing an owned pack fills the grid,
 * while a locked one leads to the shop, whose callback has RefreshPack look at the inventory
 * again. Closing only hides the popup, so tabs and grid are still there at the next opening.
 */
namespace Brelta.Client;

/// <summary>Slides up from the foot of a chat and offers the stickers. It lives inside its chat; the coordinator does not know it.</summary>
public sealed class ChatStickerPopup : Popup
{
    const float ChatPopupStartPoint = 1070;
    const double SlideSeconds = 1;

    readonly AllData allData = ServiceLocator.Get<AllData>();
    readonly ChatPopup chatPopup;
    readonly Row toggles = new() { Gap = 20, Padding = 16 };
    readonly Grid stickersParent = new() { Columns = 4, Gap = 16 };
    readonly Card tray;
    /// <summary>
    /// Set at the end of Initialize, and only if there were packs; after an empty answer the next
    /// SlideIn asks again.
    /// </summary>
    bool loaded;

    public ChatStickerPopup(ChatPopup chatPopup)
    {
        this.chatPopup = chatPopup;
        Active = false;
        closeButton = new IconButton("icon-chevron-down", Tone.Grey, 96);
        var tabs = new Row { Gap = 16, Children = [new ScrollView { Sideways = true, Grow = 1, Height = 168, Children = [toggles] }, closeButton] };
        // The bottom padding contains the same 2 * SheetRadius by which Place shifts the tray, so
        // the two must change together; the other 16 are the margin that remains.
        tray = new Card(new Column { Gap = 12, Children = [tabs, new ScrollView { Grow = 1, Children = [stickersParent] }] })
        {
            Body = new Brush(Look.Cream, Look.DeepCream),
            Radius = Look.SheetRadius,
            Padding = new Edges(32, 20, 32, 2 * Look.SheetRadius + 16),
            Place = Place.Bottom(800, y: -2 * Look.SheetRadius),
        };
        Add(new Node { Pressed = ClosePopup }, tray);
    }

    public void SlideIn()
    {
        // ClosePopup doesn't stop the slide. Reopened within SlideSeconds, the tray would still be
        // moved by the old tween, so that one ends before the new start is set.
        Host.Tweens.Kill(tray);
        Active = true;
        tray.Offset = new(0, ChatPopupStartPoint);
        tray.MoveTo(default, SlideSeconds, Ease.OutCubic);
        if (!loaded)
            Run(Initialize);
    }

    public override void ClosePopup() => Active = false;

    async Task Initialize()
    {
        // Both answers are awaited before the old tabs go. If the popup is closed and reopened
        // during a load, a second run starts, and it replaces the tabs of the first instead of
        // adding to them.
        var packs = await Await(allData.GetAllPicStickers());
        var owned = await OwnedPacks();
        toggles.DestroyChildren();
        foreach (var pack in packs.OrderBy(pack => pack.ID))
        {
            var tab = toggles.Add(new ChatStickerPopupToggle(pack));
            tab.SetLocked(!owned.Contains(pack.ID));
            tab.PressedAsync = () => Choose(tab, pack);
        }
        // MinBy gives null for an empty list, which OpenStickers ignores.
        OpenStickers(packs.MinBy(pack => pack.ID));
        loaded = packs.Count > 0;
    }

    /// <summary>
    /// A missing inventory or pack list counts as owning nothing, so every tab is locked.
    /// </summary>
    async Task<ICollection<int>> OwnedPacks() => (await Await(allData.GetInventory()))?.image_sticker_packs ?? [];

    async Task Choose(ChatStickerPopupToggle tab, PicStickerPackConfig pack)
    {
        if (!tab.IsLocked)
            OpenStickers(pack);
        else
            await OpenBuyStickerPopup(tab, pack);
    }

    /// <summary>
    /// Nothing opens when the item isn't found or there is no coordinator. The callback's argument
    /// is ignored, as RefreshPack asks the inventory itself.
    /// </summary>
    async Task OpenBuyStickerPopup(ChatStickerPopupToggle tab, PicStickerPackConfig pack)
    {
        if (await Await(allData.GetSingleItem(CosmeticItemKind.image_sticker_packs, pack.ID)) is { } item && ClientCoordinator.Instance is { } coordinator)
            (await coordinator.OpenPopup<ShopPopupPicSticker>())?.ShowPicStickerForPurchase(item, GetItemStatusFromGetFrom(item.GetFrom), _ => Run(() => RefreshPack(tab, pack)));
    }

    public static ItemStatus GetItemStatusFromGetFrom(GetItemFrom source) => ItemStatuses.UpdateStatusByDirection(source);

    /// <summary>
    /// The inventory decides: if the pack isn't in it, the tab stays locked and the grid keeps the
    /// pack it showed.
    /// </summary>
    async Task RefreshPack(ChatStickerPopupToggle tab, PicStickerPackConfig pack)
    {
        tab.SetLocked(!(await OwnedPacks()).Contains(pack.ID));
        if (!tab.IsLocked)
            OpenStickers(pack);
    }

    void OpenStickers(PicStickerPackConfig? pack)
    {
        if (pack is null)
            return;
        // The cast throws on any other kind of node, so toggles may hold nothing but these tabs.
        foreach (var tab in toggles.Children.Cast<ChatStickerPopupToggle>())
            tab.Selected = tab.PackId == pack.ID;
        ClearStickerHolder();
        foreach (var config in pack.spriteList)
            stickersParent.Add(new Sticker { Height = 220 }).Initialize(config, config.id, () => Send(pack, config));
    }

    void ClearStickerHolder() => stickersParent.DestroyChildren();

    /// <summary>
    /// OnSubmitSticker wraps the two ids in a StickerData, sends it and puts the focus back into
    /// the chat's field.
    /// </summary>
    void Send(PicStickerPackConfig pack, PicStickerConfig sticker)
    {
        ClosePopup();
        chatPopup.OnSubmitSticker(pack.ID, sticker.id);
    }
}
