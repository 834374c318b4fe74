using System.Numerics;

namespace Brelta.Engine;

/// <summary>Free room along the four sides. "Start" is where reading begins.</summary>
public readonly record struct Edges(float Start, float Top, float End, float Bottom)
{
    public Edges(float sides, float topAndBottom) : this(sides, topAndBottom, sides, topAndBottom) { }

    public static implicit operator Edges(float all) => new(all, all, all, all);

    public Vector2 Size => new(Start + End, Top + Bottom);

    /// <summary>What is left of a rectangle of this size.</summary>
    public Rect Inside(Vector2 size, bool rightToLeft) =>
        new(rightToLeft ? End : Start, Top, Math.Max(0, size.X - Start - End), Math.Max(0, size.Y - Top - Bottom));
}
