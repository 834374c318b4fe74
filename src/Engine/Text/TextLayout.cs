using System.Numerics;
using SkiaSharp;

namespace Brelta.Engine;

/// <summary>A text whose letters are joined, ordered and broken into lines, ready to be drawn in any colour and on any side.</summary>
sealed class TextLayout(TextLayout.Line[] lines, bool isCut)
{
    /// <param name="Color">The colour that a tag asks for, or null.</param>
    internal readonly record struct Piece(SKTextBlob Glyphs, Color? Color);

    /// <param name="BaseLine">Its distance from the top of the whole text.</param>
    internal readonly record struct Line(Piece[] Pieces, float Width, float Height, float BaseLine);

    public IReadOnlyList<Line> Lines => lines;

    public Vector2 Size { get; } = new(lines.Length == 0 ? 0 : lines.Max(line => line.Width), lines.Sum(line => line.Height));

    /// <summary>Whether an ellipsis stands for a part that had no room.</summary>
    public bool IsCut { get; } = isCut;
}
