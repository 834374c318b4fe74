namespace Brelta.Client;

/// <summary>Asks before something happens. Closing it means no.</summary>
public class ConfirmationPopup : Popup
{
    readonly MessageSheet sheet = new("thinking", Tone.Blue);
    readonly Button confirmButton = new("common.yes", Tone.Green) { Grow = 1 };
    readonly Toggle toggle = new();
    readonly TextPrefab toggleText = new() { Grow = 1, Wrap = true };
    readonly RowCard blockToggleRoot;
    int initializations;

    public ConfirmationPopup()
    {
        blockToggleRoot = new RowCard(toggleText, toggle) { Active = false };
        closeButton = new Button("common.no", Tone.Grey) { Grow = 1 };
        sheet.Add(blockToggleRoot, new Row { Gap = 24, Children = [confirmButton, closeButton] });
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
            action?.Invoke(showBlockToggle && toggle.IsOn);
            // The action may ask the next question, and gets this very popup for it.
            if (initialization == initializations)
                ClientCoordinator.Instance?.ClosePopup(this);
        });
        blockToggleRoot.Active = showBlockToggle;
        if (string.IsNullOrEmpty(blockToggleText))
            toggleText.SetLocalizedText("friend.block_toggle_label");
        else
            toggleText.SetText(blockToggleText);
    }

    /// <summary>Runs the action on yes, which then closes the popup or leaves the scene.</summary>
    public void InitializeWithoutClose(string message, Action? action)
    {
        initializations++;
        blockToggleRoot.Active = false;
        sheet.Message.SetText(message);
        confirmButton.Interactable = true;
        confirmButton.Pressed = () =>
        {
            confirmButton.Interactable = false;
            action?.Invoke();
        };
    }
}
