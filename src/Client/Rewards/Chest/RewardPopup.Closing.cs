namespace Brelta.Client;

// What follows the last tap: the top bar learns the new balance, and rewards of checkpoints get a chest of their own.
public sealed partial class RewardPopup
{
    const double PauseBeforeCheckpoints = 0.4;

    Action? OnCloseRewardPopup;
    List<PuzzleSafepointGrant> pendingSafepointRewards = [];
    bool skipCurrencyAnimation, isClosing;

    void PrepareClosing(Action? onClose, bool skipAnimation, List<PuzzleSafepointGrant>? checkpoints)
    {
        OnCloseRewardPopup = onClose ?? OnCloseRewardPopup;
        skipCurrencyAnimation = skipAnimation;
        pendingSafepointRewards = checkpoints ?? [];
        isClosing = false;
    }

    public override void ClosePopup()
    {
        if (isClosing)
            return;
        isClosing = true;
        openChestButton.Active = false;
        Run(Close);
    }

    async Task Close()
    {
        var token = ++setupToken;
        var hasCoins = rewardHolders.Exists(card => card.item == RewardItem.Coin);
        var hasGems = rewardHolders.Exists(card => card.item == RewardItem.Gem);
        var closed = OnCloseRewardPopup;
        var checkpoints = RewardLines.OfCheckpoints(pendingSafepointRewards);
        var animate = !skipCurrencyAnimation;
        OnCloseRewardPopup = null;
        pendingSafepointRewards = [];

        // Goes on without the chest: the top bar must learn the balance in any case.
        if (await allData.GetThisPlayerData(forceFetch: true, showLoading: false) is { } player)
            ServiceLocator.Get<CurrencyUIHolder>().UpdateCurrency(player, hasCoins, hasGems, animate);
        Log.Guard(Name, () => closed?.Invoke());
        // Another grant may have moved in meanwhile.
        if (token == setupToken)
            base.ClosePopup();
        ClientCoordinator.Shown<HomePanel>()?.RefreshPuzzleBadge();
        ClientCoordinator.Shown<HomePanel>()?.RefreshIranTourismBadge();
        if (checkpoints.Count > 0)
            Host.After(PauseBeforeCheckpoints, () => Run(async () => (await Open())?.SetupRewards(checkpoints)), ClockKind.Real);
    }
}
