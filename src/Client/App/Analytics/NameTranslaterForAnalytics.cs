namespace Brelta.Client;

/// <summary>Names for services that take Latin letters only.</summary>
public static class NameTranslaterForAnalytics
{
    static readonly IReadOnlyDictionary<char, string> latin = new Dictionary<char, string>
    {
        ['ا'] = "a", ['ب'] = "b", ['پ'] = "p", ['ت'] = "t", ['ث'] = "s", ['ج'] = "j", ['چ'] = "ch", ['ح'] = "h",
        ['خ'] = "kh", ['د'] = "d", ['ذ'] = "z", ['ر'] = "r", ['ز'] = "z", ['س'] = "s", ['ش'] = "sh", ['ص'] = "s",
        ['ض'] = "z", ['ط'] = "t", ['ظ'] = "z", ['ع'] = "a", ['غ'] = "gh", ['ف'] = "f", ['ق'] = "gh", ['ک'] = "k",
        ['گ'] = "g", ['ل'] = "l", ['م'] = "m", ['ن'] = "n", ['و'] = "v", ['ه'] = "h", ['ی'] = "y",
    };

    /// <summary>Whatever has no Latin form becomes an underscore.</summary>
    public static string TransliterateToLatin(string? input) =>
        string.Concat((input ?? "").Select(letter => latin.GetValueOrDefault(letter) ?? (IsAllowed(letter) ? $"{letter}" : "_")));

    static bool IsAllowed(char letter) => char.IsAsciiLetterOrDigit(letter) || "-_.()!?".Contains(letter);
}
