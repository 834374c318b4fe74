using System.Text.RegularExpressions;

namespace Brelta.Engine;

/// <summary>From which side texts are read.</summary>
static partial class Reading
{
    public static bool IsPersian(int letter) =>
        letter is >= 0x0590 and <= 0x08FF or >= 0xFB1D and <= 0xFDFF or >= 0xFE70 and <= 0xFEFC && char.IsLetter((char)letter);

    /// <summary>
    /// In a Persian interface one Persian letter is enough: a sentence may begin with a Latin name. In an English one
    /// the first letter decides. A text without letters, such as an amount, is read from the left.
    /// </summary>
    public static bool IsRightToLeft(string text, bool persianInterface)
    {
        var inTag = false;
        foreach (var letter in text)
        {
            if (letter is '<' or '>')
                inTag = letter == '<';
            else if (inTag || !char.IsLetter(letter))
                continue;
            else if (IsPersian(letter))
                return true;
            else if (!persianInterface)
                return false;
        }

        return false;
    }

    [GeneratedRegex(@"(?<![\p{L}\p{Nd}])(?=[-+\u2212]\p{Nd})")]
    private static partial Regex BeforeSign();

    /// <summary>
    /// Keeps a sign on the left of its number in a text that is read from the right, with an unseen mark before it.
    /// By the general rules "-50" would become "50-".
    /// </summary>
    public static string KeepSigns(string text) =>
        text.AsSpan().IndexOfAny("-+\u2212") < 0 ? text : BeforeSign().Replace(text, "\u200E");
}
