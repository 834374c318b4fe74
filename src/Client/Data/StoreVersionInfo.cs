namespace Brelta.Client;

/// <summary>What the server knows of the game's versions in one store.</summary>
public sealed partial class StoreVersionInfo
{
    public int version;
    public bool forceUpdate;

    /// <summary>Older versions can't play any more.</summary>
    public int last_stable_version;
}
