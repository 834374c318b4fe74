/*
 * Builds the settings sheet once, in the constructor, and wires each toggle straight to the audio
 * or haptic manager, so a switch takes effect at once. Each opening reads the managers again, then
 * runs OfferSupport, which may fetch another support address before it decides whether the help
 * button shows. The language label follows LanguageChanged while the popup is enabled.
 * GameSettingPopup builds on the same sheet and chooses not to wait for the support lookup.
 */
namespace Brelta.Client;

/// <summary>Switches sound, music, voice chat and vibration, and leads to the rules and to help.</summary>
public class SettingPopup : Popup
{
    readonly Toggle OnMusicButton = new(AudioManager.IsMusicOn);
    readonly Toggle OnSoundButton = new(AudioManager.IsSoundOn);
    readonly Toggle OnHapticButton = new(HapticManager.IsHapticEnabled);
    readonly TextPrefab languageLabel = new(fontSize: 36) { Weight = Weight.Bold, Color = Look.SoftInk };
    readonly InAppSupport SupportButton = new();

    /// <summary>
    /// Initialised before any constructor body runs, so a subclass constructor can add to it; what
    /// it adds lands below the support button.
    /// </summary>
    protected Sheet sheet { get; } = new("settings.title", Look.Blue, "gear") { Width = 900, Gap = 18 };

    public SettingPopup()
    {
        closeButton = sheet.AddCloseButton();
        sheet.Add(
            new SettingLine("icon-music", "settings.music", OnMusicButton),
            new SettingLine("icon-sound", "settings.sound", OnSoundButton) { Pale = true },
            new SettingLine("icon-microphone", "settings.voice_chat", new VoiceChatToggle()),
            new SettingLine("icon-vibrate", "settings.haptic", OnHapticButton) { Pale = true },
            LanguageLine(),
            new Node { Height = 8 },
            new Row
            {
                Gap = 20,
                Children =
                [
                    new Button("settings.rules", Tone.White, "scroll", ButtonSize.Small) { Grow = 1, Pressed = Open<PrivacyPopup> },
                    new Button("settings.ban_rules", Tone.White, "balance-scale", ButtonSize.Small) { Grow = 1, Pressed = Open<BanRulePopup> },
                ],
            },
            SupportButton);
        Body = sheet;
        CloseOnPressBeside();

        OnMusicButton.Changed = on => AudioManager.IsMusicOn = on;
        OnSoundButton.Changed = on => AudioManager.IsSoundOn = on;
        OnHapticButton.Changed = on => HapticManager.IsHapticEnabled = on;
    }

    /// <summary>The language belongs to the region; a press applies it again.</summary>
    RowCard LanguageLine() => new SettingLine("icon-translate", "settings.language", languageLabel) { Pressed = LocalizationManager.ToggleLanguage };

    static void Open<T>() where T : Popup => ClientCoordinator.Instance?.OpenPopup<T>();

    protected override void OnEnabled() => LocalizationManager.LanguageChanged += OnLanguageChanged;

    /// <summary>
    /// Must mirror OnEnabled: the event is static and would otherwise keep calling a popup that is
    /// gone.
    /// </summary>
    protected override void OnDisabled() => LocalizationManager.LanguageChanged -= OnLanguageChanged;

    void OnLanguageChanged(Language language) => RefreshLanguageLabel();

    /// <summary>Whether it is seen only once everything in it works.</summary>
    protected virtual bool FlashPopupBodyOnOpen => true;

    public override void OnOpen()
    {
        // The toggles took their state at construction, which may be outdated by the time of a
        // later opening.
        UpdateButtonVisuals();
        base.OnOpen();
        if (FlashPopupBodyOnOpen)
            ArriveWith(OfferSupport);
        else
            Run(OfferSupport);
    }

    async Task OfferSupport()
    {
        // Abroad the button stays hidden whatever the address, so nothing is fetched.
        if (!LocalizationManager.IsForeign)
            await FindSupportPage();
        ShowSupportButton();
    }

    async Task FindSupportPage()
    {
        try
        {
            if ((await ServiceLocator.Get<AllData>().FetchStatics(forceFetch: false)).Statics is { } statics)
            {
                // An empty address keeps the one from the configuration, so the button can still
                // lead somewhere.
                if (!string.IsNullOrEmpty(statics.goftino))
                    SupportButton.UpdateURL(statics.goftino);
                // Reached with any statics, even without an address; only missing statics or a
                // caught error go on to the offline note below.
                return;
            }
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            // A failed fetch ends here, so OfferSupport still sets the button. Cancellation passes
            // through and skips that step.
            Log.Warning(nameof(SettingPopup), error.Message);
        }

        Log.Info(nameof(SettingPopup), "we are in offline mode");
    }

    void ShowSupportButton() => SupportButton.Active = !LocalizationManager.IsForeign && SupportButton.HasPage;

    public void UpdateButtonVisuals()
    {
        AudioManager.UpdateButtons(OnMusicButton, OnSoundButton);
        OnHapticButton.IsOn = HapticManager.IsHapticEnabled;
        RefreshLanguageLabel();
    }

    void RefreshLanguageLabel() => languageLabel.SetText(LocalizationManager.GetDisplayName(LocalizationManager.CurrentLanguage));
}
