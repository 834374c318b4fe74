using System.Collections.Concurrent;
using System.Globalization;
using SkiaSharp;
using Topten.RichTextKit;

namespace Brelta.Engine;

/// <summary>Finds a font of the system for signs that ours lacks, such as emoji in a player's name. Asking takes long, so each sign is asked for once.</summary>
sealed class FallbackFonts : ICharacterMatcher
{
    /// <summary>From here on most signs are pictures, which many an ordinary font has only as thin outlines.</summary>
    public const int FirstPicture = 0x1F000;

    const int FirstSmiley = 0x1F600;

    /// <summary>The language tag by which a system knows that coloured emoji are meant.</summary>
    static readonly string[] emoji = ["und-Zsye"];

    readonly ConcurrentDictionary<int, SKTypeface?> found = [];

    public SKTypeface? MatchCharacter(string familyName, int weight, int width, SKFontStyleSlant slant, string[] bcp47, int character) =>
        found.GetOrAdd(ChoosesALook(character) ? FirstSmiley : character, character => IsUnseen(character) ? null
            : (character >= FirstPicture ? SKFontManager.Default.MatchCharacter(familyName, weight, width, slant, emoji, character) : null)
                ?? SKFontManager.Default.MatchCharacter(familyName, weight, width, slant, bcp47, character));

    /// <summary>
    /// Such a sign has no look of its own: it says whether the one before it is a coloured picture. RichTextKit would leave out
    /// what is joined to the two if it had no font, and draw the pictures behind them as outlines if it had an ordinary one.
    /// </summary>
    static bool ChoosesALook(int character) => character is >= 0xFE00 and <= 0xFE0F;

    static bool IsUnseen(int character) => CharUnicodeInfo.GetUnicodeCategory(character) is UnicodeCategory.Format or UnicodeCategory.Control;
}
