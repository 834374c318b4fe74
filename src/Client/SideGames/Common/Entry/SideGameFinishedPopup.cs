namespace Brelta.Client;

/// <summary>The finished popup of a side game. Only who took part has something to look at.</summary>
public abstract class SideGameFinishedPopup(SideGame game, string enteredKey, string missedKey)
    : EventFinishedPopup<MinigameData>(game.Texts.Title, game.Color, game.Logo, "common.show_results")
{
    protected override string MessageFor(MinigameData record) => record.has_entered ? enteredKey : missedKey;

    protected override Task OpenResults(MinigameData record) => game.OpenGame(record);

    protected override void Show(MinigameData record)
    {
        base.Show(record);
        showResultsButton.Active = record.has_entered;

        // What was earned can be collected for as long as the event is shown.
        if (record.has_entered && game.HasLeftovers(Data) && PuzzlePopupUtils.TimeUntil(PuzzlePopupUtils.ToSeconds(record.show_days_timestamp)) is { TotalHours: > 0 and var left })
            Say(descriptionText, LocalizationManager.GetFormatted("minigame.hours_left", descriptionText.GetText(), (int)Math.Ceiling(left)));
    }
}
