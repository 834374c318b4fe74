namespace Brelta.Client;

/// <summary>A tax is due.</summary>
public abstract class TileTaxPanel : GameUIPopup
{
    public abstract void LandOnTile(Tile tile, Action payAction);
}
