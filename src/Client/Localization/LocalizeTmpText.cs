/*
 * Keeps a label showing the text of one key. Setting a key writes its text at once, and while the
 * node is enabled every language change looks the text up again.
 */
namespace Brelta.Client;

/// <summary>Binds a plain label to the text of a key. A <see cref="TextPrefab"/> does that by itself.</summary>
[Spare]
public sealed class LocalizeTmpText(Label target) : Node
{
    string? key;
    string? table;

    public bool HasLocalizationKey => key is not null;

    public void SetLocalizedText(string? newKey, string? newTable = null)
    {
        key = string.IsNullOrEmpty(newKey) ? LocalizationManager.EmptyKey : newKey;
        table = newTable;
        Refresh();
    }

    public void Refresh()
    {
        if (HasLocalizationKey)
            LocalizationManager.ApplyTo(target, LocalizationManager.Get(key, table));
    }

    protected override void OnEnabled()
    {
        // No language change is heard while the node is disabled, so the Refresh below catches up
        // with one missed meanwhile.
        LocalizationManager.LanguageChanged += OnLanguageChanged;
        Refresh();
    }

    protected override void OnDisabled() => LocalizationManager.LanguageChanged -= OnLanguageChanged;

    void OnLanguageChanged(Language language) => Refresh();
}
