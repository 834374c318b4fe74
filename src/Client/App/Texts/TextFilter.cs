using System.Text;
using System.Text.RegularExpressions;

namespace Brelta.Client;

/// <summary>
/// Masks swear words (profanity) in what players write, before others see it. The built-in list stands in until the server sends
/// its own.
/// </summary>
public static class TextFilter
{
    const string Mask = "***";

    /// <summary>Keeps two letters of one Persian word apart.</summary>
    public const char HalfSpace = '\u200C';

    const char ArabicYeh = '\u064A';
    const char PersianYeh = '\u06CC';
    const char ArabicKaf = '\u0643';
    const char PersianKaf = '\u06A9';

    sealed class State
    {
        public IReadOnlyList<string> Words = BannedWords.BuiltIn;
        public Regex? Pattern;
    }

    static State Current => Host.Current.Own<State>();

    static Regex Pattern => Current.Pattern ??= PatternOf(bannedWords);

    public static IReadOnlyList<string> bannedWords => Current.Words;

    /// <summary>Takes over the words to be masked. Without a list the old ones stay.</summary>
    public static void UpdateList(IReadOnlyList<string>? words)
    {
        if (words is null)
            return;
        Current.Words = [.. words];
        Current.Pattern = null;
    }

    /// <summary>Whether <see cref="Clean"/> would mask something.</summary>
    public static bool Finds(string text) => Pattern.IsMatch(NormalizePersian(text));

    public static string Clean(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return text ?? "";
        // Banned words are found however their letters are written. All others keep their spelling: a name with آ is no name with ا.
        var clean = new StringBuilder();
        var from = 0;
        foreach (Match word in Pattern.Matches(NormalizePersian(text)))
        {
            clean.Append(text, from, word.Index - from).Append(Mask);
            from = word.Index + word.Length;
        }

        return WithPersianLetters(clean.Append(text, from, text.Length - from).ToString());
    }

    /// <summary>As names are stored: with the letters of a Persian keyboard, where an older one writes Arabic ones.</summary>
    public static string WithPersianLetters(string text) => text.Replace(ArabicYeh, PersianYeh).Replace(ArabicKaf, PersianKaf);

    /// <summary>Whole words only, so that harmless ones that hold a bad one stay readable.</summary>
    static Regex PatternOf(IEnumerable<string> words)
    {
        var given = words.Where(word => !string.IsNullOrWhiteSpace(word)).Select(word => Regex.Escape(NormalizePersian(word.Trim()))).ToArray();
        var anyOfThem = given.Length == 0 ? "(?!)" : string.Join('|', given);
        return new Regex($@"(?<![\w{HalfSpace}])(?:{anyOfThem})(?![\w{HalfSpace}])", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant);
    }

    /// <summary>Arabic keyboards write some Persian letters in another form.</summary>
    public static string NormalizePersian(string? text) => string.IsNullOrEmpty(text) ? text ?? "" : string.Create(text.Length, text, static (letters, text) =>
    {
        for (var i = 0; i < letters.Length; i++)
            letters[i] = PersianForm(text[i]);
    });

    static char PersianForm(char letter) => letter switch
    {
        ArabicYeh => PersianYeh,
        ArabicKaf => PersianKaf,
        '\u0629' => '\u0647',
        '\u0624' => '\u0648',
        '\u0623' or '\u0625' or '\u0622' => '\u0627',
        _ => letter,
    };
}
