/*
 * Checks the ranking of bids: of two equal ones the later leads, and whoever gave up comes last,
 * even with 90. The next total of 40 therefore builds on 30.
 */
namespace Brelta.Rules.Tests;

public sealed class AuctionRulesTests
{
    [Fact]
    public void TheLaterOfTwoEqualBidsLeadsAndTheOnesWhoGaveUpComeLast()
    {
        AuctionBid early = new() { Bid = 30, LastRaiseOrder = 1 }, late = new() { Bid = 30, LastRaiseOrder = 2 };
        AuctionBid gone = new() { Bid = 90, LastRaiseOrder = 3, GaveUp = true };
        AuctionBid[] bids = [early, gone, late];

        Assert.Equal([late, early, gone], AuctionRules.Ranked(bids));
        Assert.Equal(40, AuctionRules.NextTotal(bids));
        Assert.Null(AuctionRules.Leader([gone]));
    }
}
