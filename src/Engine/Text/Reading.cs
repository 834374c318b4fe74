using System.Text.RegularExpressions;

namespace Brelta.Engine;

/// <summary>From which side texts are read.</summary>
static partial class Reading
{
    public static bool IsPersian(int letter) =>
        letter is >= 0x0590 and <= 0x08FF or >= 0xFB1D and <= 0xFDFF or >= 0xFE70 and <= 0xFEFC && char.IsLetter((char)letter);

    /// <summary>
    /// In a Persian interface one Persian letter is enough: a sentence may begin with a Latin name. In an English one
    /// the first letter decides. A text without letters, such as an amount, is read from the left. Tags don't count: give it the text without them.
    /// </summary>
    public static bool IsRightToLeft(string text, bool persianInterface)
    {
        foreach (var letter in text)
        {
            if (!char.IsLetter(letter))
                continue;
            if (IsPersian(letter))
                return true;
            if (!persianInterface)
                return false;
        }

        return false;
    }

    const char PersianMark = '\u061C';
    const char LatinMark = '\u200E';

    /// <summary>Whether it is one of the marks that count as a letter of their language and are not seen.</summary>
    public static bool IsMark(int letter) => letter is PersianMark or LatinMark;

    /// <summary>
    /// Puts unseen marks before some numbers of a text that is read from the right. By the general rules "-50" would
    /// become "50-", and the amount in "Ali ۵۰ سکه گرفت" would belong to the Latin name and stand before it.
    /// </summary>
    public static string GuideNumbers(string text)
    {
        if (text.AsSpan().ContainsAny("-+\u2212"))
            text = BeforeSign().Replace(text, $"{PersianMark}{LatinMark}");
        return text.AsSpan().ContainsAnyInRange('A', 'z') ? AfterLatin().Replace(text, $"{PersianMark}") : text;
    }

    [GeneratedRegex(@"(?<![\p{L}\p{Nd}])(?=[-+\u2212]\p{Nd})")]
    private static partial Regex BeforeSign();

    [GeneratedRegex(@"(?<=[A-Za-z]\W+)(?<![-+\u2212])(?=[۰-۹])")]
    private static partial Regex AfterLatin();
}
