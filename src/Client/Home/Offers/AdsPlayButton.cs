namespace Brelta.Client;

/// <summary>Leads to the operator's own ad. It takes the ad's picture and name together, once the picture has come.</summary>
public sealed class AdsPlayButton() : HomeTile("home.tile_ad", "megaphone", Offer)
{
    public void Initialize(AdsStorage ad, Func<Task> open)
    {
        PressedAsync = open;
        if (!string.IsNullOrEmpty(ad.iconUrl))
            Run(() => LoadImage(ad));
    }

    async Task LoadImage(AdsStorage ad)
    {
        if (await Await(Host.Own<WebPictures>().Load(ad.LocalizedIconUrl)) is not { } picture)
            return;
        Icon.Picture = picture;
        Caption.ClearLocalizedText();
        Caption.SetText(ad.LocalizedIconTitle);
    }
}
