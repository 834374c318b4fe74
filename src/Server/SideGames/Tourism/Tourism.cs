namespace Brelta.Server;

// AWAITS side-games: the game itself.
/// <summary>A passport whose destinations are stamped with tickets from matches.</summary>
public sealed class Tourism() : SideGame<EventPlan, TourismProgress>("irantourism", "iranTourismMinigameId", ItemSource.IranTour)
{
    [Call("irantourism_get_active_minigames")]
    object Rounds(Request request) => List(request);

    [Call("irantourism_enter_minigame")]
    object Join(Request request) => Enter(request);

    [Call("irantourism_claim_safepoint_rewards")]
    object ClaimMilestone(Request request) => Claim(request);

    protected override int Measure(TourismProgress progress) => progress.completed.Count;

    protected override object State(TourismProgress progress) =>
        new { milestoneCityReached = Plan.milestones };

    protected override object Summary(TourismProgress progress) => new { completed_cities = progress.completed.Count };
}
