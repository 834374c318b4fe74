using SkiaSharp;

namespace Brelta.Engine;

/// <summary>The game's own typeface in its three weights; it has both Persian and Latin letters.</summary>
static class Fonts
{
    static readonly Lazy<SKTypeface> regular = Load(400);
    static readonly Lazy<SKTypeface> semiBold = Load(600);
    static readonly Lazy<SKTypeface> extraBold = Load(800);

    /// <summary>The nearest weight to the one asked for, between 400 and 800.</summary>
    public static SKTypeface Get(int weight) => weight switch
    {
        < 500 => regular.Value,
        < 700 => semiBold.Value,
        _ => extraBold.Value,
    };

    static Lazy<SKTypeface> Load(int weight) => new(() =>
        SKTypeface.FromFile(Content.PathOf($"Vazirmatn-{weight}.ttf")) ?? throw new FileNotFoundException($"The font Vazirmatn {weight} is missing."));
}
