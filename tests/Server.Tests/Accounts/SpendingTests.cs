/*
 * Checks spending through a simulated world: a client calls the server, and the assertions look at
 * the reply, at a dump of the database or at the audit. Each test case gets an instance of its own
 * from xUnit, and so a World of its own, which Dispose ends.
 */
namespace Brelta.Server.Tests;

public sealed class SpendingTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void WhatIsTakenStaysTakenAlsoWhenTheAnswerIsLostAndTheServerStops()
    {
        var sara = world.NewClient(me => me.Player.ticketInventory = new() { reroll = 2, realTimeGifts = { [3] = 1 } });
        // The expected balances follow from a newcomer's 1000 coins and 30 gems: 1000 - 100 = 900
        // and 30 - 5 = 25.
        var record = sara.Call("secure_deduct_player_info", new { deltas = new { gem = -5, coin = -100 } })["updated_metadata"]!;
        Assert.Equal(900, (int)record["coin"]!);
        Assert.Equal(25, (int)record["gem"]!);
        Assert.Equal(0, (int)sara.Call("update_realtime_gift", new { giftId = 3, amount = -1 })["ticketInventory"]!["realTimeGifts"]!["3"]!);

        // The server carries out the deduction although its answer never arrives, so the caller
        // sees a timeout. After the restart 2 - 1 = 1 ticket must be left, which shows that the
        // change was stored and not just held in memory.
        sara.Line.LoseAnswerTo("update_reroll");
        Assert.Throws<TimeoutException>(() => sara.Call("update_reroll", new { amount = -1 }));
        world.StopServer();
        world.StartServer();
        Assert.Equal(1, (int)sara.Connect().Call("get_ticket_inventory")["ticketInventory"]!["reroll"]!);
    }

    [Theory]
    [InlineData("secure_deduct_player_info", """{"deltas":{"coin":-1,"gem":-31}}""", "INSUFFICIENT_BALANCE")]
    [InlineData("secure_deduct_player_info", """{"deltas":{"coin":-1,"gem":1}}""", "POSITIVE_CHANGE")]
    [InlineData("secure_deduct_player_info", """{"deltas":{"coin":-2147483648}}""", "INVALID_REQUEST")]
    [InlineData("secure_deduct_player_info", """{"deltas":{"cup":-1}}""", "INVALID_REQUEST")]
    [InlineData("update_redraw", """{"amount":-1}""", "INSUFFICIENT_TICKET")]
    [InlineData("update_rewheel", """{"amount":1}""", "POSITIVE_CHANGE")]
    public void NothingIsGivenAndNothingOverdrawn(string call, string payload, string error)
    {
        var sara = world.NewClient();
        // In the first case the coin could be paid and the gems could not (31 of 30), so equal
        // dumps also prove that no half of a request is applied.
        var before = world.Do(server => server.Db.Dump());
        Assert.Equal($$"""{"success":false,"error":"{{error}}"}""", sara.Call(call, payload).ToJsonString());
        Assert.Equal(before, world.Do(server => server.Db.Dump()));
    }

    [Fact]
    public void TheAuditFindsWhatWentPastTheLedger()
    {
        var sara = world.NewClient();
        world.Do(server => server.Accounts[sara.UserId].Player.gem += 7);
        Assert.Contains("+7 gem", Assert.Single(world.Audit()));
        // Takes the 7 gems back, so that the balance agrees with the ledger again before the world
        // is disposed.
        world.Do(server => server.Accounts[sara.UserId].Player.gem -= 7);
    }
}
