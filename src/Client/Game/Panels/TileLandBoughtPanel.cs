namespace Brelta.Client;

/// <summary>A seat landed on a tile for which it owes rent.</summary>
public abstract class TileLandBoughtPanel : GameUIPopup
{
    /// <param name="utilityDie">The die already rolled for a utility.</param>
    public abstract void LandOnTile(Tile tile, Action payAction, int? utilityDie);
    public abstract void RefreshIfShowingTile(int tileId);
    public abstract void RefreshCurrentTileDisplayIfOpen();
}
