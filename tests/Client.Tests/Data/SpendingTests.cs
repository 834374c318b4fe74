/*
 * Checks that gems, coins and tickets change only after the server has agreed to a spend. The
 * server is scripted: a test sets the reply, runs a spend to its end, then compares the requests
 * sent and the player record held by the store. Spends inside a match depend on the current mode
 * and scene, so those tests enter a match first.
 */
namespace Brelta.Client.Tests.Data;

public sealed class SpendingTests : StoreFixture
{
    const string Deduct = "secure_deduct_player_info";

    /// <summary>
    /// These balances are what the tests compare with: a refused spend must leave 30 gems, 500
    /// coins and 2 tickets.
    /// </summary>
    public SpendingTests() => Store.thisPlayer = Record("{'UserId':'me','gem':30,'coin':500,'ticketInventory':{'reroll':2}}");

    /// <summary>
    /// Sets the mode before the scene loads and registers a bare node as that scene, so that the
    /// store finds itself in a match without a board being built.
    /// </summary>
    void EnterMatch(GameMode mode)
    {
        Game.Own<GameState>().gameMode = mode;
        Game.Scenes.Register("Game", () => new Node());
        Game.Scenes.Load("Game");
        Game.PlayFrame();
    }

    [Theory]
    [InlineData("{'success':true,'updated_metadata':{'gem':25,'coin':500}}", 25, null)]
    [InlineData("{'success':false,'error':'NOT_ENOUGH','updated_metadata':{'gem':0}}", 30, "NOT_ENOUGH")]
    [InlineData(null, 30, null)]
    public void ARerollInTheTutorialCostsWhatTheServerTook(string? reply, int gems, string? error)
    {
        EnterMatch(GameMode.OfflineTutorial);
        Server.Answer(Deduct, reply);
        var result = Finish(Store.SpendGemForInMatchReroll(5));
        Assert.Equal([Deduct + " {'deltas':{'gem':-5}}"], Server.Sent);
        // Fewer than 30 gems stands for success here: only the accepted reply lowers them, to 25.
        // The refused reply carries 0 gems, which must be ignored.
        Assert.Equal(gems < 30, result.success);
        Assert.Equal(error, result.error);
        // The reply names neither the user nor the tickets, so both must survive the merge.
        Assert.Equal("me", Store.thisPlayer!.UserId);
        Assert.Equal(gems, Store.thisPlayer.gem);
        Assert.Equal(2, Store.thisPlayer.ticketInventory.reroll);
    }

    [Fact]
    public void NothingIsTakenBeforeTheServerAnswers()
    {
        EnterMatch(GameMode.FakeOnline4Player);
        Server.Silent.Add(Deduct);
        // The task is dropped on purpose, since its answer never comes; waiting for it would not
        // end.
        _ = Store.SpendCoinForThrowingItem(3, 100);
        Game.Play(20);
        Assert.Equal([Deduct + " {'deltas':{'coin':-100}}"], Server.Sent);
        Assert.Equal(500, Store.thisPlayer!.coin);
    }

    [Fact]
    public void WhatOnlyAnOnlineMatchCanTakeIsNotSent()
    {
        EnterMatch(GameMode.FakeOnline4Player);
        Assert.Equal("MATCH_NOT_AVAILABLE", Finish(Store.SpendTicketForInMatchReroll()).error);
        Assert.False(Finish(Store.SpendPrisonEscapeCard(1)));
        Game.Own<GameState>().gameMode = GameMode.OfflineBot;
        Assert.Equal("MATCH_NOT_AVAILABLE", Finish(Store.SpendGemForChanceRedraw(5)).error);
        Assert.Equal("INVALID_AMOUNT", Finish(Store.SecureDeductPlayerCurrency(0, -4)).Error);
        // An empty list shows that all four spends were turned down on the client, before any
        // request.
        Assert.Empty(Server.Sent);
    }

    /// <summary>
    /// An accepted count of -3 is held as 0, and a refused count of 9 is ignored. An empty error
    /// becomes a general code, and no reply at all becomes EXCEPTION.
    /// </summary>
    [Theory]
    [InlineData("{'success':true,'ticketInventory':{'reroll':-3}}", 0, null)]
    [InlineData("{'success':false,'error':'NO_TICKET','ticketInventory':{'reroll':9}}", 2, "NO_TICKET")]
    [InlineData("{'success':false,'error':''}", 2, "TICKET_RPC_FAILED")]
    [InlineData(null, 2, "EXCEPTION")]
    public void TicketsChangeOnlyWhenTheServerAgrees(string? reply, int left, string? error)
    {
        Server.Answer("update_reroll", reply);
        var update = Finish(Store.UpdateRerollTickets(-1));
        Assert.Equal(["update_reroll {'amount':-1}"], Server.Sent);
        Assert.Equal((error is null, Store.thisPlayer!.ticketInventory, error), update);
        Assert.Equal(left, update.Inventory.reroll);
    }

    [Fact]
    public void AskingForTicketsLeavesNoBlankPlayer()
    {
        Store.thisPlayer = null;
        Assert.Equal(0, Finish(Store.GetTicketInventory(forceRefresh: true)).reroll);
        Assert.Null(Store.thisPlayer);
    }

    [Fact]
    public void ASpendByOperationLeavesOutWhatTheServerAssumes()
    {
        // The ticket spend omits the empty match id and the quantity of 1 but sends index 0, under
        // three keys. The card spend does send its quantity of 1.
        Finish(Handler.SpendPlayerInfoByOperation(null, PlayerSpendOperation.InMatchRerollTicket, "", quantity: 1, rerollIndex: 0));
        Finish(Handler.SpendPlayerInfoByOperation(null, PlayerSpendOperation.PrisonEscapeCard, "m", quantity: 1));
        Assert.Equal(
            [
                "spend_player_info {'operation':'in_match_reroll_ticket','in_match_reroll_index':0,'reroll_index':0,'rerollIndex':0}",
                "spend_player_info {'operation':'prison_escape_card','matchId':'m','quantity':1}",
            ],
            Server.Sent);
    }
}
