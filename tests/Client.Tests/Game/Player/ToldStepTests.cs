/*
 * Calls a seat's steps with serverMessage set, as a message would, and checks the money, owners
 * and houses that result on the device. Steps that are told again, or told beyond the limit of a
 * tile, must neither cost nor build anything more. Further tests cover the undoing of told
 * buildings, the reroll price when a match is initialised, and payments repeated under one key.
 */
namespace Brelta.Client.Tests.Game;

/// <summary>In a match that no server decides, a step that a message tells follows the rules of the device.</summary>
public sealed class ToldStepTests
{
    [Fact]
    public void ToldStepsMoveMoneyAndTilesButEndNoTurn()
    {
        using var match = new MatchFixture(GameMode.OfflineBot);
        // Seat 1 is made current first, so IsMyTurn at the end can show that none of the steps
        // ended its turn.
        var seat = match.Manager.currentPlayer = match[1];
        var before = seat.config.money;

        seat.BuyTile(1, serverMessage: true);
        // The repeat has to be free: the sum below counts the price of tile 1 once.
        seat.BuyTile(1, serverMessage: true);
        seat.BuyTile(2, serverMessage: true);
        seat.ApplyBuildHouseOnTile(1, serverMessage: true);
        seat.OfferToSellTile(2, 70, serverMessage: true);
        match[2].TradeTile(2, 70, serverMessage: true);

        var built = match.Board.GetTileById(1)!;
        var sold = match.Board.GetTileById(2)!;
        Assert.Equal(1, built.GetHouseCount());
        Assert.Equal(match[2], sold.owner);
        // Seat 1 has paid for two tiles and one house, and got 70 back for tile 2.
        Assert.Equal(before - built.GetPrice() - sold.GetPrice() - built.GetHousePrice() + 70, seat.config.money);
        Assert.True(seat.IsMyTurn);
        Assert.False(match.Me.TrySetState(OpCodes.SendChatMessage, "{}"));
    }

    [Fact]
    public void ANewMatchForgetsTheRerollPriceOfTheLast()
    {
        using var match = new MatchFixture(GameMode.Online4Player);
        // The price is left in the preferences as if by an earlier match. The first Initialize
        // must drop it from there too, or the rejoin after it could bring the 8 back.
        Preferences.Current.Set("RerollPrice", 8);

        match.Me.Initialize(match.Board, 0, match.Me.config);
        match.Me.Initialize(match.Board, 0, match.Me.config, isRejoin: true);

        Assert.Equal(2, match.Me.rerollPrice);
    }

    [Fact]
    public void AToldHouseStandsWithoutAskingTheRulesButNeverAboveTheLast()
    {
        using var match = new MatchFixture(GameMode.OfflineBot);
        var seat = match[1];
        var tile = match.Board.GetTileById(1)!;
        // This gives the tile to the seat without touching its money, so the sums below start from
        // firstMoney.
        tile.BuyTile(seat);

        // Three houses are told and two stand; the third costs nothing.
        for (var told = 0; told < 3; told++)
            seat.ApplyBuildHouseOnTile(1, serverMessage: true);
        Assert.Equal(2, tile.GetHouseCount());
        Assert.Equal(seat.firstMoney - 2 * tile.GetHousePrice(), seat.config.money);

        // The house told after the hotel changes nothing. Undoing the hotel leaves two houses,
        // undoing a house leaves one, and the money comes back each time, so one house stays paid.
        seat.ApplyBuildHotelOnTile(1, serverMessage: true);
        seat.ApplyBuildHouseOnTile(1, serverMessage: true);
        seat.RollbackLocalBuildHotel(tile);
        seat.RollbackLocalBuildHouse(tile);
        Assert.Equal(1, tile.GetHouseCount());
        Assert.False(tile.HasHotel);
        Assert.Equal(seat.firstMoney - tile.GetHousePrice(), seat.config.money);
    }

    /// <summary>
    /// Of 300 owed, a seat with 120 logs the 120 it paid; a seat with nothing logs the whole 300.
    /// </summary>
    [Theory]
    [InlineData(120, 120)]
    [InlineData(0, 300)]
    public void APaymentTakesWhatIsThereAndIsKnownByItsWholeAmount(int money, int logged)
    {
        using var match = new MatchFixture(GameMode.OfflineBot);
        match.Me.config.money = money;

        match.Me.EconomySpend(300, logType.Tax, new() { DedupeKey = "tax:1" });
        // The same key again must add no second event, and the amount consumed stays 300, not 600.
        match.Me.EconomySpend(300, logType.Tax, new() { DedupeKey = "tax:1" });

        Assert.Equal(0, match.Me.config.money);
        Assert.Equal(logged, Assert.Single(match.Events).Value);
        Assert.Equal(300, match.Me.EconomyGetConsumedAmount("tax:1"));
    }
}
