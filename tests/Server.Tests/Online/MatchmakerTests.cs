/*
 * Checks how players come together in a match, who is kept out, and what a match costs when it
 * never starts or is played on the device alone. The matchmaking tests search with bare clients
 * and let the world's clock run, while two others call Matches.Create directly to look at seats
 * and bots. The tests for games on the device go through start_fake_online_game and
 * submit_fake_online_result and follow the fee of 100 through the account. World.Jump and
 * World.ClockError move the time on which its return depends.
 */
namespace Brelta.Server.Tests;

public sealed class MatchmakerTests : BareTable
{
    /// <param name="aloneAfter">From then on nobody else is connected.</param>
    [Theory]
    [InlineData(4, 0, 99, 0)]
    [InlineData(2, 0, 99, 8)]
    [InlineData(2, 0, 0, 3)]
    [InlineData(1, 1, 99, 8)]
    [InlineData(1, 1, 5, 5)]
    [InlineData(1, 1, 0, 3)]
    [InlineData(1, 0, 99, 13)]
    [InlineData(1, 0, 0, 13)]
    public void FourStartAtOnceAndFewerGetBotsAfterAWhile(int people, int gamesPlayed, double aloneAfter, double seconds)
    {
        var clients = Enumerable.Range(0, people).Select(_ => NewPlayer(me => me.Player.gamesPlayed = gamesPlayed)).ToList();
        var otherMode = NewPlayer(me => me.Player.gamesPlayed = 0);
        var cancels = NewPlayer();
        var drops = NewPlayer();
        var isRefused = NewPlayer();
        // Sixty arrays nested in one another are refused with an error, so this client must not
        // turn up in the match either.
        Assert.NotNull(isRefused.Ask("matchmaker_add", $$$"""{"string_properties":{"game_type":"Online4Player","more":{{{new string('[', 60)}}}{{{new string(']', 60)}}}}}""")["error"]);
        Search(cancels);
        Search(drops);
        Assert.True((bool)cancels.Call("try_cancel_matchmaking")["can_cancel"]!);
        drops.Disconnect();
        // Nobody is company for themselves.
        new BareClient(World, clients[0].Name).LogIn().Connect();
        var start = World.Seconds;
        clients.ForEach(client => Search(client));
        Search(otherMode, GameMode.Online2Vs2);
        // Ends when a match exists or when the others are due to leave, whichever comes first.
        // With 99 the match comes first, so they stay connected for the whole wait.
        World.PlayUntil(() => World.Server.Get<Matches>().All.Any() || World.Seconds - start >= aloneAfter);
        Array.ForEach([otherMode, cancels, isRefused], other => other.Disconnect());
        World.PlayUntil(() => clients[0].Take("matchmaker_matched").Count > 0);

        // With others connected the wait is 8 seconds. Without them it ends after 3, or when they
        // leave if that is later, so leaving at 5 gives 5. A lone player without a finished game
        // waits 13 either way.
        Assert.Equal(seconds, World.Seconds - start, tolerance: 0.3);
        var match = World.Server.Get<Matches>().All.First();
        // The people in the match are exactly those who searched for this mode and stayed. Whoever
        // cancelled, dropped out, was refused or chose the other mode has no seat.
        Assert.Equal(clients.Select(client => client.UserId).Order(), match.Seats.Where(seat => !seat.IsBot).Select(seat => seat.UserId).Order());
        Assert.Equal(match.Id, (string?)clients[0].Call("try_cancel_matchmaking")["match_id"]);
    }

    [Fact]
    public void APlayerHasThreeTicketsAtMostOnHoweverManySockets()
    {
        var sara = NewPlayer();
        var again = new BareClient(World, sara.Name).LogIn().Connect();
        // The limit counts by account: the third ticket is still given, and after that both
        // sockets are refused.
        Assert.Equal([true, true, true, false, false], new[] { sara, again, sara, again, sara }.Select(client => Search(client)["matchmaker_ticket"] is not null));
    }

    [Fact]
    public void WhoMayNotPlayGetsNoTicket()
    {
        Begin();
        BareClient[] barred =
        [
            Ali, NewPlayer(me => me.Player.coin = 99), NewPlayer(me => me.Player.level = 8), NewPlayer(me => (me.Player.banned, me.Player.bannedUntil) = (true, long.MaxValue)),
        ];
        Assert.Equal(["ALREADY_IN_MATCH", "INSUFFICIENT_BALANCE", "LEVEL_TOO_LOW", "PLAYER_BANNED"],
            barred.Select(client => (string?)Search(client, GameMode.Online2Vs2)["error"]?["message"]));
        Assert.Equal("PLAYER_BANNED", (string?)barred[^1].Call("start_fake_online_game")["error"]);
        // Being out is enough to search again, even though the other three are still playing.
        Ruin(Ali);
        Assert.NotNull(Search(Ali)["matchmaker_ticket"]);
    }

    [Theory]
    [InlineData("stays away")]
    [InlineData("has spent the coins")]
    [InlineData("was banned")]
    public void AMatchThatIsGivenUpCostsNothing(string ali)
    {
        Find();
        // All three rows pass through here. The end of the ban is set each time but has an effect
        // only together with the banned flag.
        World.Change(Ali.UserId, me => (me.Player.coin, me.Player.banned, me.Player.bannedUntil) = (ali == "has spent the coins" ? 5 : 1000, ali == "was banned", long.MaxValue));
        foreach (var client in People.Skip(ali == "stays away" ? 1 : 0))
            Join(client);
        World.Play(11);
        // Bita hears that the match was called off and never gets its opening. The fee isn't
        // taken, and a new search is allowed at once.
        Assert.Single(Heard(Bita, OpCodes.MatchAbortedBeforeStart));
        Assert.Empty(Heard(Bita, OpCodes.GameInitialization));
        Assert.Equal(1000, Bita.Account.Player.coin);
        Assert.NotNull(Search(Bita)["matchmaker_ticket"]);
    }

    [Fact]
    public void ThoseWhoCameTogetherArePartners()
    {
        string[] ids = [.. Enumerable.Range(0, 4).Select(_ => World.NewAccount())];
        for (var round = 0; round < 12; round++)
        {
            // Even rounds have a pair and two singles. Odd rounds have a group of three, which
            // can't fit on one side, so only its first two are held to be partners.
            string[][] groups = round % 2 == 0 ? [[ids[3]], [ids[0], ids[1]], [ids[2]]] : [[ids[3]], [ids[0], ids[1], ids[2]]];
            var match = World.Do(server => server.Get<Matches>().Create(GameMode.Online2Vs2, groups));
            Assert.Equal(match.SeatOf(ids[0])!.Side, match.SeatOf(ids[1])!.Side);
        }
    }

    [Fact]
    public void ABotsNameComesBackWithItsFaceUnlessSomebodyElseWearsIt()
    {
        // The face must follow from the name and not from the seed, so seeds 2 to 6 give the same
        // one as seed 1. Only when the people in the match already wear it does the bot get
        // another.
        var face = FaceOfLeyla(seed: 1);
        Assert.All(Enumerable.Range(2, 5), seed => Assert.Equal(face, FaceOfLeyla(seed)));
        Assert.NotEqual(face, FaceOfLeyla(seed: 1, worn: face));

        static int FaceOfLeyla(int seed, int worn = 0)
        {
            using var world = new World(seed);
            // With a single name to choose from, the bot is sure to be Leyla. Three people leave
            // one seat free, so there is exactly one bot to find.
            world.Server.Content.Edit("bot-names", names => names["fa"] = new JsonArray("Leyla"));
            var people = Enumerable.Range(0, 3).Select(_ => world.NewAccount(me => me.Player.current_avatar = worn)).ToArray();
            return world.Do(server =>
            {
                var match = server.Get<Matches>().Create(GameMode.Online4Player, [people]);
                var entries = server.Get<Matches>().Find(match.Id)!.PlayerEntries.Select(ServerJson.Tree);
                return (int)entries.Single(entry => (bool)entry["bot"]!)["metadata"]!["current_avatar"]!;
            });
        }
    }

    [Fact]
    public void AGameOnTheDeviceIsChargedOnceAndPaidOnce()
    {
        var sara = NewPlayer(me => me.Player.gamesPlayed = 0);
        Assert.Equal("GAME_NOT_STARTED", (string?)sara.Call("submit_fake_online_result", new { rank = 1 })["error"]);
        var fakeOnlineGameId = (string)sara.Call("start_fake_online_game")["fakeOnlineGameId"]!;
        // Starting again while a game is open returns the same id and charges nothing more.
        Assert.Equal(fakeOnlineGameId, (string?)sara.Call("start_fake_online_game")["fakeOnlineGameId"]);
        // A rank of 0 is refused without using up the game, so the valid report after it still
        // counts.
        Assert.False((bool)sara.Call("submit_fake_online_result", new { rank = 0, fakeOnlineGameId })["success"]!);
        sara.Call("submit_fake_online_result", new { rank = 2, fakeOnlineGameId });
        // The second report is answered with the rank already booked, not the better one it
        // claims. The balance is 1000 less 100 plus 110.
        var again = sara.Call("submit_fake_online_result", new { rank = 1, fakeOnlineGameId });
        Assert.Equal(2, (int)again["rank"]!);
        Assert.True((bool)again["already_granted"]!);
        Assert.Equal(1010, sara.Account.Player.coin);
        Assert.Equal(1, sara.Account.Player.gamesPlayed);
        // Nobody can check such a place, so there is one for each account.
        World.Change(sara.UserId, me => me.Player.coin = 5);
        // Five coins wouldn't cover the fee either, so this also shows that the rule about the
        // first match is checked before the money.
        Assert.Equal("NOT_FIRST_MATCH", (string?)sara.Call("start_fake_online_game")["error"]);
    }

    /// <summary>The device that had it reports it after all, or the player begins anew on another one.</summary>
    [Theory]
    [InlineData(false, 1000, 910)]
    [InlineData(false, 5, 0)]
    [InlineData(true, 1000, 910)]
    public void AGameThatWasLeftGivesItsFeeBackUnlessItGoesOnAfterAll(bool beginsAnew, int before, int afterwards)
    {
        var sara = NewPlayer(me => me.Player.gamesPlayed = 0);
        var fakeOnlineGameId = (string)sara.Call("start_fake_online_game")["fakeOnlineGameId"]!;
        sara.Disconnect();
        // The jumps add up over the calls, and each call logs in afresh to read the balance.
        int CoinsAfter(int minutes)
        {
            World.Jump(TimeSpan.FromMinutes(minutes));
            return new BareClient(World, sara.Name).LogIn().Account.Player.coin;
        }

        // After 9 minutes the fee is still held, after 11 it is back, and an hour later it hasn't
        // been paid back twice.
        Assert.Equal([900, 1000, 1000], new[] { 9, 2, 60 }.Select(CoinsAfter));
        World.Change(sara.UserId, me => me.Player.coin = before);
        sara.Connect();
        if (beginsAnew)
            Assert.Equal(fakeOnlineGameId, (string?)sara.Call("start_fake_online_game")["fakeOnlineGameId"]);
        // Neither connecting nor beginning anew takes the returned fee again. That happens only
        // with the report.
        Assert.Equal(before, sara.Account.Player.coin);
        sara.Call("submit_fake_online_result", new { rank = 4, fakeOnlineGameId });
        // Last place pays 10 against the fee of 100, so 1000 becomes 910. With 5 coins the loss of
        // 90 stops at zero. The extra hour shows that no fee comes back once the game is reported.
        Assert.Equal(afterwards, CoinsAfter(60));
    }

    [Fact]
    public void AClockThatWasOnceAheadHoldsNoFeeBack()
    {
        // The game is started while the clock runs 30 days ahead, so its start lies in the future
        // once the clock is right. The fee must still return after 11 minutes and not after a
        // month.
        World.ClockError = TimeSpan.FromDays(30);
        var sara = NewPlayer(me => me.Player.gamesPlayed = 0);
        sara.Call("start_fake_online_game");
        World.ClockError = TimeSpan.Zero;
        sara.Disconnect();
        World.Jump(TimeSpan.FromMinutes(11));
        Assert.Equal(1000, new BareClient(World, sara.Name).LogIn().Account.Player.coin);
    }
}
