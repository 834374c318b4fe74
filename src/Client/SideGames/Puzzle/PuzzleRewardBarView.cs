/*
 * Fits the shared reward bar to the Puzzle: fill and milestones both go by Progress instead of the
 * row's percentage field, and claims go to the store.
 */
namespace Brelta.Client;

/// <summary>Measures the percent of the picture that is revealed.</summary>
public sealed class PuzzleRewardBarView() : RewardBarView<PuzzleMinigameData, PuzzleClaimSafepointResponse>(SideGame.Puzzle)
{
    protected override int FillPercent(PuzzleMinigameData row) => Progress;

    protected override bool IsReached(PuzzleMinigameData row, int index) => Progress >= PuzzlePopupUtils.SafepointPercents[index];

    /// <summary>
    /// While pieces wait, revealing them moves the bar without another match.
    /// </summary>
    protected override bool PlayingHelps(PuzzleMinigameData row) => base.PlayingHelps(row) && Data.GetPendingPuzzlePiecesToReveal() == 0;

    protected override Task<ServerResult<PuzzleClaimSafepointResponse>> Claim(string id, string key, int index) => Data.ClaimPuzzleSafepointRewards(id, key);
}
