/*
 * Checks what operators hand out: season prizes, notices, an ad and news. Each test changes the
 * content or calls a server feature directly through its World, then reads the result as a client
 * or from the stored notices.
 */
namespace Brelta.Server.Tests;

public sealed class OperatorTests
{
    [Fact]
    public void APrizeIsPaidOnceAndOnlyToItsWinner()
    {
        using var world = new World();
        var sara = world.NewClient(me => me.Player.gem = 0);
        var tom = world.NewClient();
        var key = Award();
        Assert.Equal(["invalid_history_key", "history_not_found", "not_eligible"], [Claim(sara, " "), Claim(sara, "weekly_0"), Claim(tom, key)]);
        Assert.Equal("paid", Claim(sara, key));
        // The same award again must not reopen the claim: from 0 gems the winner ends with 30, not
        // 60.
        Award();
        Assert.Equal("already_claimed", Claim(sara, key));
        Assert.Equal(30, sara.Account.Player.gem);
        Assert.Empty(world.Do(server => server.Notices.Of(sara.UserId)));

        string Award() => world.Do(server => server.Get<SeasonPrizes>().Award(sara.UserId, SeasonBoard.Weekly, "7", 2, Goods.Gems(30)));

        static string Claim(BareClient who, string key) => (string?)who.Call("claim_leaderboard_reward", new { history_key = key })["error"] ?? "paid";
    }

    [Fact]
    public void AFullInboxDropsTheUselessFirstAndNeverAPrizeAndReceiptsExpire()
    {
        using var world = new World();
        var sara = world.NewAccount();
        // These are 4 + (MaxKept - 3) = MaxKept + 1 notices, one too many. The -3 goes although
        // 200 and 111 are older; the next notice pushes out 111.
        Send([200, 111, -3, 300, .. Enumerable.Repeat(1002, Notices.MaxKept - 3)]);
        Assert.Equal([200, 111, 300], Oldest());
        Send(1002);
        Assert.Equal([200, 300, 1002], Oldest());
        world.Jump(TimeSpan.FromDays(30));
        Send(-3);
        // After 30 days 300 has gone while the older 200 stays. That makes the room in which the
        // new -3, otherwise the first to be dropped, is kept.
        Assert.Equal([200, 1002, 1002], Oldest());
        Assert.Equal(-3, world.Do(server => server.Notices.Of(sara))[^1].Code);

        void Send(params int[] codes) => world.Do(server => Array.ForEach(codes, code => server.Notices.Send(sara, code, "")));

        IEnumerable<int> Oldest() => world.Do(server => server.Notices.Of(sara, limit: 3)).Select(notice => notice.Code);
    }

    [Fact]
    public void AnAdLeadsToAnyAddressOrToAFileOfTheServers()
    {
        using var world = new World();
        world.Server.Content.Edit("ad", ad =>
        {
            ad["redirectUrl"] = "https://example.org/";
            ad.Remove("iconUrl");
        });
        var ad = world.NewClient().Call("get_adplay")["data"]!;
        Assert.Equal("https://example.org/", (string?)ad["redirectUrl"]);
        Assert.EndsWith("/web/ad.png", (string?)ad["imageUrl"]);
    }

    [Fact]
    public void OnlyActiveNewsAreTold()
    {
        using var world = new World();
        world.Do(server => server.Get<News>().Publish(new(1, "", "") { isActive = false }));
        world.Do(server => server.Get<News>().Publish(new(9, "تازه", "New")));
        // Item 1 is missing because it was published as inactive; 2 to 5 were there before the
        // test.
        Assert.Equal(["2", "3", "4", "5", "9"], world.NewClient().Call("get_messages")["messages"]!.AsObject().Select(item => item.Key));
    }
}
