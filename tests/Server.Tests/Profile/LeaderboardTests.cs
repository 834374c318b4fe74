/*
 * Checks the order on the leaderboards and the prizes at the end of a season. Finish books results
 * straight into MatchRewards, so no match has to be played, and the pages are then read through
 * the calls of a client. Time moves by Jump, with the server running or stopped, and ended seasons
 * show in notices, medals and clan trophies.
 */
using System.Text.Json.Nodes;
using Brelta.Rules;

namespace Brelta.Server.Tests;

public sealed class LeaderboardTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    void Win(BareClient player) => Finish(player.UserId, rank: 1);

    /// <summary>
    /// The same match name serves for every booking, and each booking still counts.
    /// </summary>
    void Finish(string userId, int rank) => world.Do(server => server.Get<MatchRewards>().Book(server.Accounts[userId], "match", GameMode.Online4Player, rank, moneyLeft: 0));

    static JsonNode Page(BareClient viewer, string call) => viewer.Call(call, new { limit = 20 });

    /// <summary>
    /// Boards of players answer with user_rank and boards of clans with user_clan_rank. A rank of 0
    /// means no place.
    /// </summary>
    static int RankOf(BareClient viewer, string call) => (int)(Page(viewer, call)["user_rank"] ?? Page(viewer, call)["user_clan_rank"])!;

    int[] PrizeNotices(BareClient player) => world.Do(server => server.Notices.Of(player.UserId).Select(notice => notice.Code).Where(code => code >= 200).Order().ToArray());

    [Theory]
    [InlineData("custom_leaderboard_get_top")]
    [InlineData("get_weekly_leaderboard")]
    [InlineData("get_monthly_leaderboard")]
    public void WhoReachedAScoreFirstStandsHigher(string board)
    {
        BareClient[] players = [.. Enumerable.Range(0, 5).Select(_ => world.NewClient())];
        // Player 0 wins twice and leads. Players 3, 2 and 1 have one win each, reached in that
        // order, so they stand second, third and fourth. Player 4 has none and gets 0.
        foreach (var winner in new[] { 3, 2, 1, 0, 0 })
            Win(players[winner]);

        Assert.Equal([1, 4, 3, 2, 0], players.Select(player => RankOf(player, board)));
        // The rank kept in the account covers the first three places, so player 1, who is fourth,
        // has 0 here.
        Assert.Equal([1, 0, 3, 2, 0], players.Select(player => player.Account.Player.globalRank));
    }

    [Fact]
    public void ASeasonEndsOnceAlsoWhileTheServerIsOff()
    {
        var sara = world.NewClient();
        var mate = world.NewClient();
        string[] rivals = [world.NewAccount(), world.NewAccount()];
        // The mate joins the clan but finishes no match, so their rank on the clan boards rests on
        // the founder's win.
        world.Do(server => server.Get<Clans>().Seat(server.Get<Clans>().Found(server.Accounts[sara.UserId], new Clan { name = "Owls" }), server.Accounts[mate.UserId]));
        Win(sara);
        foreach (var (index, rival) in rivals.Index())
        {
            world.Do(server => server.Get<Clans>().Found(server.Accounts[rival], new Clan { name = $"Bears {index}" }));
            Finish(rival, rank: 2 + index);
        }
        Assert.Equal(1, RankOf(mate, "get_clans_leaderboard"));
        Assert.Equal(1, RankOf(mate, "get_clans_overall_leaderboard"));
        // This is midnight in Tehran, three and a half hours ahead, as Friday turns to Saturday.
        Assert.Equal("2027-01-01T20:30:00Z", (string?)sara.Call("get_leaderboard_info", new { type = "weekly" })["next_reset_time"]);

        // The first stop spans the end of the week that was won, the second the end of a week
        // without results. One prize notice must be all that comes of both, while the month runs
        // on.
        for (var restart = 0; restart < 2; restart++)
        {
            world.StopServer();
            world.Jump(TimeSpan.FromDays(8));
            world.StartServer();
        }
        Assert.Equal([200], PrizeNotices(sara));
        Assert.Equal(0, RankOf(sara.LogIn().Connect(), "get_weekly_leaderboard"));
        Assert.Equal(1, RankOf(sara, "get_monthly_leaderboard"));

        world.Jump(TimeSpan.FromDays(10));
        Assert.Equal(0, RankOf(sara.Connect(), "get_clans_leaderboard"));
        Assert.Equal(1, RankOf(sara, "get_clans_overall_leaderboard"));
        // The mate has no result of their own, so they get just the clan's prize, 202. The winner
        // gets 200 for the week, 201 for the month and 202.
        Assert.Equal([[200, 201, 202], [202]], new[] { PrizeNotices(sara), PrizeNotices(mate) });
        Assert.Equal(new() { ["weekly_leaderboard_gold"] = 1, ["monthly_leaderboard_gold"] = 1 }, sara.Account.Player.medals);
        Assert.Equal(["weekly_leaderboard_silver", "weekly_leaderboard_bronze"], rivals.Select(rival => world.AccountOf(rival).Player.medals.Keys.First()));
        Assert.Equal([(1, 0, 0), (0, 1, 0), (0, 0, 1)], rivals.Prepend(sara.UserId).Select(id => world.Do(server => server.Get<Clans>().Of(id)!)).Select(clan => (clan.gold, clan.silver, clan.bronze)));
    }

    [Fact]
    public void AClockThatWasOnceFarAheadHoldsBackNoPrize()
    {
        var sara = world.NewClient();
        // Moves the dates of the running seasons into 2028, as if they had been written under a
        // clock far ahead. The restart makes the server meet them. The win must still count for a
        // week that ends within the next eight days.
        world.Do(server => server.Db.Run($"UPDATE running_seasons SET json = replace(replace(json, '2027-', '2028-'), '2026-', '2028-')"));
        world.StopServer();
        world.StartServer();
        Win(sara.Connect());
        world.Jump(TimeSpan.FromDays(8));
        Assert.Equal([200], PrizeNotices(sara));
    }

    [Fact]
    public void MadeUpPlayersFillEveryNewSeasonAndAGoodEveningReachesTheWeeksPage()
    {
        world.Settings.HasMadeUpPlayers = true;
        var sara = world.NewClient();
        world.Jump(TimeSpan.FromDays(40));
        // After forty days every season is a new one, and its page is full although no real player
        // has a result in it.
        Assert.Equal(20, Page(sara.Connect(), "get_weekly_leaderboard")["top_players"]!.AsArray().Count);
        Assert.NotEmpty(Page(sara, "get_clans_leaderboard")["top_clans"]!.AsArray());
        for (var match = 0; match < 4; match++)
            Win(sara);
        // The lower bound matters too, since 0 would mean no place at all.
        Assert.InRange(RankOf(sara, "get_weekly_leaderboard"), 1, 20);
    }
}
