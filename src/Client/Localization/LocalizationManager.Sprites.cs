namespace Brelta.Client;

public static partial class LocalizationManager
{
    /// <summary>The picture for the current language: "sign" is looked up as "sign-fa" or "sign-en", and then as it stands. Null if there is none.</summary>
    public static Picture? GetUiSprite(string key)
    {
        var content = Host.Current.Content;
        string[] names = [$"{key}-{GetLocaleCode(CurrentLanguage)}", key];
        return names.FirstOrDefault(content.HasPicture) is { } name ? content.Picture(name) : null;
    }
}
