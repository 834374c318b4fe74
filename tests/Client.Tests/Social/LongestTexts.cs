namespace Brelta.Client.Tests;

/// <summary>More than any field takes, of every kind of letter that grows on its way through the wire.</summary>
static class LongestTexts
{
    static readonly string[] letters = ["ش", "می\u200c", "中", "😀", "\"", "\\", "/\n", ".\u00a0", "\u2028.", "\ue000"];

    public static IEnumerable<string> All => letters.Select(letter => string.Concat(Enumerable.Repeat(letter, 3000)));

    /// <summary>What each bubble says.</summary>
    public static string[] In(Node chat) => [.. chat.FindAll<ChatMessage>().Select(message => message.FindAll<TextPrefab>().Single(line => line.Wrap).GetText())];
}
