using SkiaSharp;

namespace Brelta.Engine;

public sealed partial class Painter
{
    internal void Text(TextLayout layout, Rect room, float side, Align vertical, Color color)
    {
        var top = room.Y + (room.Height - layout.Size.Y) * vertical switch { Align.Start => 0, Align.End => 1, _ => 0.5f };
        foreach (var line in layout.Lines)
        {
            var x = room.X + (room.Width - line.Width) * side;
            foreach (var piece in line.Pieces)
            {
                paint.Color = (piece.Color ?? color).ToSkia();
                Canvas.DrawText(piece.Glyphs, x, top + line.BaseLine, paint);
            }
        }

        Reset();
    }
}
