using System.Numerics;
using SkiaSharp;

namespace Brelta.Engine;

/// <summary>Draws shapes, pictures and texts for <see cref="Node.Draw"/>, in the node's own units.</summary>
public sealed partial class Painter
{
    readonly SKPaint paint = new() { IsAntialias = true };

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
        var inner = rect.Grown(-width / 2);
        UseLine(color, width);
        Canvas.DrawRoundRect(inner.X, inner.Y, inner.Width, inner.Height, radius, radius, paint);
        Reset();
    }

    public void Circle(Vector2 center, float radius, Brush brush)
    {
        Use(brush, Rect.Around(center, new Vector2(radius * 2)));
        Canvas.DrawCircle(center.X, center.Y, radius, paint);
        Reset();
    }

    /// <summary>A part of a ring; degrees run clockwise from the top.</summary>
    public void Arc(Vector2 center, float radius, float width, float fromDegrees, float sweepDegrees, Color color)
    {
        UseLine(color, width);
        paint.StrokeCap = SKStrokeCap.Round;
        Canvas.DrawArc(new SKRect(center.X - radius, center.Y - radius, center.X + radius, center.Y + radius), fromDegrees - 90, sweepDegrees, false, paint);
        Reset();
    }

    void Use(Brush brush, Rect area)
    {
        if (brush.IsPlain)
            paint.Color = brush.Top.ToSkia();
        else
            paint.Shader = SKShader.CreateLinearGradient(new SKPoint(0, area.Y), new SKPoint(0, area.Bottom), [brush.Top.ToSkia(), brush.Bottom.ToSkia()], SKShaderTileMode.Clamp);
    }

    void UseLine(Color color, float width)
    {
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = width;
        paint.Color = color.ToSkia();
    }

    void Reset()
    {
        paint.Shader?.Dispose();
        paint.Reset();
        paint.IsAntialias = true;
    }
}

static class SkiaColors
{
    public static SKColor ToSkia(this Color color) => new(color.R, color.G, color.B, color.A);
    public static Color FromSkia(this SKColor color) => new(color.Red, color.Green, color.Blue, color.Alpha);
}
