using SkiaSharp;

namespace Brelta.Engine;

public partial class HeadlessHost
{
    SKSurface? watched;

    /// <summary>Draws every frame from now on as a window would, into pixels that nobody sees: for measuring.</summary>
    /// <param name="scale">Pixels for each canvas unit.</param>
    public void Watch(float scale = 1)
    {
        var size = new SKImageInfo((int)(CanvasSize.X * scale), (int)(CanvasSize.Y * scale), SKImageInfo.PlatformColorType, SKAlphaType.Opaque);
        watched = SKSurface.Create(size);
        Display = new Display(this);
        Display.Use(watched.Canvas, size.Rect);
        Display.Draw();
    }

    /// <summary>Writes what a player would see now to a PNG file.</summary>
    /// <param name="scale">Pixels for each canvas unit.</param>
    public void Screenshot(string path, float scale = 1)
    {
        Arrange();
        using var surface = SKSurface.Create(new SKImageInfo((int)(CanvasSize.X * scale), (int)(CanvasSize.Y * scale)));
        surface.Canvas.Scale(scale);
        Renderer.Draw(Root, surface.Canvas, new Rect(0, 0, CanvasSize.X, CanvasSize.Y));
        using var image = surface.Snapshot();
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        if (Path.GetDirectoryName(path) is { Length: > 0 } folder)
            Directory.CreateDirectory(folder);
        using var file = File.Create(path);
        png.SaveTo(file);
    }
}
