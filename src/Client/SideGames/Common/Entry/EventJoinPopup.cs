namespace Brelta.Client;

/// <summary>Signs the player up for an event: what can be won, what it costs and how long it runs.</summary>
public abstract class EventJoinPopup<T> : EventPopup<T> where T : class, ITimedEvent
{
    const float CostHeight = 196;

    public readonly Button joinButton;
    public readonly LevelLock padlock = new();

    readonly Row entryCostContainer = new() { Gap = 12 };
    readonly TextPrefab freeCostText = new("minigame.free_entry", Look.Title) { Color = Look.DarkGreen, Weight = Weight.Bold, Active = false };
    readonly CountdownPill countDownTimer = new(84);

    /// <param name="prizes">Stands between the description and the price.</param>
    protected EventJoinPopup(string title, Color color, string logo, Node prizes, string endsKey, string joinKey) : base(title, color, logo)
    {
        var cost = new TitledPane("minigame.entry_fee", new Row { Height = CostHeight, Along = Align.Center, Children = [entryCostContainer, freeCostText] }) { Grow = 1 };
        var timer = new TitledPane(endsKey, new Row { Height = CostHeight, Along = Align.Center, Children = [countDownTimer] }) { Grow = 1.3f };
        joinButton = new Button(joinKey, Tone.Green) { PressedAsync = OnJoinClicked };
        joinButton.Add(padlock);
        sheet.Add(prizes, new Row { Gap = 20, Children = [cost, timer] }, joinButton);
    }

    protected abstract PuzzleEntryCost? CostOf(T record);

    static int NeededLevel => ServiceLocator.Get<StaticData>().eventMinRequiredValue;

    /// <summary>The server's answer; null when none came.</summary>
    protected abstract Task<MinigameEnterResponse?> Enter(T record);

    protected abstract Task ShowFailure(string? error);

    /// <summary>Asks the server.</summary>
    protected abstract Task<bool> HasJoined();

    /// <summary>What the event's button on the home screen does.</summary>
    protected abstract Task OpenByState();

    /// <summary>Closes the popup and leads into the event.</summary>
    protected abstract Task Welcome(T record);

    protected override void Show(T record)
    {
        DisplayEntryCost(CostOf(record));
        DisplayTimer(record);
        ShowLock();
    }

    protected override async Task CatchUp()
    {
        ShowLock();
        if (await Await(HasJoined()))
            await MakeWay();
    }

    /// <summary>Whether the server refused because the popup was left open past the event's end.</summary>
    protected static bool IsOver(string? error) => error?.Contains("ended") == true;

    /// <summary>There is nothing left to join: the event is over, or was joined on another device.</summary>
    protected Task MakeWay()
    {
        ClosePopup();
        return OpenByState();
    }

    void ShowLock() => padlock.Compare(Data.thisPlayer?.level, NeededLevel);

    void DisplayEntryCost(PuzzleEntryCost? cost)
    {
        entryCostContainer.Active = cost is { free: false };
        freeCostText.Active = !entryCostContainer.Active;
        MilestoneRewards.ShowCards(entryCostContainer, new RewardAndCosts { coinCount = cost?.coin ?? 0, gemCount = cost?.gem ?? 0 }, width: 150);
    }

    void DisplayTimer(T record) => countDownTimer.Timer.StartTimer(PuzzlePopupUtils.TimeUntil(record.GetDeadlineSeconds()));

    // Goes on without the popup: whoever has paid gets into the event.
    async Task OnJoinClicked()
    {
        if (await Data.GetThisPlayerData() is null || Record is not { } record)
            return;
        if (!LevelLock.Check(NeededLevel, "level.reach_for_events") || !await MinigameJoinEntryUtils.TryValidateEntryCostAsync(Data, CostOf(record)))
            return;
        joinButton.Interactable = false;
        var answer = await Enter(record);
        if (answer is not { success: true })
        {
            await ShowFailure(answer?.error);
            joinButton.Interactable = true;
            return;
        }

        await Welcome(record);
        ServiceLocator.Get<CurrencyUIHolder>().UpdateCurrency(await Data.GetThisPlayerData(forceFetch: true));
    }
}
