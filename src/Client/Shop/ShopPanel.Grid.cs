/*
 * UpdateItems clears the grid, locks the tabs and runs InstantiateShopItems, which waits for
 * player, inventory and records and then adds the cells with short pauses. A second build can
 * start during those waits, so each takes a number from builds, and one that no longer has the
 * newest number gives up.
 */
namespace Brelta.Client;

// Fills the grid with the goods of the tab that is shown.
public sealed partial class ShopPanel
{
    const int CellsArrivingInThrees = 9;
    const double PauseBetweenThrees = 0.05;
    const double GlideSeconds = 0.4;

    readonly CosmeticGrid shopItemContent = new() { Grow = 1, Padding = new Edges(30, 12, 30, 60) };

    /// <summary>Counts the builds. One that a newer one has overtaken stops.</summary>
    int builds;

    /// <summary>
    /// The setter switches both locks along with the value, so they can't drift apart.
    /// </summary>
    public bool IsBuilding { get; private set { field = locks[0].Active = locks[1].Active = value; } }

    /// <param name="onComplete">Runs once all cells stand.</param>
    public void UpdateItems(Action? onComplete = null) => Run(async () =>
    {
        var build = ++builds;
        shopItemContent.Clear();
        IsBuilding = true;
        try
        {
            if (await InstantiateShopItems(currentCosmeticKind, build))
                onComplete?.Invoke();
        }
        finally
        {
            // Only the newest build unlocks. If build 1 ends while builds is 2, the value stays as
            // it is; when build 2 ends it turns false, even after an exception.
            IsBuilding &= build != builds;
        }
    });

    public void MoveToTargetId(int id) => shopItemContent.MoveToTargetId(id, GlideSeconds);

    async Task<bool> InstantiateShopItems(CosmeticItemKind kind, int build)
    {
        // Lets the fetch begun by OnOpen end first, since thisPlayer is read next.
        await Await(opening ?? Task.CompletedTask);
        if (await Await(allData.GetInventory()) is not { } inventory || allData.thisPlayer is not { } player)
        {
            ErrorPopup_Connection.ShowConnectionErrorAndRetry();
            return false;
        }

        var records = await Await(allData.GetCosmeticItems(kind));
        // All packs that one owns are in use.
        var equippedId = kind.IsStickerPack() ? CosmeticKinds.NothingEquipped : await Await(allData.ResolveForeignSafeCosmeticIdAsync(kind, player.Equipped(kind)));
        // An empty list alone is no error; it is reported only if allData has no entry for the
        // kind either.
        if (records.Count == 0 && !allData.cosmeticItems.ContainsKey(kind))
            Toast.Error("common.connection_error_please_try_again");
        foreach (var (index, record) in records.Where(record => IsListed(kind, record)).Index())
        {
            // Checked before each cell, as a newer build may have cleared the grid during the
            // pause below.
            if (build != builds)
                return false;
            var cell = shopItemContent.AddCell(kind, record, ItemStatuses.Of(record, inventory.Of(kind), equippedId));
            if (index >= CellsArrivingInThrees)
                continue;
            cell.Scale = new(0.85f);
            _ = cell.ScaleTo(1, 0.2, Ease.OutBack);
            // Pauses after the cells 2, 5 and 8, about 0.15 seconds in all; from index 9 on they
            // come without a pause. The index counts listed records only.
            if (index % 3 == 2)
                await Seconds(PauseBetweenThrees);
        }

        // False if overtaken during the last pause, so that onComplete doesn't run on another
        // build's grid.
        return build == builds;
    }

    static bool IsListed(CosmeticItemKind kind, CosmeticItemData record)
    {
        if (!record.seen || !record.IsShownForCurrentRegion(kind))
            return false;
        if (record.config is null)
            Log.Warning(nameof(ShopPanel), $"ShopPanel: skipping {kind} id={record.id} — config not loaded.");
        return record.config is not null;
    }
}
