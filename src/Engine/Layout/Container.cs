using System.Numerics;

namespace Brelta.Engine;

/// <summary>
/// Places its children itself, as large as they want to be. It is <c>new Row { Gap = 16, Children = [icon, name] }</c>
/// that makes a screen, not sums of coordinates. A child that floats stands where its <see cref="Node.Place"/> says instead.
/// </summary>
public abstract class Container : Node
{
    /// <summary>Free room between the edges and the children.</summary>
    public Edges Padding { get; set { field = value; Relayout(); } }

    /// <summary>Free room between one child and the next.</summary>
    public float Gap { get; set { field = value; Relayout(); } }

    /// <summary>The children that the container places: neither hidden nor floating.</summary>
    protected IEnumerable<Node> Placed
    {
        get
        {
            foreach (var child in Children)
            {
                if (child is { Active: true, Floats: false })
                    yield return child;
            }
        }
    }

    /// <summary>The size of all children together, with this much room for them.</summary>
    protected abstract Vector2 MeasureChildren(Vector2 room);

    /// <summary>Gives each of <see cref="Placed"/> its rectangle inside this one, with <see cref="Put"/>.</summary>
    protected abstract void ArrangeChildren(Rect inside);

    protected sealed override Vector2 MeasureContent(Vector2 available) =>
        MeasureChildren(Vector2.Max(Vector2.Zero, available - Padding.Size)) + Padding.Size;

    protected sealed override void Arrange()
    {
        foreach (var child in Children)
        {
            if (child.Floats)
                SetBounds(child, child.Place.In(Size, RightToLeft));
        }

        ArrangeChildren(Padding.Inside(Size, RightToLeft));
    }

    /// <summary>Gives a child its rectangle. X runs from the side where reading begins.</summary>
    protected void Put(Node child, Vector2 place, Vector2 size, Rect inside) =>
        SetBounds(child, new Rect(RightToLeft ? inside.Right - place.X - size.X : inside.X + place.X, inside.Y + place.Y, size.X, size.Y));

    protected static float Aligned(Align align, float length, float room) => align switch
    {
        Align.Start => 0,
        Align.End => room - length,
        _ => (room - length) / 2,
    };
}
