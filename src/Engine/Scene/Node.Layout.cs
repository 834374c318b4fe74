using System.Numerics;

namespace Brelta.Engine;

public partial class Node
{
    Place place = Place.Fill();
    bool needsArranging = true;
    (Vector2 Room, Vector2 Wanted)? measured;

    /// <summary>Where it stands in its parent. Containers such as rows and lists place their children themselves.</summary>
    public Place Place
    {
        get => place;
        set
        {
            if (place == value)
                return;
            place = value;
            Parent?.Relayout();
        }
    }

    /// <summary>The length a container should give it; null for as much as its content needs.</summary>
    public float? Width { get; set { field = value; Relayout(); } }

    public float? Height { get; set { field = value; Relayout(); } }

    /// <summary>Its share of the room that is left over in a row or column.</summary>
    public float Grow { get; set { field = value; Relayout(); } }

    /// <summary>Stands where its <see cref="Place"/> says, even in a container: a badge on a corner, a picture that looks out of its frame.</summary>
    public bool Floats { get; set { field = value; Parent?.Relayout(); } }

    /// <summary>
    /// Whether "start" is on the right. Follows the language, unless this node or one above it decides
    /// (<see cref="Direction"/>): a board never mirrors.
    /// </summary>
    public bool RightToLeft => Direction switch
    {
        Direction.LeftToRight => false,
        Direction.RightToLeft => true,
        _ => Parent?.RightToLeft ?? Host.RightToLeft,
    };

    public Direction Direction { get; set { field = value; RelayoutAll(); } }

    /// <summary>The rectangle that the layout gave it, in its parent's units and before its own motion.</summary>
    public Rect Bounds { get; private set; }

    public Vector2 Size => Bounds.Size;

    /// <summary>The size its content wants. Containers ask before they give out the room.</summary>
    public Vector2 Measure(Vector2 available)
    {
        var room = new Vector2(Width ?? available.X, Height ?? available.Y);
        if (Width is not null && Height is not null)
            return room;
        if (measured is not { } last || last.Room != room)
            measured = last = (room, MeasureContent(room));
        return new Vector2(Width ?? last.Wanted.X, Height ?? last.Wanted.Y);
    }

    protected virtual Vector2 MeasureContent(Vector2 available) => Vector2.Zero;

    /// <summary>Gives every child its rectangle.</summary>
    protected virtual void Arrange()
    {
        foreach (var child in children)
            child.SetBounds(child.place.In(Size, RightToLeft));
    }

    /// <summary>For containers: the rectangle of a child, in this node's units.</summary>
    protected static void SetBounds(Node child, Rect bounds) => child.SetBounds(bounds);

    void SetBounds(Rect bounds)
    {
        if (bounds != Bounds)
        {
            var resized = bounds.Size != Bounds.Size;
            Bounds = bounds;
            needsArranging |= resized;
            Redraw();
            if (resized)
                OnResized();
        }

        ArrangeIfNeeded();
    }

    /// <summary>The layout gave the node another size.</summary>
    protected virtual void OnResized() { }

    /// <summary>Says that the content changed its size: the next look at any rectangle lays it out again.</summary>
    protected internal void Relayout()
    {
        for (var node = this; node is not null; node = node.Parent)
        {
            node.needsArranging = true;
            node.measured = null;
        }
    }

    /// <summary>Lays out everything below, as after a change of language.</summary>
    internal void RelayoutAll()
    {
        foreach (var child in children)
            child.RelayoutAll();
        Relayout();
        Redraw();
    }

    internal bool NeedsArranging => needsArranging;

    internal void ArrangeIfNeeded()
    {
        if (!needsArranging)
            return;
        needsArranging = false;
        Guarded(Arrange);
    }

    internal void FillWindow(Vector2 size) => SetBounds(new Rect(0, 0, size.X, size.Y));
}

/// <summary>On which side reading begins.</summary>
public enum Direction { Inherited, LeftToRight, RightToLeft }
