/*
 * Feeds snapshots, written as short texts, into a match and checks who holds the tiles, what is in
 * the purse and which flags stand afterwards. Read turns the text into a snapshot, and BuyAhead
 * prepares a purchase that is still waiting for its answer. Three ways of applying a snapshot are
 * told apart: the full or partial resync, the live change of owners, and the one that only brings
 * houses and loans.
 */
namespace Brelta.Client.Tests.Game;

/// <summary>The board is brought to the server's word in the middle of a match.</summary>
public sealed class BoardSyncTests
{
    const int Price = 60;

    /// <summary>
    /// Entries are parted by spaces. In "tile1=3:2:0:0:0:1" seat 3 is the owner, there are 2
    /// houses, and the last 1 is a loan; an owner of -1 is nobody and -2 the bank. Seat numbers are
    /// taken as they stand.
    /// </summary>
    static BoardSnapshot Read(string state, bool isPartial = true) =>
        BoardSnapshot.Read(state.Split(' ').Select(entry => entry.Split('=')).ToDictionary(entry => entry[0], entry => entry[1]), seat => seat, isPartial);

    /// <summary>The person here has just bought tile 1, and the server has not answered.</summary>
    static MatchFixture BuyAhead()
    {
        var match = new MatchFixture(GameMode.Online4Player);
        // The money is gone before the purchase is marked as pending, so taking it back has to
        // return the price. The caller disposes the match.
        match.Me.SpendMoney(Price, playFx: false);
        match.Board.GetTileById(1)!.BuyTile(match.Me);
        match.Me.MarkPredictedBuyPending(1, Price);
        return match;
    }

    [Theory]
    [InlineData("tile1=0:0", 0, false)]
    [InlineData("tile1=-1:0", -1, true)]
    [InlineData("tile1=2:0", 2, true)]
    [InlineData("tile2=3:0", -1, true)]
    public void APurchaseThatTheServerDoesNotKnowIsTakenBackWithItsMoneyOnce(string state, int owner, bool isRefunded)
    {
        using var match = BuyAhead();
        var wallet = match.Me.config.money;
        // The same snapshot comes twice. A second refund would show as 120 above the wallet
        // instead of 60.
        for (var i = 0; i < 2; i++)
            match.Manager.ReconnectForBoard(Read(state), fullResync: false, applyOwnershipFromPartialSync: true);
        Assert.Equal(owner, match.Board.GetTileById(1)!.GetOwnerIndex());
        Assert.Equal(wallet + (isRefunded ? Price : 0), match.Me.config.money);
        Assert.False(match.Me.HasPendingPredictedBuy());
    }

    [Fact]
    public void WhileTheServerTellsOfPurchasesLiveAnUnansweredOneIsLeftAlone()
    {
        using var match = BuyAhead();
        // Tile 1 is pending, so the -1 is passed over. Tile 2 gets its owner but not its two
        // houses, and tile 4 goes to the bank with 90 as its fifth value, which puts it up for
        // sale.
        match.Manager.ApplyLiveOwnershipDeltaFromSnapshot(Read("tile1=-1:2 tile2=3:2 tile4=-2:0:0:0:90"));
        Assert.True(match.Me.HasPendingPredictedBuy(1));
        Assert.Equal([0, 3, -1], new[] { 1, 2, 4 }.Select(id => match.Board.GetTileById(id)!.GetOwnerIndex()));
        Assert.True(match.Board.GetTileById(4)!.IsBankOwnedForSale);
        Assert.False(match.Board.GetTileById(2)!.HasAnyDevelopment);

        match.Manager.ApplyLiveOwnershipDeltaFromSnapshot(Read("tile1=0:0"));
        // Only houses and loan are taken from this one; the owner 3 in it is ignored and seat 0
        // keeps the tile.
        match.Manager.ReconnectForBoardTileFlagsOnly(Read("tile1=3:2:0:0:0:1"));
        var tile = match.Board.GetTileById(1)!;
        Assert.Equal(0, tile.GetOwnerIndex());
        Assert.Equal(2, tile.GetHouseCount());
        Assert.True(tile.IsInLoan);
    }

    [Theory]
    [InlineData(GameMode.Online4Player, -1)]
    [InlineData(GameMode.Online2Vs2, 3)]
    public void ATileThatBelongsToNobodyIsFreedExceptWhereAPartnerPlaysOn(GameMode mode, int owner)
    {
        using var match = new MatchFixture(mode);
        // Seat 3 isn't broke in either mode, so the mode alone decides whether the tile is freed.
        match.Board.GetTileById(1)!.BuyTile(match[3]);
        match.Manager.ReconnectForBoard(Read("tile1=-1:0"), fullResync: false, applyOwnershipFromPartialSync: true);
        Assert.Equal(owner, match.Board.GetTileById(1)!.GetOwnerIndex());
    }

    [Fact]
    public void LoansAndOffersOfTheBankOutliveASnapshotThatLeavesThemOut()
    {
        using var match = new MatchFixture(GameMode.FakeOnline4Player);
        match.Board.ConvertTileToBankOffer(match.Board.GetTileById(1));
        match.Board.ConvertTileToBankOffer(match.Board.GetTileById(2));
        match.Board.GetTileById(6)!.BuyTile(match[1]);
        match.Board.UpdateTileLoan(6, isInLoan: true, animate: false);

        // Tile 1 is missing and tile 6 comes without a loan value, so both keep what they had.
        // Tile 2 names an owner, which ends the bank's offer, and the fifth value 0 makes tile 4
        // one for rent.
        match.Manager.ReconnectForBoard(Read("tile2=3:0 tile6=1:0 tile4=-2:0:0:0:0", isPartial: false), fullResync: true);

        Assert.Equal([true, false, false], new[] { 1, 2, 4 }.Select(id => match.Board.GetTileById(id)!.IsBankOwnedForSale));
        Assert.True(match.Board.GetTileById(4)!.IsBankOwnedForRent);
        Assert.True(match.Board.GetTileById(6)!.IsInLoan);
        Assert.Equal(3, match.Board.GetTileById(2)!.GetOwnerIndex());
    }
}
