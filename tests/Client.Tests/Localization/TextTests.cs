using System.Text.Json;
using System.Text.RegularExpressions;

namespace Brelta.Client.Tests;

/// <summary>Keeps the string tables complete and clean while many people add to them.</summary>
public sealed partial class TextTests
{
    /// <summary>Texts whose screens are still to come. A line goes when its text is used.</summary>
    static readonly string[] waiting =
    [
        "chat.sure_want_delete_this_message", "clan.sure_want_leave_group",
        "clan.sure_want_leave_group_won", "clan.sure_want_promote_this_member", "clan.sure_want_remove_this_member",
        "clan.sure_want_take_away_this", "common.account_switched_successfully_reload_gam", "donation.cancel_confirm",
        "friend.unblock_and_send_request_confirm",
        "home.want_try_game_tutorial", "matchmaking.exit_confirm", "profile.sure_want_remove_friend", "profile.sure_want_unblock",
        "travel.claim_all_confirm",
    ];

    static readonly string folder = Path.Combine(SourceCode.Repository, "content", "texts");

    [Fact]
    public void EveryTextStandsInBothLanguagesWithTheSameArguments()
    {
        foreach (var file in Directory.EnumerateFiles(folder, "*.fa.json"))
        {
            var persian = Read(file);
            var english = Read(file.Replace(".fa.", ".en."));
            Assert.Equal(persian.Keys.Order(StringComparer.Ordinal), persian.Keys);
            Assert.Equal(persian.Keys, english.Keys);
            foreach (var (key, text) in persian)
            {
                Assert.True(Arguments(text).SetEquals(Arguments(english[key])), $"{key} differs in its arguments");
                Assert.True(key == LocalizationManager.EmptyKey || text.Length > 0 && english[key].Length > 0, $"{key} is empty");
                Assert.False(text.Any(char.IsAsciiLetter) && !text.Any(letter => letter > '\u0600'), $"{key} is not Persian");
            }
        }
    }

    [Fact]
    public void TheCodeAsksForEveryTextAndForNoOther()
    {
        var known = Read(Path.Combine(folder, "ui.fa.json")).Keys;
        var areas = known.Select(key => key.Split('.')[0]).ToHashSet();
        var asked = SourceCode.Find("""
            "([a-z0-9_]+\.(?:[a-z0-9_.]|\{[^}"]+\})+)"
            """).Where(key => areas.Contains(key.Split('.')[0]) && !key.EndsWith(".json")).ToArray();
        Assert.Equal([], asked.Where(key => !key.Contains('{')).Except(known));

        // $"ordinal.{number}" asks for every key that begins like that.
        var begun = asked.Where(key => key.Contains('{')).Select(key => key[..key.IndexOf('{')]).ToArray();
        var unused = known.Except(asked).Where(key => !begun.Any(key.StartsWith)).ToArray();
        Assert.Equal([], unused.Except(waiting));
        Assert.Equal([], waiting.Except(unused));
    }

    [GeneratedRegex(@"\{\d+")]
    private static partial Regex Placeholder();

    static HashSet<string> Arguments(string text) => [.. Placeholder().Matches(text).Select(match => match.Value)];

    static OrderedDictionary<string, string> Read(string file) => JsonSerializer.Deserialize<OrderedDictionary<string, string>>(File.ReadAllText(file))!;
}
