namespace Brelta.Client;

/// <summary>
/// Says what went wrong, usually with a way to try again. It stands in its scene and is shown with
/// <see cref="ClientCoordinator.OpenErrorPopup"/>; the coordinator's list of popups doesn't know it.
/// </summary>
public class ErrorPopup() : SceneDialog("worried")
{
    public static ErrorPopup? Instance => Single<ErrorPopup>.Current;

    bool isPutOff;

    protected override void OnCreated()
    {
        base.OnCreated();
        Single<ErrorPopup>.TryClaim(this);
    }

    public virtual void ShowError(string message, Action? retry) => Show(message, "error.server_rejected", "home.retry", retry);

    public void ShowError(string message) => Show(message, "error.server_rejected", "home.ok", null);

    /// <summary>Makes room for the error of a lost line.</summary>
    public void PutOff()
    {
        if (!IsShowing)
            return;
        ClosePopup();
        isPutOff = true;
    }

    /// <summary>Whether the player has still to close this message, also while it is put off.</summary>
    public bool IsUnread(string? message) => (IsShowing || isPutOff) && errorText.GetText() == message;

    /// <summary>Goes on with what was put off and has still to be read.</summary>
    public void GoOn()
    {
        if (isPutOff)
            ClientCoordinator.Instance?.OpenErrorPopup();
    }

    public override void OnOpen()
    {
        isPutOff = false;
        base.OnOpen();
    }

    public override void ClosePopup()
    {
        isPutOff = false;
        base.ClosePopup();
    }

    /// <summary>The text as it is, with nothing to press: whoever shows it also ends it.</summary>
    [Spare]
    public void ShowErrorNoButton(string message)
    {
        shows++;
        errorText.SetText(message);
        retryButton.Pressed = null;
        SetRetryButtonVisible(false);
    }

    [Spare]
    public void SetRetryButtonVisible(bool visible) => retryButton.Active = visible;
}
