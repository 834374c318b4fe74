/*
 * Fits the shared reward bar to Building: fill, milestones and labels come from the row, and
 * claims go to the server. Fill and reached milestones go by Progress instead of the row's own
 * count, so the bar can wait for floors still being lowered.
 */
namespace Brelta.Client;

/// <summary>The reward bar of Hotel Builder, which fills with every floor.</summary>
public sealed class BuildingRewardBarView : RewardBarView<BuildingMinigameData, BuildingClaimSafepointResponse>
{
    public BuildingRewardBarView() : base(SideGame.Building) => (PulseSize, PulsesWhileClaiming) = (1.12f, true);

    protected override int FillPercent(BuildingMinigameData row) => row.GetRewardBarFillPercent(Progress);

    protected override bool IsReached(BuildingMinigameData row, int index) => Progress >= row.GetMilestoneFloorsOrDefault()[index];

    /// <summary>
    /// Once the Tessik covers the cheapest option, a floor can be bought without another match.
    /// </summary>
    protected override bool PlayingHelps(BuildingMinigameData row) => base.PlayingHelps(row) && !row.CanPayForFloor;

    protected override string Label(BuildingMinigameData row, int index) => row.GetMilestoneLabelOrDefault(index);

    protected override Task<ServerResult<BuildingClaimSafepointResponse>> Claim(string id, string key, int index) => Data.ClaimBuildingSafepointRewards(id, key);
}
