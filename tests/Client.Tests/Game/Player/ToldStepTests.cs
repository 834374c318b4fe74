namespace Brelta.Client.Tests;

/// <summary>In a match that no server decides, a step that a message tells follows the rules of the device.</summary>
public sealed class ToldStepTests
{
    [Fact]
    public void ToldStepsMoveMoneyAndTilesButEndNoTurn()
    {
        using var match = new MatchFixture(GameMode.OfflineBot);
        var seat = match.Manager.currentPlayer = match[1];
        var before = seat.config.money;

        seat.BuyTile(1, serverMessage: true);
        seat.BuyTile(1, serverMessage: true);
        seat.BuyTile(2, serverMessage: true);
        seat.ApplyBuildHouseOnTile(1, serverMessage: true);
        seat.OfferToSellTile(2, 70, serverMessage: true);
        match[2].TradeTile(2, 70, serverMessage: true);

        var built = match.Board.GetTileById(1)!;
        Assert.Equal((1, match[2]), (built.GetHouseCount(), match.Board.GetTileById(2)!.owner));
        Assert.Equal(before - 2 * built.GetPrice() - built.GetHousePrice() + 70, seat.config.money);
        Assert.True(seat.IsMyTurn);
        Assert.False(match.Me.TrySetState(OpCodes.SendChatMessage, "{}"));
    }

    [Fact]
    public void ANewMatchForgetsTheRerollPriceOfTheLast()
    {
        using var match = new MatchFixture(GameMode.Online4Player);
        Preferences.Current.Set("RerollPrice", 8);

        match.Me.Initialize(match.Board, 0, match.Me.config);
        match.Me.Initialize(match.Board, 0, match.Me.config, isRejoin: true);

        Assert.Equal(2, match.Me.rerollPrice);
    }
}
