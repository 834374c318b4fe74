using System.Numerics;

namespace Brelta.Client;

/// <summary>The shape that goes with a seat's colour, for those who can't tell the colours apart.</summary>
static class SeatSign
{
    public static void Draw(Painter painter, PlayerColorType seat, Vector2 center, float radius)
    {
        var ink = Color.White.Fade(0.95f);
        switch (seat)
        {
            case PlayerColorType.Blue:
                painter.Circle(center, radius * 0.85f, ink);
                break;
            case PlayerColorType.Green:
                painter.Fill(Shape.Polygon(center + new Vector2(0, -radius), center + new Vector2(radius, 0), center + new Vector2(0, radius), center + new Vector2(-radius, 0)), ink);
                break;
            case PlayerColorType.Yellow:
                painter.Fill(Shape.Star(center, 5, radius * 1.15f, radius * 0.5f), ink);
                break;
            case PlayerColorType.Red:
                painter.Fill(Shape.Polygon(center + new Vector2(0, -radius), center + new Vector2(radius, radius * 0.8f), center + new Vector2(-radius, radius * 0.8f)), ink);
                break;
            default:
                painter.Picture(Host.Current.Content.Picture("icon-bank"), Rect.Around(center, new Vector2(radius * 2.8f)), ink);
                break;
        }
    }
}
