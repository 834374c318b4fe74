namespace Brelta.Client;

/// <summary>A bundle that is on offer. A parcel stands in until its own picture has come.</summary>
public sealed class DiscountPackageButton() : HomeTile(null, "package", Offer)
{
    public void Initialize(DiscountPackageDTO package, Func<Task> open)
    {
        PressedAsync = open;
        // A name has more than one word, and takes two lines below a smaller picture.
        Icon.Place = Place.TopCenter(62, 62, y: 9);
        Caption.Place = Place.Bottom(60, sides: 11, y: 6);
        Caption.Wrap = true;
        Caption.MaxLines = 2;
        Caption.LineHeight = 1.05f;
        Caption.SetText(package.LocalizedName);
        if (package.LocalizedButtonUrl is { Length: > 0 } address)
            Run(() => LoadImageInto(address));
    }

    async Task LoadImageInto(string address)
    {
        var data = ServiceLocator.Get<AllData>();
        if (!data.TryGetDiscountPackageSprite(address, out var picture))
            data.SetDiscountPackageSprite(address, picture = await Await(Host.Own<WebPictures>().Load(address)));
        Icon.Picture = picture ?? Icon.Picture;
    }
}
