using SkiaSharp;

namespace Brelta.Engine;

/// <summary>
/// Soft shadows of rounded rectangles. Blurring one takes longer than drawing all that stands on it, so each kind is blurred
/// once, as a small picture whose middle is stretched to any size. What is blurred anyway loses nothing by that.
/// </summary>
sealed class Shadows : IDisposable
{
    /// <summary>In so many pixels of its picture a shadow fades out, however far that is on the screen.</summary>
    const int Fading = 12;

    const int MaxKinds = 400;

    readonly record struct Kind(int Width, int Height, int Radius, SKColor Color);

    readonly Dictionary<Kind, SKImage> kinds = [];
    readonly SKPaint paint = new();

    public void Draw(SKCanvas canvas, Rect rect, float radius, float blur, Color color)
    {
        var unit = blur / Fading;
        var width = rect.Width / unit;
        var height = rect.Height / unit;
        var corner = (int)MathF.Round(Math.Min(radius / unit, Math.Min(width, height) / 2));
        // Further from the corners than this, one row or column is like the next.
        var enough = 2 * (corner + Fading) + 1;
        var image = Find(new Kind(Math.Clamp((int)width, 1, enough), Math.Clamp((int)height, 1, enough), corner, color.ToSkia().WithAlpha(255)));

        paint.Color = SKColors.White.WithAlpha(color.A);
        canvas.Save();
        canvas.Translate(rect.X - blur, rect.Y - blur);
        canvas.Scale(unit);
        var middle = SKRectI.Create(image.Width / 2, image.Height / 2, 1, 1);
        canvas.DrawImageNinePatch(image, middle, SKRect.Create(width + 2 * Fading, height + 2 * Fading), SKFilterMode.Linear, paint);
        canvas.Restore();
    }

    SKImage Find(Kind kind)
    {
        if (kinds.TryGetValue(kind, out var known))
            return known;
        if (kinds.Count == MaxKinds)
            Forget();
        using var surface = SKSurface.Create(new SKImageInfo(kind.Width + 2 * Fading, kind.Height + 2 * Fading));
        using var filter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Fading / 3f);
        using var soft = new SKPaint { Color = kind.Color, MaskFilter = filter, IsAntialias = true };
        surface.Canvas.DrawRoundRect(Fading, Fading, kind.Width, kind.Height, kind.Radius, kind.Radius, soft);
        return kinds[kind] = surface.Snapshot();
    }

    void Forget()
    {
        foreach (var image in kinds.Values)
            image.Dispose();
        kinds.Clear();
    }

    public void Dispose()
    {
        Forget();
        paint.Dispose();
    }
}
