/*
 * Shows the new level's number on a message sheet. The constructor leaves the number blank, so
 * SetData must follow; it also starts the number's punch and the sound. Closing leads on to the
 * rating popup when RateUsPopup.IsWanted holds.
 */
namespace Brelta.Client;

/// <summary>Celebrates a new level. It closes by itself.</summary>
public sealed partial class LevelupPopup : Popup
{
    readonly TextPrefab level_text = new(fontSize: 180) { Weight = Weight.Bold, Color = Look.Price, Align = TextAlign.Center, LineHeight = 1.2f };

    public LevelupPopup()
    {
        var sheet = new MessageSheet("glowing-star", Tone.Blue);
        sheet.Message.SetLocalizedText("level.up");
        sheet.Add(level_text);
        Body = sheet;
    }

    public void SetData(int level)
    {
        level_text.SetText(LocalizationManager.FormatNumber(level));
        level_text.PunchScale(0.35f, 0.6, vibrato: 6).After(0.25);
        AudioManager.Play("LevelUp");
    }

    public void CloseAfterShowingTrail() => ClosePopup();

    /// <summary>A good moment to ask for a good rating.</summary>
    public override void OnClose()
    {
        base.OnClose();
        // Without a coordinator the request is skipped.
        if (RateUsPopup.IsWanted)
            ClientCoordinator.Instance?.OpenPopup<RateUsPopup>();
    }
}
