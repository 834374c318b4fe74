namespace Brelta.Client;

/// <summary>The sheet of <see cref="UncheckedSignIn"/>.</summary>
public sealed class UncheckedSignInPopup : Popup
{
    public readonly SubmitField addressInput = new() { MaxLength = 100, Align = TextAlign.Center };
    public readonly Button okButton = new("common.confirm", Tone.Green);
    readonly TaskCompletionSource<string?> answer = new(TaskCreationOptions.RunContinuationsAsynchronously);

    public UncheckedSignInPopup()
    {
        addressInput.Placeholder.Text = "name@example.org";
        addressInput.Submitted = okButton.Pressed = () =>
        {
            answer.TrySetResult(LocalizationManager.ReadTyped(addressInput.Text).Trim().ToLowerInvariant());
            ClosePopup();
        };
        var notice = new TextPrefab("account.unchecked_notice", 34) { Wrap = true, Align = TextAlign.Center };
        var sheet = new Sheet("account.unchecked_title", Look.DarkGrey, "hammer-and-wrench") { Width = 920, Gap = 32, Children = [notice, new FieldFrame(addressInput, "icon-email"), okButton] };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    /// <summary>Null when it was closed.</summary>
    public Task<string?> Answer => answer.Task;

    public override void OnOpen()
    {
        base.OnOpen();
        addressInput.Focus();
    }

    protected override void OnDestroyed() => answer.TrySetResult(null);
}
