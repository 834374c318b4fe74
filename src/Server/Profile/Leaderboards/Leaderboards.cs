namespace Brelta.Server;

/// <summary>Ranks players by their cups: all that they have, and those won this week and this month. Of two with the same, the earlier stands higher.</summary>
public sealed partial class Leaderboards : Feature
{
    /// <summary>The cups of all time are in the account. This season's rows only tell who had them first.</summary>
    const string AllTime = "all";

    /// <summary>How many of the best wear their rank on their profile.</summary>
    const int RankPlates = 3;

    // A score that changes gets a new row, and with it a higher number.
    public override Schema Tables => new("leaderboards", """
        CREATE TABLE scores (number INTEGER PRIMARY KEY AUTOINCREMENT, season TEXT NOT NULL, user_id TEXT NOT NULL, cups INTEGER NOT NULL, UNIQUE (season, user_id));
        CREATE TABLE running_seasons (board INTEGER PRIMARY KEY, json TEXT NOT NULL);
        """);

    Season Running(SeasonBoard board) => Season.Of(board, Today);

    [On]
    void Count(MatchRewarded match)
    {
        if (match.Cups == 0)
            return;
        foreach (var season in new[] { AllTime, Running(SeasonBoard.Weekly).Key, Running(SeasonBoard.Monthly).Key })
            Add(season, match.Account.Id, match.Cups);
        match.Account.Player.globalRank = 0;
        HandOutPlates();
    }

    void Add(string season, string userId, int cups)
    {
        if (cups > 0)
            Db.Run($"INSERT OR REPLACE INTO scores VALUES (NULL, {season}, {userId}, {cups} + IFNULL((SELECT cups FROM scores WHERE season = {season} AND user_id = {userId}), 0))");
    }

    /// <summary>Gives the best their plates. Whoever has just lost one is now the next below.</summary>
    void HandOutPlates()
    {
        foreach (var (index, (userId, _)) in OverallRanking(RankPlates + 1).Index())
            Accounts[userId].Player.globalRank = index < RankPlates ? index + 1 : 0;
    }

    List<(string Id, int Cups)> OverallRanking(int limit = int.MaxValue)
    {
        Accounts.Save();
        return Db.List(
            $"SELECT id, cup FROM accounts LEFT JOIN scores ON season = {AllTime} AND user_id = id WHERE cup > 0 ORDER BY cup DESC, number, accounts.rowid LIMIT {limit}",
            row => (row.Text(0), row.Int(1)));
    }

    List<(string Id, int Cups)> Ranking(Season season) => season.Board == SeasonBoard.ClansMonthly
        ? Get<ClanCups>().Ranking(season.Key)
        : Db.List($"SELECT user_id, cups FROM scores WHERE season = {season.Key} ORDER BY cups DESC, number", row => (row.Text(0), row.Int(1)));
}
