/*
 * Plays auctions on a match fixture and checks who gets the tile and at what price. Offline the
 * countdown alone settles an auction; online the client shows its own raises at once but waits for
 * the server's result. Most tests call Begin, then start an auction, play time forward and bid or
 * give up at chosen moments. Money is compared with the 800 each seat starts with, and bids rise
 * in steps of 10 from an opening bid of 10.
 */
namespace Brelta.Client.Tests.Game;

public sealed class AuctionTests : IDisposable
{
    const int Street = 1;
    /// <summary>
    /// Both fields stay null until Begin or the test itself fills them, and Dispose needs the
    /// match, so each test has to build one first.
    /// </summary>
    MatchFixture match = null!;
    AuctionManager auctions = null!;

    /// <summary>
    /// The manager is attached and initialized and the street is marked before the first turn
    /// starts, so that turn already meets an auction tile.
    /// </summary>
    void Begin(GameMode mode)
    {
        match = new MatchFixture(mode);
        auctions = match.Manager.auctionManager = match.Manager.Add(new AuctionManager());
        auctions.Initialize(match.Manager, match.Board, match.Manager.playerList, match.Manager.isOnline);
        auctions.ApplyAuctionTileSelection([Street]);
        match.Manager.StartTurn();
    }

    public void Dispose() => match.Dispose();

    Tile Tile => match.Board.GetTileById(Street)!;

    [Fact]
    public void WhoeverStartsAnAuctionGetsTheTileForTheOpeningBidIfNobodyRaises()
    {
        Begin(GameMode.FakeOnline4Player);
        Assert.True(Tile.IsAuctionCandidate);

        Assert.True(auctions.TryRequestServerAuctionStart(match[0], Tile));
        // Half a second before the end the tile is still free; the next second carries the match
        // past the end.
        match.Play(AuctionRules.CountdownSeconds - 0.5);
        Assert.False(Tile.HasOwner);
        match.Play(1);

        Assert.Equal(match[0], Tile.owner);
        // 800 less the opening bid of 10.
        Assert.Equal(790, match[0].config.money);
        Assert.False(Tile.IsAuctionCandidate);
        Assert.Same(match[1], match.Manager.currentPlayer);
    }

    [Fact]
    public void EachRaiseRestoresTheCountdownAndTheLatestOfTwoEqualBidsLeads()
    {
        Begin(GameMode.FakeOnline4Player);
        auctions.TryStartAuction(match[0], Tile, serverMessage: false);
        match.Play(AuctionRules.CountdownSeconds - 1);
        Assert.True(auctions.TryRaiseBid(match[2], serverMessage: false, out _));
        // Together the two waits exceed one countdown, so the auction is still open only because
        // the raise restored it.
        match.Play(AuctionRules.CountdownSeconds - 1);
        Assert.True(auctions.TryRaiseBid(match[1], serverMessage: false, out _));
        // The bid stands at 30, so the next would be 40, one more than this seat holds.
        match[3].config.money = 39;
        Assert.False(auctions.TryRaiseBid(match[3], serverMessage: false, out _));
        match.Play(AuctionRules.CountdownSeconds + 0.1);

        Assert.Equal(match[1], Tile.owner);
        Assert.Equal(770, match[1].config.money);
        Assert.Equal(800, match[0].config.money);
        Assert.Equal(800, match[2].config.money);
    }

    [Fact]
    public void TheLastOneToStayWinsAtItsOwnBidEvenIfThatIsNothing()
    {
        Begin(GameMode.FakeOnline4Player);
        // A broke seat takes no part, which leaves three. After two give up, seat 2 wins at once,
        // without any time being played, and pays 0 because it never bid.
        match[3].isBroke = true;
        auctions.TryStartAuction(match[0], Tile, serverMessage: false);

        auctions.HandleLocalGiveUpRequested();
        auctions.TryGiveUp(match[1]);

        Assert.Equal(match[2], Tile.owner);
        Assert.Equal(800, match[2].config.money);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(9)]
    [InlineData(10)]
    public void BotsThatAuctionEverythingStillFinishTheirMatch(int seed)
    {
        match = new MatchFixture(GameMode.FakeOnline4Player, GameDifficulty.Difficult, people: false, bots: true, seed: seed);
        auctions = match.Manager.auctionManager = match.Manager.Add(new AuctionManager());
        auctions.Initialize(match.Manager, match.Board, match.Manager.playerList, isOnline: false);
        // Puts all properties up for auction, so that the bots keep meeting auctions until at most
        // one of them is solvent.
        auctions.ApplyAuctionTileSelection(match.Board.GetPropertyTiles().Select(tile => tile.GetId()));

        match.Manager.StartTurn();
        match.PlayUntil(() => match.Manager.playerList.Count(seat => !seat.isBroke) < 2, atMost: 20000);

        Assert.Contains(match.Events, entry => entry.Type == logType.Auction);
        Assert.Empty(match.Errors);
    }

    [Fact]
    public void AServerThatDoesNotAnswerFreesThePlayer()
    {
        Begin(GameMode.Online4Player);

        Assert.True(auctions.TryRequestServerAuctionStart(match[0], Tile));
        // A second request is refused while the first is unanswered.
        Assert.False(auctions.TryRequestServerAuctionStart(match[0], Tile));
        Assert.True(auctions.ShouldFreezeTurnTimerFor(match[0]));
        // By now the wait for the start has been given up, and the turn clock is free to run
        // again.
        match.Play(8.1);
        Assert.False(auctions.IsAwaitingServerAuctionStart || auctions.ShouldFreezeTurnTimerFor(match[0]));

        Assert.True(auctions.TryStartAuction(match[1], Tile, serverMessage: true));
        match.Play(AuctionRules.CountdownSeconds + 0.1);
        // Online the end of the countdown does not hand over the tile: the auction stays open and
        // the clock frozen until a result comes or this second wait runs out.
        Assert.True(auctions.IsAwaitingAuctionResolved && auctions.ShouldFreezeTurnTimerFor(match[1]));
        match.Play(10.1);
        Assert.False(auctions.HasActiveAuction || auctions.IsAwaitingAuctionResolved || Tile.HasOwner);
    }

    [Fact]
    public void OnlineABidThatArrivesAfterTheCountdownKeepsTheAuctionGoing()
    {
        Begin(GameMode.Online4Player);
        auctions.TryStartAuction(match[1], Tile, serverMessage: true);
        for (var total = 20; total <= 40; total += 10)
        {
            // Each bid comes 0.3 seconds after the countdown has ended, while the client awaits
            // the result, and must reopen the bidding.
            match.Play(AuctionRules.CountdownSeconds + 0.3);
            auctions.ApplyAuctionBidFromServer(match[2], 10, playerTotal: total);
        }

        Assert.True(auctions.HasActiveAuction && !auctions.IsAwaitingAuctionResolved);
    }

    [Fact]
    public void OnlineTheOwnRaiseShowsAtOnceAndTheServersRankingHolds()
    {
        Begin(GameMode.Online4Player);
        auctions.TryStartAuction(match[1], Tile, serverMessage: true);

        auctions.HandleLocalBidRequested();
        auctions.HandleLocalBidRequested();
        // Two local raises have taken the shown bid from 10 to 30. This late confirmation carries
        // a total of only 10 and must not pull it back.
        auctions.ApplyAuctionBidFromServer(match[0], 10, playerTotal: 10);
        Assert.Equal(30, auctions.currentAuction!.CurrentBid);
        Assert.Equal(0, auctions.currentAuction.HighBidderPlayerIndex);

        // The result clears currentAuction, so the reference is kept to inspect the auction
        // afterwards.
        var auction = auctions.currentAuction;
        // Seat 0 leads on the screen, but the server ranks seat 2 first, and its order decides.
        auctions.ApplyAuctionResult(Street, match[2], 30, serverMessage: true, [new("seat2", 30, false), new("me", 20, true)]);
        Assert.Equal(match[2], Tile.owner);
        Assert.Equal(2, auction.HighBidderPlayerIndex);
        Assert.Equal(30, auction.CurrentBid);
        Assert.False(auctions.HasActiveAuction);
    }

    [Fact]
    public void TheClockOfWhoeverStartsAnAuctionStandsStill()
    {
        Begin(GameMode.FakeOnline4Player);
        // Two seconds of the turn remain when the auction starts, and at least 1.5 must remain
        // after it has run for most of its countdown.
        match.Play(MatchSettings.Shipped.TurnSeconds - 2);
        auctions.TryStartAuction(match[0], Tile, serverMessage: false);
        match.Play(AuctionRules.CountdownSeconds - 1);
        Assert.True(match[0].IsMyTurn && match[0].HasTurnTimeAtLeast(1.5f));
    }

    /// <summary>
    /// Seat 0 opens at 10. Seat 1 is an opponent and raises once to 20, then does not outbid
    /// itself; seat 2 is the partner of seat 0 and holds back, as does seat 0.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 20)]
    [InlineData(2, 0, 10)]
    [InlineData(0, 0, 10)]
    public void ABotRaisesOverOpponentsButNotOverItselfOrItsPartner(int bot, int leader, int bid)
    {
        Begin(GameMode.FakeOnline2Vs2Player);
        match[bot].config.isBot = match[bot].config.isServerBot = true;
        // A chance of 1 takes luck out of it, so a raise that does not come was withheld by rule.
        auctions.botBidChance = 1;
        auctions.TryStartAuction(match[0], Tile, serverMessage: false);
        match.Play(AuctionRules.CountdownSeconds - 0.1);
        Assert.Equal((leader, bid), (auctions.currentAuction!.HighBidderPlayerIndex, auctions.currentAuction.CurrentBid));
    }

    [Fact]
    public void ABotDoesNotAuctionWhatItCannotAfford()
    {
        Begin(GameMode.FakeOnline4Player);
        var bot = match[1];
        bot.config.isBot = true;
        bot.config.money = Tile.GetPrice() - 1;
        for (var landing = 0; landing < 40; landing++)
        {
            // The turn is handed back to the bot before each landing, since it may have moved on
            // during the last one.
            match.Manager.currentPlayer = bot;
            match.Land(bot, Tile);
            match.Play(1.2);
            Assert.False(auctions.HasActiveAuction);
        }
    }
}
