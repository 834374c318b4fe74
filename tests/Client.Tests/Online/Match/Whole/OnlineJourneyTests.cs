/*
 * Steers an online match of two devices and two bots into chosen situations, then checks that the
 * server's seat, the account and the screen agree. A test usually sets the table with Arrange,
 * lets Roll queue the dice faces, presses buttons in sara's game and plays time forward. Time
 * passes only through the Play, PlayUntil and Wait kind of calls, on the world, the match or one
 * device. The server's state can be ahead of what a device shows, and many tests live in that gap.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Online;

/// <summary>Two real games and two bots, in moments that chance alone brings too seldom.</summary>
public sealed class OnlineJourneyTests : IDisposable
{
    readonly World world = new(seed: 6);
    readonly OnlineMatch match;
    readonly LoadedLuck luck;
    readonly Device sara, other;

    public OnlineJourneyTests()
    {
        var games = OnlineMatch.People(world, 2);
        sara = games[0];
        other = games[1];
        match = new OnlineMatch(GameMode.Online4Player, games);
        match.Server.Luck = luck = new LoadedLuck(world.Random);
        // Keeps the first player from acting alone, so that a test's own presses decide sara's
        // moves until PlayOn lifts this.
        match.Players[0].IsIdle = true;
    }

    MatchSeat Seat => match.SeatOf(sara);

    Player Me
    {
        get
        {
            // GameManager.Instance is static while two games share the process, so sara's game has
            // to be made the current one before the instance is read.
            sara.TakeThread();
            return GameManager.Instance!.thisPlayer!;
        }
    }

    /// <summary>
    /// Waits for sara's dice before queuing the faces, so that the turns of others before hers
    /// can't use them up. Without arguments nothing is queued and the throw is left to luck.
    /// </summary>
    void Roll(params int[] faces)
    {
        match.PlayUntil(() => Me.dice.IsClickable, atMost: 120);
        world.Play(0.5);
        Array.ForEach(faces, luck.Faces.Enqueue);
        sara.Press(Me.dice);
    }

    T Await<T>() where T : GameUIPopup
    {
        match.PlayUntil(() => sara.Find<T>() is { IsOpen: true }, atMost: 10);
        world.Play(1);
        return sara.Find<T>()!;
    }

    bool ShowsError(string key) => sara.Find<ErrorHandler>()!.FindAll<Label>().Any(line => line.ActiveInTree && line.Text == LocalizationManager.Get(key));

    /// <summary>
    /// Lets the first player act alone again and demands two more completed turns in 29 seconds:
    /// from 7 the count must reach 9. A match that hangs after the tested moment fails here.
    /// </summary>
    void PlayOn()
    {
        var turns = match.Server.TurnsCompleted;
        match.Players[0].IsIdle = false;
        match.PlayUntil(() => match.Server.TurnsCompleted > turns + 1, atMost: 29);
    }

    [Theory]
    [InlineData("die")]
    [InlineData("card")]
    [InlineData("fine")]
    public void JailIsLeftInEachOfTheThreeWays(string way)
    {
        match.Arrange(_ => Seat.Tile = 17);
        Roll(1);
        match.PlayUntil(() => Seat.IsInJail, atMost: 10);
        // A six is the throw that opens the jail. With a 2 the "fine" case fails its first try on
        // purpose and stays until JailTurn is 2, while "card" doesn't depend on the face.
        Roll(way == "die" ? 6 : 2);
        var jail = Await<BreakJail>();
        sara.Press((way == "card" ? jail.useCardScapeWay : jail.tryChanceScapeWay).okButton);
        if (way == "fine")
        {
            // The fine is offered only to who has no card.
            sara.Get<AllData>().thisPlayer!.prisonEscapeCardCount = 0;
            match.PlayUntil(() => Seat.JailTurn == 2, atMost: 120);
            Roll();
            sara.Press(Await<BreakJail>().useMoneyScapeWay.okButton);
        }

        PlayOn();
        Assert.NotEqual(match.Server.Board.JailTile, Seat.Tile);
        // The account keeps its card in the "fine" case, because the count was set to 0 only in
        // sara's own copy and not on the server.
        Assert.Equal(way == "card" ? 0 : 1, sara.Account.Player.prisonEscapeCardCount);
    }

    [Theory]
    [InlineData("tax")]
    [InlineData("fine")]
    public void WhoeverIsBrokenSeesHowBeforeTheyAreTold(string by)
    {
        var board = match.Server.Board;
        // Waits for the end of the turn before sara's, which for seat 0 is seat (0 + 3) % 4 = 3,
        // so that her next turn starts from the arranged state.
        match.PlayUntil(() => match.Server.Turn.Seat.Index == (Seat.Index + 3) % 4 && match.Server.Phase == MatchPhase.NextTurn);
        match.Arrange(_ =>
        {
            (Seat.Wallet.Money, Seat.IsInJail, Seat.JailTurn) = (20, by == "fine", 1);
            // Tile ids and Seat.Tile count alike, so id - 1 is one step before the tax and a roll
            // of 1 lands on it. The 20 in the purse cover neither tax nor fine.
            Seat.Tile = Seat.IsInJail ? board.JailTile : board.Tiles.First(tile => tile.tileType == TileType.Tax).id - 1;
        });
        sara.Get<AllData>().thisPlayer!.prisonEscapeCardCount = 0;
        Roll(1);
        sara.Press(by == "fine" ? Await<BreakJail>().useMoneyScapeWay.okButton : Await<TileTaxPanel>().payButton);
        match.PlayUntil(() => Seat.IsBroke, atMost: 1);
        // The server already has the seat as broke, but the panel must stay shut for 1.4 seconds
        // and open by 2, which leaves time to see the payment fail.
        sara.Play(1.4);
        Assert.False(IsToldBy(sara));
        sara.PlayUntil(() => IsToldBy(sara), atMost: 0.6);
        Assert.False(IsToldBy(other));

        static bool IsToldBy(Device game) => game.Find<YouAreBorkePanel>() is { IsOpen: true };
    }

    [Fact]
    public void ARefusedPurchaseReturnsTileAndMoney()
    {
        // Roll waits for the dice too, but its argument is worked out before it runs, so the
        // seat's tile has to be settled here first.
        match.PlayUntil(() => Me.dice.IsClickable, atMost: 120);
        Roll(match.Server.Board.Tiles.First(tile => tile.IsFree && tile.id > Seat.Tile).id - Seat.Tile);
        var panel = Await<TileLandUnBoughtPanel>();
        // Money is taken away on the server after the panel has opened, so sara's game still
        // expects to pay. With the delayed line it shows her as owner at once, and the refusal
        // must then undo both tile and money.
        match.Arrange(_ => Seat.Wallet.Money = 10);
        sara.Line.Delay = 0.3;
        sara.Press(panel.payButton);
        var tile = Me.pawn.finalTile!;
        Assert.Equal(Me, tile.owner);
        sara.Play(2);
        Assert.Null(tile.owner);
        Assert.Equal(10, Me.config.money);
        Assert.True(ShowsError("common.don_t_have_enough_money"));
    }

    [Fact]
    public void HousesPayWhatThePlayerHasNotRaisedInTime()
    {
        var board = match.Server.Board;
        match.PlayUntil(() => match.Server.Turn.Seat.Index == (Seat.Index + 3) % 4 && match.Server.Phase == MatchPhase.NextTurn);
        match.Arrange(_ =>
        {
            board.GroupOf(board.Tiles[1]).ForEach(street => street.GiveTo(Seat));
            (board.Tiles[1].houseCount, board.Tiles[2].houseCount) = (2, 2);
            (Seat.Tile, Seat.Wallet.Money) = (board.Tiles.First(tile => tile.tileType == TileType.Tax).id - 1, 70);
        });
        Roll(1);
        Await<TileTaxPanel>();
        // Sara looks at her houses and then does nothing, so the time for raising the tax runs out
        // with this panel open. The game has to close it by itself.
        Me.board.ShowColorSetPanel(TileColor.Brown, Me);
        match.PlayUntil(() =>
        {
            Assert.False(ShowsError("common.don_t_have_enough_money"));
            return match.Server.Turn.Seat != Seat;
        }, atMost: 60);
        // Of the four houses one is left, so three were sold: 70 plus three sale prices, less the
        // tax of 100.
        Assert.Equal((false, 70 + (3 * board.Tiles[1].HouseSellPrice) - 100), (Me.isBroke, Me.config.money));
        Assert.Equal([1, 0], Me.board.GetTilesByColor(TileColor.Brown).Select(street => street.GetHouseCount()));
        Assert.False(sara.Find<TileColorSetPanel>() is { IsOpen: true });
        match.Verify();
    }

    [Fact]
    public void TooFewGemsLeaveTheFirstRollReadyToWalk()
    {
        // Neither ticket nor gems are left, so the reroll is refused. The 5 already thrown must
        // survive that and still move the pawn.
        world.Change(sara.UserId, me => me.Player.ticketInventory.reroll = me.Player.gem = 0);
        Roll(5);
        sara.Play(1.6);
        sara.Press(sara.Find<RerollButton>()!);
        sara.Play(0.5);
        sara.Press(Me.pawn);
        PlayOn();
        Assert.Equal(5, Seat.Tile);
    }

    [Fact]
    public void WhatWasPaidUnheardIsGoneFromThePurse()
    {
        sara.Line.Delay = 0.5;
        Me.SendThrowingItem(0, other.UserId);
        // After 0.6 seconds the throw has passed the delay of 0.5 and been paid on the server; the
        // silence then swallows the answer. Once the line is mended, the game must learn the new
        // balance without it.
        sara.Play(0.6);
        sara.Line.IsSilent = true;
        sara.Play(1);
        sara.Line.Mend();
        sara.Play(12);
        Assert.Equal(sara.Account.Player.coin, Me.config.playerInfo.coin);
    }

    [Fact]
    public void WhatAnotherDeviceHasEarnedPaysForExtrasAfterOneRefusal()
    {
        var coins = sara.Account.Player.coin;
        var gems = sara.Account.Player.gem;
        var known = sara.Get<AllData>().thisPlayer!;
        // Only the game's copy is emptied while the account keeps its coins, as if they had been
        // earned elsewhere. The first throw is refused, the second must go through for 20.
        known.coin = 0;
        Me.SendThrowingItem(0, other.UserId, false);
        sara.Play(0.5);
        Assert.True(ShowsError("common.don_t_have_enough_coins"));
        Me.SendThrowingItem(0, other.UserId, false);
        sara.Play(0.5);
        Assert.Equal(coins - 20, sara.Account.Player.coin);

        world.Change(sara.UserId, me => me.Player.ticketInventory.reroll = 0);
        Roll(5);
        sara.Play(1.6);
        Me.config.playerInfo.ticketInventory.reroll = 0;
        sara.Get<AllData>().thisPlayer!.gem = 0;
        sara.Press(sara.Find<RerollButton>()!);
        sara.Play(0.5);
        Assert.True(ShowsError("common.don_t_have_enough_gems"));
        sara.Press(sara.Find<RerollButton>()!);
        sara.Play(0.5);
        Assert.True(sara.Account.Player.gem < gems);
    }

    [Fact]
    public void WithoutTheTicketThatAnotherDeviceHasSpentTheNextRollCostsGems()
    {
        var gems = sara.Account.Player.gem;
        world.Change(sara.UserId, me => me.Player.ticketInventory.reroll = 0);
        Roll(5);
        sara.Play(1.6);
        // The first press still counts on the ticket that the account no longer has, and the
        // second pays in gems. Exactly one reroll price may be gone after both.
        for (var press = 0; press < 2; press++, sara.Play(0.5))
            sara.Press(sara.Find<RerollButton>()!);
        Assert.Equal(gems - MatchSettings.Shipped.FirstRerollPrice, sara.Account.Player.gem);
    }

    [Fact]
    public void AStickerAChatLineAndAPaidThrowReachTheOtherOnce()
    {
        var coins = sara.Account.Player.coin;
        Me.SendChatMessage("Good luck!");
        Me.SendThrowingItem(0, other.UserId, false);
        Me.SendSticker(1, StickerPanel.StickerType.Pic);
        other.Play(0.3);
        Assert.Single(other.Root.FindAll<Sticker>());
        Assert.Single(other.Root.FindAll<ThrowingItem>());
        other.Play(3);
        other.Press(other.Find<GameChatOpenButton>()!);
        other.Play(1);
        Assert.Single(other.Find<GameChatPanel>()!.FindAll<Label>(), line => line.Text.Contains("Good luck!"));
        // Only the throw costs anything, and the account and the game's copy must both have lost
        // its 20 coins just once.
        Assert.Equal(coins - 20, sara.Account.Player.coin);
        Assert.Equal(coins - 20, Me.config.playerInfo.coin);
    }

    [Fact]
    public void WhateverCanBeTypedReachesTheOther()
    {
        foreach (var game in (Device[])[other, sara])
        {
            game.Press(game.Find<GameChatOpenButton>()!);
            game.Play(1);
        }

        foreach (var text in LongestTexts.All)
        {
            sara.Type(text);
            sara.Press(Key.Enter);
            sara.Play(0.5);
        }

        var said = LongestTexts.In(sara.Find<GameChatPanel>()!);
        Assert.Equal(LongestTexts.All.Count(), said.Length);
        Assert.Equal(said, LongestTexts.In(other.Find<GameChatPanel>()!));

        // A line that can't be sent must not join the conversation, and its text stays in the
        // field so that it can be sent again.
        sara.Line.Cut();
        sara.Type("anybody there?");
        sara.Press(Key.Enter);
        sara.Play(1);
        Assert.Equal(said, LongestTexts.In(sara.Find<GameChatPanel>()!));
        Assert.Equal("anybody there?", sara.Find<GameChatPanel>()!.Find<TextField>()!.Text);
    }

    [Fact]
    public void AnInventoryThatNeverComesIsNotAskedForForEver()
    {
        const string Call = "get_inventory_for_user";
        // More answers are lost than the game may ask for, so it gets none in the 150 seconds and
        // must give up after at most four requests.
        for (var answer = 0; answer < 50; answer++)
            sara.Line.LoseAnswerTo(Call);
        var before = sara.Line.Sent(Call).Count;
        sara.Get<AllData>().RereadPlayer();
        world.Play(150);
        Assert.InRange(sara.Line.Sent(Call).Count - before, 1, 4);
    }

    [Fact]
    public void WhoDoesNothingIsPlayedForUntilAPress()
    {
        match.PlayUntil(() => Me.isServerAutoModeActive, atMost: 200);
        Assert.NotNull(sara.Find<AutoPlayBanner>());
        // Lets this turn pass and waits for sara's next one, so that the press meets a fresh turn.
        // Ten seconds later the dice must still wait for her, which shows that the server has
        // stopped playing in her place.
        match.PlayUntil(() => match.Server.Turn.Seat != Seat);
        match.PlayUntil(() => match.Server.Turn.Seat == Seat);
        sara.Press(sara.CanvasSize / 2);
        world.Play(10);
        Assert.True(Me.dice.IsClickable);
        PlayOn();
    }

    public void Dispose()
    {
        // The faults are copied while the world still exists and asserted last, so that a failed
        // assertion can't keep the world from being disposed.
        var faults = match.Faults.ToList();
        world.Dispose();
        Assert.Empty(faults);
    }
}
