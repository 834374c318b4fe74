namespace Brelta.Client;

/// <summary>Builds on a group of streets.</summary>
public abstract class TileColorSetPanel : GameUIPopup
{
    /// <summary>The server was asked and has not answered.</summary>
    public bool awaitingServerAction;

    public abstract void Show(TileColor color, IReadOnlyList<Tile> tiles, Player owner, Action buildHouse, Action buildHotel, Action sell, bool canBuildHouse, bool canBuildHotel, bool canSell);
    public abstract void Refresh(IReadOnlyList<Tile> tiles, Player owner, bool canBuildHouse, bool canBuildHotel, bool canSell);
    public abstract void OnServerDevelopmentResult(bool success);
    public abstract void RefreshIfOpenForBankRentRule();
}
