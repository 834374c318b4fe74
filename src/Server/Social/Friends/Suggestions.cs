using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Brelta.Server;

/// <summary>People to befriend: strangers, those who speak the player's language first.</summary>
sealed class Suggestions : Feature
{
    const int MaxSuggestions = 20;

    /// <summary>Chosen from so many times as many, or those behind a gap between two ids would come more often.</summary>
    const int Choice = 4;

    const string Near = """
        SELECT id FROM accounts WHERE json ->> '$.player.region' IS {0} AND id > {2} AND id <= {3} AND id <> {1}
            AND id NOT IN (SELECT other_id FROM friends WHERE user_id = {1} UNION SELECT user_id FROM friends WHERE other_id = {1})
        ORDER BY id LIMIT {4}
        """;

    static readonly string Far = Near.Replace("IS {0}", "IS NOT {0}", StringComparison.Ordinal);

    [Call("custom_leaderboard_get_random")]
    object Suggest(Request request)
    {
        var wanted = Math.Clamp(request.Int("limit"), 0, MaxSuggestions);
        var chosen = Some(request.Account, wanted, isNear: true);
        if (chosen.Count < wanted)
            chosen.AddRange(Some(request.Account, wanted - chosen.Count, isNear: false));
        return new
        {
            random_players = chosen.Select(id => Accounts[id].Player)
                .Select(player => new { display_name = player.playerName, player.username, userId = player.UserId, metadata = player }),
        };
    }

    /// <summary>Strangers in any order. There may be very many, so only a run of them is read, from a random place.</summary>
    List<string> Some(Account me, int count, bool isNear)
    {
        var place = NewId();
        var lot = count * Choice;
        var strangers = Between(place, "~", lot);
        if (strangers.Count < lot)
            strangers.AddRange(Between("", place, lot - strangers.Count));
        Random.Shuffle(CollectionsMarshal.AsSpan(strangers));
        return [.. strangers.Take(count)];

        List<string> Between(string after, string upTo, int limit) =>
            Db.List<string>(FormattableStringFactory.Create(isNear ? Near : Far, me.Player.region, me.Id, after, upTo, limit));
    }
}
