using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Brelta.Engine;

/// <summary>From which side texts are read.</summary>
static partial class Reading
{
    public static bool IsPersian(int letter) =>
        letter is (>= 0x0590 and <= 0x08FF) or (>= 0xFB1D and <= 0xFDFF) or (>= 0xFE70 and <= 0xFEFC) && char.IsLetter((char)letter);

    /// <summary>
    /// In a Persian interface one Persian letter is enough: a sentence may begin with a Latin name. In an English one
    /// the first letter decides. A text without letters, such as an amount, is read from the left. Tags don't count: give it the text without them.
    /// </summary>
    public static bool IsRightToLeft(string text, bool persianInterface)
    {
        foreach (var letter in text)
        {
            if (!char.IsLetter(letter) && !IsMark(letter))
                continue;
            if (IsPersian(letter) || letter == PersianMark)
                return true;
            if (!persianInterface)
                return false;
        }

        return false;
    }

    const char PersianMark = '\u061C';
    internal const char LatinMark = '\u200E';

    /// <summary>These begin and end a part that is put in order by itself, read from the right or from the left.</summary>
    internal const char PersianPart = '\u2067';
    internal const char LatinPart = '\u2066';
    internal const char EndOfPart = '\u2069';

    /// <summary>As a range of letters: signs that turn the direction of what follows, or end it.</summary>
    internal const string Turns = "\u202A-\u202E\u2066-\u2069";

    /// <summary>As a range, too: what ends a line for the rules of direction.</summary>
    internal const string LineBreaks = "\n\r\u001C-\u001E\u0085\u2029";

    /// <summary>Whether it is one of the marks that count as a letter of their language and are not seen.</summary>
    public static bool IsMark(int letter) => letter is PersianMark or LatinMark;

    /// <summary>
    /// Puts unseen marks before some numbers of a text that is read from the right. By the general rules "-50" would
    /// become "50-", and the amount in "Ali ۵۰ سکه گرفت" would belong to the Latin name and stand before it, as it has to in
    /// "ali_۲۰۰۰".
    /// </summary>
    public static string GuideNumbers(string text)
    {
        StringBuilder? guided = null;
        var copied = 0;
        var afterLatin = false;
        var isApart = false;
        for (var i = 0; i < text.Length; i++)
        {
            var letter = text[i];
            var startsWord = i == 0 || !char.IsLetterOrDigit(text[i - 1]);
            if (startsWord && IsSign(letter) && i + 1 < text.Length && char.IsDigit(text[i + 1]))
                Insert(i, $"{PersianMark}{LatinMark}");
            else if (startsWord && afterLatin && isApart && letter is >= '۰' and <= '۹' && !IsSign(text[i - 1]))
                Insert(i, $"{PersianMark}");
            if (char.IsLetterOrDigit(letter))
                (afterLatin, isApart) = (char.IsAsciiLetter(letter), false);
            else
                // The letters of a tag stand between the blank and the number.
                isApart |= char.IsWhiteSpace(letter) || letter == '>';
        }

        return guided is null ? text : guided.Append(text, copied, text.Length - copied).ToString();

        void Insert(int before, string marks)
        {
            guided = (guided ?? new StringBuilder()).Append(text, copied, before - copied).Append(marks);
            copied = before;
        }
    }

    /// <summary>
    /// Puts an unseen mark behind the Persian words of a text that is read from the left. By the general rules they would
    /// draw the signs and numbers that follow to their other side: "Hi رضا, 50% off?"
    /// </summary>
    public static string EndPersianRuns(string text)
    {
        var runGoesOn = false;
        for (var i = text.Length - 1; i >= 0; i--)
        {
            var isPersian = IsPersian(text[i]) || BelongsToPersian(text[i]);
            if (!isPersian && !char.IsLetter(text[i]))
                continue;
            if (isPersian && !runGoesOn)
                text = text.Insert(i + 1, $"{LatinMark}");
            runGoesOn = isPersian;
        }

        return text;
    }

    /// <summary>Signs that stay with the Persian word before them: its vowels, and the Persian forms of "?", "," and ";".</summary>
    static bool BelongsToPersian(char sign) =>
        sign is '؟' or '،' or '؛' || (sign is >= '\u0590' and <= '\u08FF' && char.GetUnicodeCategory(sign) == UnicodeCategory.NonSpacingMark);

    /// <summary>
    /// What a player wrote, within a sentence: neither turns the other or draws numbers to itself, and the text stands there
    /// in the same order as alone.
    /// </summary>
    public static string SetApart(string text, bool persianInterface)
    {
        text = TurnOrLineBreak().Replace(text, " ");
        // The mark speaks for the sentence, which may hold no letters of its own.
        var sentence = persianInterface ? PersianMark : LatinMark;
        return IsRightToLeft(text, persianInterface)
            ? $"{sentence}{PersianPart}{GuideNumbers(text)}{EndOfPart}"
            : $"{sentence}{LatinPart}{EndPersianRuns(text)}{EndOfPart}";
    }

    [GeneratedRegex($"[{Turns}{LineBreaks}]")]
    private static partial Regex TurnOrLineBreak();

    /// <summary>Writes the numbers of a Persian text in Persian digits. Those of a code, a handle, a link or a heart stay: "ali_2000", "&lt;3".</summary>
    public static string WithPersianNumbers(string text) => IsRightToLeft(text, persianInterface: false)
        ? HeartOrWord().Replace(text, word => word.Value.Any(letter => letter == '<' || char.IsAsciiLetter(letter)) ? word.Value : InPersian(word.Value))
        : text;

    static string InPersian(string number) => string.Concat(number.Select(digit => char.IsAsciiDigit(digit) ? (char)(digit - '0' + '۰') : digit));

    [GeneratedRegex("<3(?![0-9])|[A-Za-z0-9_./@?=&#%~-]+")]
    private static partial Regex HeartOrWord();

    static bool IsSign(char letter) => letter is '-' or '+' or '\u2212';
}
