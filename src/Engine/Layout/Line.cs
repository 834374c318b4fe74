using System.Numerics;

namespace Brelta.Engine;

/// <summary>Children one after the other: what <see cref="Row"/> and <see cref="Column"/> have in common.</summary>
/// <param name="downwards">Along is down and across is sideways; else the other way round.</param>
public abstract class Line(bool downwards) : Container
{
    /// <summary>How the children are placed across the line.</summary>
    public Align Across { get; set { field = value; Relayout(); } } = downwards ? Align.Fill : Align.Center;

    /// <summary>How the children are placed along the line, when there is room to spare and none of them grows.</summary>
    public Align Along { get; set { field = value; Relayout(); } }

    protected override Vector2 MeasureChildren(Vector2 room)
    {
        var sizes = SizeChildren(room);
        var across = sizes.Count == 0 ? 0 : sizes.Max(entry => AcrossOf(entry.Size));
        return Vector(Length(sizes), across);
    }

    protected override void ArrangeChildren(Rect inside)
    {
        var sizes = SizeChildren(inside.Size);
        var free = AlongOf(inside.Size) - Length(sizes);
        var at = Along == Align.Fill && sizes.Count > 1 ? 0 : Aligned(Along, 0, free);
        var gap = Gap + (Along == Align.Fill && sizes.Count > 1 ? Math.Max(0, free) / (sizes.Count - 1) : 0);
        var room = AcrossOf(inside.Size);
        foreach (var (child, wanted) in sizes)
        {
            var across = OwnAcross(child) ?? (Across == Align.Fill ? room : Math.Min(room, AcrossOf(wanted)));
            var place = Vector(at, Aligned(Across, across, room));
            Put(child, place, Vector(AlongOf(wanted), across), inside);
            at += AlongOf(wanted) + gap;
        }
    }

    float Length(List<(Node Child, Vector2 Size)> sizes) => Gap * Math.Max(0, sizes.Count - 1) + sizes.Sum(entry => AlongOf(entry.Size));

    /// <summary>Measures the children: first those with a length of their own, then the growing ones, which share what is left.</summary>
    List<(Node Child, Vector2 Size)> SizeChildren(Vector2 room)
    {
        var sizes = Placed.Select(child => (Child: child, Size: Vector2.Zero)).ToList();
        var left = AlongOf(room) - Gap * Math.Max(0, sizes.Count - 1);
        // Without an end to the room there is nothing to share: everybody is as long as it wants to be.
        var grow = float.IsInfinity(left) ? 0 : sizes.Sum(entry => entry.Child.Grow);
        for (var i = 0; i < sizes.Count; i++)
        {
            var child = sizes[i].Child;
            if (grow > 0 && child.Grow > 0)
                continue;
            left = Math.Max(0, left);
            var size = child.Measure(Vector(left, AcrossOf(room)));
            // Texts may ask for more than there is; they then shrink or wrap.
            if (OwnAlong(child) is null)
                size = Vector(Math.Min(AlongOf(size), left), AcrossOf(size));
            sizes[i] = (child, size);
            left -= AlongOf(size);
        }

        for (var i = 0; i < sizes.Count && grow > 0; i++)
        {
            var child = sizes[i].Child;
            if (child.Grow <= 0)
                continue;
            var share = Math.Max(0, left) * child.Grow / grow;
            sizes[i] = (child, Vector(share, AcrossOf(child.Measure(Vector(share, AcrossOf(room))))));
        }

        return sizes;
    }

    float AlongOf(Vector2 size) => downwards ? size.Y : size.X;
    float AcrossOf(Vector2 size) => downwards ? size.X : size.Y;
    Vector2 Vector(float along, float across) => downwards ? new Vector2(across, along) : new Vector2(along, across);
    float? OwnAlong(Node child) => downwards ? child.Height : child.Width;
    float? OwnAcross(Node child) => downwards ? child.Width : child.Height;
}
