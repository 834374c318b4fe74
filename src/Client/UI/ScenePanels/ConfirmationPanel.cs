/*
 * Puts a yes and a no button under the message of MessagePanel, whose Show opens it and lets yes
 * answer once.
 */
namespace Brelta.Client;

/// <summary>Asks before something happens. Closing it means no.</summary>
[Spare]
public sealed class ConfirmationPanel : MessagePanel
{
    public ConfirmationPanel() : base("thinking", Tone.Blue, "common.yes")
    {
        okButton.Grow = 1;
        closeButton = new Button("common.no", Tone.Grey) { Grow = 1 };
        sheet.Add(new Row { Gap = 24, Children = [okButton, closeButton] });
    }

    public void ShowConfirmation(Action action, string Text) => Show(Text, () =>
    {
        // Runs before the panel closes; work it merely starts isn't awaited.
        action();
        Close();
    });
}
