/*
 * Serves as the base of the popups for events that have ended. Show hides the date and fills in
 * the subclass's message, and the button closes the popup before the subclass opens the results.
 */
namespace Brelta.Client;

/// <summary>Says that an event is over, and leads to how it ended.</summary>
public abstract class EventFinishedPopup<T> : EventPopup<T> where T : class, ITimedEvent
{
    public readonly Button showResultsButton;

    protected EventFinishedPopup(string title, Color color, string logo, string resultsKey) : base(title, color, logo)
    {
        showResultsButton = new Button(resultsKey, Tone.Green) { PressedAsync = OnShowResultsClicked };
        // Inserting at the description's own index puts the flag just before it.
        sheet.Insert(descriptionText.SiblingIndex, new Image("finish-flag") { Height = 170 });
        sheet.Add(showResultsButton);
    }

    protected abstract string MessageFor(T record);

    protected abstract Task OpenResults(T record);

    protected override void Show(T record)
    {
        dateTitleText.Active = false;
        Say(descriptionText, MessageFor(record));
    }

    async Task OnShowResultsClicked()
    {
        // The record is taken into a local before closing, so OpenResults does not depend on what
        // the popup still holds.
        if (Record is not { } record)
            return;
        ClosePopup();
        await OpenResults(record);
    }
}
