namespace Brelta.Client.Tests;

public sealed class BuildingPanelTests : PanelFixture
{
    TileColorSetPanel Open(string state = "")
    {
        Begin(GameMode.OfflineBot);
        foreach (var street in Match.Board.GetTilesByColor(TileColor.Brown))
            Own(street.GetId());
        if (state == "listed")
            Me.OfferToSellTile(1, 60);
        if (state == "in loan")
            Match.Board.UpdateTileLoan(2, isInLoan: true, animate: false);
        if (state == "poor")
            Me.config.money = 23;
        Match.Board.ShowColorSetPanel(TileColor.Brown, Me);
        Match.Play(0.5);
        return Panel<TileColorSetPanel>();
    }

    [Theory]
    [InlineData("", null)]
    [InlineData("listed", "game.cancel_sale")]
    [InlineData("in loan", "game.one_this_color_s_properties")]
    [InlineData("poor", "game.don_t_have_enough_money")]
    public void AHouseIsBuiltOrThePlayerLearnsWhyNot(string state, string? reason)
    {
        var panel = Open(state);
        Match.Press(panel.buildButton);
        Assert.Equal((reason is null ? 1 : 0, reason is not null), (Match.Board.GetTileById(1)!.GetHouseCount(), panel.IsOpen));
        if (reason is not null)
            AssertRefused(reason);
    }

    [Fact]
    public void WhileTheServerIsAskedThePanelStaysUntilAnAnswerOrTheEndOfTheTurn()
    {
        var panel = Open();
        var requests = 0;
        void Ask() => requests++;
        void Show() => panel.Show(TileColor.Brown, Match.Board.GetTilesByColor(TileColor.Brown), Me, Ask, Ask, Ask, canBuildHouse: true, canBuildHotel: false, canSell: false);

        Show();
        Match.Press(panel.buildButton);
        panel.buildButton.Pressed!();
        Match.Press(panel.closeButton!);
        Assert.Equal((1, true, false), (requests, panel.IsOpen, panel.buildButton.Interactable));
        panel.OnServerDevelopmentResult(success: false);
        Assert.True(panel.buildButton.Interactable);

        Match.Press(panel.buildButton);
        Me.EndMyTurn();
        Assert.Equal((2, false), (requests, panel.IsOpen));
    }
}
