namespace Brelta.Server;

/// <summary>The operator's own ad on the home screen. Its pictures and its page are served here too.</summary>
public sealed class HouseAd : Feature
{
    static readonly string[] addresses = ["imageUrl", "iconUrl", "redirectUrl"];

    [Call("get_adplay")]
    object Ad(Request request)
    {
        var ad = Content.Tree("ad");
        foreach (var key in addresses)
            ad[key] = request.WebAddress((string)ad[key]!);
        return new { success = true, data = ad };
    }
}
