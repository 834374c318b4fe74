/*
 * Checks how tiles change hands between players, by auction and by offers in the match log, with
 * bots as buyers and bidders too. The tests use the table of BareTable, mark or give tiles
 * directly on the server, and send the messages a client would send. Money and owners on the
 * server's Match show who got what; refusals are read from the error key that the client hears.
 */
namespace Brelta.Server.Tests;

/// <summary>Auctions, and tiles that players offer each other.</summary>
public sealed class MatchMarketTests : BareTable
{
    /// <summary>
    /// Ali opens with 10 and each raise adds 10. After one raise to 20, a button that said 20 pays
    /// 30. After two, the bid would be 40, two steps above 20, and is refused. Without a stated
    /// total, 40 is paid.
    /// </summary>
    [Theory]
    [InlineData(0, 20, 20)]
    [InlineData(1, 20, 30)]
    [InlineData(2, 20, null)]
    [InlineData(2, null, 40)]
    public void ALateBidIsAtMostOneRaiseDearerThanItsButtonSaid(int raisesBefore, int? said, int? paid)
    {
        Begin();
        Tile(5).IsAuctionTile = true;
        LandOn(Ali, 5);
        Send(Ali, OpCodes.AuctionStarted);
        for (var raise = 0; raise < raisesBefore; raise++)
            Send(People[2 + raise], OpCodes.AuctionBid);
        Send(Bita, OpCodes.AuctionBid, new { bid = "10", playerTotal = said });
        Assert.Equal(paid ?? 0, Match.Auction!.Bidders[Seat(Bita).Index].Bid);
        if (paid is null)
            Assert.Equal("NOT_YOUR_TURN", Last(Bita, OpCodes.ActionResult, "error_key"));
    }

    [Fact]
    public void AStandingBidCountsAsSpent()
    {
        Begin();
        Tile(5).IsAuctionTile = true;
        Tile(1).GiveTo(Seat(Bita));
        Tile(2).GiveTo(Seat(Bita));
        // The bid raises the opening 10 to 20, which leaves HousePrice - 1. The house fails by one
        // coin, although the wallet could have paid for it before the bid.
        Seat(Bita).Wallet.Money = Tile(1).HousePrice + 19;
        LandOn(Ali, 5);
        Send(Ali, OpCodes.AuctionStarted);
        Send(Bita, OpCodes.AuctionBid, new { bid = "1" });
        Send(Bita, OpCodes.BuildHouse, new { id = "1" });
        foreach (var client in People.Except([Bita]))
            Send(client, OpCodes.AuctionGiveUp);
        Assert.Equal(Seat(Bita), Tile(5).Owner);
        Assert.Equal(0, Tile(1).houseCount);
        Assert.Equal(Tile(1).HousePrice - 1, Seat(Bita).Wallet.Money);
    }

    /// <summary>
    /// In the first mode friend 0 is Ali herself, so the three others have to give up. In pairs her
    /// partner is skipped, and the auction must end without that partner's answer.
    /// </summary>
    [Theory]
    [InlineData(GameMode.Online4Player, 0)]
    [InlineData(GameMode.Online2Vs2, 2)]
    public void TheHighestBidderPaysAndCanNotLeaveTheTileToAFriend(GameMode mode, int friend)
    {
        Begin(mode);
        Tile(5).IsAuctionTile = true;
        var money = Seat(Ali).Wallet.Money;
        LandOn(Ali, 5);
        Send(Ali, OpCodes.AuctionStarted);
        Send(Ali, OpCodes.AuctionBid, new { bid = "10" });
        Send(Ali, OpCodes.AuctionGiveUp);
        Assert.Equal("NOT_ALLOWED", Last(Ali, OpCodes.ActionResult, "error_key"));
        foreach (var client in People.Except([Ali, People[friend]]))
        {
            // Shows that the auction doesn't end before the last rival has given up.
            Assert.NotNull(Match.Auction);
            Send(client, OpCodes.AuctionGiveUp);
        }

        Assert.Null(Match.Auction);
        Assert.Equal(Seat(Ali), Tile(5).Owner);
        Assert.Equal(money - 20, Seat(Ali).Wallet.Money);
    }

    [Fact]
    public void ABotStandsStillWhileItsPartnerLeads()
    {
        Begin(GameMode.Online2Vs2, people: 3);
        var leader = People.Single(client => Match.Seats.Any(seat => seat.IsBot && seat.IsPartnerOf(Seat(client))));
        AwaitTurn(leader);
        var tile = Match.Board.Tiles.First(tile => tile.IsFree);
        tile.IsAuctionTile = true;
        LandOn(leader, tile.id);
        Send(leader, OpCodes.AuctionStarted);
        for (var raise = 0; raise < 8; raise++)
        {
            // One second short of the countdown leaves the bot nearly all the time there is to
            // bid, while the auction stays open for the next raise.
            World.Play(AuctionRules.CountdownSeconds - 1);
            Send(leader, OpCodes.AuctionBid);
        }

        Assert.All(Heard(leader, OpCodes.AuctionBid), bid => Assert.Equal(leader.UserId, (string?)bid["userId"]));
        Assert.Empty(Heard(leader, OpCodes.AuctionGiveUp));
        World.Play(AuctionRules.CountdownSeconds + 1);
        Assert.Same(Seat(leader), tile.Owner);
    }

    [Fact]
    public void OfTwoBuyersOneGetsTheTile()
    {
        Begin();
        Tile(4).GiveTo(Seat(Ali));
        // The first number in the message is the price and the last one is the tile.
        Send(Ali, OpCodes.MatchLogAdd, new { message = "OfferSell*100*0*x*-1*4*id" });
        Send(Bita, OpCodes.PurchaseTile, new { tileId = 4, price = 100 });
        Send(People[2], OpCodes.PurchaseTile, new { tileId = 4, price = 100 });
        // All began with 800. The second buyer comes too late and keeps the money.
        Assert.Equal([900, 700, 800, 800], People.Select(client => Seat(client).Wallet.Money));
        Assert.Equal(Seat(Bita), Tile(4).Owner);
        Assert.Equal("OFFER_NOT_FOUND", Last(People[2], OpCodes.PurchaseTileResult, "error_key"));
    }

    [Theory]
    [InlineData(GameMode.Online4Player, "at its value", 1)]
    [InlineData(GameMode.Online2Vs2, "at its value", 1)]
    [InlineData(GameMode.Online4Player, "by somebody who has left", 1)]
    [InlineData(GameMode.Online4Player, "beside one that is left to people", 1)]
    [InlineData(GameMode.Online4Player, "too dear", 0)]
    [InlineData(GameMode.Online4Player, "to a poor bot", 0)]
    [InlineData(GameMode.Online4Player, "to a prisoner", 0)]
    [InlineData(GameMode.Online4Player, "to a person in auto mode", 0)]
    [InlineData(GameMode.Online4Player, "by the bank", 0)]
    [InlineData(GameMode.Online2Vs2, "to a partner", 0)]
    public void BeforeItRollsABotTakesOneTileThatAPersonOffers(GameMode mode, string offer, int taken)
    {
        Begin(mode, people: 3);
        var bot = Match.Seats.Single(seat => seat.IsBot);
        // Finds the bot's partner for the case "to a partner", and otherwise a person who isn't
        // its partner.
        var client = People.First(client => Seat(client).IsPartnerOf(bot) == (offer == "to a partner"));
        var seller = Seat(client);
        var buyer = offer == "to a person in auto mode" ? Match.Seats.First(seat => !seat.IsBot && seat != seller) : bot;
        buyer.IsInAutoMode = buyer != bot;
        buyer.IsInJail = offer == "to a prisoner";
        // The offers are made only once the buyer's turn has begun, in the short time before it
        // rolls.
        World.PlayUntil(() => Match.Turn.Seat == buyer);

        MatchTile[] tiles = [Tile(1), Tile(2)];
        var price = tiles[0].value + (offer == "too dear" ? 10 : 0);
        foreach (var tile in tiles)
        {
            tile.GiveTo(seller);
            if (offer == "by the bank")
                tile.GiveToBank("id");
            else
                Send(client, OpCodes.MatchLogAdd, new { message = $"OfferSell*{price}*0*x*-1*{tile.id}*id" });
        }

        // The other people have had their chance.
        (tiles[0].LeftToPeopleUntil, tiles[1].LeftToPeopleUntil) = (offer == "beside one that is left to people" ? int.MaxValue : 0, 0);
        if (offer == "by somebody who has left")
            Send(client, OpCodes.PlayerLeft);
        // The poor bot could pay the price but not keep as much again, and declines. Elsewhere 4 *
        // price would do for both tiles, so lack of money isn't why just one is taken.
        var purse = buyer.Wallet.Money = offer == "to a poor bot" ? 2 * price - 1 : 4 * price;
        var money = seller.Wallet.Money;
        World.PlayUntil(() => Match.Phase is MatchPhase.Walk or MatchPhase.NextTurn);
        Assert.Equal(taken, tiles.Count(tile => tile.Owner == buyer));
        Assert.Equal(purse - taken * price, buyer.Wallet.Money);
        // A seller who has left is still paid.
        Assert.Equal(money + taken * price, seller.Wallet.Money);
        Assert.Equal(2 - taken, tiles.Count(tile => tile.IsOffered));
    }

    /// <summary>The bot sits so many places after the seller, and takes the tile in which of its turns?</summary>
    [Theory]
    [InlineData(1, 0, "", 2)]
    [InlineData(2, 0, "", 2)]
    [InlineData(3, 0, "", 1)]
    [InlineData(3, 1, "", 2)]
    [InlineData(1, 0, "have left", 1)]
    [InlineData(1, 0, "are out", 1)]
    [InlineData(1, 0, "are in auto mode", 1)]
    [InlineData(1, 0, "are in auto mode but one", 2)]
    public void ABotLeavesAnOfferToOtherPeopleUntilAllButOneHaveHadATurn(int place, int offeredInTurnOf, string others, int turn)
    {
        Begin(people: 3);
        var bot = Match.Seats.Single(seat => seat.IsBot);
        // Counts seats from the seller, who is After(0). With the bot on seat 0 and place 1, that
        // is (0 - 1 + 0 + 4) % 4 = 3, the seat just before it.
        BareClient After(int places) => People.Single(client => Seat(client).Index == (bot.Index - place + places + 4) % 4);
        var seller = After(0);
        // Skipping one leaves a single person who still has to be waited for.
        foreach (var other in People.Where(client => client != seller && others != "").Skip(others.EndsWith("but one", StringComparison.Ordinal) ? 1 : 0))
        {
            if (others == "have left")
                Send(other, OpCodes.PlayerLeft);
            else if (others == "are out")
                Seat(other).IsBroke = true;
            else
                Seat(other).IsInAutoMode = true;
        }

        AwaitTurn(After(offeredInTurnOf));
        Tile(1).GiveTo(Seat(seller));
        Send(seller, OpCodes.MatchLogAdd, new { message = $"OfferSell*{Tile(1).value}*0*x*-1*1*id" });
        var turns = 0;
        // Each round covers one whole turn of the bot, so the count includes the turn in which it
        // bought.
        while (Tile(1).Owner != bot)
        {
            World.PlayUntil(() => Match.Turn.Seat == bot);
            turns++;
            World.PlayUntil(() => Match.Turn.Seat != bot);
        }

        Assert.Equal(turn, turns);
    }

    /// <summary>
    /// A sale during the walk or half a second before it is too late for rent to be asked; one made
    /// 2 seconds before counts, and the walker owes Bita rent.
    /// </summary>
    [Theory]
    [InlineData(0, MatchPhase.NextTurn)]
    [InlineData(0.5, MatchPhase.NextTurn)]
    [InlineData(2, MatchPhase.Rent)]
    public void ATileThatIsSoldTooLateForTheWalkerToKnowHoldsNobodyUp(double secondsBeforeWalk, MatchPhase phase)
    {
        Begin();
        Tile(4).GiveTo(Seat(Ali));
        Luck.Faces.Enqueue(4);
        Send(Ali, OpCodes.MatchLogAdd, new { message = "OfferSell*100*0*x*-1*4*id" });
        Send(Ali, OpCodes.TossDice);
        // In this case the walk has begun before the sale, and the Move below is a repeat.
        if (secondsBeforeWalk == 0)
            Send(Ali, OpCodes.Move);
        Send(Bita, OpCodes.PurchaseTile, new { tileId = 4 });
        World.Play(secondsBeforeWalk);
        Send(Ali, OpCodes.Move);
        Send(Ali, OpCodes.LandOnMoveTarget, new { tileId = 4 });
        Assert.Equal(Seat(Bita), Tile(4).Owner);
        Assert.Equal(phase, Match.Phase);
    }

    [Fact]
    public void ATileThatIsSoldJustBeforeACardLeadsThereHoldsNobodyUp()
    {
        Begin();
        // This card leads from tile 3 to tile 4, which is sold while the card lies open. The walk
        // follows at once, so no rent is asked.
        Luck.Cards.Enqueue(2);
        LandOn(Ali, 3);
        Tile(4).GiveTo(Seat(Ali));
        Send(Ali, OpCodes.MatchLogAdd, new { message = "OfferSell*100*0*x*-1*4*id" });
        Send(Bita, OpCodes.PurchaseTile, new { tileId = 4 });
        Send(Ali, OpCodes.MoveForChance);
        Send(Ali, OpCodes.LandOnMoveTarget, new { tileId = 4 });
        Assert.Equal(Seat(Bita), Tile(4).Owner);
        Assert.Equal(MatchPhase.NextTurn, Match.Phase);
    }
}
