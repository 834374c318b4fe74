namespace Brelta.Client;

/// <summary>A picture that differs by language, and changes with it.</summary>
public sealed class LocalizedUiImage(string spriteKey = "") : Image
{
    public bool HasSpriteKey => spriteKey != "";

    [Spare]
    public void SetSpriteKey(string key)
    {
        spriteKey = key;
        Apply();
    }

    /// <summary>Where there is no such picture, the one it shows stays.</summary>
    public void Apply()
    {
        if (!HasSpriteKey)
            return;
        if (LocalizationManager.GetUiSprite(spriteKey) is { } picture)
            Picture = picture;
        else if (Picture is null)
            Log.Warning(nameof(LocalizedUiImage), $"No sprite for key '{spriteKey}' on {Name}");
    }

    protected override void OnEnabled()
    {
        LocalizationManager.LanguageChanged += OnLanguageChanged;
        Apply();
    }

    protected override void OnDisabled() => LocalizationManager.LanguageChanged -= OnLanguageChanged;

    void OnLanguageChanged(Language language) => Apply();
}
