using SkiaSharp;

namespace Brelta.Engine;

public sealed partial class Painter
{
    /// <summary>
    /// Draws a little of everything on another thread, while the window opens. Compiling the code for that takes some 30 ms,
    /// which the first picture of the game no longer waits for.
    /// </summary>
    internal static void WarmUp() => Task.Run(() =>
    {
        using var surface = SKSurface.Create(new SKImageInfo(16, 16));
        using var painter = new Painter { Canvas = surface.Canvas };
        var area = new Rect(0, 0, 16, 16);
        painter.Shadow(area, radius: 2, blur: 2, Color.White);
        // Pixels are kept of what is drawn for the second time.
        for (var i = 0; i < 2; i++)
            painter.Kept("warm", area, () => painter.Fill(area, new Brush(Color.White, Color.White with { A = 0 }), radius: 2));
    });
}
