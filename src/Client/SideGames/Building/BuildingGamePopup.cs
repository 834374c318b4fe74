namespace Brelta.Client;

/// <summary>Building: Tessik pays for floors, which a carrier lowers onto the tower. What is left can be spent after the deadline.</summary>
public sealed partial class BuildingGamePopup : SideGamePanel
{
    public readonly BuildingTower tower = new();
    public readonly BuildingTessikHolder tessikHolder = new();
    public readonly BuildingChestController chestController = new() { Place = Place.TopEnd(BuildingChestController.Side, BuildingChestController.Side) };
    public readonly BuildingRewardBarView rewardBarView = new();
    public readonly IReadOnlyList<BuildingFloorOptionView> floorOptionViews = [.. Enum.GetValues<BuildingFloorOptionKind>().Select(kind => new BuildingFloorOptionView(kind))];
    public readonly Row floorOptionsHolder = new() { Gap = 18, Active = false };
    public readonly TextPrefab floorCounter = new(fontSize: Look.Small) { Color = Color.White, Weight = Weight.Bold, Align = TextAlign.Center, MinFontSize = 22, Grow = 1 };

    BuildingMinigameData buildingInfo = new();
    int displayedBuiltFloorCount;

    public BuildingGamePopup() : base(SideGame.Building)
    {
        foreach (var view in floorOptionViews)
            floorOptionsHolder.Add(view);
        timerRoot.Timer.OnTimerFinished += OnEventTimerFinished;

        // The sky reaches to the edges of the screen, behind the header.
        content.Layer = -1;
        tower.Place = Place.Fill(-30, -180, -30, 0);
        var counters = new Plate { Padding = 10, Place = Place.TopStart(270, 160), Children = [tessikHolder, new Row { Grow = 1, Children = [floorCounter] }] };
        content.Add(new Node { Grow = 1, Children = [tower, counters, chestController] }, floorOptionsHolder, rewardBarView);
    }

    protected override MinigameData Round => buildingInfo;

    protected override bool IsBusy => buildInProgress;

    bool IsDeadlinePassed => buildingInfo.IsOverAt(PuzzlePopupUtils.UnixNow);

    public override void OnClose()
    {
        timerRoot.Timer.StopTimer();
        chestController.Cleanup();
        base.OnClose();
    }

    protected override void Show(MinigameData row)
    {
        buildingInfo = (BuildingMinigameData)row;
        chestController.Initialize(OnChestOpened, onAnswerLost: () => Run(CatchUp));
        ShowEverything();
        if (IsDeadlinePassed)
            timerRoot.Active = false;
        else
            SetupEventTimer(buildingInfo);
    }

    void ShowEverything()
    {
        tessikHolder.SetAmount(buildingInfo.tessik_inventory);
        ShowWhatIsLeft();

        // Only now is it known how much room the others leave to the tower.
        tower.RebuildTower(buildingInfo);
        RefreshFloorCounter(buildingInfo.built_floor_count, animate: false);
    }

    void RefreshFloorCounter(int builtCount, bool animate)
    {
        var shown = Math.Clamp(builtCount, 0, tower.TotalFloors);
        floorCounter.SetText(LocalizationManager.GetFormatted("building.floor", shown, tower.TotalFloors));
        if (animate && shown != displayedBuiltFloorCount)
            floorCounter.DoShake(0.35f);
        displayedBuiltFloorCount = shown;
    }

    /// <summary>The bar isn't ahead of the floors that are still being lowered.</summary>
    void RefreshRewardBar() =>
        rewardBarView.SetData(buildingInfo, buildInProgress ? displayedBuiltFloorCount : buildingInfo.built_floor_count, OnSafepointClaimed, showWithAnimation: false);

    protected override void ShowWhatIsLeft()
    {
        RefreshRewardBar();
        RefreshOptionsAndChest();
    }

    void RefreshOptionsAndChest()
    {
        RefreshOptions();
        RefreshFloorOptionsVisibility();
    }

    void RefreshFloorOptionsVisibility()
    {
        floorOptionsHolder.Active = OffersFloors;
        chestController.SetEventActive(!IsDeadlinePassed && !buildingInfo.IsTowerCompleted);
    }

    void OnSafepointClaimed(ServerResult<BuildingClaimSafepointResponse> result, string safepointKey)
    {
        if (result is not { Success: true, Data: { } claim })
        {
            // It may have been booked all the same, and its button would then be refused for ever.
            Run(CatchUp);
            return;
        }

        // More may have been built while the reward was being collected.
        buildingInfo.built_floor_count = Math.Max(buildingInfo.built_floor_count, claim.built_floor_count);
        buildingInfo.claimed_safepoints = claim.claimed_safepoints ?? buildingInfo.claimed_safepoints;
        Data.ApplyBuildingMinigameSnapshot(buildingInfo);
        ShowWhatIsLeft();
    }

    // Also called after the screen has closed: what the chest gave is shown in any case.
    void OnChestOpened(int newTessik, int granted) => Run(async () =>
    {
        var previousTessik = buildingInfo.tessik_inventory;
        buildingInfo.tessik_inventory = newTessik;
        Data.SetBuildingTessikInventoryLastSeen(newTessik);
        if (!IsDestroyed)
        {
            tessikHolder.AnimateTo(newTessik);
            ShowWhatIsLeft();
        }

        (await RewardPopup.Open())?.SetupBuildingTessikReward(granted, previousTessik, newTessik);
    });

    void OnEventTimerFinished() => Run(async () =>
    {
        await TakeFreshRow();
        ShowWhatIsLeft();
    });

    protected override async Task CatchUp()
    {
        if (await TakeFreshRow() && !buildInProgress)
            ShowEverything();
    }

    /// <summary>Takes over a newer row of the round whose tower is shown. False when nothing new has come.</summary>
    async Task<bool> TakeFreshRow()
    {
        var rows = await Await(Data.GetActiveBuildingMinigames(showLoading: false));
        if (rows.Find(row => row.building_id == buildingInfo.building_id) is not { } fresh || fresh == buildingInfo)
            return false;
        buildingInfo = fresh;
        return true;
    }

    sealed class Plate : Column
    {
        protected override void Draw(Painter painter) => painter.Fill(Area, Look.Night.Fade(0.94f), 46);
    }
}
