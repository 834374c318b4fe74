namespace Brelta.Rules;

/// <summary>The sums and orders of an auction, the same on the device and on the server.</summary>
public static class AuctionRules
{
    /// <summary>The opening bid, and every raise.</summary>
    public const int BidStep = 10;

    public const float CountdownSeconds = 5;

    /// <summary>How many tiles of a match can be put up for auction.</summary>
    public const int MinTiles = 1, MaxTiles = 2;

    /// <summary>How likely a bot raises, or gives up, each time it has thought about it. Else it waits on.</summary>
    public const float BotBidChance = 0.6f;
    public const float BotGiveUpChance = 0.15f;

    public const float MinBotDecisionSeconds = 1.5f;
    public const float MaxBotDecisionSeconds = 3.5f;

    /// <summary>The one who would win now, or null when all have withdrawn.</summary>
    public static T? Leader<T>(IEnumerable<T> bids) where T : AuctionBid =>
        Ranked(bids).FirstOrDefault(bid => !bid.GaveUp);

    /// <summary>The bids in order: those still bidding first, the highest on top.</summary>
    public static IEnumerable<T> Ranked<T>(IEnumerable<T> bids) where T : AuctionBid =>
        bids.OrderBy(bid => bid.GaveUp).ThenByDescending(bid => bid.Bid).ThenByDescending(bid => bid.LastRaiseOrder);

    /// <summary>The total that a seat offers by raising now.</summary>
    public static int NextTotal(IEnumerable<AuctionBid> bids, int step = BidStep) => Math.Max(0, Leader(bids)?.Bid ?? 0) + step;
}
