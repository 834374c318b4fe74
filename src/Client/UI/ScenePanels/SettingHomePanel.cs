/*
 * Holds two toggles that switch music and sound through AudioManager, and a button to leave the
 * match. Leaving goes through the confirmation panel handed to the constructor: only its yes
 * starts QuitGame, which ends the match and then loads the home scene.
 */
namespace Brelta.Client;

/// <summary>Music and sound for a scene without the coordinator, and the way home from it.</summary>
[Spare]
public sealed class SettingHomePanel : UIPanel
{
    readonly Toggle musicMuteButton = new();
    readonly Toggle soundEffectMuteButton = new();
    readonly Button quitButton = new("settings.leave_match", Tone.Red, "wave-hand");
    readonly ConfirmationPanel confirmationPanel;

    /// <summary>
    /// The confirmation panel is only kept here, not added as a child, so the caller has to place
    /// it in the scene.
    /// </summary>
    public SettingHomePanel(ConfirmationPanel confirmationPanel)
    {
        this.confirmationPanel = confirmationPanel;
        var sheet = new Sheet("settings.title", Look.Blue, "gear")
        {
            Width = 900,
            Gap = 18,
            Children =
            [
                new SettingLine("icon-music", "settings.music", musicMuteButton),
                new SettingLine("icon-sound", "settings.sound", soundEffectMuteButton) { Pale = true },
                quitButton,
            ],
        };
        closeButton = sheet.AddCloseButton();
        panel = Add(new PopupFrame(sheet) { Active = false });
    }

    /// <summary>
    /// The buttons get their actions here and not in the constructor, so they do nothing before the
    /// first frame.
    /// </summary>
    protected override void OnFirstFrame()
    {
        musicMuteButton.Changed = on => AudioManager.IsMusicOn = on;
        soundEffectMuteButton.Changed = on => AudioManager.IsSoundOn = on;
        quitButton.Pressed = () =>
        {
            // The question takes the place of this panel, which closes right after; a no therefore
            // leads back to the match and not to the settings.
            confirmationPanel.ShowConfirmation(() => Run(QuitGame), LocalizationManager.Get("game.sure_want_exit"));
            Close();
        };
        UpdateButtons();
    }

    public void UpdateButtons() => AudioManager.UpdateButtons(musicMuteButton, soundEffectMuteButton);

    public static async Task QuitGame()
    {
        Log.Info(nameof(SettingHomePanel), "leaving");
        // Awaited, so the home scene loads only once the match has been left; if this throws, the
        // scene stays.
        await ServiceLocator.Get<NetworkGameManager>().QuitMatch(resetData: false);
        Log.Info(nameof(SettingHomePanel), "loading home");
        LoadeScene(ClientCoordinator.HomeSceneName);
    }
}
