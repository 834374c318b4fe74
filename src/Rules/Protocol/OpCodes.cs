namespace Brelta.Rules;

/// <summary>The kinds of messages in a match that the server runs.</summary>
public static partial class OpCodes
{
    public const long SendSicker = 17;
    public const long SendThrowingItem = 18;
    public const long SendChatMessage = 27;
    public const long SetTalking = 28;
    public const long AuctionStarted = 32;
    public const long AuctionBid = 33;
    public const long AuctionGiveUp = 34;
    public const long MatchLogAdd = 2106;
}
