namespace Brelta.Client;

// AWAITS side-games: the game itself, and what follows a claim.
public sealed class PuzzleGamePopup : SideGamePanel
{
    readonly PuzzleRewardBarView rewardBarView = new();

    public PuzzleGamePopup() : base(SideGame.Puzzle) => content.Add(new Spacer(), rewardBarView);

    public override BackOrder BackOrder => BackOrder.Puzzle;

    protected override void Show(MinigameData row)
    {
        ShowDeadline(row);
        rewardBarView.SetData((PuzzleMinigameData)row, ((PuzzleMinigameData)row).filled_count, onClaimed: null, showWithAnimation: false);
    }
}
