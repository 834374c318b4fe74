/*
 * Gathers the steps of an outline in a path builder and makes the drawable path from them only
 * when it is asked for. Each step passes through With, which drops the kept path, so a shape that
 * no longer changes is built once.
 */
using System.Numerics;
using SkiaSharp;

namespace Brelta.Engine;

/// <summary>A free outline. Make it once and keep it: <code>new Shape().From(0, 0).To(20, 10).Curve(30, 0, 40, 10).Close()</code></summary>
public sealed class Shape
{
    readonly SKPathBuilder builder = new();
    SKPath? path;

    internal SKPath Path => path ??= builder.Snapshot();

    /// <summary>
    /// Needs at least one point, since the first is read unchecked and an empty span throws.
    /// </summary>
    public static Shape Polygon(params ReadOnlySpan<Vector2> points)
    {
        var shape = new Shape().From(points[0].X, points[0].Y);
        foreach (var point in points[1..])
            shape.To(point.X, point.Y);
        return shape.Close();
    }

    public static Shape Star(Vector2 center, int points, float outerRadius, float innerRadius)
    {
        var corners = new Vector2[points * 2];
        for (var i = 0; i < corners.Length; i++)
        {
            // Corners lie half a point apart, clockwise from the top, as y grows downwards. With 4
            // points that is 45° each: corner 0 is straight up on the outer radius, corner 1 on
            // the inner one.
            var (sin, cos) = MathF.SinCos(i * MathF.PI / points);
            corners[i] = center + new Vector2(sin, -cos) * (i % 2 == 0 ? outerRadius : innerRadius);
        }

        return Polygon(corners);
    }

    /// <summary>Begins a line here.</summary>
    public Shape From(float x, float y) => With(() => builder.MoveTo(x, y));

    public Shape To(float x, float y) => With(() => builder.LineTo(x, y));

    /// <summary>Bends towards the first point and ends at the second.</summary>
    public Shape Curve(float towardsX, float towardsY, float x, float y) => With(() => builder.QuadTo(towardsX, towardsY, x, y));

    /// <summary>
    /// Bends towards the first two points in turn and ends at the third.
    /// </summary>
    public Shape Curve(float towardsX, float towardsY, float thenX, float thenY, float x, float y) =>
        With(() => builder.CubicTo(towardsX, towardsY, thenX, thenY, x, y));

    public Shape Close() => With(builder.Close);

    Shape With(Action step)
    {
        step();
        path = null;
        return this;
    }
}
