/*
 * Draws one picture count times in a row on the tile's inner edge: the factories choose the
 * picture and its size, the constructor makes the room, and Draw spreads the pictures over it.
 */
namespace Brelta.Client;

/// <summary>What stands on a street: one house, two houses, or the hotel. There is one token for each, never two at once.</summary>
sealed class BuildingToken : TileScaleVisual
{
    const float HouseSize = 50;
    const float HotelSize = 62;

    readonly Picture picture;
    readonly int count;
    readonly bool isUpright;

    BuildingToken(string name, int count, float size, BoardSide side)
    {
        Name = $"{count} {name}";
        picture = Host.Content.Picture(name);
        this.count = count;
        isUpright = side is BoardSide.Left or BoardSide.Right;
        // Each further house adds 0.8 of its size, so neighbours overlap by a fifth: two houses
        // take 50 * 1.8 = 90.
        var length = size * (1 + 0.8f * (count - 1));
        Place = isUpright ? side.OnInnerEdge(size, length, inward: 8) : side.OnInnerEdge(length, size, inward: 8);
    }

    public static BuildingToken Houses(int count, BoardSide side) => new("house", count, HouseSize, side);

    public static BuildingToken Hotel(BoardSide side) => new("hotel", 1, HotelSize, side);

    protected override void Draw(Painter painter)
    {
        var size = Math.Min(Size.X, Size.Y);
        for (var i = 0; i < count; i++)
        {
            // Two houses begin at 0 and (90 - 50) / 1 = 40. A single one is set to 0 apart, as
            // count - 1 would divide by zero.
            var along = count == 1 ? 0 : i * (Math.Max(Size.X, Size.Y) - size) / (count - 1);
            painter.Picture(picture, new Rect(isUpright ? 0 : along, isUpright ? along : 0, size, size));
        }
    }
}
