namespace Brelta.Client;

// The Tessik of the Building game.
public sealed partial class AllData
{
    public int GetBuildingTessikInventoryLastSeen() => loader.GetBuildingTessikInventoryLastSeen();

    public void SetBuildingTessikInventoryLastSeen(int tessikInventory) => loader.SetBuildingTessikInventoryLastSeen(tessikInventory);

    // AWAITS side-games: the exact choice among several rows.
    public BuildingMinigameData? GetPrimaryBuildingMinigameForHomeTessik() => QueueRowOf(cachedBuildingMinigames);

    public (int Inventory, bool Finished) GetBuildingTessikInventoryForHomeBadge() =>
        GetPrimaryBuildingMinigameForHomeTessik() is { } row ? (Math.Max(0, row.tessik_inventory), row.is_finished) : (0, true);

    void ApplyBuildingMinigamesPayload(List<BuildingMinigameData> rows) => (cachedBuildingMinigames, HaveActiveBuilding) = (rows, rows.Any(ShouldShowOnHome));

    // AWAITS side-games: the new total reaches the row, and the gain pendingBuildingTessikGrantCount.
    partial void ApplyEndGameBuildingRewards(GameRewards rewards);
}
