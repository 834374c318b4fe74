namespace Brelta.Client;

/// <summary>Asks whether to go on with a match that was left before its end. Closing it decides nothing.</summary>
public sealed class OfflineResumeChoicePopup : Popup
{
    readonly TextPrefab titleText;
    readonly TextPrefab descriptionText = new() { Wrap = true, Align = TextAlign.Center, Color = Look.SoftInk };
    readonly Button resumeButton = new("offline.resume", Tone.Green, "die");
    readonly Button startNewButton = new("offline.start_new", Tone.Grey);

    public OfflineResumeChoicePopup()
    {
        var sheet = new MessageSheet("hourglass", Tone.Gold);
        titleText = sheet.Message;
        sheet.Add(descriptionText, new Column { Gap = 24, Children = [resumeButton, startNewButton] });
        Body = sheet;
    }

    public static string DefaultTitle => LocalizationManager.Get("offline.resume_title");

    public static string DefaultDescription => LocalizationManager.Get("offline.resume_description");

    /// <summary>Called when it has gone, however it was left.</summary>
    public Action? Closed { get; set; }

    public override void OnClose() => Closed?.Invoke();

    /// <param name="resume">Leads away from here. When it fails, the player can choose again.</param>
    public void Initialize(Func<Task> resume, Action startNew, string? title = null, string? description = null)
    {
        titleText.SetText(title ?? DefaultTitle);
        descriptionText.SetText(description ?? DefaultDescription);
        SetInteractable(true);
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
