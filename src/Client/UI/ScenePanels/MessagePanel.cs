namespace Brelta.Client;

/// <summary>A panel of the scene that says something and has one button to answer it.</summary>
[Spare]
public abstract class MessagePanel : UIPanel
{
    readonly PopupFrame frame;
    protected readonly MessageSheet sheet;
    protected readonly Button okButton;

    protected MessagePanel(string picture, Tone tone, string buttonKey)
    {
        okButton = new Button(buttonKey, Tone.Green);
        sheet = new MessageSheet(picture, tone);
        panel = frame = Add(new PopupFrame(sheet) { Active = false });
    }

    public override void Open()
    {
        var arrives = !IsOpen;
        base.Open();
        if (arrives)
            frame.Arrive();
    }

    /// <summary>The button answers once for each text, and only for the last one.</summary>
    protected void Show(string text, Action pressed)
    {
        sheet.Message.SetText(text);
        okButton.Interactable = true;
        okButton.Pressed = () =>
        {
            okButton.Interactable = false;
            pressed();
        };
        Open();
    }
}
