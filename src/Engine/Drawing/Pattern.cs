using System.Numerics;
using SkiaSharp;

namespace Brelta.Engine;

/// <summary>A drawing that repeats in both directions. Make it once and keep it.</summary>
/// <param name="tile">The size of what repeats.</param>
/// <param name="draw">Draws one tile, from (0, 0) to its size.</param>
public sealed class Pattern(Vector2 tile, Action<Painter> draw)
{
    readonly Lazy<Picture> picture = new(() =>
    {
        var area = new SKRect(0, 0, tile.X, tile.Y);
        using var recorder = new SKPictureRecorder();
        using var painter = new Painter { Canvas = recorder.BeginRecording(area) };
        // What crosses the edge would be drawn twice.
        painter.Canvas.ClipRect(area);
        draw(painter);
        return new Picture(recorder.EndRecording(), tile);
    });

    internal Picture Tile => picture.Value;
}
