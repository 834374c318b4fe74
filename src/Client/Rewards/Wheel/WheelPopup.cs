namespace Brelta.Client;

/// <summary>One spin of the prize wheel: the day's free one, or else one for a ticket. The server draws; the wheel only shows it.</summary>
public sealed class WheelPopup : Popup
{
    const double PauseBeforeChest = 1;

    readonly AllData allData = ServiceLocator.Get<AllData>();
    readonly TextPrefab price = new() { Weight = Weight.Bold, Color = Look.SoftInk, Align = TextAlign.Center, Height = 60 };
    List<RewardDto> rewards = [];
    List<WheelDataHolder> holders = [];
    Action? OnComplete;
    bool wheelIsActiveForFirstSpin = true;
    int rewheelTicketCount;
    bool spinRpcInFlight;

    public WheelPopup()
    {
        spinButton.PressedAsync = OnSpinClickedAsync;
        var sheet = new Sheet("wheel.title", Look.Teal, "ferris-wheel") { Width = 1000, Children = [new Stack { Height = 880, Children = [wheelSpinner] }, price, spinButton] };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    public WheelSpinner wheelSpinner { get; } = new();
    public SpinButton spinButton { get; } = new();

    public override BackKey BackKey => BackKey.IsDead;

    internal override bool TakesPressKeys => true;

    bool CanSpin => wheelIsActiveForFirstSpin || rewheelTicketCount > 0;

    /// <param name="onComplete">Runs when a prize is in the chest.</param>
    /// <param name="hasFreeDailySpinHint">Counts until the server says otherwise. Without it the free spin is not asked for.</param>
    public void Initialize(Action? onComplete, bool hasFreeDailySpinHint) => Run(async () =>
    {
        OnComplete = onComplete;
        wheelIsActiveForFirstSpin = hasFreeDailySpinHint;
        await Fill(hasFreeDailySpinHint);
    });

    // Also when a grant has failed: the prize may have been paid, with only the answer lost.
    protected override Task CatchUp() => Fill(mayHaveFreeSpin: true);

    async Task Fill(bool mayHaveFreeSpin)
    {
        var tickets = FetchTickets();
        var freeSpin = mayHaveFreeSpin ? FetchFreeSpin() : Task.FromResult<bool?>(false);
        var wheelRewards = allData.GetWheelRewards();
        await tickets;
        wheelIsActiveForFirstSpin = await freeSpin ?? wheelIsActiveForFirstSpin;
        UpdateSpinButtonState();
        // Each spin changes the wheel, and the server turns only the one that it knows.
        if (await Await(wheelRewards) is { Count: > 0 } slices)
            await BuildWheelVisualSlots(slices);
    }

    /// <summary>The slice that the server names, or else the one that holds its prize.</summary>
    public static int StopSliceOf(WheelSpinRpcResponse spin, List<RewardDto> slices) =>
        new[] { spin.slotIndex, FindSliceIndex(slices, spin.reward), spin.chosenSubmittedArrayIndex }.FirstOrDefault(index => index >= 0 && index < slices.Count);

    /// <summary>The first that holds this prize, or -1.</summary>
    public static int FindSliceIndex(List<RewardDto>? slices, RewardDto? reward) =>
        slices?.FindIndex(slice => slice.item == reward?.item && slice.content == reward.content) ?? -1;

    async Task BuildWheelVisualSlots(List<RewardDto> wheelRewards)
    {
        List<RewardDto> slices = [.. wheelRewards.Take(WheelSpinner.sliceCount).Select(slice => new RewardDto { item = slice.item, content = slice.content })];
        holders = wheelSpinner.Divide(slices.Count);
        await Task.WhenAll(holders.Zip(slices, (holder, slice) => holder.Show(allData, slice)));
        rewards = slices;
    }

    async Task OnSpinClickedAsync()
    {
        if (!CanSpin || rewards.Count == 0)
        {
            Toast.Error(rewards.Count == 0 ? "wheel.wheel_isn_t_ready" : "wheel.don_t_have_wheel_ticket");
            return;
        }
        SetSpinning(true);
        var spin = await Await(allData.SpinWheelAsync(useRewheelTicket: !wheelIsActiveForFirstSpin, rewards));
        if (!spin.success)
        {
            Toast.Refused(spin.Refusal, "wheel.wheel_didn_t_spin");
            SetSpinning(false);
            return;
        }
        var slice = StopSliceOf(spin, rewards);
        await wheelSpinner.SpinWheel(slice);
        await OnWheelSpinComplete(slice);
    }

    async Task OnWheelSpinComplete(int slice)
    {
        var before = allData.CapturePlayerEconomySnapshot();
        // The store learns of the prize even when the wheel is gone by then.
        var grant = await allData.GrantWheelRewardAsync();
        if (!grant.success)
        {
            Toast.Refused(grant.Refusal, "wheel.couldn_t_claim_wheel_prize");
            SetSpinning(false);
            CatchUpSoon();
            return;
        }
        allData.ApplyWheelSpinResult(grant);
        wheelIsActiveForFirstSpin = false;
        AudioManager.Play(grant.reward?.item is RewardItem.Avatar or RewardItem.Dice ? "WheelSpecialReward" : "WheelReward");
        await holders[slice].AnimateOnChoose();
        await Seconds(PauseBeforeChest);

        var prize = grant.reward ?? rewards[slice];
        (await RewardPopup.Open())?.SetupRewards([prize], () => Run(() => Leave(prize)),
            rewardSourceKey: "lucky_wheel", snapshotBeforeRpc: before, puzzleGrantFromServerRpc: grant.reward_grant_payload);
    }

    /// <summary>Closes the wheel behind the chest.</summary>
    async Task Leave(RewardDto prize)
    {
        if (prize.item is RewardItem.Coin or RewardItem.Gem)
            AnalyticsManager.Instance?.LogReward(prize.item == RewardItem.Coin ? "coin" : "gem", prize.content, "luckyWheel");
        else if (PuzzlePopupUtils.RewardItemToShowAsBoxKey(prize.item) is { } kind)
            AnalyticsManager.Instance?.LogReceiveCosmetic(kind, prize.content, "luckyWheel");
        await FetchTickets();
        OnComplete?.Invoke();
        ClosePopup();
    }

    async Task FetchTickets() => rewheelTicketCount = (await Await(allData.GetTicketInventory(forceRefresh: true))).rewheel;

    /// <summary>Whether the day's free spin is still to be had; null when the server doesn't say.</summary>
    async Task<bool?> FetchFreeSpin()
    {
        try
        {
            return !(await Await(allData.ForceGetDailyGiftData()))?.wheelUpdatedToday;
        }
        catch (InvalidOperationException)
        {
            return null;
        }
    }

    void SetSpinning(bool isSpinning)
    {
        spinRpcInFlight = isSpinning;
        closeButton!.Active = !isSpinning;
        spinButton.MoveButton(isSpinning);
        UpdateSpinButtonState();
    }

    void UpdateSpinButtonState()
    {
        spinButton.Interactable = CanSpin && !spinRpcInFlight;
        price.SetText(wheelIsActiveForFirstSpin ? LocalizationManager.Get("wheel.free_today") : LocalizationManager.GetFormatted("wheel.tickets_left", rewheelTicketCount));
    }
}
