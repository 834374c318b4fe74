using System.Numerics;

namespace Brelta.Client;

/// <summary>Holds what one milestone pays. Its tip points at that milestone, since the cards themselves lie under another.</summary>
public sealed class MilestoneTray : Row
{
    public const float Tip = 18;

    static readonly Color ground = Color.Mix(Look.Night, Color.White, 0.17f);

    public Node? PointsAt
    {
        get;
        set
        {
            field = value;
            Redraw();
        }
    }

    protected override Rect DrawnArea => Area.Grown(Tip);

    protected override void Draw(Painter painter)
    {
        painter.Fill(Area, ground, Look.RowRadius);
        if (PointsAt is not { } milestone)
            return;
        var x = FromScreen(milestone.ScreenRect.Center).X;
        painter.Fill(Shape.Polygon(new Vector2(x - 24, 2), new Vector2(x, -Tip), new Vector2(x + 24, 2)), ground);
    }
}
