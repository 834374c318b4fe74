namespace Brelta.Client;

// AWAITS side-games: the game itself, and what follows a claim.
public sealed class ChallengesGamePopup : SideGamePanel
{
    readonly ChallengesRewardBarView rewardBarView = new();

    public ChallengesGamePopup() : base(SideGame.Challenges) => content.Add(new Spacer(), rewardBarView);

    public override BackOrder BackOrder => BackOrder.Challenges;

    protected override void Show(MinigameData row)
    {
        ShowDeadline(row);
        rewardBarView.SetData((ChallengesMinigameData)row, ((ChallengesMinigameData)row).path_tile, onClaimed: null, showWithAnimation: false);
    }
}
