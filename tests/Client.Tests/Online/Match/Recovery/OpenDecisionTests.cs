/*
 * Brings Sara to a chosen decision in a match of the real server, takes her away by a break or by
 * killing the game, and checks that she finds the same decision again without paying twice. Reach
 * and RollOnto arrange the table and throw her die; Reach then returns a condition that tells when
 * the decision is open. The tests compare what Sara's game shows with Match.Server, whose phase,
 * turn and accounts are the measure. Several end with Match.Verify, after the turn has passed on.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Online;

/// <summary>Whatever was being decided when the line or the program went is open again afterwards, and is paid for once.</summary>
public sealed class OpenDecisionTests : RunningMatch
{
    /// <summary>
    /// Nine moments, each with a broken line and with a killed game, make 18 cases.
    /// </summary>
    public static IEnumerable<object[]> Moments =>
        from moment in new[] { "die", "walk", "purchase", "rent", "tax", "card", "utility", "jail", "second jail turn" }
        from isKilled in new[] { false, true }
        select new object[] { moment, isKilled };

    [Theory]
    [MemberData(nameof(Moments))]
    public void ItIsOpenAgain(string moment, bool isKilled)
    {
        Begin(GameMode.Online2Vs2);
        // The roll is already thrown when Reach returns. The same condition is used twice, to wait
        // for the decision before the break and to recognise it afterwards, so it must not depend
        // on one device: it reads Sara anew each time.
        var isOpen = Reach(moment);
        Match.PlayUntil(isOpen, atMost: 200);
        Sara.Play(0.3);
        var phase = Match.Server.Phase;
        var turn = Match.Server.Turn;
        var texts = Texts();

        LeaveAndReturn(isKilled);
        Sara.PlayUntil(() => TimesBack == 1 && isOpen(), atMost: 8);
        Sara.Play(0.3);
        // The clock must go on where the server has it and not start afresh, so Sara's game has to
        // agree with the one that never left.
        Assert.Equal(SecondsLeftOn(Sara), SecondsLeftOn(Other));
        Assert.Equal(phase, Match.Server.Phase);
        Assert.Equal(turn, Match.Server.Turn);
        // The rent card of a utility only asks for the die, which is offered at once now.
        Assert.Equal(moment == "utility" ? LocalizationManager.Get("game.roll_to_see_rent") : texts, Texts());

        // The audit compares table and payments when the turn is over.
        LetSaraPlay();
        // The turn object was taken before the break, so it still tells below whether this very
        // turn was missed after the match has moved on.
        Match.PlayUntil(() => Match.Server.Turn != turn, atMost: 29);
        World.Play(1);
        Assert.False(turn.IsMissed);
        Assert.Equal(1, TimesBack);
        Match.Verify();
    }

    /// <summary>
    /// Counts the thresholds from 0 to 29 that still hold, which gives the time in whole steps:
    /// with 12.4 s left, 0 to 12 hold and the result is 13. Above 29 s it stays at 30.
    /// </summary>
    int SecondsLeftOn(Device game) => Enumerable.Range(0, 30).Count(seconds => game.Find<GameManager>()!.FindPlayerByUserId(Sara.UserId)!.HasTurnTimeAtLeast(seconds));

    /// <summary>
    /// Only labels that are visible count. Without an open card panel the text is that of the turn
    /// sign alone.
    /// </summary>
    string Texts() => string.Join('|', (Sara.Find<ChanceCardPanel>()?.FindAll<Label>() ?? []).Append(Sara.Find<TurnSign>()!).Where(label => label.ActiveInTree).Select(label => label.Text));

    Func<bool> Reach(string moment)
    {
        switch (moment)
        {
            case "die":
                return () => Me.dice.IsClickable;
            case "walk":
                RollOnto(Last(TileType.Tax));
                return () => Me.pawn.Pressed is not null && Sara.Find<RerollButton>() is not null;
            case "purchase":
                RollOnto(Last(TileType.Street));
                return Shows<TileLandUnBoughtPanel>;
            case "rent":
                RollOnto(OfOpponent(Last(TileType.Street)));
                return Shows<TileLandBoughtPanel>;
            case "tax":
                RollOnto(Last(TileType.Tax));
                return Shows<TileTaxPanel>;
            case "card":
                RollOnto(Last(TileType.Chance));
                return Shows<ChanceCardPanel>;
            case "utility":
                RollOnto(OfOpponent(Last(TileType.PublicService)));
                // Before the break the rent card may be open, and after it the die is offered
                // directly, so either counts as the same decision.
                return () => Match.Server.Phase == MatchPhase.UtilityDie && (Me.dice.IsClickable || Shows<TileLandBoughtPanel>());
            // Takes both jail moments. JailTurn is set on the server once she is in jail: 0 for
            // the first choice, 1 for the second.
            default:
                RollOnto(Last(TileType.GoToJail));
                Match.PlayUntil(() => Seat.IsInJail, atMost: 10);
                Match.Arrange(_ => Seat.JailTurn = moment == "jail" ? 0 : 1);
                return () => Match.Server.Phase == MatchPhase.JailChoice && Me.dice.IsClickable;
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnAuctionThatStillRunsIsOpenAgain(bool isHeardOfBefore)
    {
        Begin();
        // The match's own auction tiles can be sold before her turn, but nobody gets this far so soon.
        var tile = Last(TileType.Street);
        // Marked only after it was chosen, because Last passes over streets that are auction
        // tiles.
        Match.Arrange(_ => tile.IsAuctionTile = true);
        RollOnto(tile);
        Match.PlayUntil(Shows<TileLandUnBoughtPanel>, atMost: 10);
        Sara.Play(1);
        Sara.Line.Delay = 0.2;
        Sara.Press(Sara.Find<TileLandUnBoughtPanel>()!.auctionButton);
        // On the slow line the server starts the auction before Sara hears of it. Waiting for the
        // server's phase alone therefore cuts her off before the news, and waiting for her panel
        // cuts her off after it.
        Sara.PlayUntil(() => isHeardOfBefore ? Shows<AuctionPanel>() : Match.Server.Phase == MatchPhase.Auction, atMost: 2);
        // A bot could raise just before or after Sara.
        foreach (var bot in Match.Server.Auction!.Bidders.Where(bidder => bidder.Seat.IsBot))
            bot.GaveUp = true;

        // Longer away, and the auction would be over.
        Sara.Line.Cut();
        Sara.Play(0.5);
        Sara.Line.Delay = MemoryLine.UsualDelay;
        if (isHeardOfBefore)
            Other.Press(Other.Find<AuctionPanel>()!.bidButton);
        Sara.Line.Mend();
        Sara.PlayUntil(() => TimesBack == 1, atMost: 5);
        Sara.Play(0.5);

        Assert.True(Shows<AuctionPanel>());
        Assert.True(Me.playerDisplay!.Selected);
        // If Other has raised while she was away, Sara may bid at once. If not, her button refuses
        // until Other raises below.
        Assert.Equal(!isHeardOfBefore, Sara.Find<AuctionPanel>()!.bidButton.Refused);
        Assert.Equal(0, Sara.CallsForAttention);
        if (!isHeardOfBefore)
            Other.Press(Other.Find<AuctionPanel>()!.bidButton);
        Sara.Play(0.1);
        var bid = Match.Server.Auction!.Leader.Bid;
        // One raise by Other leads to two steps in both cases, and Sara's own raise then makes it
        // three.
        Assert.Equal(2 * AuctionRules.BidStep, bid);
        Sara.Press(Sara.Find<AuctionPanel>()!.bidButton);
        Sara.Play(0.1);
        Assert.Same(Seat, Match.Server.Auction.Leader.Seat);
        Assert.Equal(bid + AuctionRules.BidStep, Match.Server.Auction.Leader.Bid);
        Match.PlayUntil(() => Match.Server.Turn.Seat != Seat, atMost: 120);
        World.Play(1);
        Assert.False(Shows<AuctionPanel>());
        Match.Verify();
    }

    /// <summary>The server has booked a payment, and the line breaks before its answer is there.</summary>
    [Theory]
    [InlineData("escape card", 0.3)]
    [InlineData("another card", 0.3)]
    [InlineData("another card", 9)]
    public void WhatWasPaidForJustBeforeABreakIsThereAfterwards(string what, double secondsBefore)
    {
        Begin();
        Match.PlayUntil(Reach(what == "escape card" ? "jail" : "card"), atMost: 200);
        Sara.Play(1);
        if (what == "escape card")
        {
            Sara.Press(Me.dice);
            Sara.Play(1);
        }

        Sara.Line.Delay = 0.1;
        Sara.Press(what == "escape card" ? Sara.Find<BreakJail>()!.useCardScapeWay.okButton : Sara.Find<ChanceCardPanel>()!.reDrawButton);
        // With a delay of 0.1 s each way, the request arrives after 0.1 s and the answer would
        // after 0.2 s. At 0.15 s the server has booked, and the silence swallows the answer.
        Sara.Play(0.15);
        Sara.Line.IsSilent = true;
        Sara.Play(secondsBefore);
        CutLine();
        Sara.Line.Delay = MemoryLine.UsualDelay;
        Retry();
        Sara.PlayUntil(() => TimesBack == 1, atMost: 5);
        Sara.Play(1);

        Assert.Equal(Sara.Account.Player.ticketInventory.redraw, Me.config.playerInfo.ticketInventory.redraw);
        if (what == "escape card")
        {
            Assert.False(Seat.IsInJail);
            Assert.Equal(0, Sara.Account.Player.prisonEscapeCardCount);
        }
        else
        {
            Assert.Equal(0, Sara.Account.Player.ticketInventory.redraw);
            // The request whose answer was lost must not leave the button locked.
            Assert.True(Sara.Find<ChanceCardPanel>()!.reDrawButton.Interactable);
            Sara.Press(Sara.Find<ChanceCardPanel>()!.okButton);
            Sara.PlayUntil(() => Match.Server.Phase != MatchPhase.Card, atMost: 1);
        }

        // The message could also come late, so it is looked for every half second, from 0 to 7.5
        // s.
        for (var time = 0; time < 16; time++, Sara.Play(0.5))
            Assert.DoesNotContain(Sara.Find<ErrorHandler>()!.FindAll<Label>(), line => line.ActiveInTree && line.Text == LocalizationManager.Get("game.escape_card_wasn_t_registered"));
    }

    [Fact]
    public void ABuildingWhoseRequestWasLostDoesNotHoldThePlayer()
    {
        Begin();
        Match.PlayUntil(() => Match.Server.Turn.Seat != Seat, atMost: 60);
        var street = Last(TileType.Street);
        // The whole group goes to Sara during another's turn, so that she can build as soon as her
        // own begins.
        Match.Arrange(match => match.Board.GroupOf(street).ForEach(tile => tile.GiveTo(Seat)));
        Match.PlayUntil(() => Me.dice.IsClickable, atMost: 200);
        Sara.Press(Me.board.GetTileById(street.id)!.tileUI!.ScreenRect.Center);
        Sara.Play(1);
        Sara.Press(Sara.Find<TileDetailBoughtPanel>()!.buildButton);
        Sara.Play(1);
        // Silenced only after the building panel is open, so that just the request to build is
        // lost.
        Sara.Line.IsSilent = true;
        Sara.Press(Sara.Find<TileColorSetPanel>()!.buildButton);

        CutLine();
        Retry();
        Sara.PlayUntil(() => TimesBack == 1, atMost: 5);
        Sara.Play(1);

        // A roll that reaches the server shows that the game no longer waits for the lost building
        // request.
        Sara.Press(Me.dice);
        Sara.PlayUntil(() => Match.Server.Phase == MatchPhase.Walk, atMost: 1);
    }

    bool Shows<T>() where T : GameUIPopup => Sara.Find<T>() is { IsOpen: true };

    /// <summary>
    /// A street must be free and no auction tile, so that landing on it offers a purchase; other
    /// types are taken whoever owns them. Throws if no tile fits.
    /// </summary>
    MatchTile Last(TileType type) => Match.Server.Board.Tiles.Last(tile => tile.tileType == type && (type != TileType.Street || tile is { IsFree: true, IsAuctionTile: false }));

    MatchTile OfOpponent(MatchTile tile)
    {
        Match.PlayUntil(() => Match.Server.Turn.Seat != Seat, atMost: 60);
        // Else its owner could put it in loan while Sara is on her way.
        Match.Players[1].IsIdle = true;
        // In a match of two against two, the tile must not go to Sara's partner, so the first seat
        // that is not a partner gets it.
        Match.Arrange(match => tile.GiveTo(match.Seats.First(seat => !seat.IsPartnerOf(Seat))));
        return tile;
    }
}
