/*
 * Checks when tiles of one colour count as a complete set, what rent follows from that, and how a
 * board without tiles answers. Each test builds its own MatchFixture, hands out tiles directly
 * with BuyTile instead of playing turns, and then reads the result from the tile and from the
 * board.
 */
namespace Brelta.Client.Tests.Game;

public sealed class GroupTests
{
    [Theory]
    [InlineData(GameMode.FakeOnline4Player, false)]
    [InlineData(GameMode.FakeOnline2Vs2Player, true)]
    public void AGroupIsCompleteWhenOneTeamOwnsIt(GameMode mode, bool arePartners)
    {
        using var match = new MatchFixture(mode);
        var streets = match.Board.GetTilesByColor(TileColor.Brown);

        // Seats 0 and 2 are partners in the two-against-two mode and rivals in the other, so the
        // same two purchases complete the group in one row and split it in the other.
        streets[0].BuyTile(match[0]);
        streets[1].BuyTile(match[2]);

        Assert.All(streets, street => Assert.Equal(arePartners, street.IsInCompleteSet));
        Assert.Equal(arePartners ? streets[0].currentConfig.setRent : streets[0].currentConfig.consRent, streets[0].GetRent());
        // Seat 2 holds only one of the two streets; the first value is true for it just because
        // its partner holds the other.
        Assert.Equal((arePartners, false, false), match.Board.BuildActionState(TileColor.Brown, match[2]));
    }

    [Fact]
    public void ATileInTheHandsOfTheBankBreaksItsGroup()
    {
        using var match = new MatchFixture(GameMode.FakeOnline4Player);
        var streets = match.Board.GetTilesByColor(TileColor.Pink);
        foreach (var street in streets)
            street.BuyTile(match[0]);
        Assert.True(streets[0].IsInCompleteSet);

        streets[1].ReleasePlayerOwnershipForBankConversion(clearIranTourismEnteredMatchState: false);
        match.Board.ConvertTileToBankOffer(streets[1]);

        // One tile with the bank is enough: the two sides of the check cover the tile that left
        // and those seat 0 still holds.
        Assert.All(streets, street => Assert.False(street.IsInCompleteSet));
        Assert.False(match.Board.IsColorFullyOwned(TileColor.Pink, match[0]));
        // For its former holder a tile of the bank counts as an opponent's.
        Assert.True(streets[1].IsTileOwnedByOpponentOf(match[0]));
    }

    [Fact]
    public void AUtilityChargesTheDieAndTwiceWithBothAndTwiceAgainLateInTheMatch()
    {
        using var match = new MatchFixture(GameMode.FakeOnline2Vs2Player, GameDifficulty.Difficult);
        var utilities = match.Board.GetPropertyTiles().Where(tile => tile.GetTileType() == TileType.PublicService).ToList();
        utilities[0].BuyTile(match[0]);
        // Without a pending roll GetRent is 0, while an explicit roll of 6 costs 6 * 10 = 60.
        Assert.Equal(0, utilities[0].GetRent());
        Assert.Equal(60, utilities[0].GetPublicServiceRentForDiceRoll(6));
        Assert.Equal(0, utilities[1].GetPublicServiceRentForDiceRoll(6));

        utilities[0].SetPendingUtilityDiceRoll(4);
        Assert.Equal(40, utilities[0].GetRent());
        // The factors stack: 4 * 10 = 40, doubled to 80 once the partner holds the other utility,
        // doubled again to 160 by bankRentDoubled. A loan then takes the rent to 0.
        utilities[1].BuyTile(match[2]);
        Assert.Equal(80, utilities[0].GetRent());
        match.Manager.bankRentDoubled = true;
        Assert.Equal(160, utilities[0].GetRent());
        utilities[0].SetLoanState(true, animateVisual: false);
        Assert.Equal(0, utilities[0].GetRent());
    }

    [Fact]
    public void ABoardWithoutTilesDoesNothing()
    {
        using var match = new MatchFixture(GameMode.OfflineBot);
        match.Board.simpleBoardPrefab = null;
        match.Board.SpawnBoard(GameDifficulty.Simple);

        match.Board.MovePawn(match[0].pawn, 5);
        match.Board.SetPawn(match[0].pawn, 3);
        match.Board.GoToJail(match[0], match[0].pawn);
        match.Play(2);

        // With no tiles to look at, the answers are an empty list, zero steps and the id -1, and
        // the two seconds played before must have logged no error.
        Assert.Empty(match.Board.GetNextSixTiles(new Tile(new TileData())));
        Assert.Equal(0, match.Board.CountStepsToTile(match[0].pawn, 2));
        Assert.Equal(-1, match.Board.GetDestinationTileIdForMove(match[0].pawn, 2));
        Assert.Empty(match.Errors);
    }
}
