/*
 * Checks that a call works as a transaction: when it fails, the database, the notices and the
 * timers it touched are as if it had never run. The nested feature changes all of these in one
 * call and then fails in the way the request asks for. The tests send calls through clients of one
 * World, let its time run, and compare dumps, answers and faults. Disposing the World throws if a
 * fault hasn't been taken.
 */
using Nakama;

namespace Brelta.Server.Tests;

public sealed class TransactionTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    sealed class Presents : Feature
    {
        [StoredAs("test_presents")]
        public sealed class Given
        {
            public int count;
        }

        [Call("give")]
        void Give(Request request)
        {
            var friend = request.Text("to");
            request.Account.Book("give", cost: Goods.Coins(10));
            request.Account.Own<Given>().count++;
            Accounts[friend].Book("give", reward: new Goods { coinCount = 10, diceId = 4 });
            // Saving before the failure makes the test cover changes that have already been handed
            // to storage.
            Accounts.Save();
            Notices.Send(friend, 1002, "now");
            After(60, () => Notices.Send(friend, 1002, "later"));
            switch (request.TextOrNull("then"))
            {
                case "refuse": throw new Refusal("NO", new { needCoin = 5 });
                case "object": throw ApiError.Invalid("Not so.");
                case "break": throw new InvalidOperationException("A fault of ours.");
            }
        }
    }

    /// <summary>
    /// A Refusal is an answer with its own keys, an ApiError keeps its message, and the
    /// InvalidOperationException is hidden behind a general message and is the one case that is
    /// reported.
    /// </summary>
    [Theory]
    [InlineData("refuse", """{"rpc":{"id":"GIVE","payload":"{\"needCoin\":5,\"success\":false,\"error\":\"NO\"}"}}""", 0)]
    [InlineData("object", """{"error":{"code":7,"message":"Not so."}}""", 0)]
    [InlineData("break", """{"error":{"code":7,"message":"Internal server error."}}""", 1)]
    public void ACallThatFailsLeavesNoTraceAndHarmsNoOther(string then, string answer, int reports)
    {
        world.Settings.MoreFeatures.Add(typeof(Presents));
        var sara = world.NewClient();
        var tom = world.NewClient();
        var before = world.Do(server => server.Db.Dump());
        var frame = sara.Ask("rpc", new { id = "GIVE", payload = ServerJson.Write(new { to = tom.UserId, then }) });
        frame.Remove("cid");
        Assert.Equal(answer, ServerJson.Write(frame));
        // The late notice is due after 60 seconds, so 61 would bring out a timer that outlived its
        // failed call.
        world.Play(61);
        Assert.Equal(before, world.Do(server => server.Db.Dump()));
        Assert.Empty(tom.TakeNotices());
        Assert.Equal(reports, world.TakeFaults().Count);

        sara.Call("give", new { to = tom.UserId });
        world.Jump(TimeSpan.FromDays(2));
        Assert.Equal(["now", "later"], tom.TakeNotices().Select(notice => (string?)notice["subject"]));
        Assert.Equal(990, sara.Account.Player.coin);
        Assert.Equal(1010, tom.Account.Player.coin);
        Assert.Equal([1, 4], tom.Account.Inventory.dices);
        Assert.Equal(1, world.Do(server => server.Accounts[sara.UserId].Own<Presents.Given>().count));
    }

    [Fact]
    public void WhoeverTriesAThousandNamesDoesNotFillTheTerminal()
    {
        var sara = world.NewClient();
        // The first 500 rounds repeat one name and the rest use 500 new ones, so neither kind may
        // be reported every time.
        for (var round = 0; round < 1000; round++)
            sara.Ask("rpc", new { id = round < 500 ? "fly" : $"fly-{round}" });
        Assert.InRange(world.TakeFaults().Count, 2, 100);
    }

    [Fact]
    public void AnUnknownCallIsRefusedAndFailsTheTest()
    {
        var sara = world.NewClient();
        Assert.Equal("""{"code":6,"message":"RPC function not found"}""", sara.Ask("rpc", new { id = "fly" })["error"]!.ToJsonString());
        Assert.Equal(404, Assert.Throws<ApiResponseException>(() => sara.Http("GET /v2/rpc/fly")).StatusCode);
        // xUnit disposes the class afterwards, so a second Dispose of the World must not throw
        // again.
        Assert.Equal("With seed 1:\nNobody answers the call fly.", Assert.Throws<InvalidOperationException>(world.Dispose).Message);
    }
}
