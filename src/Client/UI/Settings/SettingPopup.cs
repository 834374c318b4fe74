namespace Brelta.Client;

/// <summary>Switches sound, music and vibration, and leads to the rules and to help.</summary>
public class SettingPopup : Popup
{
    readonly Toggle music = new(AudioManager.IsMusicOn);
    readonly Toggle sound = new(AudioManager.IsSoundOn);
    readonly Toggle haptic = new(HapticManager.IsHapticEnabled);
    readonly TextPrefab languageLabel = new(fontSize: 36) { Weight = Weight.Bold, Color = Look.SoftInk };
    readonly Button SupportButton = new("settings.support", Tone.Gold, "headphone", ButtonSize.Small);

    protected Sheet sheet { get; } = new("settings.title", Look.Blue, "gear") { Width = 900, Gap = 18 };

    /// <summary>The page on which players get help. The server may send another.</summary>
    string goftinoURL = StackwellRuntime.Config?.SupportUrl ?? "";

    public SettingPopup()
    {
        closeButton = sheet.AddCloseButton();
        sheet.Add(
            Line("icon-music", "settings.music", music),
            Line("icon-sound", "settings.sound", sound, pale: true),
            Line("icon-vibrate", "settings.haptic", haptic),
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

        music.Changed = on => AudioManager.IsMusicOn = on;
        sound.Changed = on => AudioManager.IsSoundOn = on;
        haptic.Changed = on => HapticManager.IsHapticEnabled = on;
        SupportButton.Pressed = () => Host.OpenUrl(goftinoURL);
    }

    static RowCard Line(string icon, string key, Node end, bool pale = false)
    {
        var picture = new Image(icon) { Width = 52, Height = 52, Tint = Look.SoftInk };
        return new RowCard(picture, new TextPrefab(key) { Grow = 1 }, end) { Height = 104, Pale = pale };
    }

    /// <summary>The language belongs to the region; a press applies it again.</summary>
    RowCard LanguageLine()
    {
        var line = Line("icon-translate", "settings.language", languageLabel, pale: true);
        line.Pressed = LocalizationManager.ToggleLanguage;
        return line;
    }

    static void Open<T>() where T : Popup => ClientCoordinator.Instance?.OpenPopup<T>();

    protected override void OnEnabled() => LocalizationManager.LanguageChanged += OnLanguageChanged;

    protected override void OnDisabled() => LocalizationManager.LanguageChanged -= OnLanguageChanged;

    void OnLanguageChanged(Language language) => RefreshLanguageLabel();

    public override void OnOpen()
    {
        base.OnOpen();
        UpdateButtonVisuals();
        ShowSupportButton();
        if (!LocalizationManager.IsForeign)
            Run(FindSupportPage);
    }

    async Task FindSupportPage()
    {
        var statics = ServiceLocator.TryGet<AllData>(out var data) ? (await data.FetchStatics(forceFetch: false)).Statics : null;
        if (statics is null)
            Log.Info(nameof(SettingPopup), "we are in offline mode");
        else if (!string.IsNullOrEmpty(statics.goftino))
            goftinoURL = statics.goftino;
        ShowSupportButton();
    }

    void ShowSupportButton() => SupportButton.Active = !LocalizationManager.IsForeign && goftinoURL != "";

    public void UpdateButtonVisuals()
    {
        music.IsOn = AudioManager.IsMusicOn;
        sound.IsOn = AudioManager.IsSoundOn;
        haptic.IsOn = HapticManager.IsHapticEnabled;
        RefreshLanguageLabel();
    }

    void RefreshLanguageLabel() => languageLabel.SetText(LocalizationManager.GetDisplayName(LocalizationManager.CurrentLanguage));
}
