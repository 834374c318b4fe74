/*
 * Checks friend requests, removals, blocks, suggestions, the friend limit and the behaviour of
 * made-up players. Tests act through the clients and judge the outcome by the states in each
 * player's friend list and the codes of the notices received. In the lists 0 is a friend, 1 a
 * request sent, 2 a request received and 3 a blocked player. Several tests restart the server
 * halfway, so what they check afterwards has to come from what was stored.
 */
using System.Text.Json.Nodes;
using Nakama;

namespace Brelta.Server.Tests;

public sealed class FriendshipTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    /// <summary>
    /// An answer without a friends list counts as an empty one, so a player with no entries gives
    /// an empty array and not an error.
    /// </summary>
    static int[] States(BareClient player) => [.. player.Http("GET /v2/friend?limit=100")["friends"]?.AsArray().Select(entry => (int)entry!["state"]!) ?? []];

    /// <summary>
    /// Reading takes the notices away, so each assertion covers just what came since the last one.
    /// </summary>
    static int[] Codes(BareClient player) => [.. player.TakeNotices().Select(notice => (int)notice["code"]!)];

    static JsonNode Ask(BareClient asker, string otherId) => asker.Call("send_friend_request", new { targetUserId = otherId });

    [Fact]
    public void RequestsThatCrossMakeFriendsForGoodAndOnlyARealRemovalIsAnnounced()
    {
        var sara = world.NewClient();
        var tom = world.NewClient();
        // The spaces around the code must be ignored. Asking again by id is no second request, so
        // Tom has a single -2.
        sara.Call("sendfriendbycode", new { code = $" {tom.Account.Player.invite_code} " });
        Ask(sara, tom.UserId);
        Assert.Equal([1, 2, -2], [.. States(sara), .. States(tom), .. Codes(tom)]);
        Ask(tom, sara.UserId);
        Assert.Equal([-3], Codes(sara));

        world.StopServer();
        world.StartServer();
        Assert.Equal([0, 0], [.. States(sara.Connect()), .. States(tom.Connect())]);
        // Three calls leave Tom a single 113, and it comes after the -9, so the announcement made
        // while they were still friends told him nothing.
        sara.Call("remove_friend_notification", new { receiver_id = tom.UserId });
        sara.Http($"DELETE /v2/friend?ids={tom.UserId}");
        sara.Call("remove_friend_notification", new { receiver_id = tom.UserId });
        Assert.Equal([-9, 113], Codes(tom));
        Assert.Empty(States(tom));

        // Here Sara turns down a request instead of ending a friendship, and Tom gets 111 in place
        // of 113.
        tom.Http($"POST /v2/friend?ids={sara.UserId}");
        sara.Http($"DELETE /v2/friend?ids={tom.UserId}");
        Assert.Equal([-9, 111], Codes(tom));

        // Only the last request stays in the inbox, however often it was made and taken back.
        for (var time = 0; time < 3; time++)
        {
            Ask(tom, sara.UserId);
            tom.Http($"DELETE /v2/friend?ids={sara.UserId}");
        }

        // The predicate looks at requests alone, so notices with other codes may lie beside the
        // one that is left.
        Assert.Single(world.Do(server => server.Notices.Of(sara.UserId)), notice => notice.Code == -2);
    }

    [Fact]
    public void ABlockEndsEverythingAndHoldsWhateverTheBlockedPlayerDoes()
    {
        var sara = world.NewClient();
        var tom = world.NewClient();
        // A third account that neither has blocked, so that the suggestions at the end have
        // someone to show and an empty list can't pass for a working block.
        var stranger = world.NewAccount();
        Ask(tom, sara.UserId);
        Assert.Equal(tom.UserId, (string?)sara.Call("block_player", new { targetUserId = tom.UserId })["blocked_ids"]![0]);
        // Deleting the entry and asking anew are the ways in which Tom might shake off the block.
        // Afterwards Sara still has him as blocked, and his own list is empty.
        tom.Http($"DELETE /v2/friend?ids={sara.UserId}");
        tom.Http($"POST /v2/friend?ids={sara.UserId}");

        Assert.Equal([3], [.. States(sara), .. States(tom)]);
        Assert.Equal("PLAYER_BLOCKED", (string?)Ask(tom, sara.UserId)["error"]);
        Assert.Equal(tom.UserId, (string?)Ask(sara, tom.UserId)["target_user_id"]);
        Assert.Equal("CANNOT_FRIEND_SELF", (string?)Ask(sara, sara.UserId)["error"]);
        Assert.All([sara, tom], player => Assert.Equal(
            stranger, (string?)Assert.Single(player.Call("custom_leaderboard_get_random", new { limit = 5 })["random_players"]!.AsArray())!["userId"]));
    }

    [Fact]
    public void StrangersWhoSpeakThePlayersLanguageAreSuggestedFirst()
    {
        var sara = world.NewClient(region: "en");
        // There are more accounts than one answer may hold: 3 near and 30 far, of which a request
        // for 50 gets 20, the 3 near ones first and then 17 far ones.
        string[] near = [.. Enumerable.Range(0, 3).Select(_ => world.NewAccount(region: "en"))], far = [.. Enumerable.Range(0, 30).Select(_ => world.NewAccount())];
        string[] Suggested(int limit) => [.. sara.Call("custom_leaderboard_get_random", new { limit })["random_players"]!.AsArray().Select(player => (string)player!["userId"]!)];

        // Both sides are sorted because the order among equally good suggestions isn't fixed.
        Assert.Equal(near.Order(), Suggested(3).Order());
        var all = Suggested(50);
        Assert.Equal(20, all.Length);
        Assert.Equal(20, all.Distinct().Count());
        Assert.Equal(near.Order(), all.Take(3).Order());
        Assert.Subset(far.ToHashSet(), all.Skip(3).ToHashSet());
    }

    [Fact]
    public void NobodyGetsAHundredAndFirstFriendAndFriendsAreListedFirst()
    {
        var sara = world.NewClient();
        var tom = world.NewClient();
        // This request is made before the friends are added, so it would lead a list kept by age.
        // With 100 friends it must move behind them to the second page.
        Ask(sara, tom.UserId);
        foreach (var friend in Enumerable.Range(0, 100).Select(_ => world.NewAccount()))
            world.Do(server => server.Get<Friendships>().Join(sara.UserId, friend));

        // A new int array is all zeros, which here means a first page of 100 friends and nothing
        // else.
        Assert.Equal(new int[100], States(sara));
        var page = sara.Http("GET /v2/friend?limit=1000");
        Assert.Equal(100, page["friends"]!.AsArray().Count);
        Assert.Single(sara.Http($"GET /v2/friend?limit=1000&cursor={page["cursor"]}")["friends"]!.AsArray());
        // Accepting would give Sara a friend too many, so it is refused, and Tom keeps the request
        // as it was, still in state 2.
        Assert.Throws<ApiResponseException>(() => tom.Http($"POST /v2/friend?ids={sara.UserId}"));
        Assert.Equal("FRIEND_LIMIT_REACHED", (string?)Ask(sara, world.NewAccount())["error"]);
        Assert.Equal([2], States(tom));
    }

    [Fact]
    public void MadeUpPlayersAcceptAlsoAfterARestartUnlessTheyAreBannedAndTheFirstBringsAGift()
    {
        world.Settings.HasMadeUpPlayers = true;
        var sara = world.NewClient();
        var suggested = sara.Call("custom_leaderboard_get_random", new { limit = 3 })["random_players"]!.AsArray().Select(player => (string)player!["userId"]!).ToArray();
        Array.ForEach(suggested, id => Ask(sara, id));
        // The ban falls between the request and its answer, so the first of the three must stay
        // silent. The other two accept after the restart with -3 each, and the gift, 116, comes
        // with the first of them alone.
        world.Change(suggested[0], rude => (rude.Player.banned, rude.Player.bannedUntil) = (true, long.MaxValue));
        world.StopServer();
        world.StartServer();
        sara.Connect();
        world.Play(5);

        Assert.Equal([-3, 116, -3], Codes(sara));
        Assert.Equal(200, world.Do(server => server.Get<MadeUpPlayers>().Ids.Count));

        // Nobody seems to have left, however long the server runs or stands still.
        foreach (var isRunning in new[] { true, false })
        {
            if (!isRunning)
                world.StopServer();
            // The same 40 days pass first with the server running and then with it stopped, as the
            // last visits must be kept up to date in the one case and caught up at the start in
            // the other.
            world.Jump(TimeSpan.FromDays(40));
            if (!isRunning)
                world.StartServer();
            // No last visit may lie in the future or be more than three days old, 3 * 24 * 3600 =
            // 259200 seconds.
            Assert.All(world.Do(server => server.Get<MadeUpPlayers>().Ids.ConvertAll(id => server.Accounts[id].Player.lastOnlineTime)),
                time => Assert.InRange(world.Now.ToUnixTimeSeconds() - time, 0, 3 * 24 * 3600));
        }
    }
}
