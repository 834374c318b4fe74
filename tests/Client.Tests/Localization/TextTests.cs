/*
 * Compares the JSON tables of texts in the repository with each other and with the source code.
 * The first test holds a Persian file against its English twin, key by key. The second collects
 * the keys that the code mentions and matches them with the tables in both directions, so a text
 * and its use have to be added or removed together.
 */
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Brelta.Client.Tests.Localization;

/// <summary>Keeps the string tables complete and clean while many people add to them.</summary>
public sealed partial class TextTests
{
    static readonly string folder = Path.Combine(SourceCode.Repository, "content", "texts");

    [Fact]
    public void EveryTextStandsInBothLanguagesWithTheSameArguments()
    {
        foreach (var file in Directory.EnumerateFiles(folder, "*.fa.json", SearchOption.AllDirectories))
        {
            var persian = Read(file);
            var english = Read(file.Replace(".fa.", ".en."));
            // The keys must stand in ordinal order, and the English file must list them in the
            // same one.
            Assert.Equal(persian.Keys.Order(StringComparer.Ordinal), persian.Keys);
            Assert.Equal(persian.Keys, english.Keys);
            foreach (var (key, text) in persian)
            {
                // Sets are compared, so a translation may reorder or repeat its arguments but not
                // drop one.
                Assert.True(Arguments(text).SetEquals(Arguments(english[key])), $"{key} differs in its arguments");
                Assert.True(key == LocalizationManager.EmptyKey || (text.Length > 0 && english[key].Length > 0), $"{key} is empty");
                // A text fails if it has Latin letters and nothing from the Arabic block onwards.
                // Digits alone pass, and so does a Latin word within a Persian sentence.
                Assert.False(text.Any(char.IsAsciiLetter) && !text.Any(letter => letter > '\u0600'), $"{key} is not Persian");
            }
        }
    }

    [Fact]
    public void TheCodeAsksForEveryTextAndForNoOtherAndEachStandsOnce()
    {
        // Keys are gathered across files here, because a key that stands in two of them would be
        // ambiguous even though each file is valid.
        var known = Directory.EnumerateFiles(folder, "*.fa.json").SelectMany(file => Read(file).Keys).ToArray();
        Assert.Equal([], known.CountBy(key => key).Where(key => key.Value > 1).Select(key => key.Key));
        // Pictures, files and the key of the stored login are written in the same way.
        var asked = SourceCode.Find("""
            "([a-z][a-z0-9_]*\.(?:[a-z0-9_.]|\{[^}"]+\})+)"
            """).Where(key => !key.StartsWith("ui.") && !key.EndsWith(".json") && key is not ("nakama.session" or LocalizationManager.BoardTileFaceKeyPrefix)).ToArray();
        Assert.Equal([], asked.Where(key => !key.Contains('{')).Except(known));

        // $"ordinal.{number}" asks for every key that begins like that.
        var begun = asked.Where(key => key.Contains('{')).Select(key => key[..key.IndexOf('{')]).ToArray();
        // A beginning that fits no key is a mistake in the code, and a key that is neither asked
        // for nor covered by a beginning is left over in the tables.
        Assert.Equal([], begun.Where(start => !known.Any(key => key.StartsWith(start))));
        Assert.Equal([], known.Except(asked).Where(key => !begun.Any(key.StartsWith)));
    }

    /// <summary>
    /// The closing brace is left out of the match, so "{0}" and "{0:N0}" both count as "{0".
    /// </summary>
    [GeneratedRegex(@"\{\d+")]
    private static partial Regex Placeholder();

    static HashSet<string> Arguments(string text) => [.. Placeholder().Matches(text).Select(match => match.Value)];

    /// <summary>
    /// The dictionary keeps the order of the file, without which the check of the sorting would
    /// mean nothing.
    /// </summary>
    static OrderedDictionary<string, string> Read(string file) => JsonSerializer.Deserialize<OrderedDictionary<string, string>>(File.ReadAllText(file))!;
}
