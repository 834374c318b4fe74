namespace Brelta.Client;

/// <summary>Asks for a code, and says why when it brings nothing.</summary>
public abstract class InsertCodePopup : Popup
{
    protected const int AlreadyClaimed = -1, Unknown = 0, Granted = 1;

    protected readonly AllData allData = ServiceLocator.Get<AllData>();

    protected InsertCodePopup(string title, string note, string picture, Color color)
    {
        inputField.Changed += NormalizeInputDigits;
        okButton.PressedAsync = () =>
        {
            // It was about the code before, and this one may stay without an answer.
            errorText.SetText("");
            return SubmitCode(inputField.Text);
        };
        inputField.Submitted = okButton.PressByKey;
        var sheet = new Sheet(title, color, picture)
        {
            Width = 880,
            Children = [new TextPrefab(note) { Wrap = true, Align = TextAlign.Center }, new FieldFrame(inputField), errorText, okButton],
        };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    public SubmitField inputField { get; } = new() { FontSize = Look.Heading, Weight = Weight.Bold, Align = TextAlign.Center, MaxLength = 64 };
    public TextPrefab errorText { get; } = new(fontSize: 34) { Color = Look.DarkRed, Align = TextAlign.Center, Height = 52 };
    public Button okButton { get; } = new("gift.redeem", Tone.Green, "gift");

    public static string ConvertToEnglishDigits(string value) => LocalizationManager.ReadTyped(value);

    public override void OnOpen()
    {
        base.OnOpen();
        inputField.Focus();
    }

    /// <summary>Sends the code. It goes on when the popup is closed, so that a reward that was booked is also shown.</summary>
    protected abstract Task SubmitCode(string code);

    protected void SetInputPlaceholder(string text) => inputField.Placeholder.Text = text;

    protected void ShowError(string text)
    {
        if (IsDestroyed)
            return;
        Host.Tweens.Kill(errorText);
        errorText.Offset = default;
        errorText.SetText(text);
        ShakeErrorText();
    }

    /// <summary>A short shake, and the line stays until a code is sent again.</summary>
    void ShakeErrorText()
    {
        HapticManager.Haptic(HapticKind.Failure);
        errorText.Shake(new(10, 0), 0.4);
    }

    void NormalizeInputDigits(string value)
    {
        if (ConvertToEnglishDigits(value) is var plain && plain != value)
            inputField.Write(plain, inputField.Selection.End);
    }
}
