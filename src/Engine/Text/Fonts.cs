using SkiaSharp;
using Topten.RichTextKit;

namespace Brelta.Engine;

/// <summary>The game's own letters. Loaded once for the whole process, since they never change.</summary>
sealed class Fonts : FontMapper
{
    /// <summary>The height above the base line at which a text looks centred, as a share of its size: between the middle of digits and of Persian words.</summary>
    public const float Middle = 0.3f;

    static readonly Lazy<SKTypeface> normal = new(() => Load("600SemiBold"));
    static readonly Lazy<SKTypeface> bold = new(() => Load("800ExtraBold"));

    public static readonly Fonts Mapper = new();

    public static SKTypeface Of(Weight weight) => (weight == Weight.Bold ? bold : normal).Value;

    public override SKTypeface TypefaceFromStyle(IStyle style, bool ignoreFontVariants) =>
        Of(style.FontWeight == NumberOf(Weight.Bold) ? Weight.Bold : Weight.Normal);

    public static int NumberOf(Weight weight) => weight == Weight.Bold ? 800 : 600;

    static SKTypeface Load(string name) =>
        SKTypeface.FromFile(Content.PathOf($"Vazirmatn-{name}.ttf")) ?? throw new FileNotFoundException($"The font Vazirmatn {name} is missing.");
}
