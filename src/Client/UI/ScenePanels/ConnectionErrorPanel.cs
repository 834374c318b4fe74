namespace Brelta.Client;

/// <summary>Says that the connection is lost. What follows may fail at once and open it again, so it is closed before.</summary>
[Spare]
public sealed class ConnectionErrorPanel : MessagePanel
{
    public ConnectionErrorPanel() : base("satellite", Tone.Red, "home.retry") => sheet.Add(okButton);

    public void Open(Action? onComplete, string errorText)
    {
        Log.Info(nameof(ConnectionErrorPanel), "opeening error panel");
        Show(errorText, () =>
        {
            Close();
            onComplete?.Invoke();
        });
    }
}
