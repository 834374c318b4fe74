using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// One tile of an endless weave: eight-pointed stars that touch at their tips, so that crosses stand between them,
/// each around a smaller star with sixteen points.
/// </summary>
static class StarPattern
{
    public const float Size = 270;

    static readonly Color line = Color.White with { A = 14 };

    public static void Draw(Painter painter)
    {
        var half = Size / 2;
        // The points where two overlapping squares cross lie this far in.
        var notch = half * MathF.Cos(MathF.PI / 4) / MathF.Cos(MathF.PI / 8);
        Vector2 middle = new(half), corner = Vector2.Zero;
        painter.Outline(Shape.Star(middle, 8, half, notch), line, 3);
        painter.Outline(Shape.Star(middle, 16, half * 0.56f, half * 0.46f), line, 3);
        painter.Outline(Shape.Star(middle, 8, half * 0.26f, half * 0.2f), line, 3);
        // The middle of a cross lies on the corners of the tile, a quarter of it in each.
        foreach (var place in new[] { corner, new(Size, 0), new(0, Size), new(Size) })
            painter.Outline(Shape.Star(place, 8, half * 0.3f, half * 0.23f), line, 3);
    }
}
