namespace Brelta.Server;

/// <summary>The bids for one tile. Nobody pays before the end.</summary>
public sealed class MatchAuction(MatchTile tile, IEnumerable<MatchSeat> seats)
{
    int raises;

    public sealed class Bidder(MatchSeat seat) : AuctionBid
    {
        public MatchSeat Seat => seat;
    }

    public MatchTile Tile => tile;

    /// <summary>In the order of the seats.</summary>
    public IReadOnlyList<Bidder> Bidders { get; } = [.. seats.Select(seat => new Bidder(seat) { GaveUp = seat.IsBroke })];

    /// <summary>Those who have come back during it. None can start the countdown anew twice.</summary>
    public HashSet<MatchSeat> WaitedFor { get; } = [];

    /// <summary>There always is one, since whoever leads can't withdraw.</summary>
    public Bidder Leader => AuctionRules.Leader(Bidders)!;

    public int NextTotal => AuctionRules.NextTotal(Bidders);

    /// <summary>Partners don't bid on against each other.</summary>
    public bool IsDecided => Bidders.All(bidder => bidder.GaveUp || bidder.Seat.IsPartnerOf(Leader.Seat));

    public void Raise(MatchSeat seat) => (Bidders[seat.Index].Bid, Bidders[seat.Index].LastRaiseOrder) = (NextTotal, ++raises);

    /// <summary>What a wallet will have to pay, unless somebody bids more.</summary>
    public int PromisedBy(MatchSeat seat) => seat.IsPartnerOf(Leader.Seat) ? Leader.Bid : 0;
}
