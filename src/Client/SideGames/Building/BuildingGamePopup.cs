namespace Brelta.Client;

// AWAITS side-games: the game itself, and what follows a claim.
public sealed class BuildingGamePopup : SideGamePanel
{
    readonly BuildingRewardBarView rewardBarView = new();

    public BuildingGamePopup() : base(SideGame.Building) => content.Add(new Spacer(), rewardBarView);

    public override BackOrder BackOrder => BackOrder.Building;

    protected override void Show(MinigameData row)
    {
        ShowDeadline(row);
        rewardBarView.SetData((BuildingMinigameData)row, ((BuildingMinigameData)row).built_floor_count, onClaimed: null, showWithAnimation: false);
    }
}
