namespace Brelta.Client;

/// <summary>Asks whether to go on with a match that was left before its end. Closing it decides nothing.</summary>
public sealed class OfflineResumeChoicePopup : Popup
{
    readonly Button resumeButton = new("offline.resume", Tone.Green, "die");
    readonly Button startNewButton = new("offline.start_new", Tone.Grey);

    public OfflineResumeChoicePopup()
    {
        var sheet = new MessageSheet("hourglass", Tone.Gold);
        sheet.Message.SetLocalizedText("offline.resume_title");
        sheet.Add(
            new TextPrefab("offline.resume_description") { Wrap = true, Align = TextAlign.Center, Color = Look.SoftInk },
            new Column { Gap = 24, Children = [resumeButton, startNewButton] });
        Body = sheet;
    }

    /// <summary>However it was left.</summary>
    public Action? Closed { get; set; }

    public override void OnClose() => Closed?.Invoke();

    /// <param name="resume">Leads away from here. When it fails, the player can choose again.</param>
    public void Initialize(Func<Task> resume, Action startNew)
    {
        resumeButton.Pressed = () => Run(async () =>
        {
            SetInteractable(false);
            try
            {
                await resume();
            }
            finally
            {
                SetInteractable(true);
            }
        });
        startNewButton.Pressed = () =>
        {
            SetInteractable(false);
            startNew();
            ClosePopup();
        };
    }

    void SetInteractable(bool interactable) => resumeButton.Interactable = startNewButton.Interactable = interactable;
}
