/*
 * Tests the weekly puzzle event and how it fits in with the other side games, the shop and the
 * regions. A player enters a round for coins, wins pieces by matches or a gift, reveals them, and
 * claims a reward at each fifth of the picture. Join, Claim and Reveal read the current round's id
 * before they call, so they follow the clock after a jump. Finish books a result on the server and
 * returns the pieces it brought.
 */
using System.Text.Json.Nodes;

namespace Brelta.Server.Tests;

public sealed class WeeklyEventTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    BareClient NewPlayer(int level = 5, int coins = 1000, string region = "fa") => world.NewClient(me => (me.Player.level, me.Player.coin) = (level, coins), region);

    static JsonNode Row(BareClient player) => player.Call("puzzle_get_active_puzzle_minigames")["puzzle_minigames"]![0]!;

    /// <summary>
    /// An id can be given to try a round that is over or one that the player cannot see.
    /// </summary>
    static JsonNode Join(BareClient player, string? id = null) =>
        player.Call("puzzle_enter_puzzle_minigame", new { puzzleMinigameId = id ?? (string)Row(player)["puzzle_id"]! });

    static JsonNode Claim(BareClient player, string safepointKey) =>
        player.Call("puzzle_claim_puzzle_safepoint_rewards", new { puzzleMinigameId = (string)Row(player)["puzzle_id"]!, safepointKey });

    static JsonNode Reveal(BareClient player, string pieceId) =>
        player.Call("puzzle_ack_pieces_revealed_in_ui", new { puzzleMinigameId = (string)Row(player)["puzzle_id"]!, pieceId });

    string[] Finish(BareClient player, int rank)
    {
        var row = world.Do(server => server.Get<MatchRewards>().Book(server.Accounts[player.UserId], "match", GameMode.Online4Player, rank, moneyLeft: 0));
        // The list of pieces may be missing from the rewards, which counts here as no pieces.
        return [.. row["rewards"]!["puzzle_granted_piece_ids"]?.AsArray().Select(piece => (string)piece!) ?? []];
    }

    [Fact]
    public void OnEveryDayThreeEventsRunAndOneDoesNot()
    {
        var sara = NewPlayer();
        var puzzle = "";
        for (var day = 0; day < 8; day++, world.Jump(TimeSpan.FromDays(1)))
        {
            // Single also checks that each side game sends exactly one row. The tournament has a
            // call of its own and is added below.
            var rows = sara.Call("minigames_get_player_active_state").AsObject().Select(pair => pair.Value).OfType<JsonArray>().Select(list => list.Single()!).ToArray();
            var running = rows.Count(row => (bool)row["is_active"]!) + ((bool)sara.Call("get_tournament_for_client")["tournament_is_active"]! ? 1 : 0);
            Assert.InRange(running, 3, 4);
            Assert.All(rows, row => Assert.StartsWith("http", (string?)row["logoUrl"]));
            // The fourth letter tells the flags apart: a for active, f for finished, u for
            // upcoming. Eight letters after eight days mean that one flag was set each day.
            puzzle += string.Concat(new[] { "is_active", "is_finished", "is_upcoming" }.Where(flag => (bool)Row(sara)[flag]!).Select(flag => flag[3]));
        }

        Assert.Equal("aaaaafua", puzzle);
        // The loop has jumped once more after its last check, so it is the Sunday of the second
        // week, whose round began on Saturday at midnight.
        Assert.Equal("2027-01-02T00:00:00+03:30", (string?)Row(sara)["startDateTehran"]);
    }

    [Fact]
    public void AMisspeltPictureTakesNothingElseAway()
    {
        world.Server.Content.Edit("side-games", games => games["puzzle"]!["logo"] = "puzle-logo.png");
        Assert.EndsWith("/web/puzzle-banner.png", (string?)Row(NewPlayer())["imageUrl"]);
    }

    /// <summary>
    /// Each case misses one condition: level 5, the price of 200 coins, or the time. Day 5 is the
    /// finished day and day 6 the one before the next round.
    /// </summary>
    [Theory]
    [InlineData(4, 1000, 0, "Level too low")]
    [InlineData(5, 199, 0, "Insufficient coins")]
    [InlineData(5, 1000, 5, "ended")]
    [InlineData(5, 1000, 6, "not started")]
    public void ARefusedJoinCostsNothing(int level, int coins, int days, string error)
    {
        var sara = NewPlayer(level, coins);
        world.Jump(TimeSpan.FromDays(days));
        Assert.Contains(error, (string?)Join(sara)["error"]);
        Assert.Equal(coins, sara.Account.Player.coin);
        Assert.False((bool)Row(sara)["has_entered"]!);
    }

    [Fact]
    public void ARoundIsPaidOnceAndTheNextStartsAnew()
    {
        var sara = NewPlayer();
        var first = (string)Join(sara)["puzzle_id"]!;
        Assert.Equal("Already entered", (string?)Join(sara)["error"]);
        Assert.Equal(800, sara.Account.Player.coin);
        Finish(sara, rank: 1);

        // A week later the old id is refused, and neither the entry nor the pieces won have come
        // along.
        world.Jump(TimeSpan.FromDays(7));
        Assert.False((bool)Join(sara, first)["success"]!);
        Assert.False((bool)Row(sara)["has_entered"]!);
        Assert.Equal(0, (int)Row(sara)["filled_count"]!);
        Assert.Equal(0, (int)Join(sara)["filled_count"]!);
    }

    [Fact]
    public void OnlyRevealedPiecesCountAndWhatWasWonOutlastsTheDeadline()
    {
        var sara = NewPlayer();
        Assert.Empty(Finish(sara, rank: 1));
        Join(sara);
        string[] won = [.. Finish(sara, rank: 1), .. Finish(sara, rank: 4)];
        // First place brings 3 pieces, fourth place 1 and the gift 1. These five of 25 are the 20
        // percent that p20 asks for, but not before they are revealed.
        won = [.. won, (string)sara.Call("secure_claim_free_gift", new { giftType = FreeGifts.CoinAd })["reward"]!["puzzle_piece_id"]!];
        Assert.Equal(5, won.Distinct().Count());
        Assert.False((bool)Claim(sara, "p20")["success"]!);
        // Takes the first place on the picture that was not won, which must not be revealed.
        Assert.False((bool)Reveal(sara, Enumerable.Range(0, 25).Select(place => $"{place}").Except(won).First())["success"]!);

        world.Jump(TimeSpan.FromDays(5));
        Assert.Empty(Finish(sara, rank: 1));
        foreach (var (index, piece) in won.Index())
            Assert.Equal(won[(index + 1)..], Reveal(sara, piece)["pending_reveal_piece_ids"]!.AsArray().Select(left => (string)left!));
        var claim = Claim(sara, "p20");
        Assert.Equal(5, (int)claim["filled_count"]!);
        Assert.Equal(20, (int)claim["percentage"]!);
        Assert.Equal("Already claimed", (string?)Claim(sara, "p20")["error"]);
    }

    /// <summary>
    /// Matches keep bringing pieces for an hour after the deadline. The gift and the entry have no
    /// such hour and are refused in both cases.
    /// </summary>
    [Theory]
    [InlineData(59, 3)]
    [InlineData(61, 0)]
    public void TheLastMatchMayEndAnHourAfterTheEvent(int minutes, int pieces)
    {
        var sara = NewPlayer();
        Join(sara);
        world.Jump(DateTimeOffset.FromUnixTimeSeconds((long)Row(sara)["deadline_timestamp"]!).AddMinutes(minutes) - world.Now);
        Assert.Equal(pieces, Finish(sara, rank: 1).Length);
        Assert.Null(sara.Call("secure_claim_free_gift", new { giftType = FreeGifts.CoinAd })["reward"]!["puzzle_piece_id"]);
        Assert.Contains("ended", (string?)Join(NewPlayer())["error"]);
    }

    [Fact]
    public void AnEventPromisesWhatThisPlayerGetsAndKeepsWhatTheyGot()
    {
        var sara = NewPlayer();
        for (var week = 0; week < 2; week++, world.Jump(TimeSpan.FromDays(7)))
        {
            Join(sara);
            // Fills the picture directly, so p100 can be claimed at once without matches or
            // reveals.
            world.Change(sara.UserId, me => me.Own<PuzzleProgress>().filled = [.. Enumerable.Range(0, 25).Select(place => $"{place}")]);
            var promised = LastReward();
            // The first week offers avatar 50. In the second the player owns it, so 20 gems take
            // its place and the avatar id is -1.
            Assert.Equal(week == 0 ? (50, 0) : (-1, 20), promised);
            var granted = Claim(sara, "p100")["rewards_granted"]![0]!["reward"]!;
            Assert.Equal(promised, ((int)granted["avatarId"]!, (int)granted["gemCount"]!));
            // After the claim the player owns the avatar, yet the row must still show what was
            // given, also after a restart. The restart calls for a new connection.
            world.StopServer();
            world.StartServer();
            sara = sara.Connect();
            Assert.Equal(promised, LastReward());
        }

        (int Avatar, int Gems) LastReward() => Row(sara)["safepointRewards"]![4]! is var reward ? ((int)reward["avatarId"]!, (int)reward["gemCount"]!) : default;
    }

    [Fact]
    public void TheWholePictureBringsEachPieceOnceAndTheFifthClaimTheBadge()
    {
        var sara = NewPlayer();
        var other = NewPlayer();
        Join(sara);
        // At three a win, ten wins would make 30 pieces. The picture has 25, so the last wins run
        // out of pieces instead of repeating any.
        string[] won = [.. Enumerable.Range(0, 10).SelectMany(_ => Finish(sara, rank: 1))];
        Assert.Equal(Enumerable.Range(0, 25), won.Select(int.Parse).Order());
        Array.ForEach(won, piece => Reveal(sara, piece));
        foreach (var key in new[] { "p100", "p40", "p20", "p80", "p60" })
        {
            // Stands before each claim, so the badge can only come from the fifth. The mixed order
            // shows that no claim waits for a lower one.
            Assert.DoesNotContain("minigame_puzzle_full_safepoints", sara.Account.Player.badges.Keys);
            Assert.Equal(key, (string?)Claim(sara, key)["rewards_granted"]!.AsArray().Single()!["safepoint"]);
        }

        Assert.Equal(1, sara.Account.Player.badges["minigame_puzzle_full_safepoints"]);
        Assert.Equal(25, (int)other.Call("get_active_player_minigame_snapshot", new { user_id = sara.UserId })["puzzle"]!["pieces_have"]!);
    }

    [Fact]
    public void EveryItemThatTheShopSendsToASideGameCanBeWonThere() => world.Do(server =>
    {
        (ItemSource Source, EventPlan Plan)[] games =
        [
            (ItemSource.Puzzle, server.Get<Puzzle>().Plan), (ItemSource.Challenge, server.Get<Challenges>().Plan),
            (ItemSource.Building, server.Get<Building>().Plan), (ItemSource.IranTour, server.Get<Tourism>().Plan),
        ];
        // Both sides are sorted but keep duplicates, so an item that is missing, extra or offered
        // twice in a plan fails the test.
        foreach (var (source, plan) in games)
            Assert.Equal(server.Get<Catalog>().From(source).Select(item => (item.kind, item.id)).Order(), plan.rewards.SelectMany(reward => reward.Items()).Order());
    });

    [Fact]
    public void AbroadThereIsNoPuzzleAndNoTournament()
    {
        var john = NewPlayer(region: "en");
        // John's own list is empty, so the id is borrowed from a player at home. Knowing it must
        // not be enough to get in.
        var id = (string)Row(NewPlayer())["puzzle_id"]!;
        Assert.Empty(john.Call("minigames_get_player_active_state")["puzzle_minigames"]!.AsArray());
        Assert.False((bool)john.Call("get_tournament_for_client")["has_any_tournament"]!);
        Assert.False((bool)Join(john, id)["success"]!);
    }
}
