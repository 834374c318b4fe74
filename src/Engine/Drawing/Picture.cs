using System.Numerics;
using SkiaSharp;

namespace Brelta.Engine;

/// <summary>A picture made of shapes, sharp at any size.</summary>
public sealed class Picture(SKPicture shapes, Vector2 size)
{
    internal SKPicture Shapes { get; } = shapes;

    /// <summary>Its own size; only the proportion matters to those who draw it.</summary>
    public Vector2 Size { get; } = size;

    /// <summary>Keeps what is drawn from (0, 0) to the size.</summary>
    internal static Picture Drawn(Vector2 size, Action<Painter> draw)
    {
        using var painter = new Painter();
        return painter.Record(new Rect(0, 0, size.X, size.Y), () => draw(painter));
    }
}
