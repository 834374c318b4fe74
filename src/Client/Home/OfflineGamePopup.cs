namespace Brelta.Client;

/// <summary>Sets up a match on this device. So far it can only say that there is none to set up.</summary>
public partial class OfflineGamePopup : Popup
{
    public OfflineGamePopup()
    {
        closeButton = new Button("home.ok", Tone.Green);
        var sheet = new MessageSheet("construction", Tone.Gold) { Children = [closeButton] };
        sheet.Message.SetLocalizedText("home.match_coming");
        Body = sheet;
    }
}
