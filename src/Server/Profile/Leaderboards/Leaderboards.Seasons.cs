namespace Brelta.Server;

// The end of a season. The one that runs is stored, and replacing it is the mark that it has been paid.
public sealed partial class Leaderboards
{
    /// <summary>The best made-up scores of a season. Few come near them, so that a good evening reaches the week's page.</summary>
    const int MadeUpWeek = 70, MadeUpMonth = 200, MadeUpClanShare = 150;

    static readonly string[] metals = ["gold", "silver", "bronze"];

    Goods[] PrizesOf(SeasonBoard board) => Content.Read<Dictionary<string, Goods[]>>("leaderboards")[Season.NameOf(board)];

    static string MedalOf(SeasonBoard board, int place) => $"{Season.NameOf(board)}_leaderboard_{metals[place - 1]}";

    [On]
    void CatchUp(ServerStarted started) => TurnSeasons();

    /// <summary>Ends the seasons whose time is over, however long ago, and waits for the next end.</summary>
    void TurnSeasons()
    {
        var due = Enum.GetValues<SeasonBoard>().Select(Running).ToArray();
        foreach (var season in due)
        {
            var stored = Db.One<Season>($"SELECT json FROM running_seasons WHERE board = {(int)season.Board}");
            var next = Season.Of(season.Board, Tehran.DayOf(season.End));
            var isAhead = stored?.End > Now;
            if (isAhead && stored!.End <= next.End)
                continue;

            // One that comes later still was begun by a clock that was far ahead, and would hold back the prizes until then.
            if (stored is not null && !isAhead)
                End(stored);
            Db.Run($"INSERT OR REPLACE INTO running_seasons VALUES ({(int)season.Board}, {season})");
            if (!isAhead || Ranking(season).Count == 0)
                GiveMadeUpScores(season);
        }
        Server.At(due.Min(season => season.End), TurnSeasons);
    }

    void End(Season season)
    {
        foreach (var (index, (id, cups)) in Ranking(season).Take(SeasonPrizes.LastPlace).Index())
        {
            if (season.Board == SeasonBoard.ClansMonthly)
            {
                HonourClan(season, index + 1, Get<Clans>().Find(id)!, cups);
                continue;
            }
            var medals = Accounts[id].Player.medals;
            var medal = MedalOf(season.Board, index + 1);
            medals[medal] = medals.GetValueOrDefault(medal) + 1;
            Award(season, index + 1, id, cups);
        }
    }

    void HonourClan(Season season, int place, Clan clan, int cups)
    {
        ref var medals = ref place == 1 ? ref clan.gold
            : ref place == 2 ? ref clan.silver
            : ref clan.bronze;
        medals++;
        Get<Clans>().Save(clan);
        foreach (var member in Get<Clans>().MembersOf(clan.id))
            Award(season, place, member.UserId, cups, clan.id);
    }

    void Award(Season season, int place, string userId, int cups, string? clanId = null)
    {
        if (!Get<MadeUpPlayers>().Contains(userId))
            Get<SeasonPrizes>().Award(userId, season.Board, season.Key, place, PrizesOf(season.Board)[place - 1], cups, clanId);
    }

    /// <summary>Gives the made-up players scores and medals. The clans' month needs none here: their clans bring its cups along.</summary>
    [On]
    void Welcome(MadeUpPlayersArrived arrived)
    {
        foreach (var board in new[] { SeasonBoard.Weekly, SeasonBoard.Monthly })
        {
            GiveMadeUpScores(Running(board));
            foreach (var (userId, _) in OverallRanking(UsualPage).Where(entry => arrived.Ids.Contains(entry.Id)))
                Accounts[userId].Player.medals[MedalOf(board, Random.Next(1, 4))] = Random.Next(1, 4);
        }
        HandOutPlates();
    }

    void GiveMadeUpScores(Season season)
    {
        var most = season.Board switch { SeasonBoard.Weekly => MadeUpWeek, SeasonBoard.Monthly => MadeUpMonth, _ => MadeUpClanShare };
        var madeUp = Get<MadeUpPlayers>().Ids.ToHashSet();
        foreach (var (userId, allCups) in OverallRanking().Where(entry => madeUp.Contains(entry.Id)))
        {
            var cups = Math.Min(allCups, (int)(Math.Pow(Random.NextDouble(), 6) * most));
            if (season.Board == SeasonBoard.ClansMonthly)
                Get<ClanCups>().Add(userId, cups);
            else
                Add(season.Key, userId, cups);
        }
    }
}
