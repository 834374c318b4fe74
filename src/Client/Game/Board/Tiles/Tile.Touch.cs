namespace Brelta.Client;

public partial class Tile
{
    /// <summary>Shows the details of a property. Popups in front of the board take the press before it comes here.</summary>
    public void HandleTileClick()
    {
        if (!isInitialized || !IsPurchasable)
            return;
        // Against bots no card asks for the jail's fine, beside which the tile would be lit.
        if (Manager?.thisPlayer is { HasToRaiseMoney: true } debtor && debtor.TilesThatBringMoney.Contains(this))
        {
            boardManager!.OpenToRaiseMoney(this, debtor);
            return;
        }

        Manager?.thisPlayer?.SuppressPawnMoveHintsForTileInspection();
        if (IsOwnedForLanding)
            boardManager?.tileDetailBoughtPanel?.ShowTile(this);
        else
            boardManager?.tileDetailUnBoughtPanel?.ShowTile(this);
    }
}
