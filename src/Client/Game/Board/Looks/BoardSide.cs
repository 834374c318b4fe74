using System.Numerics;

namespace Brelta.Client;

/// <summary>The side of the board on which a tile lies. Its inner edge points to the middle.</summary>
public enum BoardSide { Bottom, Left, Top, Right }

static class BoardSides
{
    /// <summary>From a tile of this side towards the middle of the board.</summary>
    public static Vector2 Inward(this BoardSide side) => side switch
    {
        BoardSide.Bottom => new(0, -1),
        BoardSide.Left => new(1, 0),
        BoardSide.Top => new(0, 1),
        _ => new(-1, 0),
    };

    /// <summary>A strip along the inner edge of a tile, moved inward by some units. The board is always read from the left.</summary>
    public static Place InnerStrip(this BoardSide side, float depth, float ends = 0, float inward = 0) => side switch
    {
        BoardSide.Bottom => Place.Top(depth, ends, -inward),
        BoardSide.Left => Place.End(depth, ends, -inward),
        BoardSide.Top => Place.Bottom(depth, ends, -inward),
        _ => Place.Start(depth, ends, -inward),
    };

    /// <summary>A rectangle with its middle on the inner edge, moved inward by some units.</summary>
    public static Place OnInnerEdge(this BoardSide side, float width, float height, float inward = 0)
    {
        var way = side.Inward();
        return Place.Anchored(0.5f + way.X / 2, 0.5f + way.Y / 2, width, height, way.X * inward, way.Y * inward);
    }
}
