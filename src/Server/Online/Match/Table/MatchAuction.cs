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

    /// <summary>There always is one, since the auction ends when only one is left.</summary>
    public Bidder Leader => AuctionRules.Leader(Bidders)!;

    public int NextTotal => AuctionRules.NextTotal(Bidders);

    public bool IsDecided => Bidders.Count(bidder => !bidder.GaveUp) < 2;

    public void Raise(MatchSeat seat) => (Bidders[seat.Index].Bid, Bidders[seat.Index].LastRaiseOrder) = (NextTotal, ++raises);

    /// <summary>What a wallet may yet have to pay: any bid can win, if those above it are withdrawn.</summary>
    public int PromisedBy(MatchSeat seat) => Bidders.Max(bidder => !bidder.GaveUp && seat.IsPartnerOf(bidder.Seat) ? bidder.Bid : 0);
}
