using System.Globalization;

namespace Brelta.Engine;

public readonly record struct Color(byte R, byte G, byte B, byte A = 255)
{
    public static readonly Color White = new(255, 255, 255);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    /// <summary>Reads "#RRGGBB" or "#RRGGBBAA".</summary>
    public static Color Parse(string hex)
    {
        var value = uint.Parse(hex.AsSpan(1), NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        return hex.Length == 9
            ? new Color((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value)
            : new Color((byte)(value >> 16), (byte)(value >> 8), (byte)value);
    }

    /// <summary>The same colour, more or less transparent: 0 to 1.</summary>
    public Color Fade(float alpha) => this with { A = (byte)Math.Clamp(A * alpha, 0, 255) };

    public static Color Mix(Color from, Color to, float share)
    {
        byte Between(byte a, byte b) => (byte)Math.Clamp(a + (b - a) * share, 0, 255);
        return new Color(Between(from.R, to.R), Between(from.G, to.G), Between(from.B, to.B), Between(from.A, to.A));
    }
}
