/*
 * Lays out a mission's medal, texts and bar for the views that hold it. Show fills in the state,
 * while LooksCompleted sets the colours and the tick; the two are separate, so a holder decides
 * for itself when a mission looks done.
 */
namespace Brelta.Client;

/// <summary>A mission on a light ground: its picture, what it asks and how far it is. The banner and the screen both show it.</summary>
public sealed class MissionSummary : Row
{
    public readonly TextPrefab titleText = new(fontSize: Look.Body) { Weight = Weight.Bold, MinFontSize = Look.Tiny };
    public readonly TextPrefab missionLineText = new(fontSize: Look.Small) { Color = Look.SoftInk, MinFontSize = 22 };
    public readonly TextPrefab countText = new(fontSize: Look.Small) { Color = Look.Price, Weight = Weight.Bold };
    public readonly ProgressBar progressFill = new() { Grow = 1 };
    public readonly MissionMedal medal = new();

    public MissionSummary()
    {
        Gap = 22;
        var progress = new Row { Gap = 16, Children = [progressFill, countText] };
        Add(medal, new Column { Grow = 1, Along = Align.Center, Children = [titleText, missionLineText, progress] });
    }

    public bool LooksCompleted
    {
        // The medal holds the value for the whole summary, so there is no second flag to keep in
        // step.
        get => medal.IsCompleted;
        set
        {
            medal.IsCompleted = value;
            progressFill.Color = (value ? Tone.Green : Tone.Gold).Body;
            countText.Color = value ? Look.DarkGreen : Look.Price;
        }
    }

    /// <summary>
    /// Leaves LooksCompleted as it was, so a summary used again needs it set as well. It also sets
    /// the bar to its final share; a caller that wants to animate the bar must set its start
    /// afterwards.
    /// </summary>
    public void Show(ChallengeQuestState state)
    {
        titleText.SetText(state.title);
        missionLineText.SetText(state.description);
        countText.SetText(state.Count);
        progressFill.Value = state.Progress01;
        medal.Show(state.Picture);
    }
}
