namespace Brelta.Client;

/// <summary>Says that there is a newer version of the game. When the server takes the old one no longer, it can't be closed.</summary>
public sealed class ChangeVersionPopup : Popup
{
    readonly TextPrefab description;
    readonly TextPrefab textVersion = new(fontSize: Look.Small) { Color = Look.SoftInk, Align = TextAlign.Center };
    readonly Button goToVersion = new("home.update", Tone.Green, "rocket") { Grow = 1 };
    readonly Row buttons;
    TaskCompletionSource<bool>? _closedTcs;

    public ChangeVersionPopup()
    {
        closeButton = new Button("home.later", Tone.Grey) { Grow = 1 };
        goToVersion.Active = !string.IsNullOrWhiteSpace(BreltaApp.StoreListingUrl);
        goToVersion.Pressed = () => Host.OpenUrl(BreltaApp.StoreListingUrl);
        buttons = new Row { Gap = 24, Children = [goToVersion, closeButton] };
        var sheet = new MessageSheet("rocket", Tone.Blue) { Children = [textVersion, buttons] };
        description = sheet.Message;
        Body = sheet;
    }

    /// <summary>Whoever could dismiss a forced one would end in a game that doesn't work.</summary>
    public override BackKey BackKey => HasCross ? BackKey.Closes : BackKey.PassesBy;

    /// <summary>Its green button leads out of the game.</summary>
    internal override bool TakesPressKeys => false;

    public override void OnOpen()
    {
        base.OnOpen();
        _closedTcs = new TaskCompletionSource<bool>();
    }

    public override void OnClose()
    {
        _closedTcs?.TrySetResult(true);
        base.OnClose();
    }

    public void SetText(string? descriptionText, string? versionText)
    {
        description.SetText(string.IsNullOrWhiteSpace(descriptionText) ? LocalizationManager.Get("home.new_version_out") : descriptionText);
        textVersion.SetText(LocalizationManager.GetFormatted("home.new_version", versionText));
        textVersion.Active = !string.IsNullOrWhiteSpace(versionText);
    }

    public void SetForcedMode(bool forced)
    {
        closeButton?.Active = !forced;
        buttons.Active = !forced || goToVersion.Active;
    }

    /// <summary>The start of the game goes on when the player has closed it.</summary>
    public Task<bool> WaitUntilClosedAsync() => _closedTcs?.Task ?? Task.FromResult(true);
}
