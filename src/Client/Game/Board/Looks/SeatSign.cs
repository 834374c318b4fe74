using System.Numerics;

namespace Brelta.Client;

/// <summary>The shape that goes with a seat's colour, for those who can't tell the colours apart.</summary>
static class SeatSign
{
    /// <summary>Null for the bank, which has a picture.</summary>
    public static Shape? Of(PlayerColorType seat, Vector2 center, float radius) => seat switch
    {
        PlayerColorType.Blue => Shape.Star(center, 16, radius * 0.85f, radius * 0.85f),
        PlayerColorType.Green => Shape.Star(center, 4, radius * 1.1f, radius * 0.78f),
        PlayerColorType.Yellow => Shape.Star(center, 5, radius * 1.2f, radius * 0.55f),
        PlayerColorType.Red => Shape.Star(center, 3, radius * 1.1f, radius * 0.55f),
        _ => null,
    };
}
