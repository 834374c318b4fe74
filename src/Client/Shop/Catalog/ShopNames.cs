namespace Brelta.Client;

/// <summary>Chooses among the names that the server gives to what it sells.</summary>
static class ShopNames
{
    /// <summary>The plain name is a Persian one.</summary>
    public static string Pick(string? name, string? fa, string? en, string? englishTitle) =>
        LocalizationManager.Pick(string.IsNullOrWhiteSpace(fa) ? name : fa, string.IsNullOrWhiteSpace(en) ? englishTitle : en, name);

    public static string? FromCosmeticsTable(string? key) => FromTable(key, LocalizationManager.CosmeticsTable);

    /// <summary>Null for a key that the game doesn't know: the server may be newer.</summary>
    public static string? FromTable(string? key, string? table) =>
        LocalizationManager.GetForLanguage(key, LocalizationManager.CurrentLanguage, table) is "" ? null : LocalizationManager.Get(key, table);
}
