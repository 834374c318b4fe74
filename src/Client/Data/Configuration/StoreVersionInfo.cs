namespace Brelta.Client;

/// <summary>What the server knows of the game's versions in one store.</summary>
public sealed class StoreVersionInfo
{
    public int version;
    public bool forceUpdate;

    /// <summary>Older versions can't play any more.</summary>
    public int last_stable_version;

    public string? version_description;
    public string? version_description_fa;
    public string? version_description_en;
    public string? versionText;

    /// <summary>The server is under maintenance.</summary>
    public bool server_is_updatinig;

    public string? market_address;

    public string LocalizedVersionDescription => LocalizationManager.PickPreferLegacy(version_description_fa, version_description_en, version_description);

    public bool ForcesUpdateOf(int clientVersion) => (forceUpdate && clientVersion < version) || clientVersion < last_stable_version;
}
