namespace Brelta.Client;

/// <summary>A page of rules, which may have to come from the server.</summary>
public abstract class RulesPopup : Popup
{
    protected readonly TextPrefab content = new();

    protected RulesPopup(string title, string picture)
    {
        var sheet = new Sheet(title, Look.Blue, picture) { Width = 960, Children = [new LongText(content), new Button("home.ok", Tone.Green) { Pressed = ClosePopup }] };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    internal override bool TakesPressKeys => true;
}
