/*
 * Holds a colour as four bytes, with alpha 255 unless given, and reads, fades and mixes such
 * colours. Results are clamped to 0 to 255 before the cast to a byte, which cuts off fractions.
 */
using System.Globalization;

namespace Brelta.Engine;

public readonly record struct Color(byte R, byte G, byte B, byte A = 255)
{
    public static readonly Color White = new(255, 255, 255);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    /// <summary>Reads "#RRGGBB" or "#RRGGBBAA".</summary>
    public static Color Parse(string hex) => TryParse(hex, out var color) ? color : throw new FormatException($"\"{hex}\" is no colour.");

    public static bool TryParse(ReadOnlySpan<char> hex, out Color color)
    {
        // A failed read leaves all four bytes 0, which equals Clear and not Black.
        color = default;
        if (hex.Length is not (7 or 9) || hex[0] != '#' || !uint.TryParse(hex[1..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value))
            return false;
        // With eight digits alpha takes the lowest byte and the others move up by 8 bits:
        // "#FF800080" gives 255, 128, 0, 128, and "#FF8000" the same with alpha 255.
        color = hex.Length == 9
            ? new Color((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value)
            : new Color((byte)(value >> 16), (byte)(value >> 8), (byte)value);
        return true;
    }

    /// <summary>The same colour, more or less transparent: 0 to 1.</summary>
    public Color Fade(float alpha) => this with { A = (byte)Math.Clamp(A * alpha, 0, 255) };

    public static Color Mix(Color from, Color to, float share)
    {
        // A share of 0.5 from 0 to 255 gives 127. A share beyond 1 overshoots until the clamp: 100
        // to 200 at 2 would be 300 and gives 255.
        byte Between(byte a, byte b) => (byte)Math.Clamp(a + (b - a) * share, 0, 255);
        return new Color(Between(from.R, to.R), Between(from.G, to.G), Between(from.B, to.B), Between(from.A, to.A));
    }
}
