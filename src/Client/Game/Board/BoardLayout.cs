namespace Brelta.Client;

/// <summary>The ring of tiles of one match, and above them the places where pawns stand.</summary>
public sealed class BoardLayout : Node
{
    readonly PawnPlaces pawnPlaces;

    public readonly List<Tile> tiles = [];

    public readonly int jailTileIndex;

    public BoardLayout(BoardData data)
    {
        Direction = Direction.LeftToRight;
        jailTileIndex = data.JailTileIndex;
        foreach (var square in data.Tiles)
            tiles.Add(Add(new Tile(square)));
        pawnPlaces = Add(new PawnPlaces(tiles) { Layer = 1 });
    }

    public IReadOnlyList<Tile> Tiles => tiles;

    public int JailTileIndex => jailTileIndex;

    /// <summary>Gives the tiles something to look at; a match that nobody watches does without.</summary>
    internal void Dress()
    {
        var ring = Ring;
        for (var i = 0; i < tiles.Count; i++)
            tiles[i].tileUI = tiles[i].Add(new TileDisplay(tiles[i], ring.SideOf(i), ring.IsCorner(i)));
    }

    BoardRing Ring => new(tiles.Count, Math.Min(Size.X, Size.Y));

    protected override void Arrange()
    {
        var ring = Ring;
        for (var i = 0; i < tiles.Count; i++)
            SetBounds(tiles[i], ring.TileAt(i));
        SetBounds(pawnPlaces, new Rect(0, 0, Size.X, Size.Y));
    }

    /// <summary>Pawns stand above all tiles, and walk above those that stand.</summary>
    sealed class PawnPlaces : Node
    {
        readonly List<Tile> tiles;

        public PawnPlaces(List<Tile> tiles)
        {
            this.tiles = tiles;
            foreach (var tile in tiles)
                Add(tile.container);
        }

        protected override void Arrange()
        {
            var ring = new BoardRing(tiles.Count, Math.Min(Size.X, Size.Y));
            for (var i = 0; i < tiles.Count; i++)
                SetBounds(tiles[i].container, ring.PawnsAt(i));
            foreach (var walking in Children.Skip(tiles.Count))
                SetBounds(walking, walking.Place.In(Size));
        }
    }
}
