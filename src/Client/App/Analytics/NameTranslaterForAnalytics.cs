namespace Brelta.Client;

/// <summary>Names for services that take Latin letters only.</summary>
[Spare]
public static class NameTranslaterForAnalytics
{
    const string Persian = "ابپتثجچحخدذرزسشصضطظعغفقکگلمنوهی";

    /// <summary>In the order of <see cref="Persian"/>.</summary>
    static readonly string[] latin = "a b p t s j ch h kh d z r z s sh s z t z a gh f gh k g l m n v h y".Split(' ');

    /// <summary>Whatever has no Latin form becomes an underscore.</summary>
    public static string TransliterateToLatin(string? input) => string.Concat((input ?? "").Select(letter => Persian.IndexOf(letter) switch
    {
        >= 0 and var index => latin[index],
        _ when char.IsAsciiLetterOrDigit(letter) || "-_.()!?".Contains(letter) => $"{letter}",
        _ => "_",
    }));
}
