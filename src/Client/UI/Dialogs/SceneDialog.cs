namespace Brelta.Client;

/// <summary>A dialog that lives as long as its scene and is shown and hidden in place.</summary>
public abstract class SceneDialog : Popup
{
    protected readonly TextPrefab errorText;
    protected readonly Button retryButton = new("home.retry", Tone.Green);

    /// <summary>Counts the errors shown, so that a retry hides its own and no later one.</summary>
    protected int shows;

    protected SceneDialog(string picture, Node? secondButton = null)
    {
        var buttons = new Column { Gap = 24, Children = [retryButton] };
        if (secondButton is not null)
            buttons.Add(secondButton);
        var sheet = new MessageSheet(picture, Tone.Red) { Children = [buttons] };
        errorText = sheet.Message;
        Body = sheet;
        frame!.Active = false;
    }

    public bool IsShowing => frame!.Active;

    public override BackKey BackKey => HasCross ? BackKey.Closes : BackKey.PassesBy;

    public override void OnOpen()
    {
        frame!.Active = true;
        SiblingIndex = int.MaxValue;
        base.OnOpen();
    }

    protected void Show(string message, string fallbackKey, string buttonKey, Action? retry)
    {
        var readable = LocalizationManager.ToUserFacingError(message, fallbackKey);
        errorText.SetText(string.IsNullOrWhiteSpace(readable) ? LocalizationManager.Get(fallbackKey) : readable);
        retryButton.Label.SetLocalizedText(buttonKey);
        retryButton.Active = true;
        retryButton.Interactable = true;
        // A message that leads nowhere is closed by its "OK".
        closeButton = retry is null ? retryButton : null;
        var show = ++shows;
        retryButton.Pressed = () =>
        {
            retryButton.Interactable = false;
            retry?.Invoke();
            // A retry that failed at once has brought the dialog back already, with its own error.
            if (show == shows)
                ClosePopup();
        };
    }

    public void Dismiss() => ClosePopup();

    public override void ClosePopup()
    {
        LeaveTrace();
        frame!.Active = false;
    }
}
