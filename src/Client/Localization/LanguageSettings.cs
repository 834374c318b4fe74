namespace Brelta.Client;

/// <summary>A language that somebody asked for. The one that is shown still follows the region.</summary>
[Spare]
public sealed class LanguageSettings
{
    public Language Language { get; private set; } = Language.Persian;

    public void Apply(Language value)
    {
        Language = Enum.IsDefined(value) ? value : Language.Persian;
        LocalizationManager.SetLanguage(Language);
    }
}
