namespace Brelta.Client;

/// <summary>Says what went wrong, at once or after a moment.</summary>
[Spare]
public sealed class ErrorPanel : MessagePanel
{
    public ErrorPanel() : base("worried", Tone.Red, "home.ok") => sheet.Add(okButton);

    /// <param name="delay">In seconds, which also pass in a frozen game.</param>
    public void Open(string text, Action? action = null, float delay = 0) => After(delay, () => Show(text, () =>
    {
        action?.Invoke();
        Close();
    }), ClockKind.Real);
}
