/*
 * Plays online matches to their end and compares what each device shows with the server's table,
 * through Verify, and with the accounts. PlayToTheEnd brings a match to its standings, and GoHome
 * then returns the devices to the home screen, where rewards and a next match can be checked. One
 * test stays at the standings to send friend requests, and another feeds doubled messages into the
 * sockets. Each case seeds its own World, so its course can be repeated.
 */
using System.Text;
using System.Text.Json.Nodes;
using Brelta.Server;

namespace Brelta.Client.Tests.Online;

/// <summary>Real games against the real server, from the search back to the home screen.</summary>
public sealed class WholeOnlineMatchTests
{
    [Theory]
    [InlineData(GameMode.Online4Player, 4, 0.6, 112)]
    [InlineData(GameMode.Online2Vs2, 4, 0, 2)]
    [InlineData(GameMode.Online2Vs2, 3, 0.6, 3)]
    public void EveryWindowShowsTheServersTableAndTheRewardComesHome(GameMode mode, int people, double jitter, int seed)
    {
        using var world = new World(seed);
        var games = OnlineMatch.People(world, people);
        var coins = games[0].Account.Player.coin;
        Array.ForEach(games, game => game.Line.Jitter = jitter);
        var match = new OnlineMatch(mode, games);
        match.Players[0].LeavesWhenBroke = true;
        match.PlayToTheEnd();
        world.Play(6);
        // Only team matches have a shared outcome to show, and a player who left early may have no
        // standings on screen, so both are filtered here.
        foreach (var game in games.Where(game => match.Server.IsInTeams && game.Find<GameOverPanel>() is not null))
        {
            var outcome = LocalizationManager.Get(match.SeatOf(game).Rank == 1 ? "gameover.team_won" : "gameover.team_lost");
            Assert.Contains(game.Find<GameOverPanel>()!.FindAll<Label>(), line => line.Text == outcome);
        }

        match.GoHome();
        match.Verify();
        foreach (var game in games)
            Assert.Equal(coins - 100 + PlaceRewards.Of(match.SeatOf(game).Rank, match.Server.IsInTeams)!.addingCoin, game.Get<AllData>().thisPlayer!.coin);
        Assert.Empty(world.Server.Get<Matches>().All);
    }

    [Fact]
    public void OneMatchAfterAnotherStartsClean()
    {
        using var world = new World(seed: 4);
        var game = OnlineMatch.People(world, 1)[0];
        foreach (var mode in new[] { GameMode.Online4Player, GameMode.Online2Vs2, GameMode.Online4Player })
        {
            var match = new OnlineMatch(mode, game);
            match.PlayToTheEnd();
            match.GoHome();
            match.Verify();
        }

        var again = game.StartAgain().PlayUntilHome();
        // Three matches are played here, so 8 includes five that the account had before. The
        // restart makes the game load the count anew instead of keeping it in memory.
        Assert.Equal(8, again.Get<AllData>().thisPlayer!.gamesPlayed);
        Assert.Equal(again.Account.Player.coin, again.Get<AllData>().thisPlayer!.coin);
    }

    [Fact]
    public void TheStandingsOfferToAskOnlyThoseWhoHaveNeitherBeenAskedNorAsk()
    {
        using var world = new World(seed: 3);
        var games = OnlineMatch.People(world, 2);
        var game = games[0];
        world.Change(games[1].UserId, me => me.Player.playerName = "Sara");
        var friend = world.NewClient().UserId;
        world.Do(server => server.Get<Friendships>().Join(game.UserId, friend));
        game.Wait(game.Get<AllData>().Friends.FetchFriends);
        new OnlineMatch(GameMode.Online4Player, games).PlayToTheEnd();
        world.Play(6);
        game.TakeThread();
        // Offered are the three other seats: Sara and two bots. Asking a bot leaves two, and the
        // request that Sara then sends herself leaves one.
        Assert.Equal(3, Offered().Count());

        game.Press(Offered().Select(row => row.Find<GameAvatarHolder>()!).First(person => !person.nameText.Text.Contains("Sara")));
        game.Play(3);
        game.Press(game.Find<GameOthersProfilePopup>()!.friendRequest);
        game.Play(3);
        Assert.Equal(2, Offered().Count());

        Assert.True(games[1].Wait(() => games[1].Get<AllData>().RequestFriend(new PlayerInfo { UserId = game.UserId }, game.UserId)).Success);
        world.Play(3);
        game.TakeThread();
        game.Line.Delay = 0.3;
        // The place is remembered because the button may be gone after the first press. The second
        // press comes 0.1 seconds later, before the delayed answer, and must not send another
        // request: two in all, one from the profile and one from here.
        var last = Assert.Single(Offered()).Find<IconButton>()!.ScreenRect.Center;
        game.Press(last);
        game.Play(0.1);
        game.Press(last);
        game.Play(5);
        Assert.Empty(Offered());
        Assert.Equal(2, game.Wait(game.Get<AllData>().Friends.GetFriendsRequestsSentList).Count);

        IEnumerable<GameOverItem> Offered() => game.Find<GameOverPanel>()!.FindAll<GameOverItem>().Where(row => row.Find<IconButton>() is { ActiveInTree: true });
    }

    [Fact]
    public void AnswersThatComeTwiceAndRollsThatComeAsAnswersTooPlayOnce()
    {
        using var world = new World(seed: 5);
        var games = OnlineMatch.People(world, 2);
        var match = new OnlineMatch(GameMode.Online2Vs2, games);
        foreach (var game in games)
        {
            var userId = game.UserId;
            game.Line.Jitter = 0.2;
            game.Get<NakamaConnection>().Socket!.ReceivedMatchState += message =>
            {
                var keys = JsonNode.Parse(message.State)!.AsObject();
                var isOwnRoll = message.OpCode == OpCodes.TossDice && (string?)keys["userId"] == userId;
                // Passes only the player's own rolls and the three kinds of answer. The "echo" key
                // marks what was pushed back, so TryAdd fails on a copy and no message is echoed
                // for ever.
                if ((!isOwnRoll && message.OpCode is not (OpCodes.ActionResult or OpCodes.SpendOperationResult or OpCodes.PurchaseTileResult)) || !keys.TryAdd("echo", "1"))
                    return;
                // An own roll is sent again as an ActionResult, so the game hears of the same
                // throw in two forms and must move only once.
                if (isOwnRoll)
                {
                    keys["success"] = "1";
                    keys["actionOpCode"] = "2";
                }
                var data = Convert.ToBase64String(Encoding.UTF8.GetBytes(keys.ToJsonString()));
                world.Push(userId, "match_data", new { match_id = message.MatchId, op_code = $"{(isOwnRoll ? OpCodes.ActionResult : message.OpCode)}", data });
            };
        }

        match.PlayToTheEnd();
        match.Verify();
    }
}
