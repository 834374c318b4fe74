namespace Brelta.Engine;

/// <summary>From which side a text is read.</summary>
static class TextOrder
{
    public static bool IsRightToLeft(char letter) =>
        letter is >= '\u0590' and <= '\u08FF' or >= '\uFB1D' and <= '\uFDFF' or >= '\uFE70' and <= '\uFEFC' && char.IsLetter(letter);

    /// <summary>
    /// In a Persian interface one Persian letter is enough: a sentence may begin with a Latin name. In an English one
    /// the first letter decides. A text without letters, such as an amount, is read from the left.
    /// </summary>
    public static bool ReadsRightToLeft(string text, bool persianInterface)
    {
        var inTag = false;
        foreach (var letter in text)
        {
            if (letter is '<' or '>')
                inTag = letter == '<';
            else if (inTag || !char.IsLetter(letter))
                continue;
            else if (IsRightToLeft(letter))
                return true;
            else if (!persianInterface)
                return false;
        }

        return false;
    }
}
