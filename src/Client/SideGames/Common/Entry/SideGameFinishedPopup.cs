namespace Brelta.Client;

/// <summary>The finished popup of a side game. Only who took part has something to look at.</summary>
/// <param name="collectKey">The key of what those read who can still collect something.</param>
public abstract class SideGameFinishedPopup(SideGame game, string collectKey)
    : EventFinishedPopup<MinigameData>(game.Texts.Title, game.Color, game.Logo, "common.show_results")
{
    protected override Task OpenResults(MinigameData record) => game.OpenGame(record);

    protected override void Show(MinigameData record)
    {
        base.Show(record);
        showResultsButton.Active = record.has_entered;
        Every(1, () => Say(descriptionText, MessageFor(record)));
    }

    protected override string MessageFor(MinigameData record)
    {
        if (!record.has_entered || record.IsGone || !game.HasPrizesWaiting(Data))
            return LocalizationManager.GetFormatted(game.Texts.Over, record.LocalizedTitle);
        var message = LocalizationManager.GetFormatted(collectKey, record.LocalizedTitle);
        var left = PuzzlePopupUtils.TimeUntil(PuzzlePopupUtils.ToSeconds(record.show_days_timestamp));
        return left > TimeSpan.Zero
            ? LocalizationManager.GetFormatted("minigame.hours_left", message, (int)Math.Ceiling(left.TotalHours))
            : message;
    }
}
