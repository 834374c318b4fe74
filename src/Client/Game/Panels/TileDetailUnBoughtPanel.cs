namespace Brelta.Client;

/// <summary>The details of a tile that nobody holds.</summary>
public abstract class TileDetailUnBoughtPanel : GameUIPopup
{
    public abstract void ShowTile(Tile tile);
    public abstract void RefreshIfShowingTile(int tileId);
    public abstract void RefreshCurrentTileDisplayIfOpen();
}
