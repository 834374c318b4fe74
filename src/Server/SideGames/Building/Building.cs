/*
 * Runs a weekly event in which players spend tessik on the floors of a tower. Reward and OpenChest
 * add to the balance in BuildingProgress, and Build turns it into floors. The number of floors is
 * what Measure reports, so it decides which milestones the inherited Claim pays. A player has to
 * join the present round first, as each way to earn or spend starts from that round's progress.
 */
namespace Brelta.Server;

/// <summary>A tower whose floors are paid with Tessik, which matches and a free chest bring.</summary>
public sealed class Building() : SideGame<BuildingPlan, BuildingProgress>("building", "buildingMinigameId", ItemSource.Building)
{
    const string TowerIsComplete = "Tower is complete";

    /// <summary>
    /// The plan must list its milestones in rising order, with the roof last; an empty list would
    /// throw here.
    /// </summary>
    int TotalFloors => Plan.milestones[^1];

    [On]
    void Reward(MatchRewarded match)
    {
        // Playing still answers for an hour after the deadline, so a match that ends at 00:30 that
        // night pays.
        if (Playing(match.Account) is { } playing && !IsComplete(playing))
            playing.tessik += TessikFor(match);
        // Asked separately from the payment, so the row shows the balance even when a complete
        // tower earned nothing.
        if (ProgressOf(match.Account) is { } progress)
            match.Row["rewards"]!["building_remaining_drava"] = progress.tessik;
    }

    int TessikFor(MatchRewarded match)
    {
        if (match.Rank != 1)
            return Plan.tessikForAMatch;
        // Money below zero counts as none, and two against two halves it: 901 left gives a share
        // of 450.
        var share = Math.Max(0, match.MoneyLeft) / (GameModeDifficultyRules.IsTwoVsTwo(match.Mode) ? 2 : 1);
        // With a cap of 300, a share of 450 counts in full in the two online modes named here, but
        // as 300 in any other.
        return Plan.tessikForAMatch + (match.Mode is GameMode.Online4Player or GameMode.Online2Vs2 ? share : Math.Min(share, Plan.mostReportedTessik));
    }

    [Call("building_get_active_building_minigames")]
    object Rounds(Request request) => List(request);

    [Call("building_enter_building_minigame")]
    object Join(Request request) => Enter(request);

    [Call("building_claim_building_safepoint_rewards")]
    object ClaimMilestone(Request request) => Claim(request);

    /// <summary>Floors beyond the roof are cut off, at the full price.</summary>
    [Call("building_build_floor")]
    object Build(Request request)
    {
        var progress = Entered(request);
        var key = request.Text("optionKey");
        var option = Array.Find(Plan.options, option => option.option_key == key) ?? throw new Refusal("Unknown floor option");
        // With 20 floors in total, 18 built and an option that grants 5, only 2 are added.
        var floors = Math.Min(option.floors_granted, TotalFloors - progress.floors.Count);
        if (floors < 1 || progress.tessik < option.tessik_cost)
            throw new Refusal(floors < 1 ? TowerIsComplete : "Insufficient tessik", new { needTessik = option.tessik_cost, haveTessik = progress.tessik });
        progress.tessik -= option.tessik_cost;
        // One entry for each floor, not for each purchase, because the length of this list is the
        // tower's height.
        progress.floors.AddRange(Enumerable.Repeat(key, floors));
        return Reply(progress, new { built_variant_key = key, floors_granted = floors });
    }

    [Call("building_get_chest_status")]
    object ChestStatus(Request request)
    {
        var progress = WithChest(request.Account);
        var opensAt = ChestOpensAt(progress);
        return Reply(progress, new { can_open = UnixNow >= opensAt, next_open_timestamp = opensAt });
    }

    [Call("building_open_chest")]
    object OpenChest(Request request)
    {
        var progress = WithChest(request.Account);
        // The "is var" pattern matches any value and only names it; the comparison after it
        // decides.
        if (ChestOpensAt(progress) is var opensAt && UnixNow < opensAt)
            throw new Refusal("Chest not ready", new { next_open_timestamp = opensAt });
        progress.tessik += Plan.chestTessik;
        // The pause runs from this opening and not from when the chest fell due, so chests left
        // waiting don't add up.
        progress.chestOpensAt = Now.AddHours(Plan.chestHours).ToUnixTimeSeconds();
        return Reply(progress, new { tessik_granted = Plan.chestTessik, next_open_timestamp = progress.chestOpensAt });
    }

    long ChestOpensAt(BuildingProgress progress) => EndOfPause(progress.chestOpensAt, Plan.chestHours * 3600);

    BuildingProgress WithChest(Account account)
    {
        // Stricter than Entered, which Build uses: on the finished day tessik can still be spent,
        // but the chest stays shut.
        var progress = !Round.IsRunning ? throw new Refusal("Event has ended") : ProgressOf(account) ?? throw new Refusal("Not entered");
        return IsComplete(progress) ? throw new Refusal(TowerIsComplete) : progress;
    }

    /// <summary>Nothing can be bought any more, so nothing more is given either.</summary>
    bool IsComplete(BuildingProgress progress) => progress.floors.Count >= TotalFloors;

    /// <summary>
    /// Stores the moment of joining without adding chestHours, unlike OpenChest.
    /// </summary>
    protected override void OnEntered(Account account, BuildingProgress progress) => progress.chestOpensAt = UnixNow;

    protected override int Measure(BuildingProgress progress) => progress.floors.Count;

    protected override object State(BuildingProgress progress) => new
    {
        total_floors = TotalFloors,
        milestoneFloors = Plan.milestones,
        floor_options = Plan.options,
        built_floor_count = progress.floors.Count,
        built_floor_variants = progress.floors,
        tessik_inventory = progress.tessik,
    };

    protected override object Summary(BuildingProgress progress) => new { floors_built = progress.floors.Count, floors_total = TotalFloors };
}
