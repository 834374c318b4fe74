using System.Numerics;

namespace Brelta.Engine;

public partial class Node
{
    /// <summary>How far it is moved away from where the layout put it. Motions write here, the layout never does.</summary>
    public Vector2 Offset { get; set { if (field != value) { field = value; ComeAnew(); Redraw(); } } }

    public Vector2 Scale { get; set { if (field != value) { field = value; Redraw(); } } } = Vector2.One;

    /// <summary>How much it gives way under a finger. Apart from <see cref="Scale"/>, so that a press never disturbs a motion.</summary>
    public float Squeeze { get; set { if (field != value) { field = value; Redraw(); } } } = 1;

    /// <summary>Turned clockwise by so many degrees.</summary>
    public float Turn { get; set { if (field != value) { field = value; Redraw(); } } }

    /// <summary>The point that stays in place when it scales or turns, as a share of its size.</summary>
    public Vector2 Pivot { get; set { if (field != value) { field = value; Redraw(); } } } = new(0.5f);

    /// <summary>1 fully visible, 0 not drawn. Applies to everything below as one picture.</summary>
    public float Alpha { get; set { if (field != value) { field = value; ComeAnew(); Redraw(); } } } = 1;

    /// <summary>Drawn without colour, with everything below.</summary>
    public bool Grey { get; set { if (field != value) { field = value; Redraw(); } } }

    /// <summary>Hides what its children draw outside its rectangle.</summary>
    public bool Clips { get; set { if (field != value) { field = value; Redraw(); } } }

    /// <summary>Among siblings, higher layers are drawn in front; equal ones in their order.</summary>
    public int Layer { get; set { if (field != value) { field = value; Redraw(); } } }

    /// <summary>Its rectangle in its own units, which begin at its upper left corner.</summary>
    protected internal Rect Area => new(0, 0, Size.X, Size.Y);

    /// <summary>Draws the node itself, in its own units; children come on top.</summary>
    protected internal virtual void Draw(Painter painter) { }

    /// <summary>Where <see cref="Draw"/> may leave marks: larger than the rectangle for a shadow or a glow.</summary>
    protected internal virtual Rect DrawnArea => Area;

    /// <summary>From its own units into its parent's.</summary>
    internal Matrix3x2 ToParent
    {
        get
        {
            var place = Bounds.Position + Offset;
            if (Scale == Vector2.One && Squeeze == 1 && Turn == 0)
                return Matrix3x2.CreateTranslation(place);
            var pivot = Pivot * Size;
            return Matrix3x2.CreateTranslation(-pivot) * Matrix3x2.CreateScale(Scale * Squeeze)
                * Matrix3x2.CreateRotation(Turn * MathF.PI / 180) * Matrix3x2.CreateTranslation(place + pivot);
        }
    }

    /// <summary>From its own units into those of the whole canvas.</summary>
    public Matrix3x2 ToScreen
    {
        get
        {
            Host.Arrange();
            var matrix = ToParent;
            for (var node = Parent; node is not null; node = node.Parent)
                matrix *= node.ToParent;
            return matrix;
        }
    }

    /// <summary>Its rectangle on the canvas, motion included.</summary>
    public Rect ScreenRect
    {
        get
        {
            // The way first: laying out on it may still change the size.
            var way = ToScreen;
            return Area.Through(way);
        }
    }

    /// <summary>A point of the canvas in this node's units.</summary>
    public Vector2 FromScreen(Vector2 point) =>
        Matrix3x2.Invert(ToScreen, out var back) ? Vector2.Transform(point, back) : Vector2.Zero;

    /// <summary>The offset with which its middle stands on a point of the canvas: <c>bill.MoveTo(bill.OffsetAt(purse.ScreenRect.Center), 0.4f)</c>.</summary>
    public Vector2 OffsetAt(Vector2 screenPoint)
    {
        var target = Parent?.FromScreen(screenPoint) ?? screenPoint;
        return target - Bounds.Center;
    }

    /// <summary>Stands and is as large as a rectangle of the canvas.</summary>
    void StayAt(Rect screen)
    {
        var now = ScreenRect;
        if (now.Width > 0 && now.Height > 0)
            Scale *= screen.Size / now.Size;
        Offset = OffsetAt(screen.Center);
    }
}
