using System.Numerics;

namespace Brelta.Engine;

/// <summary>Children one after the other: what <see cref="Row"/> and <see cref="Column"/> have in common.</summary>
/// <param name="downwards">Along is down and across is sideways; else the other way round.</param>
public abstract class Line(bool downwards) : Container
{
    /// <summary>Across the line.</summary>
    public Align Align { get; set { field = value; Relayout(); } } = downwards ? Align.Fill : Align.Center;

    /// <summary>Along the line, when there is room to spare and nobody grows.</summary>
    public Align Spread { get; set { field = value; Relayout(); } }

    protected override Vector2 MeasureChildren(Vector2 room)
    {
        var sizes = SizeChildren(room);
        var across = sizes.Count == 0 ? 0 : sizes.Max(entry => Across(entry.Size));
        return Vector(Length(sizes), across);
    }

    protected override void ArrangeChildren(Rect inside)
    {
        var sizes = SizeChildren(inside.Size);
        var free = Along(inside.Size) - Length(sizes);
        var at = Spread == Align.Fill && sizes.Count > 1 ? 0 : Aligned(Spread, 0, free);
        var gap = Gap + (Spread == Align.Fill && sizes.Count > 1 ? Math.Max(0, free) / (sizes.Count - 1) : 0);
        var room = Across(inside.Size);
        foreach (var (child, wanted) in sizes)
        {
            var across = Align == Align.Fill && OwnAcross(child) is null ? room : Across(wanted);
            var place = Vector(at, Aligned(Align, across, room));
            Put(child, place, Vector(Along(wanted), across), inside);
            at += Along(wanted) + gap;
        }
    }

    float Length(List<(Node Child, Vector2 Size)> sizes) => Gap * Math.Max(0, sizes.Count - 1) + sizes.Sum(entry => Along(entry.Size));

    /// <summary>First those with a length of their own, then the growing ones share what is left.</summary>
    List<(Node Child, Vector2 Size)> SizeChildren(Vector2 room)
    {
        var sizes = Placed.Select(child => (Child: child, Size: Vector2.Zero)).ToList();
        var left = Along(room) - Gap * Math.Max(0, sizes.Count - 1);
        // Without an end to the room there is nothing to share: everybody is as long as it wants to be.
        var grow = float.IsInfinity(left) ? 0 : sizes.Sum(entry => entry.Child.Grow);
        for (var i = 0; i < sizes.Count; i++)
        {
            var child = sizes[i].Child;
            if (grow > 0 && child.Grow > 0)
                continue;
            var size = child.Measure(Vector(Math.Max(0, left), Across(room)));
            sizes[i] = (child, size);
            left -= Along(size);
        }

        for (var i = 0; i < sizes.Count && grow > 0; i++)
        {
            var child = sizes[i].Child;
            if (child.Grow <= 0)
                continue;
            var share = Math.Max(0, left) * child.Grow / grow;
            sizes[i] = (child, Vector(share, Across(child.Measure(Vector(share, Across(room))))));
        }

        return sizes;
    }

    float Along(Vector2 size) => downwards ? size.Y : size.X;
    float Across(Vector2 size) => downwards ? size.X : size.Y;
    Vector2 Vector(float along, float across) => downwards ? new Vector2(across, along) : new Vector2(along, across);
    float? OwnAcross(Node child) => downwards ? child.Width : child.Height;
}
