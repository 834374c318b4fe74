namespace Brelta.Server;

// The seat on turn offers a tile to everybody instead of buying it.
public sealed partial class LiveMatch
{
    public MatchAuction? Auction { get; private set; }

    void StartAuction()
    {
        var seat = Turn.Seat;
        var tile = Move.To;
        Require(tile.IsAuctionTile, MatchErrors.NotAllowed);
        // Whoever lacks the first bid lacks the price, too, and has nothing left to decide.
        if (!CanSpend(seat, AuctionRules.BidStep))
            EndTurn();
        RequireMoney(seat, AuctionRules.BidStep);
        var auction = Auction = new MatchAuction(tile, Seats);
        auction.Raise(seat);
        SendAll(OpCodes.AuctionStarted, StepOf(seat, auction));
        RestartCountdown();
        foreach (var bidder in auction.Bidders)
            ThinkLater(auction, bidder);
    }

    /// <summary>A start or a withdrawal.</summary>
    static FlatKeys StepOf(MatchSeat seat, MatchAuction auction) => FlatKeys.About(seat).With("tileId", auction.Tile.id);

    /// <summary>As it was when it led.</summary>
    static FlatKeys BidOf(MatchAuction.Bidder bidder, MatchAuction auction) => StepOf(bidder.Seat, auction)
        .With("bid", AuctionRules.BidStep).With("playerTotal", bidder.Bid).With("currentBid", bidder.Bid).With("highBidderUserId", bidder.Seat.UserId);

    void RestartCountdown() => Schedule(MatchPhase.Auction, In(AuctionRules.CountdownSeconds + Pace.Lag), EndAuction);

    MatchAuction AuctionWith(MatchSeat seat) => Auction is { } auction && !auction.Bidders[seat.Index].GaveUp ? auction : throw new Refusal(MatchErrors.NotYourTurn);

    /// <param name="said">The total that the button named. On a slow line one raise may have come before it, but no more.</param>
    void Bid(MatchSeat seat, int? said = null)
    {
        var auction = AuctionWith(seat);
        Require(said is null || auction.NextTotal <= said + AuctionRules.BidStep, MatchErrors.NotYourTurn);
        Require(seat.Wallet.Money >= auction.NextTotal, MatchErrors.InsufficientFunds);
        auction.Raise(seat);
        SendAll(OpCodes.AuctionBid, BidOf(auction.Leader, auction));
        RestartCountdown();
    }

    void Withdraw(MatchSeat seat)
    {
        var auction = AuctionWith(seat);
        // Else a friend could get the tile for the bid below.
        Require(auction.Leader.Seat != seat, MatchErrors.NotAllowed);
        auction.Bidders[seat.Index].GaveUp = true;
        SendAll(OpCodes.AuctionGiveUp, StepOf(seat, auction));
        if (auction.IsDecided)
            EndAuction();
    }

    void ThinkLater(MatchAuction auction, MatchAuction.Bidder bidder)
    {
        if (bidder.GaveUp || !bidder.Seat.IsPlayedByServer)
            return;
        var seconds = double.Lerp(AuctionRules.MinBotDecisionSeconds, AuctionRules.MaxBotDecisionSeconds, random.NextDouble());
        agenda.Add(In(seconds), () =>
        {
            if (Auction != auction || bidder.GaveUp || !bidder.Seat.IsPlayedByServer)
                return;
            // Whoever raises over a partner bids against the own purse.
            if (!bidder.Seat.IsPartnerOf(auction.Leader.Seat))
                Think(auction, bidder.Seat);
            ThinkLater(auction, bidder);
        });
    }

    void Think(MatchAuction auction, MatchSeat seat)
    {
        var mood = random.NextDouble();
        if (seat.Wallet.Money < auction.NextTotal || (mood > AuctionRules.BotBidChance && mood <= AuctionRules.BotBidChance + AuctionRules.BotGiveUpChance))
            Withdraw(seat);
        else if (mood <= AuctionRules.BotBidChance)
            Bid(seat);
    }

    void EndAuction()
    {
        var auction = Auction!;
        var winner = auction.Leader.Seat;
        var tile = auction.Tile;
        var price = auction.Leader.Bid;
        Auction = null;
        winner.Wallet.Money -= price;
        tile.GiveTo(winner);
        var participants = string.Join(',', AuctionRules.Ranked(auction.Bidders).Select(bidder => $"{bidder.Seat.UserId}:{bidder.Bid}:{(bidder.GaveUp ? 1 : 0)}"));
        SendAll(OpCodes.AuctionResolved, FlatKeys.About(winner).With("tileId", tile.id).With("bid", price).With("participants", participants).With(WalletsOf(winner)));
        Show(Pace.SoldStamp);
        EndTurn();
        host.Tell(new TileBought(this, winner, tile, price, TileBought.Way.Auction));
    }
}
