/*
 * Shows the current language on a button and sets two optional marks to match. A press goes to
 * LocalizationManager, which raises LanguageChanged, and that leads back to Refresh while this is
 * enabled.
 */
namespace Brelta.Client;

/// <summary>A button that names the language, and a mark for each. The region decides, so a press only announces its language again.</summary>
[Spare]
public sealed class LanguageSwitcher : Row
{
    public readonly Button toggleButton = new(null, Tone.Blue, size: ButtonSize.Small) { Pressed = Toggle, Width = 260 };
    public Node? persianSelectedVisual;
    public Node? englishSelectedVisual;

    public LanguageSwitcher() => Add(toggleButton);

    public static void Toggle()
    {
        if (!LocalizationManager.IsForeign)
            LocalizationManager.ToggleLanguage();
    }

    public static void SetPersian()
    {
        if (!LocalizationManager.IsForeign)
            LocalizationManager.SetLanguage(Language.Persian);
    }

    /// <summary>
    /// SetLanguage ignores its argument, so in the Persian region this applies Persian again.
    /// </summary>
    public static void SetEnglish() => LocalizationManager.SetLanguage(Language.English);

    protected override void OnEnabled()
    {
        LocalizationManager.LanguageChanged += Refresh;
        // The event doesn't repeat what was announced while this was disabled.
        Refresh(LocalizationManager.CurrentLanguage);
    }

    /// <summary>
    /// The event's list lives as long as the game and would keep this object alive.
    /// </summary>
    protected override void OnDisabled() => LocalizationManager.LanguageChanged -= Refresh;

    void Refresh(Language language)
    {
        toggleButton.Label.SetText(LocalizationManager.GetDisplayName(language));
        persianSelectedVisual?.Active = language == Language.Persian;
        englishSelectedVisual?.Active = language == Language.English;
    }
}
