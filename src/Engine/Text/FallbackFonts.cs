using System.Collections.Concurrent;
using System.Globalization;
using SkiaSharp;
using Topten.RichTextKit;

namespace Brelta.Engine;

/// <summary>Finds a font of the system for signs that ours lacks, such as emoji in a player's name. Asking takes long, so each sign is asked for once.</summary>
sealed class FallbackFonts : ICharacterMatcher
{
    readonly ConcurrentDictionary<int, SKTypeface?> found = [];

    public SKTypeface? MatchCharacter(string familyName, int weight, int width, SKFontStyleSlant slant, string[] bcp47, int character) =>
        found.GetOrAdd(character, character => IsUnseen(character) ? null : SKFontManager.Default.MatchCharacter(familyName, weight, width, slant, bcp47, character));

    static bool IsUnseen(int character) => CharUnicodeInfo.GetUnicodeCategory(character) is UnicodeCategory.Format or UnicodeCategory.Control;
}
