namespace Brelta.Rules;

/// <summary>How one seat stands in an auction.</summary>
public class AuctionBid
{
    /// <summary>The seat's total, owed only if it wins.</summary>
    public int Bid { get; set; }

    public bool GaveUp { get; set; }

    /// <summary>Grows with every raise of the auction: of two equal bids the later one leads.</summary>
    public int LastRaiseOrder { get; set; }
}
