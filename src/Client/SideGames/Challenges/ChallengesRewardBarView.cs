/*
 * Gives the shared reward bar the rules of the Challenges: how full it is, which milestones are
 * reached and how one is claimed. Fill and reach both go by PathTile, so they agree on where the
 * pawn stands.
 */
namespace Brelta.Client;

/// <summary>The milestones of the Challenges, measured by the pawn's tile, which is counted from 1.</summary>
public sealed class ChallengesRewardBarView : RewardBarView<ChallengesMinigameData, ChallengesClaimSafepointResponse>
{
    public ChallengesRewardBarView() : base(SideGame.Challenges) => ChestOrder = MilestoneRewards.InChestPawnLate;

    /// <summary>
    /// No progress counts as tile 1, so a milestone there is reached from the start.
    /// </summary>
    int PathTile => Math.Max(1, Progress);

    protected override int FillPercent(ChallengesMinigameData row) => row.GetRewardBarFillPercent(PathTile);

    protected override bool IsReached(ChallengesMinigameData row, int index) => PathTile >= row.GetMilestoneTilesOrDefault()[index];

    /// <summary>
    /// With dice still in hand the answer is no, whatever the base says.
    /// </summary>
    protected override bool PlayingHelps(ChallengesMinigameData row) => base.PlayingHelps(row) && row.dice_inventory == 0;

    protected override string Label(ChallengesMinigameData row, int index) => row.GetMilestoneLabelOrDefault(index);

    protected override Task<ServerResult<ChallengesClaimSafepointResponse>> Claim(string id, string key, int index) => Data.ClaimChallengesSafepointRewards(id, key);
}
