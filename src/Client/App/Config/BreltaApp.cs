/*
 * Holds the names, package ids and build symbols that depend on the market. Addresses and ids come
 * from the loaded configuration, and an empty text stands in while there is none.
 */
namespace Brelta.Client;

/// <summary>How the editions of the game differ.</summary>
public static class BreltaApp
{
    /// <summary>
    /// BuildConfig starts out with these two names, and its ProductNameFor returns to them when the
    /// configured name is blank.
    /// </summary>
    public const string DefaultProductName = "ولاکور";
    public const string GooglePlayProductName = "sunmarsh";

    [Spare]
    public const bool OpensStoreOnRateUs = true;

    public static string StoreListingUrl => StackwellRuntime.Config?.StoreListingUrl ?? "";

    [Spare]
    public static string ProductNameFor(Market market) => market == Market.GooglePlay ? GooglePlayProductName : DefaultProductName;

    /// <summary>
    /// Google Play has an id of its own. When that is left empty the result is empty too, not the
    /// id of the other markets.
    /// </summary>
    [Spare]
    public static string PackageIdFor(Market market) =>
        (market == Market.GooglePlay ? StackwellRuntime.Config?.GooglePlayPackageId : StackwellRuntime.Config?.PackageId) ?? "";

    /// <summary>The symbol with which an edition is built.</summary>
    [Spare]
    public static string ScriptingDefineFor(Market market) => market switch
    {
        Market.Bazaar => "BAZZAR",
        Market.ZarinPal => "ZARINPAL",
        Market.Website => "WEBSITE",
        Market.GooglePlay => "GOOGLEPLAY",
        Market.HillaPay => "HILLAPAY",
        _ => "MYKET",
    };

    [Spare]
    public static bool IsSupportedStackwellMarket(Market market) => market is Market.Bazaar or Market.Myket or Market.GooglePlay;
}
