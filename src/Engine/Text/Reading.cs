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

    /// <summary>Whether it is one of the marks that count as a letter of their language and are not seen.</summary>
    public static bool IsMark(int letter) => letter is PersianMark or LatinMark;

    /// <summary>
    /// Puts unseen marks before some numbers of a text that is read from the right. By the general rules "-50" would
    /// become "50-", and the amount in "Ali ۵۰ سکه گرفت" would belong to the Latin name and stand before it.
    /// </summary>
    public static string GuideNumbers(string text)
    {
        StringBuilder? guided = null;
        var copied = 0;
        var afterLatin = false;
        for (var i = 0; i < text.Length; i++)
        {
            var letter = text[i];
            var startsWord = i == 0 || !char.IsLetterOrDigit(text[i - 1]);
            if (startsWord && IsSign(letter) && i + 1 < text.Length && char.IsDigit(text[i + 1]))
                Insert(i, $"{PersianMark}{LatinMark}");
            else if (startsWord && afterLatin && letter is >= '۰' and <= '۹' && !IsSign(text[i - 1]))
                Insert(i, $"{PersianMark}");
            if (char.IsLetterOrDigit(letter))
                afterLatin = char.IsAsciiLetter(letter);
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
            if (!char.IsLetter(text[i]))
                continue;
            var isPersian = IsPersian(text[i]);
            if (isPersian && !runGoesOn)
                text = text.Insert(i + 1, $"{LatinMark}");
            runGoesOn = isPersian;
        }

        return text;
    }

    /// <summary>
    /// A name within a sentence, between marks that keep the two apart: the name neither turns the sentence nor draws the
    /// numbers beside it to itself, and its own signs stay where they belong.
    /// </summary>
    public static string SetApart(string name, bool persianInterface)
    {
        var around = MarkOf(persianInterface);
        var own = MarkOf(IsRightToLeft(name, persianInterface: false));
        return $"{around}{own}{name}{own}{around}";
    }

    /// <summary>Writes the numbers of a Persian text in Persian digits. Those within a Latin word, such as a code, stay.</summary>
    public static string WithPersianNumbers(string text) => IsRightToLeft(text, persianInterface: false)
        ? WesternNumber().Replace(text, number => string.Concat(number.Value.Select(digit => (char)(digit - '0' + '۰'))))
        : text;

    [GeneratedRegex("(?<![A-Za-z0-9])[0-9]+(?![A-Za-z0-9])")]
    private static partial Regex WesternNumber();

    static char MarkOf(bool persian) => persian ? PersianMark : LatinMark;

    static bool IsSign(char letter) => letter is '-' or '+' or '\u2212';
}
