using Topten.RichTextKit;

namespace Brelta.Engine;

/// <summary>A piece of text that looks the same throughout.</summary>
/// <param name="Color">Null for the colour of the whole text.</param>
readonly record struct TextSpan(string Text, float Size, Weight Weight, Color? Color = null)
{
    public Style Style => new()
    {
        FontSize = Size,
        FontWeight = Fonts.NumberOf(Weight),
        TextColor = Color?.ToSkia() ?? default,
    };
}
