namespace Brelta.Client;

/// <summary>The mission on the Challenges screen, with the time until the next one and the price of having it now.</summary>
public sealed class ChallengeQuestView : Card
{
    public readonly MissionSummary summary = new();

    readonly Row nextMission;
    string? questKey;

    public ChallengeQuestView()
    {
        Padding = new Edges(24, 16, 24, 20);
        nextMission = new Row { Gap = 10, Children = [new TextPrefab("challenge.next_mission", Look.Tiny) { Color = Look.SoftInk }, MissionResetCountdown] };
        MissionResetCountdown.HidesAtTheEnd = nextMission;
        Add(new Column { Gap = 6, Children = [summary, new Row { Children = [nextMission, new Spacer(), RerollButton] }] });
    }

    public PriceButton RerollButton { get; } = new("challenge.reroll", Tone.Blue, ButtonSize.Small) { Currency = Price_Kind.Gem };

    public CountdownTimer MissionResetCountdown { get; } = new() { FontSize = Look.Tiny, Weight = Weight.Bold, showDays = false };

    public void Initialize(ChallengesMinigameData row)
    {
        Initialize(new ChallengeQuestState(row));
        RerollButton.Active = !row.is_finished;
    }

    public void Initialize(ChallengeQuestState state)
    {
        // Who is just pressing the button wants to be rid of the mission before.
        if (questKey is not null && questKey != state.questKey)
            PressGuard.Distrust(this);
        questKey = state.questKey;
        summary.Show(state);
        summary.LooksCompleted = state.current >= state.target;
        RerollButton.Price = state.rerollCostGem;
    }

    [Spare]
    public void SetRerollInteractable(bool interactable) => RerollButton.Interactable = interactable;

    /// <summary>No time hides the countdown.</summary>
    public void CountDown(TimeSpan left)
    {
        MissionResetCountdown.StopTimer();
        nextMission.Active = left > TimeSpan.Zero;
        if (nextMission.Active)
            MissionResetCountdown.StartTimer(left);
    }
}
