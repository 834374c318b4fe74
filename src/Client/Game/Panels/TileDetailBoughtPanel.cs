namespace Brelta.Client;

/// <summary>The details of a tile that somebody holds, with what its owner and others can do.</summary>
public abstract class TileDetailBoughtPanel : GameUIPopup
{
    public abstract void ShowTile(Tile tile);
    public abstract void RefreshIfShowingTile(int tileId);
    public abstract void RefreshCurrentTileDisplayIfOpen();
    public abstract void CloseWithOfferPanel();
}
