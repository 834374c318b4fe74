namespace Brelta.Client;

/// <summary>The free chest: ready, counting down, or hidden while the event doesn't run or the server doesn't say.</summary>
public sealed class BuildingChestController : Button
{
    public const float Side = 220;

    readonly CountdownTimer chestCountdownTimer = new() { showDays = false, FontSize = Look.Small, Color = Color.White, Weight = Weight.Bold, Align = TextAlign.Center, MinFontSize = 22 };
    readonly TextPrefab receiveRewardLabelRoot = new("building.open_chest", Look.Small) { Color = Tone.Gold.Text, Weight = Weight.Bold, Align = TextAlign.Center, MinFontSize = 22 };
    Action<int, int>? onChestOpened;
    Action? onAnswerLost;
    long nextOpenTimestamp;
    bool buildingEventActive = true;

    public BuildingChestController() : base(null, Tone.Grey)
    {
        Height = Side;
        Active = false;
        PressedAsync = OnChestClicked;
        var chest = new Row { Along = Align.Center, Children = [new Safe(130)] };
        Add(new Column { Padding = new Edges(12, 0), Along = Align.Center, Gap = 6, Children = [chest, receiveRewardLabelRoot, chestCountdownTimer] });
        chestCountdownTimer.OnTimerFinished += OnCountdownFinished;
    }

    public bool CanOpen { get; private set; }

    static AllData Data => ServiceLocator.Get<AllData>();

    /// <param name="onChestOpened">Gets the new Tessik count, and how much of it the chest gave.</param>
    /// <param name="onAnswerLost">The chest may have been opened, or not.</param>
    public void Initialize(Action<int, int> onChestOpened, Action onAnswerLost) => (this.onChestOpened, this.onAnswerLost) = (onChestOpened, onAnswerLost);

    /// <summary>Says whether the event runs. While it does, the server is asked how the chest stands.</summary>
    public void SetEventActive(bool active)
    {
        buildingEventActive = active;
        if (active)
            Run(RefreshStatusAsync);
        else
            Cleanup();
    }

    public void Cleanup()
    {
        chestCountdownTimer.StopTimer();
        Active = false;
    }

    async Task RefreshStatusAsync()
    {
        if (await Await(Data.GetBuildingChestStatusAsync()) is { Success: true, Data: { } status })
        {
            nextOpenTimestamp = status.next_open_timestamp;
            SetupUi(status.can_open);
        }
        else
        {
            Cleanup();
        }
    }

    void SetupUi(bool canOpen)
    {
        if (IsDestroyed || !buildingEventActive)
            return;
        Active = true;
        CanOpen = canOpen;
        receiveRewardLabelRoot.Active = canOpen;
        chestCountdownTimer.Active = !canOpen;
        Recolor(canOpen ? Tone.Gold : Tone.Grey);
        chestCountdownTimer.StopTimer();
        if (!canOpen && nextOpenTimestamp > 0)
            chestCountdownTimer.StartTimer(PuzzlePopupUtils.TimeUntil(nextOpenTimestamp));
    }

    void OnCountdownFinished() => SetupUi(canOpen: true);

    async Task OnChestClicked()
    {
        if (!CanOpen)
        {
            Toast.Plain("building.chest_not_ready");
            return;
        }

        // Goes on without the screen, so that the player learns what was in it.
        var result = await Data.OpenBuildingChestAsync();
        if (result is { Success: true, Data: { tessik_granted: > 0 } opened })
        {
            nextOpenTimestamp = opened.next_open_timestamp;
            SetupUi(canOpen: false);
            onChestOpened?.Invoke(opened.tessik_inventory, opened.tessik_granted);
        }
        else if (!IsDestroyed)
        {
            if (result.Data is null)
                onAnswerLost?.Invoke();
            await RefreshStatusAsync();
        }
    }
}
