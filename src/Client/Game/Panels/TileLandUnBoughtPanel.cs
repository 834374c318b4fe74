namespace Brelta.Client;

/// <summary>A seat landed on a tile that nobody holds: buy it, pass, or offer it to everybody.</summary>
public abstract class TileLandUnBoughtPanel : GameUIPopup
{
    public abstract void LandOnTile(Tile tile, Action payAction, Action endTurn, Action auctionAction, bool showAuctionButton, int auctionEntryCost);
    public abstract void SetLandingButtonsInteractable(bool enabled);
    public abstract void RefreshIfShowingTile(int tileId);
    public abstract void RefreshCurrentTileDisplayIfOpen();
}
