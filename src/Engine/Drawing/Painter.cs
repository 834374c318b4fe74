/*
 * Turns calls in a node's units into Skia drawing on whatever Canvas is set at that moment, which
 * has to happen before the first call. The shape methods here share one paint: Use or UseLine sets
 * it up, the shape is drawn, and Reset puts it back for the next caller. Clip and Through change
 * the canvas instead, and their Save needs its Restore. Gradient strips, shadows, finished
 * pictures and pattern tiles are kept from call to call, and go when the painter is disposed.
 */
using System.Numerics;
using SkiaSharp;

namespace Brelta.Engine;

/// <summary>Draws shapes, pictures and texts for <see cref="Node.Draw"/>, in the node's own units.</summary>
public sealed partial class Painter : IDisposable
{
    /// <summary>
    /// The weights of each colour row add up to 1, so white stays white, while pure red (255)
    /// becomes about 77 in all three channels. The last row leaves alpha as it is.
    /// </summary>
    internal static readonly SKColorFilter GreyFilter = SKColorFilter.CreateColorMatrix(
    [
        0.30f, 0.59f, 0.11f, 0, 0,
        0.30f, 0.59f, 0.11f, 0, 0,
        0.30f, 0.59f, 0.11f, 0, 0,
        0, 0, 0, 1, 0,
    ]);

    /// <summary>
    /// Between two calls it is plain: antialiased, filled, opaque, without shader or filter. A
    /// method that changes it has to end with Reset, or the next shape inherits the change.
    /// </summary>
    readonly SKPaint paint = new() { IsAntialias = true };
    readonly Gradients gradients = new();
    readonly Shadows shadows = new();

    internal SKCanvas Canvas { get; set; } = null!;

    public void Fill(Rect rect, Brush brush, float radius = 0)
    {
        Use(brush, rect);
        if (radius > 0)
            Canvas.DrawRoundRect(rect.X, rect.Y, rect.Width, rect.Height, radius, radius, paint);
        else
            Canvas.DrawRect(rect.X, rect.Y, rect.Width, rect.Height, paint);
        Reset();
    }

    /// <summary>A line around a rectangle, inside its edge.</summary>
    public void Outline(Rect rect, Color color, float width, float radius = 0)
    {
        // Skia centres a line on its path, so the path moves in by half the width. With width 4
        // and radius 10, it runs 2 inside the edge with radius 8, and the line's outer side meets
        // the edge with radius 10.
        var inner = rect.Grown(-width / 2);
        UseLine(color, width);
        var innerRadius = Math.Max(0, radius - width / 2);
        Canvas.DrawRoundRect(inner.X, inner.Y, inner.Width, inner.Height, innerRadius, innerRadius, paint);
        Reset();
    }

    /// <summary>A soft shadow of a rounded rectangle. Draw it before the shape that throws it.</summary>
    /// <param name="blur">How far it fades out on every side; <see cref="Node.DrawnArea"/> has to hold that.</param>
    public void Shadow(Rect rect, float radius, float blur, Color color)
    {
        if (blur > 0 && !rect.IsEmpty)
            shadows.Draw(Canvas, rect, radius, blur, color);
    }

    public void Circle(Vector2 center, float radius, Brush brush)
    {
        Use(brush, Rect.Around(center, new Vector2(radius * 2)));
        Canvas.DrawCircle(center.X, center.Y, radius, paint);
        Reset();
    }

    /// <summary>A ring of this width, inside the radius.</summary>
    public void Ring(Vector2 center, float radius, Color color, float width)
    {
        UseLine(color, width);
        Canvas.DrawCircle(center.X, center.Y, radius - width / 2, paint);
        Reset();
    }

    /// <summary>A part of a ring; degrees run clockwise from the top.</summary>
    public void Arc(Vector2 center, float radius, float width, float fromDegrees, float sweepDegrees, Color color)
    {
        UseLine(color, width);
        paint.StrokeCap = SKStrokeCap.Round;
        // Skia counts degrees clockwise from the right, so 0 at the top becomes -90. The line is
        // centred on the radius and reaches width / 2 beyond it; the round caps also extend past
        // both ends.
        Canvas.DrawArc(new SKRect(center.X - radius, center.Y - radius, center.X + radius, center.Y + radius), fromDegrees - 90, sweepDegrees, false, paint);
        Reset();
    }

    public void Line(Vector2 from, Vector2 to, Color color, float width)
    {
        UseLine(color, width);
        paint.StrokeCap = SKStrokeCap.Round;
        Canvas.DrawLine(from.X, from.Y, to.X, to.Y, paint);
        Reset();
    }

    public void Fill(Shape shape, Brush brush)
    {
        var bounds = shape.Path.Bounds;
        // A gradient runs over the bounds of the path, which include control points outside the
        // visible curve.
        Use(brush, new Rect(bounds.Left, bounds.Top, bounds.Width, bounds.Height));
        Canvas.DrawPath(shape.Path, paint);
        Reset();
    }

    public void Outline(Shape shape, Color color, float width)
    {
        UseLine(color, width);
        paint.StrokeCap = SKStrokeCap.Round;
        paint.StrokeJoin = SKStrokeJoin.Round;
        Canvas.DrawPath(shape.Path, paint);
        Reset();
    }

    /// <summary>Until <see cref="EndClip"/>, nothing shows outside this shape.</summary>
    public void Clip(Rect rect, float radius = 0)
    {
        Canvas.Save();
        using var shape = new SKRoundRect(new SKRect(rect.X, rect.Y, rect.Right, rect.Bottom), radius);
        Canvas.ClipRoundRect(shape, antialias: true);
    }

    public void Clip(Shape shape)
    {
        Canvas.Save();
        Canvas.ClipPath(shape.Path, antialias: true);
    }

    /// <summary>
    /// Takes back the latest Save, so clips nest and must be closed in reverse order, within the
    /// same Through.
    /// </summary>
    public void EndClip() => Canvas.Restore();

    /// <summary>Draws moved, turned, scaled or slanted.</summary>
    public void Through(Matrix3x2 matrix, Action draw)
    {
        Canvas.Save();
        // Matrix3x2 keeps the factors for x in its first column, SKMatrix in its first row, hence
        // the crossed order: M31 and M32 become the shift in x and y.
        Canvas.Concat(new SKMatrix(matrix.M11, matrix.M21, matrix.M31, matrix.M12, matrix.M22, matrix.M32, 0, 0, 1));
        draw();
        Canvas.Restore();
    }

    (float Across, float Down) PixelsPerUnit
    {
        get
        {
            var matrix = Canvas.TotalMatrix;
            // Measures how long one unit across and one down become, which holds when turned, too:
            // at double size and a quarter turn, ScaleX is 0 and SkewY 2, which still gives 2.
            return (new Vector2(matrix.ScaleX, matrix.SkewY).Length(), new Vector2(matrix.SkewX, matrix.ScaleY).Length());
        }
    }

    void Use(Brush brush, Rect area)
    {
        if (brush.IsPlain)
            paint.Color = brush.Top.ToSkia();
        else
            paint.Shader = gradients.Over(area, brush);
    }

    void UseLine(Color color, float width)
    {
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = width;
        paint.Color = color.ToSkia();
    }

    void Reset()
    {
        // Gradients makes a new shader for each call, so it is released here; the strip behind it
        // is kept. This has to come before paint.Reset, which drops the reference.
        paint.Shader?.Dispose();
        paint.Reset();
        paint.IsAntialias = true;
    }

    public void Dispose()
    {
        paint.Dispose();
        gradients.Dispose();
        shadows.Dispose();
        pictures.Dispose();
        // Patterns hand over their tiles when drawn, so each painter owns and releases its own.
        foreach (var tile in tiles.Values)
            tile.Dispose();
    }
}

static class SkiaColors
{
    public static SKColor ToSkia(this Color color) => new(color.R, color.G, color.B, color.A);
    public static Color FromSkia(this SKColor color) => new(color.Red, color.Green, color.Blue, color.Alpha);
}
