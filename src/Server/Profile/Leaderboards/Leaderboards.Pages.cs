/*
 * Answers the client's requests for leaderboard pages and for a board's prizes and end. Each page
 * call picks a ranking, already sorted best first, and hands it to PlayerPage or ClanPage. Both
 * cut the top entries from it and look up the caller's own place in the same list, so ranks are
 * positions in that order and two entries with equal cups still get different ones.
 */
namespace Brelta.Server;

// What a player sees of the boards.
public sealed partial class Leaderboards
{
    const int UsualPage = 20, MaxPageSize = 100;

    [Call("custom_leaderboard_get_top")]
    object Overall(Request request) => PlayerPage(request, OverallRanking());

    [Call("get_weekly_leaderboard")]
    object Weekly(Request request) => PlayerPage(request, Ranking(Running(SeasonBoard.Weekly)));

    [Call("get_monthly_leaderboard")]
    object Monthly(Request request) => PlayerPage(request, Ranking(Running(SeasonBoard.Monthly)));

    [Call("get_clans_leaderboard")]
    object ClansOfMonth(Request request) => ClanPage(request, "clans_monthly", Ranking(Running(SeasonBoard.ClansMonthly)));

    [Call("get_clans_overall_leaderboard")]
    object ClansOverall(Request request) => ClanPage(request, "clans_overall", Get<ClanCups>().Ranking(month: null));

    [Call("get_leaderboard_info")]
    object Info(Request request)
    {
        var type = request.Text("type");
        // The list pattern demands exactly one board of that name, so an unknown name yields an
        // empty array and is refused.
        if (Enum.GetValues<SeasonBoard>().Where(board => Season.NameOf(board) == type).ToArray() is not [var asked])
            throw new Refusal("INVALID_TYPE");
        var prizes = PrizesOf(asked);
        return new { success = true, type, next_reset_time = ServerJson.Time(Running(asked).End), rewards = new { first = prizes[0], second = prizes[1], third = prizes[2] } };
    }

    object PlayerPage(Request request, List<(string Id, int Cups)> ranking)
    {
        // Searched in the whole ranking and not just the page: a player in place 250 is told 250,
        // though no page goes beyond 100.
        var own = PlaceOf(request.UserId, ranking);
        var top = from entry in Top(request, ranking)
                  let player = Accounts[entry.Id].Player
                  select new { display_name = player.playerName, player.username, userId = entry.Id, rank = entry.Rank, score = entry.Cups, metadata = player };
        return new { success = true, top_players = top.ToArray(), user_rank = own.Rank, user_score = own.Cups };
    }

    object ClanPage(Request request, string type, List<(string Id, int Cups)> ranking)
    {
        // A player without a clan gives a null id here, which ends in rank 0 and score 0.
        var own = PlaceOf(Get<Clans>().Of(request.UserId)?.id, ranking);
        var top = from entry in Top(request, ranking)
                  let clan = Get<Clans>().Find(entry.Id)!
                  select new { rank = entry.Rank, score = entry.Cups, group_id = clan.id, clan_name = clan.name, clan_avatar = clan.avatar, clan.description, metadata = clan.Metadata() };
        return new { success = true, leaderboard_type = type, top_clans = top.ToArray(), user_clan_rank = own.Rank, user_clan_score = own.Cups };
    }

    /// <summary>
    /// A limit of 500 becomes 100, one of 0 or less becomes 1, and a missing one 20. Ranks start at
    /// 1.
    /// </summary>
    static IEnumerable<(string Id, int Rank, int Cups)> Top(Request request, List<(string Id, int Cups)> ranking) =>
        ranking.Take(Math.Clamp(request.IntOrNull("limit") ?? UsualPage, 1, MaxPageSize)).Select((entry, index) => (entry.Id, index + 1, entry.Cups));

    /// <summary>
    /// Whoever is not in the ranking gets rank 0 with 0 cups, which no real place can have, as
    /// those start at 1.
    /// </summary>
    static (int Rank, int Cups) PlaceOf(string? id, List<(string Id, int Cups)> ranking) =>
        ranking.FindIndex(entry => entry.Id == id) is >= 0 and var index ? (index + 1, ranking[index].Cups) : default;
}
