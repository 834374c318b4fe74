namespace Brelta.Client;

/// <summary>Rules that the server writes. Without it, it says so.</summary>
public abstract class RulesPopup : Popup
{
    protected readonly TextPrefab content = new("settings.rules_need_server");

    protected RulesPopup(string title, string picture)
    {
        var sheet = new Sheet(title, Look.Blue, picture) { Width = 960, Children = [new LongText(content)] };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }
}
