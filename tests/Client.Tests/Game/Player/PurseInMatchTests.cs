/*
 * Checks that the purse shown in a match agrees with the account after lost answers, spending
 * elsewhere and quick throws. Begin sets up an account, enters a match and compares both purses
 * once. Retry then pays through the same buttons a player uses, while the line or the account is
 * disturbed. AssertPurse compares the two again after enough time for the answers to arrive or be
 * given up.
 */
namespace Brelta.Client.Tests.Game;

/// <summary>A seat pays from its own copy of the player's purse. Whatever the line does, the copy comes to what the account holds.</summary>
public sealed class PurseInMatchTests : ConnectionFixture
{
    Device game = null!;

    /// <summary>
    /// Looked up on each use, so it needs a running match and works only after Begin.
    /// </summary>
    static Player Me => GameManager.Instance!.thisPlayer!;

    void Begin(GameMode mode, int coins = 1000, int tickets = 0)
    {
        // The gems are fixed at 500, enough for the retries, and the ticket count applies to
        // rerolls and redraws alike.
        game = World.AtHome(me => (me.Player.coin, me.Player.gem, me.Player.ticketInventory.reroll, me.Player.ticketInventory.redraw) = (coins, 500, tickets, tickets));
        EnterMatch(game, mode);
        game.Play(1);
        AssertPurse();
    }

    void AssertPurse()
    {
        var held = game.Account.Player;
        var shown = Me.config.playerInfo;
        Assert.Equal(held.coin, shown.coin);
        Assert.Equal(held.gem, shown.gem);
        Assert.Equal(held.ticketInventory.reroll, shown.ticketInventory.reroll);
        Assert.Equal(held.ticketInventory.redraw, shown.ticketInventory.redraw);
    }

    /// <summary>Has the seat roll or land, and pays for another roll or card.</summary>
    void Retry(string what)
    {
        // The turn is forced onto the own seat, so that Retry can be called repeatedly without
        // playing the other seats.
        GameManager.Instance!.currentPlayer = Me;
        Me.StartTurn();
        if (what == "roll")
        {
            Me.dice.ClickOnDice();
            game.Play(1.3);
            Me.thisPlayerUI!.ClickReroll();
            return;
        }

        var chance = Me.board.tiles.First(tile => tile.GetTileType() == TileType.Chance);
        Me.board.SetPawn(Me.pawn, chance.GetId());
        Me.OnLandOnTile(chance);
        game.Play(1);
        game.Find<ChanceCardPanel>()!.reDrawButton.Pressed!();
    }

    [Theory]
    [InlineData(GameMode.FakeOnline4Player, "roll", 1, "update_reroll")]
    [InlineData(GameMode.FakeOnline2Vs2Player, "roll", 0, "secure_deduct_player_info")]
    [InlineData(GameMode.FakeOnline4Player, "card", 0, "secure_deduct_player_info")]
    [InlineData(GameMode.OfflineTutorial, "card", 1, "update_redraw")]
    public void WhatWasPaidWithoutAnAnswerIsGoneAndTheNextIsPaidToo(GameMode mode, string what, int tickets, string call)
    {
        Begin(mode, tickets: tickets);
        game.Line.LoseAnswerTo(call);
        Retry(what);
        game.Play(20);
        AssertPurse();

        // Read after the first retry, which has used up the ticket if there was one, so the second
        // is paid in gems in every row.
        var left = game.Account.Player.gem - (what == "roll" ? Me.rerollPrice : Me.chanceReDrawGemCost);
        Retry(what);
        game.Play(1);
        Assert.Equal(left, game.Account.Player.gem);
        AssertPurse();
    }

    [Theory]
    [InlineData("roll", 1)]
    [InlineData("card", 1)]
    [InlineData("roll", 0)]
    public void WhatAnotherDeviceHasSpentPaysForNothingAfterOneRefusal(string what, int tickets)
    {
        Begin(GameMode.FakeOnline4Player, tickets: tickets);
        // The account changes behind the match, whose copy still shows 500 gems and the old
        // tickets. The first retry runs into that difference and must bring the copy into line.
        World.Change(game.UserId, me => (me.Player.gem, me.Player.ticketInventory.reroll, me.Player.ticketInventory.redraw) = (10 * tickets, 0, 0));
        Retry(what);
        game.Play(1);
        AssertPurse();

        Retry(what);
        game.Play(1);
        // With a ticket at the start the account was left 10 gems, so at least one must have been
        // spent by now. Without one it had 0 and must not fall below that.
        Assert.InRange(game.Account.Player.gem, 0, 9);
        AssertPurse();
    }

    [Fact]
    public void QuickThrowsWithCoinsForOneLeaveWhatTheAccountHolds()
    {
        Begin(GameMode.FakeOnline4Player, coins: 130);
        game.Line.Delay = 0.5;
        for (var times = 0; times < 30; times++)
        {
            if (times < 3)
                Me.SendThrowingItem(0, GameManager.Instance!.playerList[1].GetThisPlayerUserId);
            game.Play(0.1);
            // The first throw takes 120 of the 130 coins from the copy at once, long before the
            // answer delayed by 0.5 s. The second and third throws therefore find only 10 and must
            // not push the copy below zero.
            Assert.InRange(Me.config.playerInfo.coin, 0, 10);
        }

        Assert.Equal(10, game.Account.Player.coin);
        AssertPurse();
    }
}
