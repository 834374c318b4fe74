/*
 * Fills rows in child order and gives each child its whole cell. Row heights follow from the width
 * alone, so both passes agree when their widths do.
 */
using System.Numerics;

namespace Brelta.Engine;

/// <summary>Children in columns of the same width; each row is as high as its highest child.</summary>
public class Grid : Container
{
    /// <summary>
    /// At least 1, because it divides the width and Chunk throws on less.
    /// </summary>
    public int Columns { get; set { field = Math.Max(1, value); Relayout(); } } = 2;

    protected override Vector2 MeasureChildren(Vector2 room)
    {
        var heights = RowHeights(room.X);
        return new Vector2(room.X, heights.Sum() + Gap * Math.Max(0, heights.Count - 1));
    }

    protected override void ArrangeChildren(Rect inside)
    {
        var heights = RowHeights(inside.Width);
        var width = CellWidth(inside.Width);
        var y = 0f;
        foreach (var (index, child) in Placed.Index())
        {
            var (row, column) = Math.DivRem(index, Columns);
            Put(child, new Vector2(column * (width + Gap), y), new Vector2(width, heights[row]), inside);
            // The next row starts only after the last column; an incomplete final row has nothing
            // below it.
            if (column == Columns - 1)
                y += heights[row] + Gap;
        }
    }

    /// <summary>
    /// Width 320, gap 10 and 3 columns give (320 - 20) / 3 = 100.
    /// </summary>
    float CellWidth(float width) => Math.Max(0, (width - Gap * (Columns - 1)) / Columns);

    List<float> RowHeights(float width)
    {
        var room = new Vector2(CellWidth(width), float.PositiveInfinity);
        return [.. Placed.Chunk(Columns).Select(row => row.Max(child => child.Measure(room).Y))];
    }
}
