namespace Brelta.Client;

// Coming home from a match.
public sealed partial class ConnectionService
{
    public bool IsReturnedFromGame { get; private set; }

    public void SetReturnedFromGame()
    {
        IsReturnedFromGame = true;
        allData.SetHasEnteredGameAtLeastOnce();
        SuppressStaleMatchEndedErrorOnHome();
        AnalyticsManager.Instance?.LogOnboardingStepForSession(12, "return_to_home");
        AnalyticsManager.Instance?.LogRetentionMilestone("first_return_to_home");
    }

    public bool ConsumeReturnedFromGameFlag()
    {
        var returned = IsReturnedFromGame;
        IsReturnedFromGame = false;
        return returned;
    }

    /// <summary>
    /// What a new player was spared until their first match is over, and after every later one the day's reward. The home screen starts it
    /// whenever it opens.
    /// </summary>
    public async Task FetchAndShowWhenReturnedFromGame()
    {
        var justReturned = ConsumeReturnedFromGameFlag();
        var alreadyRan = allData.HasAlreadyRunReturnFromGameFlow;
        if (!justReturned && !allData.HasEnteredGameAtLeastOnce)
            return;
        if (justReturned)
        {
            await allData.GetActiveIranTourismMinigames(showLoading: false);
            ClientCoordinator.Shown<HomePanel>()?.RefreshIranTourismBadge();
        }

        var offers = new ReturnOffers(allData);
        if (allData.HasPendingChangeNameOnReturnFromGame && allData.HaventChangedName)
            await offers.OfferRename();
        if (!justReturned)
            return;
        if (alreadyRan)
        {
            // The window may have been open since yesterday.
            await offers.OfferCalendar(showLoading: false);
            return;
        }

        await offers.Show(withDiscount: true);
        ClientCoordinator.Shown<HomePanel>()?.RefreshTournamentAndStoreDiscountButtons();
    }
}
