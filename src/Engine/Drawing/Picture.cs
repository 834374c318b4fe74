using System.Numerics;
using SkiaSharp;

namespace Brelta.Engine;

/// <summary>A picture made of shapes, sharp at any size.</summary>
public sealed class Picture(SKPicture shapes, Vector2 size)
{
    internal SKPicture Shapes { get; } = shapes;

    /// <summary>Its own size; only the proportion matters to those who draw it.</summary>
    public Vector2 Size { get; } = size;
}
