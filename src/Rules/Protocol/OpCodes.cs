namespace Brelta.Rules;

/// <summary>The kinds of messages in a match that the server runs.</summary>
public static partial class OpCodes
{
    public const long AuctionStarted = 32;
    public const long AuctionBid = 33;
    public const long AuctionGiveUp = 34;
}
