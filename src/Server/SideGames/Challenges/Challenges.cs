namespace Brelta.Server;

// AWAITS side-games: the game itself.
/// <summary>A path that is walked with dice, which missions in matches pay.</summary>
public sealed class Challenges() : SideGame<EventPlan, ChallengesProgress>("challenge", "challengeMinigameId", ItemSource.Challenge)
{
    [Call("challenge_get_active_challenge_minigames")]
    object Rounds(Request request) => List(request);

    [Call("challenge_enter_challenge_minigame")]
    object Join(Request request) => Enter(request);

    [Call("challenge_claim_challenge_safepoint_rewards")]
    object ClaimMilestone(Request request) => Claim(request);

    protected override int Measure(ChallengesProgress progress) => progress.tile;

    protected override object State(ChallengesProgress progress) =>
        new { totalTiles = Plan.milestones[^1], milestone_tiles = Plan.milestones, path_tile = progress.tile, path_position = progress.tile };

    protected override object Summary(ChallengesProgress progress) => new { position = progress.tile, tiles_total = Plan.milestones[^1] };
}
