/*
 * Puts a title, a description and two choices before the player, and tells a choice from a mere
 * closing. Each showing starts with one of the initializers, which resets the state and binds both
 * buttons. A press marks the choice and runs its action; OnClose reads that mark and reports a
 * dismissal only when it is missing.
 */
namespace Brelta.Client;

/// <summary>Offers something with a title and an explanation, to be taken, refused or just closed.</summary>
public sealed class FullConfirmationPopup : Popup
{
    readonly Sheet sheet = new(null, Look.Blue, "sparkles") { Width = 900, Gap = 44 };
    readonly TextPrefab Description = new(fontSize: Look.Heading) { Wrap = true, Align = TextAlign.Center };
    readonly Button ConfirmButton = new("common.yes", Tone.Green) { Grow = 1 };
    readonly Button CancelButton = new("common.no", Tone.Grey) { Grow = 1 };
    Action? _onDismissedWithoutChoice;
    bool _choiceMade;

    public FullConfirmationPopup()
    {
        closeButton = sheet.AddCloseButton();
        sheet.Add(Description, new Row { Gap = 24, Children = [ConfirmButton, CancelButton] });
        Body = sheet;
    }

    internal override bool TakesPressKeys => true;

    /// <summary>Either choice closes it.</summary>
    [Spare]
    public void Initialize(string title, string description, Action? confirmAction, Action? cancelAction) => InitializeWithOutClose(
        title,
        description,
        () => { confirmAction?.Invoke(); ClosePopup(); },
        () => { cancelAction?.Invoke(); ClosePopup(); });

    /// <summary>The caller closes it after a choice.</summary>
    /// <param name="onDismissedWithoutChoice">When it was closed in any other way.</param>
    public void InitializeWithOutClose(
        string title, string description, Action? confirmAction, Action? cancelAction, Action? onDismissedWithoutChoice = null)
    {
        // Both fields are set anew, or a popup used again would call the previous caller or take
        // its old choice for a new one.
        _onDismissedWithoutChoice = onDismissedWithoutChoice;
        _choiceMade = false;
        sheet.Title.SetText(title);
        Description.SetText(description);
        Bind(ConfirmButton, confirmAction);
        Bind(CancelButton, cancelAction);
    }

    void Bind(Button button, Action? action)
    {
        button.Interactable = true;
        button.Pressed = () =>
        {
            // This comes before the action, because the action may close the popup, and OnClose
            // would then report a dismissal as well.
            _choiceMade = true;
            // A second press can't run the action twice; the next Bind makes the button live
            // again.
            button.Interactable = false;
            action?.Invoke();
        };
    }

    public override void OnClose()
    {
        if (!_choiceMade)
            _onDismissedWithoutChoice?.Invoke();
        base.OnClose();
    }
}
