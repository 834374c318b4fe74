using System.Numerics;

namespace Brelta.Client;

/// <summary>Where the tiles of a path lie. It winds upwards: a row of eight, a single tile in the bend, a row of eight back.</summary>
/// <param name="Mirrored">The first row is walked from right to left.</param>
public sealed record PathLayout(int Count, bool Mirrored)
{
    public const int LongRow = 8;
    public const float Width = 1004, Pitch = 118, RowHeight = 124;

    const float Sky = 290, Foot = 130;

    public int Rows => GetRowIndexForTileIndex(Count - 1) + 1;

    public float Height => Sky + (Rows - 1) * RowHeight + Foot;

    public static int GetRowIndexForTileIndex(int index) => index / (LongRow + 1) * 2 + index % (LongRow + 1) / LongRow;

    public Vector2 MiddleOf(int index) => At(GetRowIndexForTileIndex(index), Math.Min(index % (LongRow + 1), LongRow - 1));

    /// <param name="step">Along the row, in the direction in which it is walked. A bend counts like the row below it.</param>
    public Vector2 At(int row, float step)
    {
        var isBackwards = row / 2 % 2 == 1 != Mirrored;
        return new(Width / 2 + (step - (LongRow - 1) / 2f) * (isBackwards ? -Pitch : Pitch), Height - Foot - row * RowHeight);
    }

    /// <summary>A square place around a point, for a child of a node that is laid out from left to right.</summary>
    public static Place Around(Vector2 middle, float size) => Place.TopStart(size, size, middle.X - size / 2, middle.Y - size / 2);
}
