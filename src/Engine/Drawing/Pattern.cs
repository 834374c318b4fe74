using System.Numerics;
using SkiaSharp;

namespace Brelta.Engine;

/// <summary>A drawing that repeats in both directions. Make it once and keep it; filling with it costs as little as with a colour.</summary>
/// <param name="tile">The size of what repeats.</param>
/// <param name="draw">Draws one tile, from (0, 0) to its size.</param>
public sealed class Pattern(Vector2 tile, Action<Painter> draw)
{
    readonly Lazy<SKShader> shader = new(() =>
    {
        var area = new SKRect(0, 0, tile.X, tile.Y);
        using var recorder = new SKPictureRecorder();
        draw(new Painter { Canvas = recorder.BeginRecording(area) });
        using var drawn = recorder.EndRecording();
        return drawn.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, SKFilterMode.Linear, SKMatrix.Identity, area);
    });

    internal SKShader Shader => shader.Value;
}
