namespace Brelta.Client;

/// <summary>The ring of tiles of one match, and above them the places where pawns stand.</summary>
public sealed class BoardLayout : Node
{
    readonly PawnPlaces pawnPlaces;

    public BoardLayout(BoardData data)
    {
        Direction = Direction.LeftToRight;
        JailTileIndex = data.JailTileIndex;
        Tiles = [.. data.Tiles.Select(square => Add(new Tile(square)))];
        pawnPlaces = Add(new PawnPlaces(Tiles) { Layer = 1 });
    }

    /// <summary>In the order in which pawns walk them.</summary>
    public IReadOnlyList<Tile> Tiles { get; }

    public int JailTileIndex { get; }

    /// <summary>Gives the tiles something to look at; a match that nobody watches does without.</summary>
    internal void Dress()
    {
        var ring = Ring;
        foreach (var (i, tile) in Tiles.Index())
            tile.tileUI = tile.Add(new TileDisplay(tile, ring.SideOf(i), ring.IsCorner(i)) { AwayFromCorner = ring.AwayFromCorner(i) });
        Tiles.FirstOrDefault(tile => tile.GetTileType() == TileType.Go)?.tileUI!.Add(new TutorialTarget(TutorialTargetKeys.Go));
    }

    BoardRing Ring => new(Tiles.Count, Math.Min(Size.X, Size.Y));

    protected override void Arrange()
    {
        var ring = Ring;
        foreach (var (i, tile) in Tiles.Index())
        {
            // The tutorial may have lifted it out, and then it stands elsewhere.
            if (tile.Parent == this)
                SetBounds(tile, ring.TileAt(i));
        }

        SetBounds(pawnPlaces, Area);
    }

    /// <summary>Pawns stand above all tiles, and walk above those that stand.</summary>
    sealed class PawnPlaces : Node
    {
        readonly IReadOnlyList<Tile> tiles;

        public PawnPlaces(IReadOnlyList<Tile> tiles)
        {
            this.tiles = tiles;
            foreach (var tile in tiles)
                Add(tile.container);
        }

        protected override void Arrange()
        {
            var ring = new BoardRing(tiles.Count, Math.Min(Size.X, Size.Y));
            for (var i = 0; i < tiles.Count; i++)
            {
                if (tiles[i].container.Parent == this)
                    SetBounds(tiles[i].container, ring.PawnsAt(i));
            }

            foreach (var walking in Children.Skip(tiles.Count))
                SetBounds(walking, walking.Place.In(Size));
        }
    }
}
