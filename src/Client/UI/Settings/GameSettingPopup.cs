namespace Brelta.Client;

/// <summary>The settings in a match, with the way out of it.</summary>
public sealed class GameSettingPopup : SettingPopup
{
    public GameSettingPopup() => sheet.Add(new Button("settings.leave_match", Tone.Red, "wave-hand")
    {
        Pressed = GameExitConfirmation.TryShowLeaveMatchConfirmation,
    });

    /// <summary>The match goes on behind it, so it is there at once.</summary>
    protected override bool FlashPopupBodyOnOpen => false;
}
