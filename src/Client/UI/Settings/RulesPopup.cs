namespace Brelta.Client;

/// <summary>Rules that the server writes. Without it, it says so.</summary>
public abstract class RulesPopup : Popup
{
    protected RulesPopup(string title, string picture)
    {
        var sheet = new Sheet(title, Look.Blue, picture)
        {
            Width = 900,
            Children = [new TextPrefab("settings.rules_need_server") { Wrap = true, Align = TextAlign.Center }],
        };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }
}
