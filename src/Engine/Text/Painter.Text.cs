using SkiaSharp;

namespace Brelta.Engine;

public sealed partial class Painter
{
    /// <param name="side">0 for the left side of the room, 1 for the right.</param>
    internal void Text(TextLayout layout, Rect room, float side, Align vertical, Color color)
    {
        foreach (var (piece, x, y) in Pieces(layout, room, side, vertical))
        {
            paint.Color = (piece.Color ?? color).ToSkia();
            Canvas.DrawText(piece.Glyphs, x, y, paint);
        }

        Reset();
    }

    /// <summary>Draws a text's letters in one colour, whatever its tags say, for what lies behind them.</summary>
    /// <param name="width">Of a line around the letters; 0 for the letters themselves.</param>
    internal void TextBehind(TextLayout layout, Rect room, float side, Align vertical, Color color, float width = 0)
    {
        UseLine(color, width);
        paint.Style = width > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
        paint.StrokeJoin = SKStrokeJoin.Round;
        foreach (var (piece, x, y) in Pieces(layout, room, side, vertical))
            Canvas.DrawText(piece.Glyphs, x, y, paint);
        Reset();
    }

    static IEnumerable<(TextLayout.Piece Piece, float X, float Y)> Pieces(TextLayout layout, Rect room, float side, Align vertical)
    {
        var top = room.Y + (room.Height - layout.Size.Y) * vertical switch { Align.Start => 0, Align.End => 1, _ => 0.5f };
        foreach (var line in layout.Lines)
        {
            var x = room.X + (room.Width - line.Width) * side;
            foreach (var piece in line.Pieces)
                yield return (piece, x, top + line.BaseLine);
        }
    }
}
