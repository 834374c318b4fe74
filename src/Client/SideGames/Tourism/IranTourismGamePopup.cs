namespace Brelta.Client;

// AWAITS side-games: the game itself, and what follows a claim.
public sealed class IranTourismGamePopup : SideGamePanel
{
    readonly IranTourismRewardBarView rewardBarView = new();

    public IranTourismGamePopup() : base(SideGame.Tourism) => content.Add(new Spacer(), rewardBarView);

    public override BackOrder BackOrder => BackOrder.Tourism;

    protected override void Show(MinigameData row)
    {
        ShowDeadline(row);
        rewardBarView.SetData((IranTourismMinigameData)row, Data.GetIranTourismAchievedCityCount((IranTourismMinigameData)row), onClaimed: null, showWithAnimation: false);
    }
}
