/*
 * Paints a small round lamp, gold with a glow while IsOn and grey otherwise.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>The lamp of the metro.</summary>
sealed class OccupancyLight : Node
{
    public OccupancyLight() => Place = Place.TopEnd(22, 22, 12, 12);

    /// <summary>
    /// Setting the same value again costs no redraw.
    /// </summary>
    public bool IsOn { get; set { if (field != value) { field = value; Redraw(); } } }

    protected override void Draw(Painter painter)
    {
        var center = Size / 2;
        if (IsOn)
            painter.Shadow(Rect.Around(center, new Vector2(30)), 15, 18, Look.Gold);
        painter.Circle(center, 11, IsOn ? Look.Gold : Look.Grey);
        painter.Circle(center - new Vector2(3, 3), 3, Color.White.Fade(IsOn ? 0.9f : 0.4f));
    }

    /// <summary>
    /// The glow's rectangle is 30 wide around a lamp of 22, so it spills over the edge.
    /// </summary>
    protected override Rect DrawnArea => Area.Grown(16);
}
