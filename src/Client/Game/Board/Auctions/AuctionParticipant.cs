namespace Brelta.Client;

/// <summary>A seat in the running auction, and its bid.</summary>
public sealed class AuctionParticipant(Player player) : AuctionBid
{
    public Player Player => player;
}
