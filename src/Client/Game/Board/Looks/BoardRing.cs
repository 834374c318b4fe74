using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// Where the tiles of a board lie: from Go in the lower right corner along the bottom to the left and on around, in every
/// language. The corners are square, the tiles between them as deep as the corners.
/// </summary>
readonly record struct BoardRing(int TileCount, float Side)
{
    const float CornerShare = 0.162f;
    const float Gap = 6;

    /// <summary>The width that a tile has for pawns. They stand at its outer edge, over the picture, so that the name stays readable.</summary>
    const float PawnRoomWidth = 160;

    /// <summary>The width that a corner has for pawns. All of them begin on one, side by side.</summary>
    const float CornerPawnRoomWidth = 212;
    const float PawnRoomHeight = 76;
    const float PawnFromEdge = 22;
    const float PawnFromCorner = 50;

    /// <summary>At the sides the name lies below the picture, so a pawn stands this far above the middle of its tile.</summary>
    public const float PawnAboveMiddle = 22;

    const float SidePawnRoomWidth = 124;

    int PerSide => Math.Max(1, (TileCount + 3) / 4);

    float Corner => Side * CornerShare;

    float Between => PerSide < 2 ? 0 : (Side - 2 * Corner - PerSide * Gap) / (PerSide - 1);

    public BoardSide SideOf(int index) => (BoardSide)(index / PerSide % 4);

    public bool IsCorner(int index) => index % PerSide == 0;

    /// <summary>For a tile beside a corner, the way along its side that leads away from it; zero for any other.</summary>
    public Vector2 AwayFromCorner(int index)
    {
        var inward = SideOf(index).Inward();
        var onward = new Vector2(inward.Y, -inward.X);
        return IsCorner(index - 1) ? onward
            : IsCorner(index + 1) ? -onward
            : Vector2.Zero;
    }

    public Rect TileAt(int index)
    {
        // Along the side, counted from the corner at which it begins.
        var step = index % PerSide;
        var start = step == 0 ? 0 : Corner + Gap + (step - 1) * (Between + Gap);
        var length = step == 0 ? Corner : Between;
        return SideOf(index) switch
        {
            BoardSide.Bottom => new Rect(Side - start - length, Side - Corner, length, Corner),
            BoardSide.Left => new Rect(0, Side - start - length, Corner, length),
            BoardSide.Top => new Rect(start, 0, length, Corner),
            _ => new Rect(Side - Corner, start, Corner, length),
        };
    }

    public Rect PawnsAt(int index)
    {
        var tile = TileAt(index);
        var middle = SideOf(index) switch
        {
            _ when IsCorner(index) => new Vector2(tile.Center.X, tile.Y + PawnFromCorner),
            BoardSide.Bottom => new Vector2(tile.Center.X, tile.Bottom - PawnFromEdge),
            BoardSide.Top => new Vector2(tile.Center.X, tile.Y + PawnFromEdge),
            BoardSide.Left => new Vector2(tile.X + PawnFromEdge, tile.Center.Y - PawnAboveMiddle),
            _ => new Vector2(tile.Right - PawnFromEdge, tile.Center.Y - PawnAboveMiddle),
        };
        var width = IsCorner(index) ? CornerPawnRoomWidth
            : SideOf(index) is BoardSide.Left or BoardSide.Right ? SidePawnRoomWidth
            : PawnRoomWidth;
        return Rect.Around(middle, new Vector2(width, PawnRoomHeight));
    }
}
