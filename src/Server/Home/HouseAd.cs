namespace Brelta.Server;

/// <summary>The operator's own ad on the home screen. Its pictures and its page are served here too.</summary>
public sealed class HouseAd : Feature
{
    /// <summary>Every key that the games read.</summary>
    sealed record AdFile(
        bool isActive, string? title, string? title_fa, string? title_en, string? description, string? description_fa, string? description_en,
        string? redirectButtonText, string? redirectButtonText_fa, string? redirectButtonText_en, string? redirectUrl,
        string? imageUrl, string? imageUrl_foreign, string? image_url_foreign, string? iconUrl, string? iconUrl_foreign, string? icon_url_foreign,
        string? iconTitle, string? iconTitle_fa, string? iconTitle_en);

    [Call("get_adplay")]
    object Ad(Request request) => new
    {
        success = true,
        data = WebFiles.Resolve(Content.Tree<AdFile>("ad"), request,
            "redirectUrl", "imageUrl", "imageUrl_foreign", "image_url_foreign", "iconUrl", "iconUrl_foreign", "icon_url_foreign"),
    };
}
