namespace Brelta.Client;

/// <summary>
/// What differs from one edition and operator to another: <c>content/Stackwell/BuildConfig.json</c>. Whatever the file
/// leaves out has the value given here. Addresses and keys belong to the operator, so they stand nowhere in the code.
/// </summary>
public sealed record BuildConfig
{
    public string ClientVersion { get; init; } = "1.0.0";
    public int ClientVersionCode { get; init; } = 1;

    /// <summary>The version that the server compares with its own when the game starts.</summary>
    public int GameplayVersionCode { get; init; } = StackwellRuntime.FallbackGameplayVersionCode;

    public Market Market { get; init; } = Market.Myket;
    public ServerEnvironment ServerEnvironment { get; init; } = ServerEnvironment.Local;
    public bool DeveloperMode { get; init; }

    public string DefaultProductName { get; init; } = BreltaApp.DefaultProductName;
    public string GooglePlayProductName { get; init; } = BreltaApp.GooglePlayProductName;

    public string MainServerHost { get; init; } = "";
    public string TestServerHost { get; init; } = "";
    public string ServerKey { get; init; } = "";

    /// <summary>The page of the game in its store.</summary>
    public string StoreListingUrl { get; init; } = "";

    /// <summary>The page on which players get help.</summary>
    public string SupportUrl { get; init; } = "";

    public string PackageId { get; init; } = "";
    public string GooglePlayPackageId { get; init; } = "";
    public string GoogleWebClientId { get; init; } = "";

    public string ProductNameFor(Market market)
    {
        var name = market == Market.GooglePlay ? GooglePlayProductName : DefaultProductName;
        return string.IsNullOrWhiteSpace(name) ? BreltaApp.ProductNameFor(market) : name.Trim();
    }
}
