namespace Brelta.Client;

/// <summary>The Tourism game: tickets go from the wallet into the passport, and complete destinations move the reward bar.</summary>
public sealed partial class IranTourismGamePopup : SideGamePanel
{
    public readonly PassportBook book;
    public readonly IranTourismTicketStackRow ticketStackRow = new() { Width = 620, Height = 170, Active = false };
    public readonly IranTourismRewardBarView rewardBarView = new();
    public readonly TextPrefab iranTourismCounter = new() { Color = Color.White, Weight = Weight.Bold, Align = TextAlign.Center, MinFontSize = Look.Tiny };

    readonly Node ticketFlyLayer = new();
    IranTourismMinigameData minigame = new();

    public IranTourismGamePopup() : base(SideGame.Tourism)
    {
        book = new PassportBook(() => Tour.Destinations, page => Run(() => OnCityPortraitClicked(page))) { Grow = 1 };
        ticketStackRow.PressedAsync = OnWalletClicked;
        timerRoot.Timer.OnTimerFinished += () => Run(OnEventTimerFinished);
        var count = new Column { Grow = 1, Width = 0, Gap = 12, Along = Align.Center, Children = [iranTourismCounter, book.closeBookButton] };
        content.Add(book, new Row { Height = 170, Gap = 24, Along = Align.Center, Children = [count, ticketStackRow] }, rewardBarView);
        Add(ticketFlyLayer);
    }

    /// <summary>The store's row of the round that is shown, which a fetch may have replaced at any time.</summary>
    IranTourismMinigameData Tour => Data.ResolveIranTourismMinigameRow(minigame)!;

    protected override MinigameData Round => Tour;

    protected override bool IsBusy => IsInputLocked;

    bool IsDeadlinePassed => Tour.IsOverAt(PuzzlePopupUtils.UnixNow);

    /// <summary>What was won before the deadline can still be placed after it.</summary>
    bool ShouldShowTicketWallet => !Tour.IsGone && (Data.GetIranTourismPendingTicketCount(Tour) > 0
        || (!IsDeadlinePassed && AllData.GetIranTourismRevealedStampsUiCount(Tour) < Math.Max(1, Tour.total_required_stamps)));

    protected override void Show(MinigameData row)
    {
        minigame = (IranTourismMinigameData)row;
        RefreshAll(showWithAnimation: false);
        SetupTimer();
    }

    protected override void ShowWhatIsLeft() => RefreshAll(showWithAnimation: false);

    void RefreshAll(bool showWithAnimation)
    {
        // Kept, for the store may drop a round that is over.
        minigame = Tour;
        RefreshTicketWallet();
        book.InitializeBookHolders();
        RefreshRewardBar(showWithAnimation);
    }

    void RefreshTicketWallet()
    {
        ticketStackRow.Active = ShouldShowTicketWallet;
        ticketStackRow.BindSingleQueue(Data.GetPendingIranTourismTicketCityQueue(), Tour);
    }

    void RefreshMinigameCounterText() => iranTourismCounter.SetText(
        LocalizationManager.GetFormatted("travel.destinations", Data.GetIranTourismAchievedCityCount(Tour), Math.Max(1, Tour.Destinations.Count())));

    void RefreshRewardBar(bool showWithAnimation)
    {
        RefreshMinigameCounterText();
        rewardBarView.SetData(Tour, Data.GetIranTourismAchievedCityCount(Tour), OnSafepointClaimed, showWithAnimation);
    }

    void OnSafepointClaimed(ServerResult<IranTourismClaimSafepointResponse> result, string requestedSafepointKey)
    {
        if (result is not { Success: true, Data: { } claim })
        {
            Run(CatchUp);
            return;
        }

        Tour.total_revealed_stamps = claim.total_revealed_stamps;
        if (claim.claimed_safepoints is { } claimed)
            Tour.claimed_safepoints = claimed;
        else
            (Tour.claimed_safepoints ??= [])[requestedSafepointKey] = true;
        RefreshRewardBar(showWithAnimation: true);
    }

    // After a call that failed, too: it may have been booked all the same, and would then be refused for ever.
    protected override async Task CatchUp()
    {
        await Await(Data.GetActiveIranTourismMinigames(showLoading: false));
        if (!IsInputLocked)
            RefreshAll(showWithAnimation: true);
    }

    void SetupTimer()
    {
        if (IsDeadlinePassed)
            timerRoot.Active = false;
        else
            SetupEventTimer(Tour);
    }

    async Task OnEventTimerFinished()
    {
        await CatchUp();
        SetupTimer();
    }
}
