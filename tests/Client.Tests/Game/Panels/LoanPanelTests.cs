/*
 * Takes out and pays back a bank loan on a street, and checks when the bank refuses, how long the
 * panel waits for an answer and how a team shares the one loan. Show opens the loan panel for the
 * first brown street and lets it settle, so owner, buildings and loans must be set up before it is
 * called. The last test needs no panel and asks the players directly.
 */
namespace Brelta.Client.Tests.Game;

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
        Assert.True(tile.IsInLoan);
        Assert.Equal(800 + tile.currentConfig.value / 2, Me.config.money);
        // Paying back costs the half that was lent plus 10, so exactly nothing may be left.
        Me.config.money = tile.currentConfig.value / 2 + 10;
        var panel = Show();
        Match.Press(panel.payLoanButton);
        Assert.False(tile.IsInLoan);
        Assert.Equal(0, Me.config.money);
        Assert.False(panel.IsOpen);
    }

    [Theory]
    [InlineData("neighbour listed, built", "game.cancel_sale")]
    [InlineData("built", "game.need_sell_this_property_s")]
    [InlineData("neighbour in loan", "game.can_only_have_one_mortgaged")]
    [InlineData("in loan, poor", "game.don_t_have_enough_money_3")]
    public void TheBankSaysWhyNot(string state, string reason)
    {
        // In the first case two reasons hold at once, and the offer is named before the house. The
        // neighbour's offer or loan counts as well, not just the tile's own state.
        Begin(GameMode.OfflineBot);
        var tile = Own(Brown);
        var neighbour = Own(Brown + 1);
        if (state.Contains("listed"))
            Me.OfferToSellTile(neighbour.GetId(), 60);
        if (state.Contains("built"))
            tile.SyncDevelopment(1, hasHotel: false);
        if (state.Contains("in loan"))
            (state.StartsWith("neighbour") ? neighbour : tile).SetLoanState(true, animateVisual: false);
        if (state.Contains("poor"))
            Me.config.money = 39;
        var panel = Show();
        // A tile already in loan is paid back, any other is put in loan, so "in loan, poor" tests
        // the repayment.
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
        Assert.True(panel.IsLoanRequestPendingFor(Brown));
        Assert.True(panel.IsOpen);
        Assert.False(panel.putInLoanButton.Interactable);

        // After ten seconds without an answer the panel gives up waiting and can be used again.
        Match.Play(10);
        Assert.False(panel.IsLoanRequestPending);
        Assert.True(panel.putInLoanButton.Interactable);

        Match.Press(panel.putInLoanButton);
        // Unlike the close button, this shuts the panel even while a request is pending, and drops
        // the request.
        GameUICache.CloseGameplayPanels();
        Assert.False(panel.IsOpen || panel.IsLoanRequestPending);
    }

    [Fact]
    public void ATeamHasOneLoanAndLosesTheOffersOfItsBrokeMember()
    {
        Begin(GameMode.FakeOnline2Vs2Player);
        var partner = Match[2];
        var own = Own(Brown);
        var listed = Own(Brown + 3, Match[2]);
        // The partner's loan uses up the team's one, so the person's own street is refused
        // although it is free.
        Assert.True(partner.PutCityInLoan(Own(Brown + 1, partner).GetId()));
        Assert.False(Me.PutCityInLoan(own.GetId()));

        partner.OfferToSellTile(listed.GetId(), 90);
        Assert.True(TilesForSaleManager.Instance!.IsTileForSale(listed.GetId()));
        // Going broke must clear both traces of the offer: the entry in the sale list and the
        // price on the tile.
        partner.Broke();
        Assert.False(TilesForSaleManager.Instance.IsTileForSale(listed.GetId()));
        Assert.Equal(0, listed.GetOfferPrice());
    }
}
