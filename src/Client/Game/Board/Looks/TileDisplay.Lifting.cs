using System.Numerics;

namespace Brelta.Client;

// Above the popups, while one of them is about this tile.
public sealed partial class TileDisplay
{
    PawnLikenesses? liftedPawns;

    /// <summary>Puts the tile above the popups, or back into the board.</summary>
    /// <param name="pressed">What a press on it does there; null when it is only for looking at.</param>
    public void SetBroughtToFront(bool isFront, Action? pressed = null)
    {
        // The tutorial may have it in its hands.
        if (liftedPawns is null ? isFront && Parent == tile : !isFront)
            Lift(isFront);
        if (liftedPawns is null)
            return;
        Pressed = pressed;
        FollowTile();
    }

    void Lift(bool isFront)
    {
        if (!isFront)
        {
            tile.Add(this);
            Place = Place.Fill();
            Layer = 0;
            Offset = Vector2.Zero;
            Scale = Vector2.One;
            Pressed = tile.HandleTileClick;
            liftedPawns?.Destroy();
            liftedPawns = null;
        }
        else if (PopupUICanves.instance is { } canvas)
        {
            MoveUnder(canvas);
            Layer = PopupUICanves.TileHighlightSortingOrder;
            liftedPawns = Add(new PawnLikenesses(tile) { Layer = 1 });
        }

        foreach (var sign in (Node?[])[tileMarkInstance, .. TagsBeside])
            sign?.Alpha = AlphaOfSignsBeside;
    }

    /// <summary>Lies exactly over its place in the board, which moves with the window.</summary>
    void FollowTile()
    {
        var seen = tile.ScreenRect;
        Place = Place.Center(tile.Size.X, tile.Size.Y);
        Scale = new Vector2(seen.Width / Math.Max(1, tile.Size.X));
        Offset = OffsetAt(seen.Center);
    }

    /// <summary>The pawns themselves stay in the board, from where they may walk on at any time.</summary>
    sealed class PawnLikenesses(Tile tile) : Node
    {
        public void Refresh() => Redraw();

        protected override void Draw(Painter painter)
        {
            var middle = tile.container.Bounds.Center - tile.Bounds.Position;
            foreach (var (i, pawn) in tile.ownedPawns.Index().OrderBy(standing => standing.Item.Layer))
                pawn.DrawFigure(painter, middle + tile.SlotOf(i), pawn.RestingRadius);
        }

        protected override Rect DrawnArea => Area.Grown(90);
    }
}
