/*
 * Shows the daily gift cards and the one-time rows behind a cover until their data has arrived.
 * OnOpen first hides what a foreign region does not get, then loads the values; Show hands them to
 * the cards and lifts the cover. If loading fails, the connection error popup appears instead. The
 * cards get a reference to this page, and the ad cards use it to lock each other during a film.
 */
namespace Brelta.Client;

/// <summary>What players get for nothing: three gifts a day, and some that can be had once.</summary>
public sealed class FreeGiftPopup : Popup
{
    readonly AllData allData = ServiceLocator.Get<AllData>();
    readonly FreeGiftCard_Wheel wheel = new();
    readonly FreeGiftCard_Coin coins = new();
    readonly FreeGiftCard_Gem gems = new();
    readonly OneTimeGiftCard_Inviter inviter = new();
    readonly OneTimeGiftCardTelegram telegram = new();
    readonly OneTimeGiftCardRoobika robika = new();
    readonly Cover itemsCover;

    public FreeGiftPopup()
    {
        var cards = new Column
        {
            Gap = 14,
            Children =
            [
                new Row { Gap = 18, Children = [wheel, coins, gems] },
                new TextPrefab("gift.more") { Weight = Weight.Bold, Color = Look.SoftInk, Align = TextAlign.Center, Height = 76, VerticalAlign = Align.End },
                new OneTimeGiftCard_GiftCode(), inviter, new OneTimeGiftCard_InviteOthers(), telegram, robika,
            ],
        };
        // One timer serves all three cards, and it skips the texts that are not active.
        var timer = new DailyTimer { timeText1 = wheel.timeText1, timeText2 = coins.timeText1, timeText3 = gems.timeText1, Floats = true };
        var sheet = new Sheet("gift.title", Look.Green, "gift") { Width = 1000, Children = [itemsCover = new Cover("gift", cards), timer] };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    /// <summary>An ad card waits for its film. The other takes no press meanwhile, or one film would bring two gifts.</summary>
    public bool IsWaitingForFilm
    {
        get;
        set
        {
            // DailyTimer reads this too: it does not reopen the page at the turn of the day while
            // a film is awaited.
            field = value;
            coins.button.Interactable = gems.button.Interactable = !value;
        }
    }

    public override void OnOpen()
    {
        base.OnOpen();
        ApplyForeignRegionVisibility();
        Run(UpdateValues);
    }

    void ApplyForeignRegionVisibility()
    {
        // Leaves the wheel alone in its row for a foreign region, so it is then enlarged to fill
        // it.
        coins.Active = gems.Active = telegram.Active = robika.Active = !LocalizationManager.IsForeign;
        if (LocalizationManager.IsForeign)
            wheel.FillRow();
    }

    /// <summary>
    /// The result is dropped here, so a failed catch-up brings no error popup, unlike UpdateValues.
    /// </summary>
    protected override Task CatchUp() => TryUpdateValues();

    async Task<bool> TryUpdateValues()
    {
        // Comes before Show, because the ad cards put these amounts into their titles when they
        // are initialized.
        await Await(allData.FetchSecureFreeGiftRewards(forceFetch: false));
        // Only the daily gift data is required: without it nothing is shown and the cover stays,
        // while a missing player is accepted by Show.
        if (await Await(allData.ForceGetDailyGiftData()) is not { } taken)
            return false;
        Show(taken, await Await(allData.GetThisPlayerData()), await Await(allData.GetTicketInventory()));
        return true;
    }

    async Task UpdateValues()
    {
        try
        {
            if (await TryUpdateValues())
                return;
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Log.Warning(Name, $"FreeGiftPopup UpdateValues failed: {error.Message}");
        }
        // Reached both when TryUpdateValues returns false and when it throws; a cancellation is
        // not caught and skips it.
        ErrorPopup_Connection.ShowConnectionErrorAndRetry();
    }

    void Show(AllDailyGiftsUpdateData taken, PlayerInfo? player, TicketInventory tickets)
    {
        // The flags say what was taken, so each is inverted. This call must precede ShowTickets,
        // which depends on the free spin it records.
        wheel.Initialize(this, isActive: !taken.wheelUpdatedToday);
        wheel.ShowTickets(tickets.rewheel);
        coins.Initialize(this, isActive: !taken.freeGiftUpdatedToday);
        gems.Initialize(this, isActive: !taken.adUpdatedToday);
        // A null player passes this pattern as well, so the row stays open rather than being
        // marked as received.
        telegram.Activate(player is not { isSocialMediaUpdated: true });
        robika.Activate(player is not { isRobikaMediaUpdated: true });
        inviter.Activate(player is not { haveRecievedInviterGift: true });
        // Reaches the rows that have no field here too, such as the gift code row, which needs the
        // page for its popup.
        foreach (var card in FindAll<OneTimeGiftCard>())
            card.Initialize(this);
        // Comes last, so that no card can be seen or pressed before it has its state and its page.
        itemsCover.Lift();
    }
}
