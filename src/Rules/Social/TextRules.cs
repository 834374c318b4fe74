using System.Globalization;
using System.Text;

namespace Brelta.Rules;

/// <summary>What players may write, and what players and clans may be called. The fields keep to it, and the server enforces it.</summary>
public static class TextRules
{
    public const int MaxPlayerNameLength = 16;

    /// <summary>Whatever the letters of a message are, a frame of the socket holds them.</summary>
    public const int MaxMessageLength = 500;

    /// <summary>Letters and signs that are drawn as nothing, although they are none of the blanks.</summary>
    static readonly int[] empty = [0x115F, 0x1160, 0x2800, 0x3164, 0xFFA0, 0x1D159];

    /// <param name="name">Without blanks at its ends.</param>
    public static bool AllowsName(string name, int maxLength) => name.Length <= maxLength && !name.Any(IsControl) && IsSeen(name);

    /// <summary>Whether a letter does something in place of being read. Every kind of line break does: it would make whatever shows the name higher.</summary>
    public static bool IsControl(char letter) => char.IsControl(letter) || letter is '\u2028' or '\u2029';

    /// <summary>Whether anything of a name is to be seen. Half-spaces alone, for one, would call somebody nothing.</summary>
    public static bool IsSeen(string name) => name.EnumerateRunes().Any(sign => !empty.Contains(sign.Value) && Rune.GetUnicodeCategory(sign)
        is not (UnicodeCategory.SpaceSeparator or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator or UnicodeCategory.Control
            or UnicodeCategory.Format or UnicodeCategory.PrivateUse or UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark));
}
