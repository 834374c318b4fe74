namespace Brelta.Client;

/// <summary>A bundle that is on offer. A parcel stands in until its own picture has come.</summary>
public sealed class DiscountPackageButton() : HomeTile(null, "package", Offer)
{
    public void Initialize(DiscountPackageDTO package, Func<Task> open)
    {
        PressedAsync = open;
        Caption.SetText(package.LocalizedName);
        if (package.LocalizedButtonUrl is { Length: > 0 } address)
            Run(() => LoadImage(address));
    }

    async Task LoadImage(string address)
    {
        var data = ServiceLocator.Get<AllData>();
        if (!data.TryGetDiscountPackageSprite(address, out var picture))
            data.SetDiscountPackageSprite(address, picture = await Await(Host.Own<WebPictures>().Load(address)));
        Icon.Picture = picture ?? Icon.Picture;
    }
}
