using System.Numerics;

namespace Brelta.Engine;

/// <summary>One axis of a <see cref="Place"/>: from and to as a share of the parent, each moved by some units.</summary>
public readonly record struct Extent(float From, float FromUnits, float To, float ToUnits)
{
    public (float Start, float Length) In(float length)
    {
        var start = length * From + FromUnits;
        return (start, length * To + ToUnits - start);
    }

    internal Extent Mirrored => new(1 - To, -ToUnits, 1 - From, -FromUnits);
}

/// <summary>
/// Where a node stands in its parent's rectangle. "Start" is the side where reading begins: left in English,
/// right in Persian.
/// </summary>
public readonly record struct Place(Extent X, Extent Y)
{
    public static Place Fill(float margin = 0) => Fill(margin, margin);

    public static Place Fill(float sides, float topAndBottom) => new(Stretch(sides, sides), Stretch(topAndBottom, topAndBottom));

    public static Place Fill(float start, float top, float end, float bottom) => new(Stretch(start, end), Stretch(top, bottom));

    /// <summary>In the middle, moved by some units.</summary>
    public static Place Center(float width, float height, float x = 0, float y = 0) => Anchored(0.5f, 0.5f, width, height, x, y);

    /// <summary>Its middle at a share of the parent's width and height, moved by some units.</summary>
    public static Place Anchored(float acrossShare, float downShare, float width, float height, float x = 0, float y = 0) =>
        new(Around(acrossShare, width, x), Around(downShare, height, y));

    /// <summary>Full width along the upper edge.</summary>
    public static Place Top(float height, float sides = 0, float y = 0) => new(Stretch(sides, sides), AtStart(height, y));

    /// <summary>Full width along the lower edge.</summary>
    public static Place Bottom(float height, float sides = 0, float y = 0) => new(Stretch(sides, sides), AtEnd(height, y));

    /// <summary>Full height along the side where reading begins.</summary>
    public static Place Start(float width, float topAndBottom = 0, float x = 0) => new(AtStart(width, x), Stretch(topAndBottom, topAndBottom));

    /// <summary>Full height along the side where reading ends.</summary>
    public static Place End(float width, float topAndBottom = 0, float x = 0) => new(AtEnd(width, x), Stretch(topAndBottom, topAndBottom));

    public static Place TopStart(float width, float height, float x = 0, float y = 0) => new(AtStart(width, x), AtStart(height, y));
    public static Place TopCenter(float width, float height, float x = 0, float y = 0) => new(Around(0.5f, width, x), AtStart(height, y));
    public static Place TopEnd(float width, float height, float x = 0, float y = 0) => new(AtEnd(width, x), AtStart(height, y));
    public static Place BottomStart(float width, float height, float x = 0, float y = 0) => new(AtStart(width, x), AtEnd(height, y));
    public static Place BottomCenter(float width, float height, float x = 0, float y = 0) => new(Around(0.5f, width, x), AtEnd(height, y));
    public static Place BottomEnd(float width, float height, float x = 0, float y = 0) => new(AtEnd(width, x), AtEnd(height, y));

    /// <summary>As on the usual canvas, and in the middle of a wider one: for what fills the screen during a match.</summary>
    public Place Upright
    {
        get
        {
            var (start, length) = X.In(Host.CanvasWidth);
            return this with { X = Around(0.5f, length, start + (length - Host.CanvasWidth) / 2) };
        }
    }

    public Rect In(Vector2 parent, bool rightToLeft = false)
    {
        var (x, width) = (rightToLeft ? X.Mirrored : X).In(parent.X);
        var (y, height) = Y.In(parent.Y);
        return new Rect(x, y, width, height);
    }

    static Extent Stretch(float start, float end) => new(0, start, 1, -end);
    static Extent AtStart(float length, float away) => new(0, away, 0, away + length);
    static Extent AtEnd(float length, float away) => new(1, -away - length, 1, -away);
    static Extent Around(float share, float length, float away) => new(share, away - length / 2, share, away + length / 2);
}
