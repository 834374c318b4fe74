namespace Brelta.Client;

/// <summary>
/// What differs from one edition and operator to another: <c>content/Stackwell/BuildConfig.json</c>. Whatever the file
/// leaves out has the value given here. Addresses and keys belong to the operator, so they stand nowhere in the code.
/// </summary>
public sealed record BuildConfig
{
    public string ClientVersion { get; set; } = "1.0.0";
    public int ClientVersionCode { get; set; } = 1;

    /// <summary>The version that the server compares with its own when the game starts.</summary>
    public int GameplayVersionCode { get; set; } = StackwellRuntime.FallbackGameplayVersionCode;

    public Market Market { get; set; } = Market.Myket;
    public ServerEnvironment ServerEnvironment { get; set; } = ServerEnvironment.Local;

    /// <summary>For trying things out: next to nothing is reported about the use of the game.</summary>
    public bool DeveloperMode { get; set; }

    public string DefaultProductName { get; set; } = BreltaApp.DefaultProductName;
    public string GooglePlayProductName { get; set; } = BreltaApp.GooglePlayProductName;

    /// <summary>Pictures of the game, by their names.</summary>
    public string DefaultAppIcon { get; set; } = "die";
    public string GooglePlayAppIcon { get; set; } = "die";

    public string MainServerHost { get; set; } = "";
    public string TestServerHost { get; set; } = "";
    public string ServerKey { get; set; } = "";

    /// <summary>"https" for a server that has a certificate.</summary>
    public string ServerScheme { get; set; } = "http";
    public int ServerPort { get; set; } = 7350;

    /// <summary>The voice server, for when the game server names none.</summary>
    public string VoiceServerHost { get; set; } = "";

    /// <summary>Where a <see cref="CustomVoiceConnect"/> connects to.</summary>
    public string CustomVoiceHost { get; set; } = "";

    /// <summary>Opens the account of a phone number until the server has given it a password of its own.</summary>
    public string PhoneAccountPassword { get; set; } = "";

    /// <summary>The server knows a phone number as an e-mail address that ends like this.</summary>
    public string PhoneEmailDomainSuffix { get; set; } = "@phone.invalid";

    /// <summary>Opens the account that the operator's admins share.</summary>
    public string AdminDeviceId { get; set; } = "";

    /// <summary>The page of the game in its store.</summary>
    public string StoreListingUrl { get; set; } = "";

    /// <summary>The game's channels in the two messengers. Where one is empty, its gift card opens nothing.</summary>
    public string TelegramChannelUrl { get; set; } = "";
    public string RubikaChannelUrl { get; set; } = "";

    /// <summary>The page on which players get help.</summary>
    public string SupportUrl { get; set; } = "";

    public string PackageId { get; set; } = "";
    public string GooglePlayPackageId { get; set; } = "";

    /// <summary>The sign-in through the browser: the game's client at the provider, and where the provider is.</summary>
    public string GoogleWebClientId { get; set; } = "";
    public string GoogleClientSecret { get; set; } = "";
    public string GoogleSignInAuthority { get; set; } = "https://accounts.google.com";

    [Spare]
    public string ActiveScriptingDefine => BreltaApp.ScriptingDefineFor(Market);

    [Spare]
    public string ProductNameFor(Market market)
    {
        var name = market == Market.GooglePlay ? GooglePlayProductName : DefaultProductName;
        return string.IsNullOrWhiteSpace(name) ? BreltaApp.ProductNameFor(market) : name.Trim();
    }

    public string AppIconFor(Market market) => market == Market.GooglePlay ? GooglePlayAppIcon : DefaultAppIcon;
}
