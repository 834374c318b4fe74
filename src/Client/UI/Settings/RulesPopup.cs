namespace Brelta.Client;

/// <summary>A page of rules. Until it is given its text, it says that the server is needed for that.</summary>
public abstract class RulesPopup : Popup
{
    protected readonly TextPrefab content = new("settings.rules_need_server");

    protected RulesPopup(string title, string picture)
    {
        var sheet = new Sheet(title, Look.Blue, picture) { Width = 960, Children = [new LongText(content), new Button("home.ok", Tone.Green) { Pressed = ClosePopup }] };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }
}
