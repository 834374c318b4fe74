using System.Text;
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

    /// <summary>A style with this family is set in the system's font for emoji.</summary>
    public const string Emoji = "emoji";

    public static readonly Fonts Mapper = new();

    public static SKTypeface Of(Weight weight) => (weight == Weight.Bold ? bold : normal).Value;

    /// <param name="ignoreFontVariants">Set for the dots of a text that is cut, which a font for emoji may lack.</param>
    public override SKTypeface TypefaceFromStyle(IStyle style, bool ignoreFontVariants) =>
        (style.FontFamily == Emoji && !ignoreFontVariants ? FindEmoji() : null)
            ?? Of(style.FontWeight == NumberOf(Weight.Bold) ? Weight.Bold : Weight.Normal);

    /// <summary>
    /// Whether a sign with all that follows it is meant as a coloured picture, and the system has it as one. Letters, digits and
    /// blanks never are: what is left of an emoji behind them must not change them.
    /// </summary>
    public static bool HasInColor(string sign)
    {
        // The mark for that, or the second half of a skin tone.
        var isMeant = sign.Contains(EditedText.InColor) || sign.AsSpan().ContainsAnyInRange('\uDFFB', '\uDFFF');
        if (!isMeant)
            return false;
        var first = Rune.GetRuneAt(sign, 0);
        if (!(Rune.IsSymbol(first) || Rune.IsPunctuation(first)) || FindEmoji() is not { } emoji)
            return false;
        using var font = new SKFont(emoji);
        return font.ContainsGlyphs(sign.Replace($"{EditedText.InColor}", ""));
    }

    static SKTypeface? FindEmoji()
    {
        var ours = Of(Weight.Normal);
        return FontFallback.CharacterMatcher.MatchCharacter(ours.FamilyName, ours.FontWeight, ours.FontWidth, ours.FontSlant, null, EditedText.InColor);
    }

    public static int NumberOf(Weight weight) => weight == Weight.Bold ? 800 : 600;

    static SKTypeface Load(string name) =>
        SKTypeface.FromFile(Content.PathOf($"Vazirmatn-{name}.ttf")) ?? throw new FileNotFoundException($"The font Vazirmatn {name} is missing.");
}
