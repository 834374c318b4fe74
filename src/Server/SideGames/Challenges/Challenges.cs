/*
 * Moves a player along a weekly path by dice that completed missions pay. Advance counts the steps
 * of a mission and adds the dice, and Roll spends one for each move. EnsureMission settles which
 * mission holds now, and DrawMission replaces it. Both can change the stored progress, even when
 * State calls them merely to build a reply.
 */
namespace Brelta.Server;

/// <summary>A path that is walked with dice, which missions in matches pay.</summary>
public sealed partial class Challenges() : SideGame<ChallengesPlan, ChallengesProgress>("challenge", "challengeMinigameId", ItemSource.Challenge)
{
    [Call("challenge_get_active_challenge_minigames")]
    object Rounds(Request request) => List(request);

    [Call("challenge_enter_challenge_minigame")]
    object Join(Request request) => Enter(request);

    [Call("challenge_claim_challenge_safepoint_rewards")]
    object ClaimMilestone(Request request) => Claim(request);

    [Call("challenge_roll_challenge_dice")]
    object Roll(Request request)
    {
        var progress = Entered(request);
        // Checked before the dice, so that none is spent at the end of the path.
        if (progress.tile >= Plan.LastTile)
            throw new Refusal("Path completed");
        if (progress.dice < 1)
            throw new Refusal("No dice");
        // The upper bound is exclusive, so faces run from 1 to 6.
        var face = Random.Next(1, 7);
        progress.dice--;
        // From tile 48 of 50 a five leads to 50, while the reply still tells the face as 5.
        progress.tile = Math.Min(progress.tile + face, Plan.LastTile);
        return Reply(progress, new { dice_value = face });
    }

    [Call("challenge_reroll_mission")]
    object RerollMission(Request request)
    {
        var account = request.Account;
        var progress = Entered(request);
        var price = Plan.gemsForAnotherMission;
        // Entered also lets the finished day through, so the running round is tested here. While
        // it runs, a missing mission can only mean the end of the path.
        if (!Round.IsRunning || EnsureMission(progress) is null)
            throw new Refusal(Round.IsRunning ? "Path completed" : "Event has ended");
        if (account.Player.gem < price)
            throw new Refusal("Insufficient gems", new { needGem = price, haveGem = account.Player.gem });
        account.Book("challenge_reroll_mission", cost: Goods.Gems(price));
        DrawMission(progress);
        return Reply(progress);
    }

    /// <summary>
    /// Today's, which is drawn when it is first asked for, or that of the match which still goes on. Null where there is nothing to win:
    /// outside a running round that the player has joined, and at the end of the path.
    /// </summary>
    Mission? EnsureMission(ChallengesProgress progress)
    {
        // A match begun at 23:50 keeps its mission at 00:10, although drawnOn is yesterday by
        // then, and even if the round's deadline has just passed.
        var isPlayedFor = Get<Matches>().Find(progress.playedIn) is not null;
        return progress.round != Round.Id || !(Round.IsRunning || isPlayedFor) || progress.tile >= Plan.LastTile ? null
            : (isPlayedFor || progress.drawnOn == Today) && Array.Find(Plan.missions, mission => mission.key == progress.mission) is { } present ? present
            : DrawMission(progress);
    }

    Mission DrawMission(ChallengesProgress progress)
    {
        // The present mission is left out, so a reroll always changes it. The plan therefore needs
        // at least two missions with different keys.
        var others = Array.FindAll(Plan.missions, mission => mission.key != progress.mission);
        var drawn = others[Random.Next(others.Length)];
        progress.mission = drawn.key;
        progress.drawnOn = Today;
        progress.count = 0;
        // Advance counts nothing while this is set, so a new mission has to clear it.
        progress.completedIn = null;
        return drawn;
    }

    protected override int Measure(ChallengesProgress progress) => progress.tile;

    protected override object State(ChallengesProgress progress)
    {
        // Has to come before the counts are read, because a draw sets count back to zero.
        var mission = EnsureMission(progress);
        var midnight = Tehran.StartOf(Today.AddDays(1));
        return new
        {
            totalTiles = Plan.LastTile,
            milestone_tiles = Plan.milestones,
            path_tile = progress.tile,
            path_position = progress.tile,
            dice_inventory = progress.dice,
            mission_quest_key = mission?.key,
            mission_title_fa = mission?.title_fa,
            mission_title_en = mission?.title_en,
            mission_description_fa = mission?.description_fa,
            mission_description_en = mission?.description_en,
            mission_current = mission is null ? 0 : progress.count,
            mission_target = mission?.target ?? 0,
            mission_reroll_cost_gem = Plan.gemsForAnotherMission,
            // No mission follows that of the last day.
            mission_next_reset_timestamp = mission is not null && midnight < Round.Deadline ? midnight.ToUnixTimeSeconds() : 0,
        };
    }

    protected override object Summary(ChallengesProgress progress) => new { position = progress.tile, tiles_total = Plan.LastTile };
}
