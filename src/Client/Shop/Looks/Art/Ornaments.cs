/*
 * Draws small shapes at a given place, size and turn. Each outline is written once around the
 * origin, at a radius of about ten, and Draw fits it by a matrix instead of working out new
 * points. Round, Ring and Square go straight to the painter; the others get their path from
 * OutlineOf, whose last case is the flower.
 */
using System.Numerics;

namespace Brelta.Client;

static class Ornaments
{
    /// <summary>The radius at which the outlines are written down.</summary>
    const float Unit = 10;

    /// <summary>All ornaments of one radius look about equally large.</summary>
    public static void Draw(Painter painter, Ornament ornament, Vector2 center, float radius, Brush brush, float turnDegrees = 0) => painter.Through(
        Matrix3x2.CreateScale(radius / Unit) * Matrix3x2.CreateRotation(float.DegreesToRadians(turnDegrees)) * Matrix3x2.CreateTranslation(center), () =>
        {
            // The matrix already applies here, so sizes are in outline units: at radius 5 the
            // ring's 11 and 5.5 become 5.5 and 2.75. The ring takes only the brush's top colour.
            if (ornament == Ornament.Round)
                painter.Circle(default, Unit, brush);
            else if (ornament == Ornament.Ring)
                painter.Ring(default, 11, brush.Top, 5.5f);
            else if (ornament == Ornament.Square)
                painter.Fill(new Rect(-9, -9, 18, 18), brush, 3);
            else
                painter.Fill(OutlineOf(ornament), brush);
        });

    /// <summary>A point on a circle; degrees run clockwise from the top.</summary>
    public static Vector2 Around(Vector2 center, float radius, float degrees)
    {
        // Y grows downwards, so 0 degrees gives (0, -radius) and 90 gives (radius, 0).
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        return center + new Vector2(sin, -cos) * radius;
    }

    public static Shape Hexagon(Vector2 center, float radius) => Shape.Star(center, 3, radius, radius);

    static Shape OutlineOf(Ornament ornament) => ornament switch
    {
        Ornament.Diamond => Shape.Star(default, 2, 12.5f, 11),
        Ornament.Triangle => Shape.Polygon(new(0, -11), new(11.5f, 9), new(-11.5f, 9)),
        Ornament.Hexagon => Hexagon(default, 11.5f),
        Ornament.Star => Shape.Star(default, 5, 13, 6.5f),
        Ornament.Octagram => Shape.Star(default, 8, 12, 9),
        Ornament.Sparkle => Shape.Star(default, 4, 12, 3.6f),
        Ornament.Heart => new Shape().From(0, 11).Curve(-20, -3, -7, -16, 0, -5).Curve(7, -16, 20, -3, 0, 11).Close(),
        Ornament.Drop => new Shape().From(0, -13).Curve(16, 4, 8, 11, 0, 11).Curve(-8, 11, -16, 4, 0, -13).Close(),
        Ornament.Leaf => new Shape().From(0, -13).Curve(12, 0, 0, 13).Curve(-12, 0, 0, -13).Close(),
        Ornament.Paisley => new Shape().From(7, -12).Curve(-9, -13, -14, 11, 0, 12).Curve(10, 12, 11, 1, 4, -3).Curve(0, -6, 2, -10, 7, -12).Close(),
        _ => Flower(),
    };

    static Shape Flower()
    {
        var shape = new Shape().From(0, 0);
        for (var degrees = 0; degrees < 360; degrees += 72)
        {
            // A petal leaves the centre and returns to it, pulled by two control points 84 degrees
            // apart; at radius 22 these carry its tip about 12.3 units out.
            var from = Around(default, 22, degrees - 42);
            var to = Around(default, 22, degrees + 42);
            shape.Curve(from.X, from.Y, to.X, to.Y, 0, 0);
        }

        return shape.Close();
    }
}
