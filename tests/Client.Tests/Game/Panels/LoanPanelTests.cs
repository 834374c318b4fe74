namespace Brelta.Client.Tests;

public sealed class LoanPanelTests : PanelFixture
{
    const int Brown = 1;

    TileLoanPanel Show()
    {
        var panel = Panel<TileLoanPanel>();
        panel.ShowForTile(Match.Board.GetTileById(Brown)!);
        Match.Play(0.5);
        return panel;
    }

    [Fact]
    public void ALoanIsTakenAndPaidBack()
    {
        Begin(GameMode.OfflineBot);
        var tile = Own(Brown);
        Match.Press(Show().putInLoanButton);
        Match.Play(1);
        Assert.Equal((true, 800 + tile.currentConfig.value / 2), (tile.IsInLoan, Me.config.money));
        Me.config.money = tile.currentConfig.value / 2 + 10;
        var panel = Show();
        Match.Press(panel.payLoanButton);
        Assert.Equal((false, 0, false), (tile.IsInLoan, Me.config.money, panel.IsOpen));
    }

    [Theory]
    [InlineData("neighbour listed, built", "game.cancel_sale")]
    [InlineData("built", "game.need_sell_this_property_s")]
    [InlineData("neighbour in loan", "game.can_only_have_one_mortgaged")]
    [InlineData("in loan, poor", "game.don_t_have_enough_money_3")]
    public void TheBankSaysWhyNot(string state, string reason)
    {
        Begin(GameMode.OfflineBot);
        var (tile, neighbour) = (Own(Brown), Own(Brown + 1));
        if (state.Contains("listed"))
            Me.OfferToSellTile(neighbour.GetId(), 60);
        if (state.Contains("built"))
            tile.SyncDevelopment(1, hasHotel: false);
        if (state.Contains("in loan"))
            (state.StartsWith("neighbour") ? neighbour : tile).SetLoanState(true, animateVisual: false);
        if (state.Contains("poor"))
            Me.config.money = 39;
        var panel = Show();
        Match.Press(tile.IsInLoan ? panel.payLoanButton : panel.putInLoanButton);
        AssertRefused(reason);
        Assert.True(panel.IsOpen);
    }

    [Fact]
    public void WithoutAnAnswerThePanelWaitsButNotForEver()
    {
        Begin(GameMode.OfflineBot);
        var tile = Own(Brown);
        // As if the bank had still to agree.
        LogManager.Instance!.Added += _ => tile.SetLoanState(false, animateVisual: false);
        var panel = Show();
        Match.Press(panel.putInLoanButton);
        Match.Press(panel.closeButton!);
        Assert.Equal((true, true, false), (panel.IsLoanRequestPendingFor(Brown), panel.IsOpen, panel.putInLoanButton.Interactable));

        Match.Play(10);
        Assert.Equal((false, true), (panel.IsLoanRequestPending, panel.putInLoanButton.Interactable));

        Match.Press(panel.putInLoanButton);
        GameUICache.CloseGameplayPanels();
        Assert.False(panel.IsOpen || panel.IsLoanRequestPending);
    }

    [Fact]
    public void ATeamHasOneLoanAndLosesTheOffersOfItsBrokeMember()
    {
        Begin(GameMode.FakeOnline2Vs2Player);
        var (partner, own, listed) = (Match[2], Own(Brown), Own(Brown + 3, Match[2]));
        Assert.True(partner.PutCityInLoan(Own(Brown + 1, partner).GetId()));
        Assert.False(Me.PutCityInLoan(own.GetId()));

        partner.OfferToSellTile(listed.GetId(), 90);
        Assert.True(TilesForSaleManager.Instance!.IsTileForSale(listed.GetId()));
        partner.Broke();
        Assert.Equal((false, 0), (TilesForSaleManager.Instance.IsTileForSale(listed.GetId()), listed.GetOfferPrice()));
    }
}
