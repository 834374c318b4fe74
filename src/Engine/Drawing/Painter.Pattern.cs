using System.Numerics;

namespace Brelta.Engine;

public sealed partial class Painter
{
    public void Fill(Rect rect, Pattern pattern)
    {
        // Tiles of whole pixels leave no seams, and all show the same finished pixels.
        var scale = Canvas.TotalMatrix.ScaleX;
        var tile = pattern.Tile.Size;
        if (scale > 0)
            tile = Vector2.Max(Vector2.One, Vector2.Round(tile * scale)) / scale;

        Clip(rect);
        var seen = Canvas.LocalClipBounds;
        var start = new Vector2(MathF.Floor((seen.Left - rect.X) / tile.X), MathF.Floor((seen.Top - rect.Y) / tile.Y)) * tile + rect.Position;
        for (var y = start.Y; y < seen.Bottom; y += tile.Y)
        {
            for (var x = start.X; x < seen.Right; x += tile.X)
                Picture(pattern.Tile, new Rect(x, y, tile.X, tile.Y));
        }

        EndClip();
    }
}
