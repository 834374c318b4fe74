/*
 * Draws one picture twice with the same painter, so that the second drawing can use what the
 * painter kept from the first, and compares the two bitmaps pixel by pixel.
 */
using SkiaSharp;

namespace Brelta.Engine.Tests;

public sealed class PictureTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1);

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(null, 1f)]
    [InlineData("#F05D5E", 0.5f)]
    public void KeptPixelsLookLikeTheShapes(string? tint, float alpha)
    {
        using var painter = new Painter();
        var first = Draw();
        var second = Draw();
        // Adds up the channel differences of a pixel and averages them over the bitmap, so single
        // edge pixels may differ while the mean stays within 0.5.
        var difference = first.Zip(second, (a, b) => Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue)).Average();
        Assert.InRange(difference, 0, 0.5);

        SKColor[] Draw()
        {
            using var bitmap = new SKBitmap(200, 200);
            using var canvas = new SKCanvas(bitmap);
            canvas.Clear(SKColors.White);
            canvas.Scale(0.5f);
            painter.Canvas = canvas;
            painter.Picture(host.Content.Picture("camel"), new Rect(41.3f, 70.9f, 250, 200), tint is null ? null : Color.Parse(tint), alpha);
            return bitmap.Pixels;
        }
    }
}
