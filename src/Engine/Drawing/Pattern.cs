using System.Numerics;
using SkiaSharp;

namespace Brelta.Engine;

/// <summary>A drawing that repeats in both directions. Make it once and keep it: filling with it costs little more than with a colour.</summary>
/// <param name="tile">The size of what repeats.</param>
/// <param name="draw">Draws one tile, from (0, 0) to its size.</param>
public sealed class Pattern(Vector2 tile, Action<Painter> draw)
{
    internal Vector2 Tile => tile;

    internal SKImage Draw(int width, int height)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        surface.Canvas.Scale(width / tile.X, height / tile.Y);
        using var painter = new Painter { Canvas = surface.Canvas };
        draw(painter);
        return surface.Snapshot();
    }
}
