namespace Brelta.Client;

/// <summary>Asks before something happens. Closing it means no.</summary>
public class ConfirmationPopup : Popup
{
    readonly MessageSheet sheet = new("thinking", Tone.Blue);
    readonly Button confirmButton = new("common.yes", Tone.Green) { Grow = 1 };
    readonly Button refuseButton = new("common.no", Tone.Grey) { Grow = 1 };
    readonly Toggle_Confirm toggle = new() { Active = false };
    int initializations;

    public ConfirmationPopup()
    {
        closeButton = refuseButton;
        sheet.Add(toggle, new Row { Gap = 24, Children = [confirmButton, closeButton] });
        Body = sheet;
    }

    public void Initialize(string message, Action? action) => Initialize(message, _ => action?.Invoke(), showBlockToggle: false);

    /// <summary>Runs the action on yes and closes.</summary>
    /// <param name="action">Gets the state of the toggle, false when it is not shown.</param>
    public void Initialize(string message, Action<bool>? action, bool showBlockToggle, string? blockToggleText = null)
    {
        InitializeWithoutClose(message, () =>
        {
            var initialization = initializations;
            action?.Invoke(showBlockToggle && toggle.GetState());
            // The action may ask the next question, and gets this very popup for it.
            if (initialization == initializations)
                ClientCoordinator.Instance?.ClosePopup(this);
        });
        toggle.Active = showBlockToggle;
        toggle.ResetOff();
        toggle.SetLabel(string.IsNullOrEmpty(blockToggleText) ? LocalizationManager.Get("friend.block_toggle_label") : blockToggleText);
    }

    /// <summary>Words a question whose yes costs something: the green button is the harmless one, and both say what they do.</summary>
    public void Warn(string confirmKey, string refuseKey)
    {
        confirmButton.Become(confirmKey, Tone.Red);
        refuseButton.Become(refuseKey, Tone.Green);
    }

    /// <summary>Runs the action on yes, which then closes the popup or leaves the scene.</summary>
    public void InitializeWithoutClose(string message, Action? action)
    {
        initializations++;
        toggle.Active = false;
        sheet.Message.SetText(message);
        confirmButton.Become("common.yes", Tone.Green);
        refuseButton.Become("common.no", Tone.Grey);
        confirmButton.Interactable = true;
        confirmButton.Pressed = () =>
        {
            confirmButton.Interactable = false;
            action?.Invoke();
        };
    }
}
