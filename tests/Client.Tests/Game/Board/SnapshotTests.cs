/*
 * Takes a board through its saved form and back: GetTileData writes one text entry per tile,
 * BoardSnapshot.Read turns the entries into a snapshot, and a second board is compared with it or
 * brought in line with it. The other tests cover what a snapshot does not mention and which
 * updates a board refuses, such as loans that were not ended and houses of a partner who is broke.
 */
namespace Brelta.Client.Tests.Game;

public sealed class SnapshotTests
{
    /// <summary>Two houses, a hotel, a loan, an offer, a sale by the bank, a discount, an auction tile and a visited one.</summary>
    static Dictionary<string, string> SaveABoardInTheMiddleOfAMatch()
    {
        using var match = new MatchFixture(GameMode.FakeOnline4Player);
        foreach (var id in new[] { 1, 2, 9 })
            match.Board.GetTileById(id)!.BuyTile(match[2]);
        match.Board.GetTileById(11)!.BuyTile(match[3]);
        match.Board.UpdateDevelopment(1, 2, false);
        match.Board.UpdateDevelopment(2, 0, true);
        match.Board.UpdateTileLoan(9, isInLoan: true, animate: false);
        match.Board.GetTileById(11)!.currentConfig.offerPrice = 222;
        match.Board.ConvertTileToBankOffer(match.Board.GetTileById(13));
        match.Board.UpdateTileDiscount(16, true);
        match.Board.UpdateForAuction(17, true);
        match.Board.GetTileById(1)!.SetIranTourismTileEnteredThisGame(true);
        // The entries are built before the fixture is disposed, so the caller gets plain text that
        // does not need the match.
        return match.Board.GetTileData();
    }

    [Fact]
    public void ABoardComesBackAsItWasSaved()
    {
        var saved = SaveABoardInTheMiddleOfAMatch();
        // The entry starts with the owner, the houses and the hotel: seat 2, 0 houses, 1 hotel.
        // For tile 13 below, -2 stands where the owner's seat would, and the tile's value is in
        // the fifth place.
        Assert.Equal("2:0:1:0:0:0:0", saved["tile2*False"]);
        Assert.Equal($"-2:0:0:0:{BoardData.For(GameDifficulty.Simple).Tiles[13].Value}:0:0", saved["tile13*False"]);

        using var match = new MatchFixture(GameMode.FakeOnline4Player);
        // Seats are mapped to themselves; any other mapping would give the tiles to other seats
        // and the second save could not equal the first.
        var snapshot = BoardSnapshot.Read(saved, toLocalSeat: seat => seat);
        // Compared before anything is applied, to prove that the fresh board differs in exactly
        // the tiles touched above. Sorting makes the order in which they are found irrelevant.
        Assert.Equal([1, 2, 9, 11, 13, 16, 17], match.Board.CollectDifferingTileIds(snapshot).Order());

        match.Manager.ReconnectForBoard(snapshot, fullResync: true);

        Assert.Equal(saved, match.Board.GetTileData());
        Assert.False(match.Board.ServerBoardSnapshotDiffers(snapshot, compareFullAuctionSet: true));
    }

    [Fact]
    public void WhatAPartUpdateLeavesOutIsNoDifference()
    {
        using var match = new MatchFixture(GameMode.FakeOnline4Player);
        match.Board.GetTileById(1)!.BuyTile(match[0]);
        match.Board.GetTileById(1)!.SetLoanState(true, animateVisual: false);

        // Tile 1's entry names its holder, seat 0, and says nothing of a loan. As the snapshot is
        // partial, the loan on the board is then no difference.
        var snapshot = BoardSnapshot.Read(new Dictionary<string, string> { ["tile1"] = "0:0", ["tile2*True"] = "-1" }, seat => seat, isPartial: true);

        Assert.Equal([2], match.Board.CollectDifferingTileIds(snapshot));
        Assert.Equal([2], snapshot.disownedTileIds);
        // The short entries carry no development, and it stays empty instead of being read as zero
        // houses.
        Assert.Empty(snapshot.devData!);
    }

    [Fact]
    public void ALoanOutlivesAResetUntilTheServerEndsIt()
    {
        using var match = new MatchFixture(GameMode.FakeOnline4Player);
        match.Board.UpdateTileLoan(5, isInLoan: true, animate: false);
        match.Board.UpdateTileLoan(9, isInLoan: true, animate: false);
        // Only tile 9 is mentioned, and with false. An explicit false ends a loan; tile 5 is
        // missing and must keep its own, even through ResetTiles.
        var loans = new Dictionary<int, bool> { [9] = false };

        match.Board.ResetTiles();
        // Comes before the reconcile, which works on the same dictionary.
        match.Board.MergeAuthoritativeLoansIntoSnapshot(loans);
        match.Board.ReconcileTileLoansFromSnapshot(loans);
        match.Board.ForceRefreshAllLoanStickers();

        Assert.Equal([5], match.Board.CaptureTilesInLoan().Keys);
    }

    [Theory]
    [InlineData(GameMode.FakeOnline4Player, 0)]
    [InlineData(GameMode.FakeOnline2Vs2Player, 2)]
    public void OnlyAPartnerKeepsTheHousesOfABrokeSeat(GameMode mode, int housesLeft)
    {
        using var match = new MatchFixture(mode);
        match.Board.GetTileById(1)!.BuyTile(match[0]);
        match.Board.UpdateDevelopment(1, 2, false);
        match[0].isBroke = true;

        // The same update to zero houses is applied where everyone plays alone and ignored in the
        // team mode, where the partner is still in the match.
        match.Board.UpdateDevelopment(1, 0, false);

        Assert.Equal(housesLeft, match.Board.GetTileById(1)!.GetHouseCount());
    }
}
