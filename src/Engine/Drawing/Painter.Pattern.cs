using System.Numerics;
using SkiaSharp;

namespace Brelta.Engine;

public sealed partial class Painter
{
    readonly Dictionary<Pattern, SKImage> tiles = [];

    /// <summary>
    /// Lays tile beside tile, each drawn once in whole pixels: Skia's own way to repeat a picture takes 50 ms for a
    /// whole screen, this one takes 1.
    /// </summary>
    public void Fill(Rect rect, Pattern pattern)
    {
        var matrix = Canvas.TotalMatrix;
        var (across, down) = PixelsPerUnit;
        var width = Math.Max(1, (int)MathF.Round(pattern.Tile.X * across));
        var height = Math.Max(1, (int)MathF.Round(pattern.Tile.Y * down));
        if (!tiles.TryGetValue(pattern, out var tile) || tile.Width != width || tile.Height != height)
        {
            tile?.Dispose();
            tiles[pattern] = tile = pattern.Draw(width, height);
        }

        Canvas.Save();
        Canvas.ClipRect(new SKRect(rect.X, rect.Y, rect.Right, rect.Bottom));
        if (matrix is { SkewX: 0, SkewY: 0 })
        {
            // Pixel on pixel from here on, so that no seams show.
            var corner = matrix.MapPoint(rect.X, rect.Y);
            Canvas.ResetMatrix();
            Canvas.Translate(MathF.Round(corner.X), MathF.Round(corner.Y));
        }
        else
        {
            Canvas.Translate(rect.X, rect.Y);
            Canvas.Scale(pattern.Tile.X / width, pattern.Tile.Y / height);
        }

        var open = Canvas.LocalClipBounds;
        for (var y = MathF.Floor(open.Top / height) * height; y < open.Bottom; y += height)
        {
            for (var x = MathF.Floor(open.Left / width) * width; x < open.Right; x += width)
                Canvas.DrawImage(tile, x, y, SKSamplingOptions.Default);
        }

        Canvas.Restore();
    }
}
