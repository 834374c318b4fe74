/*
 * Tests the tournament from joining through scoring to the prizes. Join reads the id of the
 * current tournament first, so it also fits a later round. Win books a first place straight on the
 * server, and State and Listed then show the table as a client gets it. The tests with jumps also
 * cover a server that was off at the end and a table filled with made-up players.
 */
using System.Text.Json.Nodes;

namespace Brelta.Server.Tests;

public sealed class TournamentTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    static JsonNode State(BareClient player) => player.Call("get_tournament_for_client");

    static JsonNode Join(BareClient player) => player.Call("add_player_to_tournament", new { tournamentId = (string)State(player)["tournament_id"]! });

    static JsonNode[] Listed(BareClient player) => [.. State(player)["leaderboard"]!["top_players"]!.AsArray().OfType<JsonNode>()];

    BareClient NewPlayer() => world.NewClient(me => (me.Player.level, me.Player.gem) = (30, 20));

    void Win(BareClient player)
    {
        // Moves the clock on, so that two wins do not fall on the same moment. The order of equal
        // scores rests on that.
        world.Play(1);
        world.Do(server => server.Get<MatchRewards>().Book(server.Accounts[player.UserId], "match", GameMode.Online4Player, rank: 1, moneyLeft: 0));
    }

    [Fact]
    public void CupsCountFromJoiningAndWhoWasThereFirstIsAhead()
    {
        var sara = NewPlayer();
        var reza = NewPlayer();
        Win(sara);
        Join(sara);
        Join(reza);
        Assert.Equal("Already joined", (string?)Join(sara)["error"]);
        Assert.Equal(10, sara.Account.Player.gem);
        Win(reza);
        Win(sara);
        // Sara's win before joining does not count, so both have 12 cups. Reza got his first and
        // leads, though he joined later.
        Assert.Equal([(reza.UserId, 12), (sara.UserId, 12)], Listed(sara).Select(row => ((string)row["userId"]!, (int)row["score"]!)));
        Assert.Equal(2, (int)reza.Call("get_active_player_minigame_snapshot", new { user_id = sara.UserId })["tournament"]!["user_rank"]!);
    }

    [Theory]
    [InlineData(3, false)]
    [InlineData(3, true)]
    [InlineData(21, true)]
    public void TheEndIsSettledOnceAlsoWhenTheServerWasOff(int days, bool isOff)
    {
        var players = Enumerable.Range(0, 8).Select(_ => NewPlayer()).ToArray();
        Array.ForEach(players, player => Join(player));
        Win(players[4]);
        if (isOff)
            world.StopServer();
        world.Jump(TimeSpan.FromDays(days));
        if (isOff)
            world.StartServer();
        world.Play(1);
        // Each player began with 20 gems and paid 10 to join, so what exceeds 10 is prize money.
        int[] paid = [.. players.Select(player => player.Account.Player.gem - 10)];
        var plan = world.Do(server => server.Get<Tournament>().Plan);
        // Eight players share the ranked prizes and three lottery prizes, and two get nothing. The
        // sorted list hides who drew which, so the one winner is checked by himself below.
        Assert.Equal([.. plan.prizes.Select(prize => prize.gemCount), .. Enumerable.Repeat(plan.lotteryPrize.gemCount, 3), 0, 0], paid.OrderDescending());
        Assert.Equal(plan.prizes[0].gemCount, paid[4]);
        Assert.Equal(1, players[4].Account.Player.badges["tournament_first_place"]);

        // Another restart, win and visit give the server every chance to pay twice.
        world.StopServer();
        world.StartServer();
        Win(players[0]);
        State(players[0].Connect());
        Assert.Equal(paid, players.Select(player => player.Account.Player.gem - 10));
        // Sign turns a prize into 1 and none into 0: one notice for each paid player.
        Assert.Equal(paid.Select(Math.Sign), players.Select(player => world.Do(server => server.Notices.Of(player.UserId).Count(notice => notice.Code == 300))));
    }

    [Fact]
    public void RivalsScoreThroughTheRoundAndCanBeBeaten()
    {
        world.Settings.HasMadeUpPlayers = true;
        var sara = NewPlayer();
        Join(sara);
        var before = Listed(sara);
        Assert.Equal(20, before.Length);
        // The list ends at 20, but thirty rivals stand ahead of a player without cups.
        Assert.Equal(31, (int)State(sara)["leaderboard"]!["user_rank"]!);

        world.Jump(TimeSpan.FromDays(2));
        Assert.True((int)Listed(sara)[0]["score"]! > (int)before[0]["score"]!);
        for (var match = 0; match < 14; match++)
            Win(sara);
        // Three days after joining the round is over, and its table can still be read. Two days
        // later a new one can be joined, with a score of 0.
        world.Jump(TimeSpan.FromDays(1));
        Assert.Equal(sara.UserId, (string?)Listed(sara)[0]["userId"]);

        world.Jump(TimeSpan.FromDays(2));
        Assert.True((bool)Join(sara)["success"]!);
        Assert.Equal(0, (int)State(sara)["leaderboard"]!["user_score"]!);
    }
}
