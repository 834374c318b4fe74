/*
 * Places the first waiting ticket and completes its destination when no slot is left. A press goes
 * through OnWalletClicked and OnPlaceNextTicketFromWallet, which check the wallet, the city and
 * its page. PlaceTicket then locks the input, reveals the ticket through the data store and plays
 * its flight, and ApplyPlacedTicket either unlocks again or goes on to CompleteCityAsync. Each way
 * out after the lock must release it, or hand that over to the congratulations popup.
 */
namespace Brelta.Client;

// A ticket's way from the wallet to its page, one at a time, and what the last one of a destination sets off.
public sealed partial class IranTourismGamePopup
{
    const float ToastHold = 0.2f;

    public bool IsInputLocked { get; private set; }

    /// <summary>
    /// Keeps the flag and the three views in step. CatchUp reads the flag as well, and leaves the
    /// screen alone while it is set, so that no redraw disturbs a running animation.
    /// </summary>
    void SetGlobalInteractable(bool on)
    {
        IsInputLocked = !on;
        ticketStackRow.Interactable = on;
        book.SetInteractable(on);
        rewardBarView.SetInteractable(on);
    }

    Task OnWalletClicked()
    {
        if (Data.IsEnough(ticketStackRow.CurrentOwnedCount, 1))
            return OnPlaceNextTicketFromWallet();
        Toast.Error("travel.play_for_more_tickets");
        return Task.CompletedTask;
    }

    async Task OnPlaceNextTicketFromWallet()
    {
        if (Data.PeekFirstPendingIranTourismTicketCityId() is not { } cityId)
        {
            Refuse(LocalizationManager.Get("travel.don_t_have_this_ticket"));
            return;
        }

        await book.EnsureOpen();
        // City and page are looked up after the wait, since a fetch may have replaced the row by
        // then. Only an is_playable of false refuses the ticket; null lets it through.
        if (Tour.FindCity(cityId) is not { } city || book.GetTicketHolder(cityId) is not { } page)
            Refuse(LocalizationManager.Get("travel.destination_not_found"));
        else if (city.is_playable == false)
            Refuse(About(city, "travel.this_isn_t_open_placing"));
        else if (page.GetNextEmptySlotIndex(city.Placed) < 0)
            Refuse(About(city, "travel.this_already_filled"));
        else
            await PlaceTicket(cityId, page);
    }

    async Task PlaceTicket(string cityId, IranTourismCityTicketHolderView page)
    {
        // Locked before the call, or a second press could send the same waiting ticket again.
        SetGlobalInteractable(false);
        if (!await Await(Data.RevealIranTourismCityTicketAsync(Tour.irantourism_id, cityId)))
        {
            Refuse(LocalizationManager.Get("common.that_didn_t_work_try"));
            SetGlobalInteractable(true);
            // Comes after the unlock, because CatchUp skips its redraw while the input is locked.
            Run(CatchUp);
            return;
        }

        LogProgress("place_ticket", AllData.GetIranTourismRevealedStampsUiCount(Tour));
        await book.ScrollCityHolderIntoViewAsync(page);
        await ticketStackRow.AnimateWalletTicketRelease(ticketFlyLayer);
        await ApplyPlacedTicket(cityId, page);
    }

    async Task ApplyPlacedTicket(string cityId, IranTourismCityTicketHolderView page)
    {
        // Counted from the store's present row, not from a city object held since before the call.
        var placed = AllData.GetServerVisibleIranTourismTicketsForCity(Tour.FindCity(cityId));
        page.UpdatePortraitState(placed, holdCompleteRevealForAnimation: true);
        page.PunchProgressText();
        RefreshTicketWallet();
        // With 4 slots, the third ticket only refreshes the bar and unlocks, while the fourth goes
        // on to the completion with the input still locked.
        if (placed >= page.SlotCount)
        {
            await CompleteCityAsync(cityId, page);
            return;
        }

        RefreshRewardBar(showWithAnimation: true);
        SetGlobalInteractable(true);
    }

    /// <summary>Celebrates a destination whose last ticket was placed, and saves that. Input stays locked until the congratulations are closed.</summary>
    async Task CompleteCityAsync(string cityId, IranTourismCityTicketHolderView page)
    {
        RefreshMinigameCounterText();
        await page.PlayCityCompleteSequence();
        var isSaved = await Await(Data.AchieveIranTourismCityAsync(Tour.irantourism_id, cityId));
        // Runs whether or not the save worked, and directly, since CatchUp would not redraw under
        // the lock.
        RefreshAll(showWithAnimation: true);
        if (!isSaved)
        {
            Toast.Error("travel.couldn_t_save_destination_completion");
            SetGlobalInteractable(true);
            Run(CatchUp);
            return;
        }

        var achieved = Data.GetIranTourismAchievedCityCount(Tour);
        LogProgress("city_complete", achieved);
        if (achieved >= Tour.Destinations.Count())
            AnalyticsManager.Instance?.LogMinigameComplete(SideGame.Tourism.Word, achieved);
        // Closing the popup unlocks the input, if this screen is still live. When no popup opened,
        // nothing would call back, so the lock is released here.
        if (!await OpenCityCompletePopupAsync(page, () => this.Live()?.SetGlobalInteractable(true), showCongrat: true))
            SetGlobalInteractable(true);
    }

    /// <summary>
    /// Only shows something, so it takes no lock, but a press is dropped while a ticket is on its
    /// way. A full destination opens its portrait without congratulations; any other gets a hint.
    /// </summary>
    async Task OnCityPortraitClicked(IranTourismCityTicketHolderView page)
    {
        if (IsInputLocked || Tour.FindCity(page.CityId) is not { } city)
            return;
        if (city.IsFull)
            await OpenCityCompletePopupAsync(page, onClosed: null, showCongrat: false);
        else
            TextCautionNotif.instance?.Show(About(city, "travel.collect_tickets_unlock"), ToastHold);
    }

    // A plain await: a popup that has opened gets its picture, also when this screen has closed meanwhile.
    static async Task<bool> OpenCityCompletePopupAsync(IranTourismCityTicketHolderView page, Action? onClosed, bool showCongrat)
    {
        if (ClientCoordinator.Instance is not { } coordinator || await coordinator.OpenPopup<IranTourismCityCompletePopup>() is not { } popup)
            return false;
        popup.SetupCongrats(page.CityTitle, page.CityFinalSprite, onClosed, showCongrat);
        return true;
    }

    /// <summary>
    /// The wallet is redrawn too, so that it matches the store's queue after a refusal.
    /// </summary>
    void Refuse(string text)
    {
        TextCautionNotif.instance?.ShowError(text, ToastHold);
        RefreshTicketWallet();
    }

    static string About(IranTourismCityStampData city, string key) => LocalizationManager.GetFormatted(key, IranTourismPopupUtils.DestinationNounForStamp(city));

    static void LogProgress(string step, int count) => AnalyticsManager.Instance?.LogMinigameProgress(SideGame.Tourism.Word, step, count);
}
