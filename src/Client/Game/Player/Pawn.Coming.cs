namespace Brelta.Client;

// The names that the board calls; the pawn's own files replace this one.
public partial class Pawn
{
    public Player? player;

    /// <summary>Where it stands. During a walk still the tile it left.</summary>
    public Tile? finalTile;

    public void SetTile(Tile tile, bool isfinal)
    {
        if (isfinal)
            finalTile = tile;
        tile.MoveToTile(this, isfinal);
    }

    public void DisownPreTile() => finalTile?.DisOwnPawn(this);

    public void SetScale(int pawnsOnTile) => Scale = new(Math.Clamp(1 - 0.25f * (pawnsOnTile - 1), 0.5f, 1));

    public void SetLayerIndex(int index) => Layer = index;

    public void MoveAlongTiles(IReadOnlyList<Tile> allTiles, int steps, bool jail) => throw new NotImplementedException();
}
