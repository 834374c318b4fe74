/*
 * Presents one ad, which Initialize must hand over once the popup is open. The texts and the link
 * are set at once, while the banner loads on its own. A failed load hides the banner and offers
 * one retry through the error popup.
 */
namespace Brelta.Client;

/// <summary>The operator's own ad: a banner, a few words and a link.</summary>
public sealed class AdsPlayPopup : Popup
{
    public readonly Image bannerImage = new() { Height = 520, Fit = Fit.Cover, Radius = Look.CardRadius };
    public readonly Button redirectButton = new(null, Tone.Green, "link");

    readonly TextPrefab description = new() { Wrap = true, Align = TextAlign.Center };
    readonly Sheet sheet;

    public AdsPlayPopup()
    {
        Body = sheet = new Sheet(null, Look.Blue, "megaphone") { Width = 900, Gap = 30, Children = [bannerImage, description, redirectButton] };
        closeButton = sheet.AddCloseButton();
        CloseOnPressBeside();
    }

    public void Initialize(AdsStorage ad)
    {
        sheet.Title.SetText(ad.LocalizedTitle);
        description.SetText(ad.LocalizedDescription);
        redirectButton.Label.SetText(ad.LocalizedRedirectButtonText);
        redirectButton.Pressed = () => Host.OpenUrl(ad.redirectUrl ?? "");
        Run(() => SetBanner(ad.LocalizedImageUrl, mayRetry: true));
    }

    /// <summary>Loads the banner. After a second failure the ad does without it, or the error would have no way out.</summary>
    async Task SetBanner(string address, bool mayRetry)
    {
        bannerImage.Picture = await Await(LoadingSource.Popup, () => Host.Own<WebPictures>().Load(address));
        bannerImage.Active = bannerImage.Picture is not null;
        // Ends here on success, and also when no error popup can be had; the banner then stays
        // hidden and nothing is said.
        if (bannerImage.Active || ClientCoordinator.Instance?.OpenErrorPopup() is not { } error)
            return;
        var text = LocalizationManager.Get("home.couldn_t_load_banner");
        // The retry passes false, so one Initialize leads to two loads at most, and the second
        // error carries no retry.
        if (mayRetry)
            error.ShowError(text, () => Run(() => SetBanner(address, mayRetry: false)));
        else
            error.ShowError(text);
    }
}
