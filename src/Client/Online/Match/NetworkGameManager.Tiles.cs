namespace Brelta.Client;

public sealed partial class NetworkGameManager
{
    /// <summary>Tiles of broke seats whose way to the bank has not been shown yet.</summary>
    readonly HashSet<int> brokeReleasedTiles = [];

    public bool ShouldDeferBrokeReleasedTileVisual(int tileId) => brokeReleasedTiles.Contains(tileId);

    public bool HasPendingBrokeReleasedTileVisuals => brokeReleasedTiles.Count > 0;

    public void NotifyBrokeReleasedTileVisualComplete(int tileId) => brokeReleasedTiles.Remove(tileId);

    /// <summary>A seat's number in the whole match, by its place on this device.</summary>
    public int GlobalSeatFromLocalSeat(int localSeat) =>
        GameManager.Instance?.playerList.ElementAtOrDefault(localSeat)?.config.globalSeatIndex is >= 0 and var global ? global : localSeat;

    /// <summary>The server keeps the log of the match and registers what it says.</summary>
    public bool UsesAuthoritativeMatchLogOpcodes => GameManager.Instance?.isOnline == true;

    /// <summary>The server tells of every purchase as it happens.</summary>
    public bool UsesAuthoritativeLiveTileOwnership => UsesAuthoritativeMatchLogOpcodes;
}
