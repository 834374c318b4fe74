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
        Display.Use(watched, size.Rect, CanvasSize.X);
        Display.Draw();
    }

    /// <summary>Writes what a player would see now to a PNG file.</summary>
    /// <param name="scale">Pixels for each canvas unit.</param>
    public void Screenshot(string path, float scale = 1)
    {
        Arrange();
        using var surface = SKSurface.Create(new SKImageInfo((int)(CanvasSize.X * scale), (int)(CanvasSize.Y * scale)));
        surface.Canvas.Scale(scale);
        Renderer.Draw(Root, surface.Canvas, [new Rect(0, 0, CanvasSize.X, CanvasSize.Y)]);
        using var image = surface.Snapshot();
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        if (Path.GetDirectoryName(path) is { Length: > 0 } folder)
            Directory.CreateDirectory(folder);
        using var file = File.Create(path);
        png.SaveTo(file);
    }

    /// <summary>
    /// The nodes that draw outside the area they promised. Such marks would stay behind when the node moves,
    /// because only that area is drawn again.
    /// </summary>
    public IReadOnlyList<string> FindStrayMarks()
    {
        Arrange();
        return [.. Root.FindAll<Node>().Where(node => node.ActiveInTree && !node.DrawnArea.IsEmpty && Strays(node)).Select(node => $"{node.Name} draws outside its DrawnArea.")];
    }

    bool Strays(Node node)
    {
        const int margin = 60;
        // Half a pixel more is what any soft edge takes.
        const int slack = 2;
        var area = node.DrawnArea;
        var info = new SKImageInfo((int)MathF.Ceiling(area.Width) + 2 * margin, (int)MathF.Ceiling(area.Height) + 2 * margin);
        using var surface = SKSurface.Create(info);
        surface.Canvas.Translate(margin - area.X, margin - area.Y);
        Renderer.DrawAlone(node, surface.Canvas);
        var pixels = surface.PeekPixels().GetPixelSpan<SKColor>();
        for (var y = 0; y < info.Height; y++)
        {
            var inside = y >= margin - slack && y < info.Height - margin + slack;
            for (var x = 0; x < info.Width; x++)
            {
                if (inside && x == margin - slack)
                    x = info.Width - margin + slack;
                if (pixels[y * info.Width + x].Alpha > 2)
                    return true;
            }
        }

        return false;
    }
}
