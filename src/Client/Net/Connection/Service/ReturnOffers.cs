namespace Brelta.Client;

/// <summary>
/// What greets a player who comes back. Each offer is asked for once the popup before it is open, and none opens over a match that was
/// begun meanwhile.
/// </summary>
sealed class ReturnOffers(AllData allData)
{
    static bool IsWelcome => !ServiceLocator.Get<NetworkGameManager>().IsPlayingOrSearching && MatchmakingPopup.Instance is null;

    /// <summary>Behind what a match has brought, the calendar waits for its turn.</summary>
    static bool IsIdleAtHome => ClientCoordinator.Shown<HomePanel>() is not null
        && (ClientCoordinator.Instance is { OpenAddressablePopupCount: 0 } || ClientCoordinator.Shown<OfflineMatchRewardsPopup>() is not null);

    public async Task Show(bool withDiscount)
    {
        if (await allData.CheckForNewNews() is { Count: > 0 } news)
            (await Open<NewsPopup>())?.SetNews(news);

        if (await allData.CheckComebackEligibility() is { success: true, eligible: true, alreadyClaimed: false } comeback)
            (await Open<ComebackRewardPopup>())?.SetData(comeback);

        await OfferCalendar(showLoading: true);

        if (withDiscount && (await allData.FetchDiscountPackages(forceFetch: false, showLoading: true)).Find(package => package.remainingBuys > 0) is { } offer && IsWelcome)
            await PackageDiscountPopup.Open(offer);

        // Whoever has begun a match meanwhile is greeted after it.
        if (IsWelcome)
            allData.SetReturnFromGameFlowCompleted();
    }

    /// <param name="showLoading">Without it the player may have gone on to something else meanwhile, and isn't interrupted there.</param>
    public async Task OfferCalendar(bool showLoading)
    {
        if (await allData.FetchDailyRewards(showLoading) is { success: true, canClaim: true, alreadyClaimedToday: false } && (showLoading || IsIdleAtHome))
            (await Open<DailyRewardPopup>())?.SetData(calledByHome: false);
    }

    public async Task OfferRename()
    {
        if (await allData.GetThisPlayerData(forceFetch: false, showLoading: true) is { } player)
            (await Open<ChangeNamePopup>())?.Initialize(player);
    }

    static async Task<T?> Open<T>() where T : Popup => IsWelcome && ClientCoordinator.Instance is { } coordinator ? await coordinator.OpenPopup<T>() : null;
}
