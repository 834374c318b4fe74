using SkiaSharp;

namespace Brelta.Engine;

/// <summary>
/// Colours that change from top to bottom. Skia works out a gradient for each pixel, which takes 20 ms for a whole
/// screen; stretched from a picture that is one pixel wide it takes 0.3 ms and looks the same.
/// </summary>
sealed class Gradients : IDisposable
{
    const int Steps = 256;

    readonly Dictionary<Brush, SKImage> strips = [];

    public SKShader Over(Rect area, Brush brush)
    {
        if (!strips.TryGetValue(brush, out var strip))
            strips[brush] = strip = Draw(brush);
        // The first and the last colour are reached at the middle of the first and the last pixel.
        var step = area.Height / (Steps - 1);
        var place = SKMatrix.CreateScaleTranslation(1, step, area.X, area.Y - step / 2);
        return strip.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear), place);
    }

    static SKImage Draw(Brush brush)
    {
        using var pixels = new SKBitmap(1, Steps, SKImageInfo.PlatformColorType, brush.Top.A == 255 && brush.Bottom.A == 255 ? SKAlphaType.Opaque : SKAlphaType.Premul);
        pixels.Pixels = [.. Enumerable.Range(0, Steps).Select(i => Color.Mix(brush.Top, brush.Bottom, (float)i / (Steps - 1)).ToSkia())];
        pixels.SetImmutable();
        return SKImage.FromBitmap(pixels);
    }

    public void Dispose()
    {
        foreach (var strip in strips.Values)
            strip.Dispose();
    }
}
