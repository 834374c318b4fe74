using System.Text.Json;
using System.Text.RegularExpressions;

namespace Brelta.Client.Tests;

/// <summary>Keeps the string tables complete while many people add to them.</summary>
public sealed partial class TextTests
{
    [Theory]
    [InlineData("ui")]
    public void EveryTextStandsInBothLanguagesWithTheSameArguments(string table)
    {
        var persian = Read($"{table}.fa.json");
        var english = Read($"{table}.en.json");
        Assert.Equal(persian.Keys.Except(english.Keys), english.Keys.Except(persian.Keys));
        Assert.Equal(persian.Keys.Order(StringComparer.Ordinal), persian.Keys);
        Assert.Equal(english.Keys.Order(StringComparer.Ordinal), english.Keys);
        foreach (var (key, text) in persian)
        {
            Assert.True(Arguments(text).SetEquals(Arguments(english[key])), $"{key} differs in its arguments");
            Assert.True(key == LocalizationManager.EmptyKey || text.Length > 0 && english[key].Length > 0, $"{key} is empty");
            Assert.False(text.Any(char.IsAsciiLetter) && !text.Any(letter => letter > '\u0600'), $"{key} is not Persian");
        }
    }

    [Fact]
    public void EveryTextThatTheCodeAsksForExists()
    {
        var known = Read("ui.fa.json").Keys.ToHashSet();
        var areas = known.Select(key => key.Split('.')[0]).ToHashSet();
        var missing = SourceCode.Find("""
            "([a-z0-9_]+\.[a-z0-9_]+)"
            """).Where(key => areas.Contains(key.Split('.')[0]) && !known.Contains(key));
        Assert.Equal([], missing);
    }

    [GeneratedRegex(@"\{\d+")]
    private static partial Regex Placeholder();

    static HashSet<string> Arguments(string text) => [.. Placeholder().Matches(text).Select(match => match.Value)];

    static OrderedDictionary<string, string> Read(string file) =>
        JsonSerializer.Deserialize<OrderedDictionary<string, string>>(File.ReadAllText(Path.Combine(SourceCode.Repository, "content", "texts", file)))!;
}
