namespace Brelta.Client;

// The Tessik of the Building game, and the calls that bring and spend it.
public sealed partial class AllData
{
    const string PrefsKeyBuildingRemainingDrava = "Challenges_BuildingRemainingDrava";

    List<BuildingMinigameData>? cachedBuildingMinigames;

    public IReadOnlyList<BuildingMinigameData> BuildingMinigameRowsForUi => cachedBuildingMinigames ?? [];

    /// <summary>The game has something to show on the home screen.</summary>
    public bool HaveActiveBuilding { get; private set; }

    /// <summary>The money of the match that the winner is paid for. Reported with the result.</summary>
    [Spare]
    public int MatchAddingTessik { get; set => field = Math.Max(0, value); }

    public void AddMatchAddingTessik(int delta) => MatchAddingTessik += Math.Max(0, delta);

    public void ResetMatchAddingTessik() => MatchAddingTessik = 0;

    public int GetBuildingTessikInventoryLastSeen() => loader.GetBuildingTessikInventoryLastSeen();

    public void SetBuildingTessikInventoryLastSeen(int tessikInventory) => loader.SetBuildingTessikInventoryLastSeen(tessikInventory);

    public BuildingMinigameData? GetPrimaryBuildingMinigameForHomeTessik() =>
        Joined(cachedBuildingMinigames) ?? cachedBuildingMinigames?.Find(row => row?.tessik_inventory > 0) ?? cachedBuildingMinigames?.Find(row => row is not null);

    public (int Inventory, bool Finished) GetBuildingTessikInventoryForHomeBadge() =>
        GetPrimaryBuildingMinigameForHomeTessik() is { } row ? (Math.Max(0, row.tessik_inventory), row.is_finished) : (0, true);

    /// <summary>Takes the place of the cached row of the same round, where there is one.</summary>
    public void ApplyBuildingMinigameSnapshot(BuildingMinigameData data)
    {
        if (cachedBuildingMinigames?.FindIndex(row => row is not null && row.building_id == data.building_id) is >= 0 and { } index)
            cachedBuildingMinigames[index] = data;
    }

    public async Task<ServerResult<BuildingBuildFloorResponse>> BuildBuildingFloor(string buildingMinigameId, string optionKey)
    {
        var result = await handler.BuildBuildingFloor(buildingMinigameId, optionKey);
        if (Accepted(result) is { } reply && cachedBuildingMinigames is not null)
        {
            RowOf(cachedBuildingMinigames, buildingMinigameId)?.ApplyBuild(reply, optionKey);
            // Nobody waits for it: a count of Tessik that is told late would hide what was done meanwhile.
            RereadPlayer();
        }

        return result;
    }

    public Task<ServerResult<BuildingChestStatusResponse>> GetBuildingChestStatusAsync() => handler.GetBuildingChestStatus();

    /// <summary>The new count is for the screen to write into its row.</summary>
    public async Task<ServerResult<BuildingChestOpenResponse>> OpenBuildingChestAsync()
    {
        var result = await handler.OpenBuildingChest();
        if (Accepted(result) is not null)
            RereadPlayer();
        return result;
    }

    public void ApplyBuildingMinigamesPayload(List<BuildingMinigameData>? rows)
    {
        cachedBuildingMinigames = rows ?? [];
        HaveActiveBuilding = rows?.Exists(ShouldShowBuildingOnHome) == true;
    }

    public void ApplyEndGameBuildingRewards(GameRewards rewards)
    {
        var total = rewards.building_remaining_drava;
        var seen = GetBuildingTessikInventoryLastSeen();
        if (total < 0)
            return;

        // A record tells the total, so a later one already holds what an earlier one brought.
        if (seen >= 0)
            AnnounceTessikAtHome(Math.Max(0, total - seen));
        Joined(cachedBuildingMinigames)?.tessik_inventory = total;
        Loader.Remember(PrefsKeyBuildingRemainingDrava, total);
    }
}
