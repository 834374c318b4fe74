namespace Brelta.Client;

// The light on the free gift, which follows the day in Tehran.
public sealed partial class HomePanel
{
    /// <summary>Coming back into sight and gaining the focus often arrive together.</summary>
    const double MinSecondsBetweenGiftRefreshes = 0.5;

    /// <summary>The day whose gifts the light shows. A status that did not come leaves it, so that the next occasion asks again.</summary>
    int freeGiftNoonWatcherPeriodYyyymmdd;

    double lastFreeGiftResumeRefreshRealtime;

    /// <summary>Whether the day still has a gift for the player. Abroad only the wheel gives one.</summary>
    public static bool IsGiftLeft(AllDailyGiftsUpdateData taken, bool isForeign) =>
        !taken.wheelUpdatedToday || (!isForeign && !(taken.freeGiftUpdatedToday && taken.adUpdatedToday));

    public Task UpdateFreeGifts() => Guarded("UpdateFreeGifts failed", async () =>
    {
        var day = AllData.GetCurrentDailyGiftPeriodStartYyyymmdd();
        if (!ClientCoordinator.CanRefreshDailyGiftIconOnHome || await allData.GetDailyGiftData() is not { } taken)
            return;
        FreeGiftButton.IsLit = IsGiftLeft(taken, LocalizationManager.IsForeign);
        freeGiftNoonWatcherPeriodYyyymmdd = day;
    });

    protected override void OnResumed() => TryRefreshFreeGiftsAfterClockOrResume();

    protected override void OnReturned() => TryRefreshFreeGiftsAfterClockOrResume();

    void OnPopupClosedForFreeGifts(Popup popup)
    {
        // The lobby is still there while it closes, and keeps the light from changing.
        if (popup is MatchmakingPopup)
            After(0, TryRefreshFreeGiftsAfterClockOrResume);
    }

    void TryRefreshFreeGiftsAfterClockOrResume()
    {
        if (AllData.GetCurrentDailyGiftPeriodStartYyyymmdd() == freeGiftNoonWatcherPeriodYyyymmdd
            || Host.Clock.Real - lastFreeGiftResumeRefreshRealtime < MinSecondsBetweenGiftRefreshes)
            return;
        lastFreeGiftResumeRefreshRealtime = Host.Clock.Real;
        Run(() => Guarded(nameof(RefreshFreeGiftsAfterNoonOrResumeAsync), RefreshFreeGiftsAfterNoonOrResumeAsync));
    }

    async Task RefreshFreeGiftsAfterNoonOrResumeAsync()
    {
        await Await(allData.ForceGetDailyGiftData());
        await UpdateFreeGifts();
    }
}
