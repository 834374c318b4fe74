/*
 * Holds each text and picture address of the ad in several variants, and chooses among them
 * through LocalizationManager whenever a Localized property is read. Texts offer their _fa, _en
 * and unmarked fields; pictures offer the unmarked address and a foreign one, which may arrive
 * under either of two spellings.
 */
namespace Brelta.Client;

/// <summary>The operator's own ad: a button on the home screen, and a banner with a link behind it.</summary>
public sealed class AdsStorage
{
    public bool isActive;
    public string? title, title_fa, title_en;
    public string? description, description_fa, description_en;
    public string? redirectButtonText, redirectButtonText_fa, redirectButtonText_en;
    public string? redirectUrl;
    public string? imageUrl, imageUrl_foreign, image_url_foreign;
    public string? iconUrl, iconUrl_foreign, icon_url_foreign;
    public string? iconTitle, iconTitle_fa, iconTitle_en;

    public string LocalizedTitle => LocalizationManager.Pick(title_fa, title_en, title);

    public string LocalizedDescription => LocalizationManager.Pick(description_fa, description_en, description);

    public string LocalizedRedirectButtonText => LocalizationManager.Pick(redirectButtonText_fa, redirectButtonText_en, redirectButtonText);

    public string LocalizedIconTitle => LocalizationManager.Pick(iconTitle_fa, iconTitle_en, iconTitle);

    public string LocalizedImageUrl => LocalizationManager.PickUrl(imageUrl, FirstGiven(imageUrl_foreign, image_url_foreign));

    public string LocalizedIconUrl => LocalizationManager.PickUrl(iconUrl, FirstGiven(iconUrl_foreign, icon_url_foreign));

    /// <summary>
    /// The first spelling wins unless it is null, empty or only white space; then the second is
    /// returned as it is, even when null.
    /// </summary>
    static string? FirstGiven(string? first, string? second) => string.IsNullOrWhiteSpace(first) ? second : first;
}
