/*
 * Carries a press on an option through the check, the server call, the reply and the lowering of
 * each floor. The methods share buildInProgress, which blocks a second build, greys the options
 * and ties the reward bar to the floors shown so far. Build sets it before its first await and
 * clears it after a success as after a failure, in both cases before the options are redrawn,
 * since they read it.
 */
namespace Brelta.Client;

// From a press on an option to the last floor in its place.
public sealed partial class BuildingGamePopup
{
    const double BarStep = 0.385, RestAfterFloor = 0.09;

    bool buildInProgress;

    /// <summary>
    /// Up to the deadline the options are offered even to a player without Tessik. After it they
    /// stay only while the Tessik left pays for the cheapest one.
    /// </summary>
    bool OffersFloors => !buildingInfo.IsGone && (!IsDeadlinePassed || buildingInfo.CanPayForFloor);

    bool CanBuild => !buildInProgress && OffersFloors && !buildingInfo.IsTowerCompleted;

    void RefreshOptions()
    {
        foreach (var view in floorOptionViews)
        {
            var option = buildingInfo.GetFloorOptionFor(view.OptionKind);
            // With 18 of 20 floors built, an option that grants 3 shows 2. A full tower still
            // shows 1, so the picture doesn't vanish.
            var floors = Math.Min(option.GetFloorsGranted(), Math.Max(1, buildingInfo.TowerHeight - buildingInfo.built_floor_count));
            view.SetData(option, floors, CanBuild && buildingInfo.tessik_inventory >= option.tessik_cost, OnFloorOptionSelected);
        }
    }

    void OnFloorOptionSelected(BuildingFloorOptionData option)
    {
        // Checked again because grey options can be pressed too, and the state may have changed
        // since they were drawn.
        if (!CanBuild)
            return;
        if (!Data.IsEnough(buildingInfo.tessik_inventory, option.tessik_cost))
            Toast.Error("building.not_enough_dravo");
        else
            Run(() => ServerChange.Do(this, () => Build(option.GetResolvedKey())));
    }

    async Task Build(string optionKey)
    {
        buildInProgress = true;
        RefreshOptions();
        var result = await Await(Data.BuildBuildingFloor(buildingInfo.building_id ?? "", optionKey));
        if (result is not { Success: true, Data: { } reply })
        {
            // Without data both sides are null and the comparison is false, which leads to the
            // general message.
            Toast.Error(result.Data?.haveTessik < result.Data?.needTessik ? "building.not_enough_dravo" : "building.couldn_t_build_floor");
            // It may stand and be paid for all the same, so no other is built before that is known.
            await TakeFreshRow();
            buildInProgress = false;
            ShowEverything();
            return;
        }

        // The store may hold a newer row than this one by now.
        buildingInfo.ApplyBuild(reply, optionKey);
        Data.ApplyBuildingMinigameSnapshot(buildingInfo);

        // An invitation can lead from here into a match, whose gain is measured from this count.
        Data.SetBuildingTessikInventoryLastSeen(reply.tessik_inventory);
        // Starts from the floors on screen: with 4 shown and 7 built, the indexes 4, 5 and 6 are
        // lowered.
        await AnimateFloorsRangeAsync(displayedBuiltFloorCount, Math.Min(buildingInfo.built_floor_count, tower.TotalFloors));
        tessikHolder.AnimateTo(buildingInfo.tessik_inventory);
        RefreshRewardBar();
        AnalyticsManager.Instance?.LogMinigameProgress(SideGame.Building.Word, "build_floor", buildingInfo.built_floor_count);
        if (buildingInfo.IsTowerCompleted)
            AnalyticsManager.Instance?.LogMinigameComplete(SideGame.Building.Word, buildingInfo.TowerHeight);
        // Cleared before the refresh, or the options would stay grey. The currency fetch below
        // then doesn't hold up the next build.
        buildInProgress = false;
        RefreshOptionsAndChest();
        ServiceLocator.Get<CurrencyUIHolder>().UpdateCurrency(await Data.GetThisPlayerData(forceFetch: true, showLoading: false));
    }

    async Task AnimateFloorsRangeAsync(int from, int to)
    {
        AnimateRewardBarFillForBuiltFloors(from, duration: 0);
        for (var index = from; index < to; index++)
        {
            // Indexes count from 0 and reward floors from 1, so index 4 is asked about as floor 5.
            await tower.AnimateFloorDeliveryAsync(index, buildingInfo.KindOfFloor(index), buildingInfo.IsRewardFloor(index + 1));
            RefreshFloorCounter(index + 1, animate: true);
            AnimateRewardBarFillForBuiltFloors(index + 1, BarStep);
            await Seconds(RestAfterFloor);
        }
    }

    void AnimateRewardBarFillForBuiltFloors(int builtFloorCount, double duration) =>
        rewardBarView.AnimateFillTo(buildingInfo.GetRewardBarFillPercent(builtFloorCount), duration);
}
