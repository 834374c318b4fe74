/*
 * Draws one item as a tile and opens its ShopPopup on a press. Load finds the item, shows its look
 * and sets the press handler. Ownership comes apart from that through ShowOwned, which sets tick
 * and colour together.
 */
namespace Brelta.Client;

/// <summary>One of a collection's four items: grey until it is owned, then ticked.</summary>
public sealed class CosmeticEntry : Pressable
{
    const float Side = 170;

    readonly Showcase showcase = new(margin: 12);
    readonly Node tick = new Tick { Floats = true, Place = Place.TopEnd(52, 52, -12, -12) };

    public CosmeticEntry(CosmeticItemKind kind, int id)
    {
        Kind = kind;
        Id = id;
        Width = Side;
        Height = Side;
        showcase.Face.Place = Place.Fill(14);
        Add(showcase, tick);
    }

    public CosmeticItemKind Kind { get; }

    public int Id { get; }

    public Image Picture => showcase.Face;

    /// <summary>
    /// The tick itself is the record of ownership; there is no other field to keep in step.
    /// </summary>
    public bool IsOwned => tick.Active;

    /// <summary>
    /// Can be set on its own to change the colour without touching the tick, and so without
    /// changing IsOwned.
    /// </summary>
    public bool IsInColor { get => !showcase.Grey; set => showcase.Grey = !value; }

    public void ShowOwned(bool isOwned) => (tick.Active, IsInColor) = (isOwned, isOwned);

    /// <summary>Shows the item, and lets a press open its details.</summary>
    public async Task Load(AllData allData)
    {
        // An item that is not found leaves the tile without a picture and without a press handler.
        if (await Find(allData, showLoading: false) is not { } item)
            return;
        showcase.Show(item.config);
        // The handler keeps the item it fetches, so later presses start from the fuller one; if
        // the fetch finds nothing, the look alone is opened.
        PressedAsync = async () =>
        {
            // The shop's list may be there by now.
            if (item.isLookAlone)
                item = await Find(allData, showLoading: true) ?? item;
            await ShopPopup.Open(Kind, item, await ResolveItemStatusAsync(allData, item));
        };
    }

    Task<CosmeticItemData?> Find(AllData allData, bool showLoading) => Await(allData.GetSingleItem(Kind, Id, showLoading, applyForeignRemap: false));

    async Task<ItemStatus> ResolveItemStatusAsync(AllData allData, CosmeticItemData item)
    {
        // With Empty the avatar popup offers no buy, equip or how-to-get button, so it serves as a
        // preview.
        if (Kind == CosmeticItemKind.avatars)
            return ItemStatus.Empty;
        var player = await Await(allData.GetThisPlayerData());
        var inventory = await Await(allData.GetInventory());
        // A missing inventory counts as owning nothing, a missing player as wearing nothing.
        return ItemStatuses.Of(item, inventory?.Of(Kind) ?? [], player?.Equipped(Kind) ?? CosmeticKinds.NothingEquipped);
    }
}
