namespace Brelta.Client;

/// <summary>A chance card as it is shown: one of the catalogue, or one that the server describes.</summary>
public sealed class ChanceCardConfig
{
    /// <summary>Keeps an amount and its currency on one line, in our texts only.</summary>
    const char NoBreakSpace = '\u00A0';

    public ChanceType ChanceType;
    public string? localizationKey;

    /// <summary>The server's text, from before it sent one for each language.</summary>
    public string? serverDescription;
    public string? serverDescriptionFa;
    public string? serverDescriptionEn;

    /// <summary>Steps forward, or money.</summary>
    public int value;

    public ChanceCardConfig() { }

    public ChanceCardConfig(ChanceCardData card)
    {
        ChanceType = card.Type;
        value = card.Value;
        localizationKey = card.Text;
    }

    /// <summary>The text in the language of the moment; the other language is better than none.</summary>
    public string description => LocalizationManager.IsRightToLeft
        ? Server(serverDescriptionFa) ?? Server(serverDescription) ?? TryGetLocalTableText() ?? Server(serverDescriptionEn) ?? ""
        : Server(serverDescriptionEn) ?? TryGetLocalTableText() ?? Server(serverDescription) ?? Server(serverDescriptionFa) ?? "";

    static string? Server(string? text) => string.IsNullOrWhiteSpace(text) ? null : LocalizationManager.NormalizeForDisplay(text.Trim());

    public string? TryGetLocalTableText() =>
        !string.IsNullOrEmpty(localizationKey) && LocalizationManager.Get(localizationKey) is { Length: > 0 } text && text != localizationKey ? text : null;

    /// <summary>
    /// Finds the text of a server's card in the own catalogue, so that it can be shown in either language: by the card's
    /// number, else by its Persian text, else by what it does if only one card does that.
    /// </summary>
    public static string? ResolveLocalizationKey(int cardId, ChanceType chanceType, int value, string? descriptionFa, string? descriptionLegacy)
    {
        if (TryGetCatalogById(cardId) is { } known)
            return known.Text;
        var text = (string.IsNullOrWhiteSpace(descriptionFa) ? descriptionLegacy : descriptionFa)?.Trim().Replace(NoBreakSpace, ' ');
        if (!string.IsNullOrEmpty(text)
            && ChanceCardManager.Catalog.FirstOrDefault(card => LocalizationManager.GetForLanguage(card.Text, Language.Persian).Replace(NoBreakSpace, ' ') == text) is { } same)
            return same.Text;
        var alike = ChanceCardManager.Catalog.Where(card => card.Type == chanceType && card.Value == value).ToList();
        return alike is [var only] ? only.Text : null;
    }

    /// <summary>The card of this number. Some servers count from one: the number after the last card names that card.</summary>
    public static ChanceCardData? TryGetCatalogById(int cardId)
    {
        var catalog = ChanceCardManager.Catalog;
        return cardId < 0 || cardId > catalog.Count ? null : catalog[Math.Min(cardId, catalog.Count - 1)];
    }
}
