/*
 * Presses buttons twice, too early, too late or in the same frame as the end of the time, and
 * checks that money, turn and callbacks move just once. Land brings up a decision and returns its
 * button, and CostOf gives what that decision should take from the starting 800. Two kinds of
 * press are used: Match.Press goes through the screen, while calling Pressed directly reaches the
 * handler even when the button is shut or gone. The later tests apply the same idea to chance
 * cards, the arrest and the ways out of jail.
 */
namespace Brelta.Client.Tests.Game;

/// <summary>Whatever fingers and clocks do, a decision is carried out once.</summary>
public sealed class DecisionTests : PanelFixture
{
    const int Street = 7;
    const int Tax = 15;

    /// <summary>Lands the person somewhere and hands back the button that settles it.</summary>
    Node Land(string what)
    {
        // The street needs an owner before the landing to ask for rent. "buy" and "pass" share one
        // panel, and "pass" is its close button.
        Begin(GameMode.FakeOnline4Player);
        if (what == "rent")
            Own(Street, Match[1]);
        Match.Land(Me, Match.Board.GetTileById(what == "tax" ? Tax : Street)!);
        Node button = what switch
        {
            "rent" => Panel<TileLandBoughtPanel>().payButton,
            "buy" => Panel<TileLandUnBoughtPanel>().payButton,
            "pass" => Panel<TileLandUnBoughtPanel>().closeButton!,
            _ => Panel<TileTaxPanel>().payButton,
        };
        // A press right after the panel appears is ignored, so half a second has to go by first.
        Match.Play(0.5);
        return button;
    }

    int CostOf(string what) => what switch
    {
        "rent" => Match.Board.GetTileById(Street)!.currentConfig.consRent,
        "buy" => Match.Board.GetTileById(Street)!.currentConfig.value,
        "tax" => Match.Board.GetTileById(Tax)!.currentConfig.value,
        _ => 0,
    };

    [Theory]
    [InlineData("rent")]
    [InlineData("buy")]
    [InlineData("pass")]
    [InlineData("tax")]
    public void ADoubleTapCountsOnce(string what)
    {
        var button = Land(what);
        // Remembered beforehand, because the second tap must hit the same place even when the
        // button has gone.
        var place = button.ScreenRect.Center;
        Match.Press(button);
        Match.Press(place);
        Match.Play(1);
        Assert.Equal(800 - CostOf(what), Me.config.money);
        // The turn must pass to the very next seat; a decision counted twice could move it on
        // further.
        Assert.Equal(Match[1], Match.Manager.currentPlayer);
    }

    /// <summary>It was meant for the pawn or the die that lay there a moment ago.</summary>
    [Fact]
    public void ATapThatComesWithThePanelDecidesNothing()
    {
        Begin(GameMode.FakeOnline4Player);
        Match.Land(Me, Match.Board.GetTileById(Street)!);
        var panel = Panel<TileLandUnBoughtPanel>();
        // At 0.05 seconds neither buying nor passing may be taken, whereas after the half second
        // in Land both are.
        Match.Play(0.05);
        Match.Press(panel.payButton.ScreenRect.Center);
        Match.Press(panel.closeButton!.ScreenRect.Center);
        Assert.True(panel.IsOpen);
        Assert.Equal(800, Me.config.money);
    }

    [Theory]
    [InlineData("rent", true)]
    [InlineData("rent", false)]
    [InlineData("tax", true)]
    [InlineData("tax", false)]
    [InlineData("buy", true)]
    [InlineData("buy", false)]
    public void TheEndOfTheTimeInTheSameFrameAddsNothing(string what, bool isPressedFirst)
    {
        var button = Land(what);
        // Rent and tax are paid once in either order. For buying the order matters: when the time
        // runs out first it counts as a pass, so the late press costs nothing.
        if (isPressedFirst)
            button.Pressed!();
        Me.DoUnCompletedAction();
        if (!isPressedFirst)
            button.Pressed!();
        Match.Play(2);
        Assert.Equal(800 - CostOf(what == "buy" && !isPressedFirst ? "pass" : what), Me.config.money);
        Assert.Equal(Match[1], Match.Manager.currentPlayer);
    }

    [Fact]
    public void AChanceCardIsTakenOnceAndAfterARedrawOnlyTheNewOne()
    {
        Begin(GameMode.FakeOnline4Player);
        List<string> taken = [];
        var panel = Match.ChanceCard;
        var card = new ChanceCardConfig(ChanceCardManager.Catalog[0]);
        // Both draws use the same card and differ just in their callbacks, so the list shows which
        // one was taken. The first must never be.
        panel.LandOnTile(card, () => taken.Add("old"), () => panel.ReDrawCard(card, () => taken.Add("new")));
        Match.Play(1);
        Match.Press(panel.reDrawButton);
        Match.Play(1.5);
        Match.Press(panel.okButton);
        // Both handlers are called once more after the card is settled and must add nothing.
        panel.okButton.Pressed!();
        panel.reDrawButton.Pressed!();
        Assert.Equal(["new"], taken);
    }

    [Theory]
    [InlineData(0.7, 0)]
    [InlineData(0.8, 1)]
    [InlineData(3, 1)]
    public void TheArrestComesEarlyAndNotAfterThePanelWasClosed(double closedAfter, int arrests)
    {
        Begin(GameMode.FakeOnline4Player);
        var count = 0;
        Panel<JailPanel>().LandOnTile(() => count++, 3);
        // The callback runs between 0.7 and 0.8 seconds. Closing before that cancels it, closing
        // later does not repeat it, and the four seconds that follow would reveal either mistake.
        Match.Play(closedAfter);
        GameUICache.CloseGameplayPanels();
        Match.Play(4);
        Assert.Equal(arrests, count);
    }

    [Theory]
    [InlineData("roll", true)]
    [InlineData("card", true)]
    [InlineData("fine", false)]
    public void OneWayOutOfJailIsTakenAndClosedOnesSayWhy(string way, bool isOpen)
    {
        Begin(GameMode.FakeOnline4Player);
        Match.Record.prisonEscapeCardCount = 5;
        Me.isInJail = true;
        Me.dice.ClickOnDice();
        var panel = Panel<BreakJail>();
        Match.Play(0.5);
        var row = way == "roll" ? panel.tryChanceScapeWay : way == "card" ? panel.useCardScapeWay : panel.useMoneyScapeWay;
        var place = row.okButton.ScreenRect.Center;
        Match.Press(row.okButton);
        // The second tap falls where the row's button was, and must not choose again or reach
        // something underneath.
        Match.Press(place);
        Assert.Equal(!isOpen, panel.IsOpen);
        if (!isOpen)
            AssertRefused("game.try_other_options_first");
        // A roll has just begun, so the person is still in jail; a card frees them at once. The
        // fine is shut in this first turn and leaves the panel open.
        Assert.Equal(way == "roll", Me.dice.IsRolling);
        Assert.Equal(way != "card", Me.isInJail);
    }

    [Fact]
    public void ALateSecondTapOnTheDieSpendsNoEscapeCard()
    {
        Begin(GameMode.FakeOnline4Player);
        Match.Record.prisonEscapeCardCount = 5;
        Me.isInJail = true;
        // The place is read while the die lies there. A second later the jail panel is open, and a
        // tap on the same spot must not use a card from it.
        var place = Me.dice.ScreenRect.Center;
        Me.dice.ClickOnDice();
        Match.Play(1);
        Match.Press(place);
        Match.Play(1);
        Assert.True(Me.isInJail && Panel<BreakJail>().IsOpen);
        Assert.Equal(5, Match.Record.prisonEscapeCardCount);
    }

    /// <summary>The fine is open after a vain try, unless it would ruin the seat; luck always is.</summary>
    [Theory]
    [InlineData(0, 800, true)]
    [InlineData(1, 800, true)]
    [InlineData(1, 49, false)]
    [InlineData(0, 49, false)]
    public void WhoTriedTheirLuckInVainMayPayTheFine(int cards, int money, bool mayPay)
    {
        Begin(GameMode.FakeOnline4Player);
        Match.Record.prisonEscapeCardCount = cards;
        Me.config.money = money;
        Me.isInJail = true;
        Assert.Equal((true, false), OpenChoice());
        // A failed roll is what opens the fine, provided the money covers it: 800 does, 49 does
        // not.
        Me.BreakWithChance(3, serverMessage: true);
        Match.Play(2.5);
        Assert.Equal((true, mayPay), OpenChoice());
        if (!mayPay)
        {
            Match.Press(Panel<BreakJail>().useMoneyScapeWay.okButton);
            AssertRefused("common.don_t_have_enough_money");
        }

        // Let out and arrested anew, the person starts over: the earlier failed try no longer
        // opens the fine.
        Me.isInJail = false;
        Me.OnLandOnGoToJail();
        Match.PlayUntil(() => !Me.IsMyTurn);
        Assert.Equal((true, false), OpenChoice());

        (bool Luck, bool Fine) OpenChoice()
        {
            // Gives the turn back to the person by hand, so that the choice can be read again
            // whoever was to play next.
            Match.Manager.currentPlayer = Me;
            Me.StartTurn();
            Me.dice.ClickOnDice();
            Match.Play(0.5);
            return (Panel<BreakJail>().tryChanceScapeWay.IsActive, Panel<BreakJail>().useMoneyScapeWay.IsActive);
        }
    }
}
