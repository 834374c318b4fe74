namespace Brelta.Client;

/// <summary>The tower under its sky. The view follows the newest floor, and can be scrolled from the street to where the roof will be.</summary>
public sealed class BuildingTower : Node
{
    const double ScrollTweenDuration = 0.25, PreDrop = 0.26;

    /// <summary>Where in the view the newest floor stands, from its top, and how much further it scrolls towards the street.</summary>
    const float ScrollViewportFocus = 0.52f, ScrollNormalizedOffset = 0.04f;

    public readonly BuildingCarrier carrier = new();

    readonly ScrollView buildingScrollRect = new();
    readonly BuildingSky sky = new();
    readonly List<BuildingFloorSlotView> spawnedSlots = [];

    public BuildingTower()
    {
        Direction = Direction.LeftToRight;
        buildingScrollRect.Add(sky).Add(carrier);
        Add(buildingScrollRect, new Shade());
    }

    public int TotalFloors { get; private set; } = 1;

    /// <summary>From the ground up.</summary>
    public IReadOnlyList<BuildingFloorSlotView> Slots => spawnedSlots;

    public void RebuildTower(BuildingMinigameData row)
    {
        spawnedSlots.ForEach(slot => slot.Destroy());
        spawnedSlots.Clear();
        TotalFloors = row.TowerHeight;
        FitSky();
        for (var index = 0; index < Math.Min(row.built_floor_count, TotalFloors); index++)
            EnsureFloorSlotExists(index).ShowBuiltFloor(row.KindOfFloor(index));
        buildingScrollRect.Share = 1;
        if (spawnedSlots.Count > 0)
            buildingScrollRect.JumpTo(PositionFor(spawnedSlots.Count - 1));
    }

    public async Task AnimateFloorDeliveryAsync(int floorIndex, BuildingFloorOptionKind kind, bool isRewardFloor)
    {
        var slot = EnsureFloorSlotExists(floorIndex);
        _ = buildingScrollRect.ScrollTo(PositionFor(floorIndex), ScrollTweenDuration, Ease.OutQuad);
        await Seconds(PreDrop);
        await carrier.Lower(slot, FloorPictures.Of(kind, slot.Role));
        slot.ShowBuiltFloor(kind);
        await carrier.Return();
        await slot.PlayLandingAnimation();
        slot.PlayBuildPlacedFeedback();
        AudioManager.Play("FloorPlaced");
        if (!isRewardFloor)
            return;
        slot.PlayRewardReachedFeedback();
        AudioManager.Play("AchievedChallenge");
    }

    protected override void OnResized() => FitSky();

    void FitSky() => sky.Height = Math.Max(Size.Y, BuildingSky.HeightFor(TotalFloors));

    BuildingFloorSlotView EnsureFloorSlotExists(int floorIndex)
    {
        while (spawnedSlots.Count <= floorIndex)
            spawnedSlots.Add(sky.Add(new BuildingFloorSlotView(spawnedSlots.Count, TotalFloors)));
        return spawnedSlots[floorIndex];
    }

    float PositionFor(int floorIndex)
    {
        var top = sky.Size.Y - BuildingSky.Ground - (floorIndex + 1) * FloorPictures.Height;
        return Math.Max(0, top - buildingScrollRect.Size.Y * ScrollViewportFocus) + buildingScrollRect.Range * ScrollNormalizedOffset;
    }

    /// <summary>Keeps the header readable in front of a bright sky, and gives the view a sill.</summary>
    sealed class Shade : Node
    {
        protected override void Draw(Painter painter)
        {
            painter.Fill(Area with { Height = 260 }, new Brush(Look.Night.Fade(0.7f), Look.Night.Fade(0)));
            painter.Fill(Area with { Y = Size.Y - 8, Height = 8 }, Tone.Gold.Body);
        }
    }
}
