namespace Brelta.Client;

/// <summary>A seat in the running auction, and its bid.</summary>
public sealed class AuctionParticipant(Player player) : AuctionBid
{
    public Player Player => player;

    /// <summary>What it had bid before a raise that is shown ahead of the server's answer; null when none is.</summary>
    public int? BidBeforeAnswer { get; set; }
}
