/*
 * Follows a person who owes more than they hold, from the reckoning of what they could raise to
 * the payment or the ruin. Build and SetMoney prepare property and cash, in that order, and Ask
 * then brings up a demand for rent, tax, a chance card or the jail fine and returns its pay
 * button. The tests read three signs from it: whether the button refuses, what its label says, and
 * which tiles are lifted to show where money can be had. Later tests let the time run out or make
 * a partner pay, where the game sells by itself.
 */
namespace Brelta.Client.Tests.Game;

/// <summary>Who is asked for more than they have raises money first, if they can, and is not out before.</summary>
public sealed class DebtTests : PanelFixture
{
    // Simple: a house on 1 or 2 sells for 12, a hotel for 24. Difficult: 16 and 32, and a loan brings half of what the tile costs.
    const int Brown = 1;
    /// <summary>
    /// A loan on this street brings 75, the figure that recurs in the sums below.
    /// </summary>
    const int Pink = 10;

    /// <summary>
    /// The first number goes on tile 1, the second on tile 2. Ownership is set before the buildings
    /// are put on.
    /// </summary>
    void Build(int houses, int neighbours, bool hasHotel = false, Player? owner = null)
    {
        Own(Brown, owner).SyncDevelopment(houses, hasHotel);
        Own(Brown + 1, owner).SyncDevelopment(neighbours, hasHotel: false);
    }

    void SetMoney(int money)
    {
        // Empties the purse and fills it through the player's own methods, not by writing the
        // field, so that whatever depends on those calls sees the new sum.
        Me.SpendMoney(Me.config.money, playFx: false);
        Me.RecieveMoney(money, isFromBank: true, playFx: false);
        Match.Play(0.1);
    }

    [Theory]
    [InlineData(GameMode.OfflineBot, GameDifficulty.Simple, "tiles", 0)]
    [InlineData(GameMode.OfflineBot, GameDifficulty.Simple, "tiles, offered", 0)]
    [InlineData(GameMode.OfflineBot, GameDifficulty.Simple, "houses", 36)]
    [InlineData(GameMode.Online4Player, GameDifficulty.Simple, "hotel", 48 + 24)]
    [InlineData(GameMode.FakeOnline4Player, GameDifficulty.Difficult, "tiles", 75)]
    [InlineData(GameMode.FakeOnline4Player, GameDifficulty.Difficult, "houses", 48 + 75)]
    [InlineData(GameMode.FakeOnline4Player, GameDifficulty.Difficult, "houses, in loan", 48)]
    [InlineData(GameMode.FakeOnline2Vs2Player, GameDifficulty.Difficult, "partner's houses", 48 + 75)]
    [InlineData(GameMode.FakeOnline2Vs2Player, GameDifficulty.Difficult, "partner's houses, in loan", 48)]
    [InlineData(GameMode.OfflinePlayer, GameDifficulty.Difficult, "houses", 0)]
    public void BuildingsAndOneLoanCountAndNothingElse(GameMode mode, GameDifficulty difficulty, string state, int raisable)
    {
        // Three houses give 3 x 12 = 36 in the simple game and 3 x 16 = 48 in the difficult one,
        // where the loan adds 75 unless it is already taken. In the hotel case the two neighbours
        // give 24, so the hotel's tile counts 48: 24 for the hotel and as much as two houses on
        // top. Between persons offline nothing can be raised.
        Begin(mode, difficulty);
        var owner = state.StartsWith("partner") ? Match[2] : Me;
        Own(Pink, owner);
        // Houses of an opponent, which must not show up in the sum.
        Own(Pink + 3, Match[1]).SyncDevelopment(2, hasHotel: false);
        if (state.Contains("houses"))
            Build(2, 1, owner: owner);
        if (state == "hotel")
            Build(0, 2, hasHotel: true);
        if (state.EndsWith("offered"))
            Me.OfferToSellTile(Pink, 140);
        if (state.EndsWith("in loan"))
            Match.Board.UpdateTileLoan(Pink, isInLoan: true, animate: false);
        SetMoney(30);

        // Tests both edges. With 36 raisable, 30 is in hand, 31 to 66 is in reach and 67 is not.
        // With nothing raisable the third line asks for 30 again, which is in hand.
        Assert.Equal(Means.InHand, Me.MeansFor(30));
        Assert.Equal(raisable > 0 ? Means.InReach : Means.OutOfReach, Me.MeansFor(31));
        Assert.Equal(raisable > 0 ? Means.InReach : Means.InHand, Me.MeansFor(30 + raisable));
        Assert.Equal(Means.OutOfReach, Me.MeansFor(31 + raisable));
    }

    /// <summary>Asks the person for money, and hands back the button that pays.</summary>
    Button Ask(string what)
    {
        if (what is "rent" or "tax")
        {
            // For rent the street must belong to the opponent before the landing; otherwise it
            // would be offered for sale.
            Match.Land(Me, what == "tax" ? Match.Tile(TileType.Tax) : Own(Pink, Match[1]));
        }
        else if (what == "card")
        {
            // Takes the first card that costs money and hands its own value to the payment, as its
            // OK callback.
            var card = new ChanceCardConfig(ChanceCardManager.Catalog.First(each => each.Type == ChanceType.GiveMoney));
            Match.ChanceCard.LandOnTile(card, () => Me.PayForChance(card.value), null);
        }
        else
        {
            Me.isInJail = true;
            // The fine cannot be chosen from the first turn in jail, so the turn is moved to where
            // it can.
            Me.SetAuthoritativeJailTurn(Player.FirstJailTurnWithFine);
            Panel<BreakJail>().ShowBreakPanel(Me);
        }

        Match.Play(1);
        return what switch
        {
            "rent" => Panel<TileLandBoughtPanel>().payButton,
            "tax" => Panel<TileTaxPanel>().payButton,
            "card" => Match.ChanceCard.okButton,
            _ => Panel<BreakJail>().useMoneyScapeWay.okButton,
        };
    }

    /// <summary>The houses of the dearest group, two on each street.</summary>
    Tile BuildPurple()
    {
        // Returns the first street of the group; the tests take it as the one that gets lifted.
        var group = Match.Board.GetTilesByColor(TileColor.Purple);
        group.ForEach(street => Own(street.GetId()).SyncDevelopment(2, hasHotel: false));
        return group[0];
    }

    /// <summary>
    /// A lifted tile's UI is taken out of the tile, so not being within it is the sign.
    /// </summary>
    static bool IsLit(Tile tile) => !tile.tileUI!.IsWithin(tile);

    [Theory]
    [InlineData("rent", GameMode.FakeOnline4Player, GameDifficulty.Simple)]
    [InlineData("tax", GameMode.OfflineBot, GameDifficulty.Simple)]
    [InlineData("card", GameMode.FakeOnline4Player, GameDifficulty.Difficult)]
    public void WhoeverCanRaiseTheMoneyDoesSoAndThenPays(string what, GameMode mode, GameDifficulty difficulty)
    {
        Begin(mode, difficulty);
        // One group with houses and one street without: just the first can bring money, so just
        // the first may be lifted.
        var (built, empty) = (BuildPurple(), Own(Brown));
        // There is one loan at most.
        if (difficulty == GameDifficulty.Difficult)
            Match.Board.UpdateTileLoan(Brown, isInLoan: true, animate: false);
        SetMoney(1);
        // Whoever was looking at it when the pawn arrived finds it again.
        Match.Board.ShowColorSetPanel(TileColor.Purple, Me);
        var button = Ask(what);
        AssertRefused("game.sell_buildings");
        Assert.Equal((true, true, false), (button.Refused, IsLit(built), IsLit(empty)));
        // The refused button may be pressed, but takes nothing and does not end the turn.
        Match.Press(button);
        Assert.Equal((1, true), (Me.config.money, Me.IsMyTurn));

        // A lifted tile leads to the panel where its houses are sold, and is put down while that
        // panel is open.
        Match.Press(built.tileUI!);
        var building = Panel<TileColorSetPanel>();
        Assert.False(IsLit(built));
        var sales = 0;
        // Sells one house at a time until the panel closes by itself, which it must do as soon as
        // the debt is covered. The limit of 10 keeps a panel that stays open from looping for
        // ever.
        for (; building.IsOpen && sales < 10; sales++)
        {
            Assert.True(button.Refused);
            Match.Play(0.6);
            Match.Press(building.sellButton);
        }

        Assert.False(button.Refused || IsLit(built));
        // One press more than needed was meant for another house.
        var money = Me.config.money;
        // The sum is reckoned with the first street's price, so each sale may be off by up to 4.
        Assert.Equal(1 + sales * built.GetHouseSellPrice(), money, tolerance: 4 * sales);
        Match.Play(0.5);
        // The sell button has gone, and the press lands on whatever lies there now. It must not
        // pay the debt by accident.
        Match.Press(building.sellButton.ScreenRect.Center);
        Assert.True(Me.IsMyTurn);
        Match.Play(1);
        Match.Press(button);
        Match.Play(1.5);
        Assert.False(Me.IsMyTurn || Me.isBroke);
        Assert.InRange(Me.config.money, 0, money - 1);
    }

    [Theory]
    [InlineData("rent", GameMode.FakeOnline4Player)]
    [InlineData("rent", GameMode.OfflinePlayer)]
    [InlineData("tax", GameMode.OfflineBot)]
    [InlineData("card", GameMode.OfflinePlayer)]
    public void WhomItRuinsReadsThatFirst(string what, GameMode mode)
    {
        Begin(mode);
        // Houses do not help in this mode, where nothing can be raised, so the person is ruined in
        // spite of them.
        if (mode == GameMode.OfflinePlayer)
            BuildPurple();
        SetMoney(1);
        var button = Ask(what);
        // The button is not refused: it says what will happen, and pressing it carries that out.
        Assert.Equal((LocalizationManager.Get("game.bankrupt"), false), (button.Label.Text, button.Refused));
        AssertSaidOnCardAlone(button);
        Match.Press(button);
        Match.Play(1.5);
        Assert.True(Me.isBroke);
    }

    /// <summary>The card says it for as long as it is open, and no red line says it again.</summary>
    void AssertSaidOnCardAlone(Button button)
    {
        Assert.Equal("", Match.Refusal);
        // Ten seconds on, exactly one verdict must still be visible, above the button. On a chance
        // card it must also lie within the card's face, which shows in Within leaving its
        // rectangle unchanged.
        Match.Play(10);
        var verdict = Match.Root.FindAll<Verdict>().Single(verdict => verdict.ActiveInTree).ScreenRect;
        Assert.InRange(verdict.Bottom, 0, button.ScreenRect.Y);
        if (button == Match.ChanceCard.okButton)
            Assert.Equal(verdict, verdict.Within(Match.Root.FindAll<ChanceCardFace>().Single(card => card.ActiveInTree).ScreenRect));
    }

    [Theory]
    [InlineData("rent", 24)]
    [InlineData("tax", 100)]
    public void WhoeverHasPaidWithTheirLastMoneyDoesNotReadThatItPutsThemOut(string what, int due)
    {
        Begin(GameMode.OfflineBot);
        SetMoney(due);
        var button = Ask(what);
        Match.Press(button);
        // Stops at the moment the purse is empty but the card is still on screen. Reckoned anew, 0
        // would not cover the sum due, and the verdict would wrongly appear.
        Match.PlayUntil(() => Me.config.money == 0);
        Assert.True(button.ActiveInTree);
        Assert.DoesNotContain(Match.Root.FindAll<Verdict>(), verdict => verdict.ActiveInTree);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheFineAsksForItselfWhereNothingElseOpensTheJail(bool hasHouses)
    {
        Begin(GameMode.Online4Player);
        if (hasHouses)
            BuildPurple();
        SetMoney(1);
        var button = Ask("fine");
        Assert.Equal(hasHouses, button.Refused);
        if (hasHouses)
            AssertRefused("game.sell_buildings");
        else
            AssertSaidOnCardAlone(button);
        Panel<BreakJail>().Close();
        Match.Play(0.5);

        // With an escape card in hand there is another way out, so the fine is just refused for
        // want of money, with no call to sell and no verdict, houses or not.
        Match.Record.prisonEscapeCardCount = 1;
        Assert.True(Ask("fine").Refused);
        Match.Press(Panel<BreakJail>().useMoneyScapeWay.okButton);
        AssertRefused("common.don_t_have_enough_money");
    }

    [Fact]
    public void TheDieOfTheJailWaitsForTheFine()
    {
        Begin(GameMode.OfflineBot);
        var built = BuildPurple();
        // One short of the fine, so that a single house is enough and the panel closes after one
        // sale.
        SetMoney(MatchSettings.Shipped.JailFine - 1);
        Me.isInJail = true;
        Me.dice.ClickOnDice();
        AssertRefused("game.sell_buildings");
        Assert.Equal((true, true, false), (Me.isInJail, Me.dice.IsClickable, Me.isBroke));
        built.HandleTileClick();
        Match.Play(0.6);
        Match.Press(Panel<TileColorSetPanel>().sellButton);
        Assert.False(Panel<TileColorSetPanel>().IsOpen);
        // The same click that was refused before now pays and lets the person out.
        Me.dice.ClickOnDice();
        Assert.False(Me.isInJail);
    }

    [Theory]
    [InlineData("partner borrows")]
    [InlineData("rent falls")]
    public void TheCardChangesOverAtOnceAndWhenTheTimeIsUpItIsPaid(string deed)
    {
        Begin(GameMode.FakeOnline2Vs2Player, GameDifficulty.Difficult);
        // The street belongs to the partner, yet it is lifted for the person who owes, as a team
        // raises money together.
        var lent = Own(Brown, Match[2]);
        SetMoney(1);
        var button = Ask("rent");
        Assert.True(button.Refused && IsLit(lent));
        AssertRefused("game.raise_money");
        // It has no buildings, so its card opens, where the loan is to be had.
        Match.Press(lent.tileUI!);
        Assert.True(Panel<TileDetailBoughtPanel>().IsShowing(lent));
        Panel<TileDetailBoughtPanel>().Close();
        Match.Board.ShowColorSetPanel(TileColor.Brown, Me);
        // The debt is met from either side: the partner's loan brings money in, or the opponent's
        // loan on the street brings the rent down. Button, lifted tile and open panel must all
        // follow at once.
        Match[deed == "rent falls" ? 1 : 2].PutCityInLoan(deed == "rent falls" ? Pink : Brown);
        Assert.False(button.Refused || IsLit(lent) || Panel<TileColorSetPanel>().IsOpen);
        // Stands in for the end of the time and must now pay without ruin.
        Me.DoUnCompletedAction();
        Assert.False(Me.isBroke);
        Assert.InRange(Me.config.money, 0, 40);
    }

    [Theory]
    [InlineData("rent", GameMode.FakeOnline2Vs2Player)]
    [InlineData("tax", GameMode.FakeOnline4Player)]
    [InlineData("fine", GameMode.OfflineBot)]
    public void WhoRunsOutOfTimeWhileRaisingMoneyHasItRaised(string what, GameMode mode)
    {
        Begin(mode);
        var built = BuildPurple();
        SetMoney(1);
        // Here no demand is opened: the person just sits in jail until the time is up.
        if (what == "fine")
            Me.isInJail = true;
        else
            Ask(what);
        Match.Board.ShowColorSetPanel(TileColor.Purple, Me);
        Match.Play(1);
        // With 1 in the purse nothing can be built, so this press must leave the money as it is.
        Match.Press(Panel<TileColorSetPanel>().buildButton);
        Assert.Equal(1, Me.config.money);
        Match.PlayUntil(() => !Me.IsMyTurn);
        Match.Play(0.5);
        Assert.Equal((false, false, false), (Me.isBroke, Panel<TileColorSetPanel>().IsOpen, Panel<TileTaxPanel>().IsOpen));
        // A rest as large as a house's price would mean that one house too many was sold.
        Assert.InRange(Me.config.money, 0, built.GetHouseSellPrice() - 1);
        AssertRefused("game.sell_buildings");
        // The log must explain the purse: starting from 1, sales add and whatever else the person
        // sent takes away.
        Assert.Equal(Me.config.money - 1, Match.Events.Sum(line => line.Type == logType.SellBuilding ? line.Value : line.Sender == Me ? -line.Value : 0));
    }

    // The brown houses bring 48, the cyan one 22, and the loan 75.
    [Theory]
    [InlineData(0, "21/1", 0)]
    [InlineData(1, "11/1", 15)]
    [InlineData(17, "10/1", 15)]
    [InlineData(49, "00/0", 21)]
    [InlineData(70, "00/0", 0)]
    [InlineData(71, "00/0 loan", 74)]
    [InlineData(145, "00/0 loan", 0)]
    [InlineData(146, "21/1", -1)]
    public void NoMoreIsSoldThanIsMissingAndNothingWhereThatIsTooLittle(int missing, string left, int money)
    {
        // Brown houses go first at 16 each, then the cyan one at 22, then the loan of 75. With 1
        // missing one house is sold and 15 is left; with 17 two are, and 32 - 17 is again 15. With
        // 49 all buildings go, 70 - 49 = 21. With 71 the loan joins in, 145 - 71 = 74. At 146 all
        // of it would not do, so nothing is sold and the seat is out, marked by -1.
        Begin(GameMode.FakeOnline2Vs2Player, GameDifficulty.Difficult);
        var cyan = Match.Board.GetTilesByColor(TileColor.Cyan);
        cyan.ForEach(street => Own(street.GetId(), Match[2]));
        cyan[0].SyncDevelopment(1, hasHotel: false);
        Build(2, 1);
        Own(Pink);
        SetMoney(30);
        // The bot is the person's partner.
        Match[2].PayForChance(30 + missing);
        Assert.Equal(money < 0, Match[2].isBroke);
        // The partner pays, but the rest is read from the person's purse, as the team's money is
        // one.
        Assert.Equal(Math.Max(0, money), Me.config.money);
        // Reads as houses on tile 1, houses on tile 2, a slash, houses on the cyan street, and the
        // loan if there is one.
        Assert.Equal(left, $"{Match.Board.tiles[Brown].GetHouseCount()}{Match.Board.tiles[Brown + 1].GetHouseCount()}/{cyan[0].GetHouseCount()}{(Match.Board.tiles[Pink].IsInLoan ? " loan" : "")}");
    }

    /// <summary>A lifted tile lies over all cards, so there is one at most: that of the card in front.</summary>
    [Fact]
    public void EachCardLiftsItsTileOnlyWhileItIsInFront()
    {
        Begin(GameMode.FakeOnline4Player);
        var tile = Own(Pink);
        Panel<TileDetailBoughtPanel>().ShowTile(tile);
        Assert.True(IsLit(tile));
        Match.ChanceCard.LandOnTile(new ChanceCardConfig(ChanceCardManager.Catalog[0]), null, null);
        Assert.False(IsLit(tile));
        // A refresh behind the chance card must not lift the tile again; closing that card does,
        // since the tile's own card is then in front.
        Match.Board.RefreshRentPanel();
        Assert.False(IsLit(tile));
        Match.ChanceCard.Close();
        Assert.True(IsLit(tile));
        Panel<TileDetailBoughtPanel>().Close();
        Assert.False(IsLit(tile));
    }
}
