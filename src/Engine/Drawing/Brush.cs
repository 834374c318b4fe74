namespace Brelta.Engine;

/// <summary>What fills a shape: one colour, or two from top to bottom.</summary>
public readonly record struct Brush(Color Top, Color Bottom)
{
    public static implicit operator Brush(Color color) => new(color, color);

    public bool IsPlain => Top == Bottom;
}
