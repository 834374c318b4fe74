namespace Brelta.Server;

// AWAITS side-games: the game itself.
/// <summary>A tower whose floors are paid with Tessik.</summary>
public sealed class Building() : SideGame<EventPlan, BuildingProgress>("building", "buildingMinigameId", ItemSource.Building)
{
    [Call("building_get_active_building_minigames")]
    object Rounds(Request request) => List(request);

    [Call("building_enter_building_minigame")]
    object Join(Request request) => Enter(request);

    [Call("building_claim_building_safepoint_rewards")]
    object ClaimMilestone(Request request) => Claim(request);

    protected override int Measure(BuildingProgress progress) => progress.floors.Count;

    protected override object State(BuildingProgress progress) =>
        new { total_floors = Plan.milestones[^1], milestoneFloors = Plan.milestones, built_floor_count = progress.floors.Count };

    protected override object Summary(BuildingProgress progress) => new { floors_built = progress.floors.Count, floors_total = Plan.milestones[^1] };
}
