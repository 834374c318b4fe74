using System.Numerics;

namespace Brelta.Client;

/// <summary>A ring that fills, such as the time that a turn has left.</summary>
public sealed class Ring : Node
{
    /// <summary>From 0 to 1, clockwise from the top.</summary>
    public float Value { get; set { field = Math.Clamp(value, 0, 1); Redraw(); } } = 1;

    public Color Color { get; set { field = value; Redraw(); } } = Look.Gold;

    public Color Rail { get; set { field = value; Redraw(); } } = Color.Clear;

    public float Thickness { get; set { field = value; Redraw(); } } = 12;

    protected override void Draw(Painter painter)
    {
        Vector2 middle = Size / 2;
        var radius = Math.Min(Size.X, Size.Y) / 2;
        if (Rail.A > 0)
            painter.Ring(middle, radius, Rail, Thickness);
        if (Value > 0)
            painter.Arc(middle, radius - Thickness / 2, Thickness, 0, 360 * Value, Color);
    }
}
