/*
 * Checks that money, owners and log lines come out right when the client shows a payment before
 * the server confirms it. A typical test lands the own seat on a tile, presses a button, sends the
 * server's news in an awkward order or more than once, and compares the final figures. Entries
 * carry whole sums while other messages carry amounts, so an amount must not be applied to a sum
 * that already holds it. LinesOf counts the log, where a payment applied twice would show as a
 * second line.
 */
namespace Brelta.Client.Tests.Game;

public sealed class ServerPaymentTests : ScriptedSeat
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void APurchaseShowsAtOnceAndTheServerHasTheLastWord(bool isAccepted)
    {
        LandOn(Street);
        Press(Panel<TileLandUnBoughtPanel>().payButton);
        // Nothing has come from the server yet: owner and money change with the press.
        Assert.Equal(Own, TileAt(Street).owner);
        Assert.Equal(StartMoney - StreetPrice, Own.config.money);

        if (isAccepted)
            Say(OpCodes.BuyTile, $"'id':'2','userId':'ME','price':'{StreetPrice}',{Entry(Me, StartMoney - StreetPrice)}");
        // Sent twice, so that a second refusal would show as a second refund. An accepted purchase
        // gets its news first, a refused one has just this result.
        for (var times = 0; times < 2; times++)
            Say(OpCodes.ActionResult, $"'success':'{(isAccepted ? 1 : 0)}','actionOpCode':'3','id':'2','userId':'ME'");

        Assert.Equal(isAccepted ? (Own, StartMoney - StreetPrice) : (null, StartMoney), (TileAt(Street).owner, Own.config.money));
        // The line written at the press stays the only one, also when the purchase is refused.
        Assert.Equal(1, LinesOf(logType.Purchase));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ARefusedPurchaseLeavesTheTileItsDiscountAndReturnsTheMoneyOnce(bool figureComesBetween)
    {
        LandOn(Street, table: $"'tile{Street}*False':'-1:0:0:1:0:0:0'");
        Press(Panel<TileLandUnBoughtPanel>().payButton);
        // The answer to another action carries the full 700 and so has already undone the payment.
        // The refusal after it must not add the price on top.
        if (figureComesBetween)
            Answer(OpCodes.PayLoan, Entry(Me, StartMoney, Street));
        Say(OpCodes.ActionResult, "'success':'0','actionOpCode':'3','userId':'ME'");
        // Giving the tile back must not reset its price: the half price from the table still
        // holds.
        Assert.Equal(StreetPrice / 2, TileAt(Street).GetPrice());
        Assert.Equal(StartMoney, Own.config.money);
    }

    [Fact]
    public void ADiscountThatCrossesARefusedPurchaseHolds()
    {
        LandOn(Street);
        Press(Panel<TileLandUnBoughtPanel>().payButton);
        Say(OpCodes.TileDiscount, $"'id':'{Street}','discountPercentage':'50'");
        // News of a discount on a tile that the client has already marked as bought takes the
        // purchase back at once, money included. The refusal that follows finds nothing left to
        // undo.
        Assert.Null(TileAt(Street).owner);
        Assert.Equal(StreetPrice / 2, TileAt(Street).GetPrice());
        Assert.Equal(StartMoney, Own.config.money);
        Say(OpCodes.ActionResult, "'success':'0','actionOpCode':'3','userId':'ME'");
        Assert.Null(TileAt(Street).owner);
        Assert.Equal(StreetPrice / 2, TileAt(Street).GetPrice());
        Assert.Equal(StartMoney, Own.config.money);
    }

    /// <summary>Money brings the offer only to somebody who lacked it.</summary>
    [Theory]
    [InlineData("lacks money", 1, true)]
    [InlineData("passes", StartMoney, false)]
    [InlineData("lets the time pass", StartMoney, false)]
    public void ATileThatWasDeclinedIsNotOfferedAgain(string what, int money, bool isOffered)
    {
        LandOn(Street, money: money);
        // With 1 coin the tile can't be bought, so the panel doesn't open; with 700 it opens and
        // is then declined.
        Assert.Equal(!isOffered, Panel<TileLandUnBoughtPanel>().IsOpen);
        if (what == "passes")
            Press(Panel<TileLandUnBoughtPanel>().closeButton!);
        if (what == "lets the time pass")
            Own.DoUnCompletedAction();
        Assert.False(Panel<TileLandUnBoughtPanel>().IsOpen);
        // The news brings 200 more. From 1 to 201 the purchase becomes possible and the offer
        // appears; from 700 to 900 nothing was lacking, and the declined offer stays closed.
        Say(OpCodes.PayLoan, $"'userId':'{Ali}','id':'1',{Entry(Me, money + 200, Street)}");
        Game.Play(0.5);
        Assert.Equal(isOffered, Panel<TileLandUnBoughtPanel>().IsOpen);
    }

    [Fact]
    public void RentShowsBeforeItsNewsAndOnlyThen()
    {
        LandOn(Street, "'rentAmount':'30'", Owned(Street, Ali));
        Press(Panel<TileLandBoughtPanel>().payButton);
        Assert.Equal(670, Own.config.money);
        Assert.Equal(730, Seat(Ali).config.money);

        // The entries repeat the sums already shown. Taking the 30 again would give 640 and 760,
        // and a second rent line.
        Say(OpCodes.RentTile, $"'id':'2','userId':'ME','amount':'30',{Entry(Me, 670)},{Entry(Ali, 730)}");

        Assert.Equal(670, Own.config.money);
        Assert.Equal(730, Seat(Ali).config.money);
        Assert.Equal(1, LinesOf(logType.Rent));
    }

    [Fact]
    public void TheButtonNamesWhatIsTakenWhateverTheOwnerBuildsOrSells()
    {
        // Rents for none, one and two houses, with the whole colour group in one hand.
        int[] rents = [.. new[] { 0, 1, 2 }.Select(houses => TileAt(Street).currentConfig.RentFor(houses, hotel: false, fullGroup: true))];
        LandOn(Street, $"'rentAmount':'{rents[1]}'", $"{Owned(1, Ali, 2)},{Owned(Street, Ali, 1)}");
        // The roll named the rent for one house, which is the upper limit. A second house doesn't
        // raise it, selling down to none lowers it, and building one again brings it back to the
        // named rent but not above.
        foreach (var (opCode, houses, due) in new[] { (OpCodes.BuildHouse, 2, rents[1]), (OpCodes.SellDevelopment, 1, rents[1]), (OpCodes.SellDevelopment, 0, rents[0]), (OpCodes.BuildHouse, 1, rents[1]) })
        {
            Say(opCode, $"'id':'{Street}','userId':'ali',{Owned(Street, Ali, houses)}");
            AssertAsksFor(due);
        }

        // The server's answer to the landing names a lower rent. From then on that is the limit,
        // although one house still stands.
        Answer(OpCodes.LandOnMoveTarget, $"'userId':'ME','pawnMoveCommitted':'1',{Landing(0, Street)},'rentAmount':'{rents[0]}'");
        Game.Play(1);
        AssertAsksFor(rents[0]);
        Press(Panel<TileLandBoughtPanel>().payButton);
        Assert.Equal(StartMoney - rents[0], Own.config.money);
        Assert.Single(SentAs(OpCodes.RentTile));
    }

    [Fact]
    public void TheButtonFollowsASaleAndALoan()
    {
        var street = TileAt(Street).currentConfig;
        LandOn(Street, $"'rentAmount':'{street.setRent}'", $"{Owned(1, Ali)},{Owned(Street, Ali)}");
        // Ali holds tiles 1 and 2, so the rent for a full set is due.
        AssertAsksFor(street.setRent);
        Say(OpCodes.PurchaseTileResult, "'success':true,'tileId':1,'price':60,'buyerUserId':'bita','buyerMoney':640,'sellerUserId':'ali','sellerMoney':760");
        // Selling tile 1 to Bita breaks the set, and the button falls to the rent of a single
        // tile.
        AssertAsksFor(street.consRent);
        Say(OpCodes.PutTileInLoan, $"'userId':'ali','id':'{Street}'");
        // A tile in loan earns nothing, but the step must still be completed: the press sends its
        // request even for 0, and news of 0 writes no line.
        AssertAsksFor(0);
        Press(Panel<TileLandBoughtPanel>().payButton);
        Assert.Equal(StartMoney, Own.config.money);
        Assert.Single(SentAs(OpCodes.RentTile));
        Say(OpCodes.RentTile, $"'id':'{Street}','userId':'ME','amount':'0'");
        Assert.Equal(0, LinesOf(logType.Rent));
    }

    static void AssertAsksFor(int due)
    {
        Assert.True(Panel<TileLandBoughtPanel>().IsOpen);
        // The expected text is made from the same localization key as the button's, so the check
        // holds in whatever language is loaded.
        Assert.Equal(LocalizationManager.GetFormatted("game.pay_amount", due), Panel<TileLandBoughtPanel>().payButton.Label.Text);
    }

    [Theory]
    [InlineData(700, 600, 1)]
    [InlineData(60, 0, 0)]
    public void TaxTakesWhatThereIsOnce(int money, int left, int lines)
    {
        LandOn(Tax, "'taxAmount':'100'", money: money);
        // Asks for the same tax a second time. From 700 only 100 may go in all.
        Own.PayTax(Tax);
        Assert.Equal(left, Own.config.money);

        // The news names what was really taken: 100 of 700, or the 60 that were left. In the
        // second case no tax line is logged, and the seat is at 0 without being broke.
        Say(OpCodes.PayTax, $"'id':'{Tax}','userId':'ME','amount':'{money - left}'");

        Assert.Equal(left, Own.config.money);
        Assert.Equal(lines, LinesOf(logType.Tax));
        Assert.False(Own.isBroke);
    }

    [Theory]
    [InlineData("GiveMoney", OpCodes.PayForChance, 660, logType.LooseMoneyByChance)]
    [InlineData("GetMoney", OpCodes.RecieveForChance, 740, logType.GetMoneyByChance)]
    public void ARedrawnCardIsTheServersAndPaysOnce(string type, long opCode, int money, logType line)
    {
        SetGems(10);
        LandOn(Chance, Card(1, "Move", 2));
        Press(Panel<ChanceCardPanel>().reDrawButton);
        // While the new card is awaited the old one can't be accepted, or two cards could be
        // played for one landing.
        Assert.False(Panel<ChanceCardPanel>().okButton.Interactable);
        AnswerSpending($"'success':true,'chancePreview':{{'cardId':26,'type':'{type}','value':40}}");
        Game.Play(2);
        Press(Panel<ChanceCardPanel>().okButton);
        // The request must name the card from the answer, 26, and not card 1 that came with the
        // roll.
        Assert.Equal("26", SentAs(opCode).Single()["chanceCardId"]);
        Assert.Equal(money, Own.config.money);

        Say(opCode, $"'userId':'ME','amount':'40',{Entry(Me, money)}");

        // The first card would have moved the pawn two tiles; once replaced it must have no
        // effect.
        Assert.Equal(Chance, Where(Own));
        Assert.Equal(money, Own.config.money);
        Assert.Equal(1, LinesOf(line));
    }

    /// <summary>Another card was paid for, and its answer takes longer than the player may be kept waiting.</summary>
    [Theory]
    [InlineData("comes", 26)]
    [InlineData("is refused", 1)]
    [InlineData("comes when the first was taken", 1)]
    public void AnotherCardIsPaidForOnceHoweverLateItComes(string what, int taken)
    {
        var panel = Panel<ChanceCardPanel>();
        var isTaken = what.Contains("taken");
        SetGems(10);
        LandOn(Chance, Card(1, "GetMoney", 10));
        Press(panel.reDrawButton);
        // After nine seconds without an answer the first card can be accepted again. Drawing
        // another stays locked, since the one already paid for is still on its way.
        Game.Play(9);
        Assert.True(panel.okButton.Interactable);
        Assert.False(panel.reDrawButton.Interactable);
        if (isTaken)
            Press(panel.okButton);
        AnswerSpending(what == "is refused" ? "'success':false,'error':'WRONG_PHASE'" : "'success':true,'chancePreview':{'cardId':26,'type':'GetMoney','value':40}");
        Game.Play(2);
        Assert.Equal(!isTaken, panel.IsOpen);
        if (!isTaken)
        {
            // The answer, good or bad, ends the wait and unlocks the button for another card.
            Assert.True(panel.reDrawButton.Interactable);
            Press(panel.okButton);
        }

        // If the first card was taken before the answer came, the client asks for card 1 and its
        // 10, but the server pays 40 for the redrawn one. Its amount wins: 740 and not 710.
        var money = StartMoney + (what == "is refused" ? 10 : 40);
        Say(OpCodes.RecieveForChance, $"'userId':'ME','amount':'{money - StartMoney}',{Entry(Me, money)}");
        Game.Play(1);
        Assert.Equal($"{taken}", SentAs(OpCodes.RecieveForChance).Single()["chanceCardId"]);
        Assert.Single(SentAs(OpCodes.SpendOperationRequest));
        Assert.Equal(money, Own.config.money);
        Assert.Equal(1, LinesOf(logType.GetMoneyByChance));
        Assert.False(panel.IsOpen);
    }

    [Theory]
    [InlineData("GetMoney")]
    [InlineData("GiveMoney")]
    public void ACardThatAnotherHasRedrawnIsPaidWithTheLastCoin(string first)
    {
        GiveTurn(Ali, Entry(Ali, 60, Chance - 1));
        // The roll announces 80, gained or lost, yet the server then takes 60 for a card that this
        // client was not told of. The announced card must not be booked in its place.
        Say(OpCodes.TossDice, Roll(Ali, Chance - 1, 1, more: Card(1, first, 80)));
        SayWalk(Ali, 1, Chance);
        Game.Play(3);
        Say(OpCodes.PayForChance, $"'userId':'ali','amount':'60',{Entry(Ali, 0, Chance)}");

        Assert.Equal(0, Seat(Ali).config.money);
        Assert.Equal(1, LinesOf(logType.LooseMoneyByChance));
    }

    [Fact]
    public void ARentThatASaleHasLoweredIsPaidWithTheLastCoin()
    {
        // Ali has exactly the set rent, while one house still stands on the tile when he rolls.
        GiveTurn(Ali, $"{Entry(Ali, TileAt(Street).currentConfig.setRent, 1)},{Owned(1, Me)},{Owned(Street, Me, 1)}");
        Say(OpCodes.TossDice, Roll(Ali, 1, 1, more: $"'rentAmount':'{TileAt(Street).GetRent()}'"));
        // The house is sold during the roll, so the rent named with it is too high by now.
        Say(OpCodes.SellDevelopment, $"'id':'{Street}','userId':'ME',{Owned(Street, Me)}");
        SayWalk(Ali, 1, Street);
        Game.Play(3);
        // Confirms the setup: the lowered rent equals his last money, so the payment must end at 0
        // with one line.
        Assert.Equal(Seat(Ali).config.money, TileAt(Street).GetRent());
        Say(OpCodes.RentTile, $"'id':'{Street}','userId':'ali','amount':'{TileAt(Street).GetRent()}',{Entry(Ali, 0, Street)}");

        Assert.Equal(0, Seat(Ali).config.money);
        Assert.Equal(1, LinesOf(logType.Rent));
    }

    [Theory]
    [InlineData(2, 2, 1)]
    [InlineData(1, 1, 5)]
    [InlineData(2, 1, 5)]
    public void ACardsWalkIsNotRepeatedByLateNewsAndASecondCardIsWaitedFor(int second, int redrawn, int steps)
    {
        SetGems(10);
        // The card leads five tiles on from tile 3, to the second chance tile 8.
        LandOn(Chance, Card(1, "Move", 5));
        Press(Panel<ChanceCardPanel>().okButton);
        Game.Play(3);
        // Late news of the walk to tile 3 and of the card's own walk. Neither may move the pawn
        // from tile 8.
        SayWalk(Me, 2, Chance);
        Say(OpCodes.MoveForChance, "'userId':'ME','amount':'5'");
        Game.Play(3);
        Assert.Equal(SecondChance, Where(Own));
        Assert.False(Panel<ChanceCardPanel>().IsOpen);

        // This answer still describes the first landing and its card, so it must not open the
        // panel on the second tile.
        Answer(OpCodes.MoveForChance, $"'userId':'ME',{Landing(0, Chance)},{Card(1, "Move", 5)}");
        Assert.False(Panel<ChanceCardPanel>().IsOpen);

        // Only the answer for the landing on tile 8 brings the card that belongs there, even if
        // its id equals that of the first.
        Answer(OpCodes.LandOnMoveTarget, $"'userId':'ME','pawnMoveCommitted':'1',{Landing(Chance, SecondChance)},{Card(second, "Move", steps)}");
        Game.Play(3);
        if (redrawn != second)
        {
            Press(Panel<ChanceCardPanel>().reDrawButton);
            AnswerSpending($"'success':true,'chancePreview':{{'cardId':{redrawn},'type':'Move','value':{steps}}}");
            Game.Play(2);
        }

        Press(Panel<ChanceCardPanel>().okButton);
        Say(OpCodes.MoveForChance, $"'userId':'ME','amount':'{steps}'");
        Game.Play(3);

        // From tile 8 the second card leads to 9 or 13. Its line and the first card's make two, so
        // a card with a known id still counts as a new one.
        Assert.Equal(SecondChance + steps, Where(Own));
        Assert.Equal(2, LinesOf(logType.MoveByChance));
        Assert.Equal($"{redrawn}", SentAs(OpCodes.MoveForChance).Last()["chanceCardId"]);
    }

    [Theory]
    [InlineData("'passGo':'1'", false)]
    [InlineData("'passGo':'1'", true)]
    [InlineData("", false)]
    [InlineData("", true)]
    public void GoPaysOnceWhetherItsNewsComesEarlyOrLate(string plan, bool olderFigureComesBetween)
    {
        // The board has 24 tiles, so 4 steps from 22 pass the start and end on tile 2.
        TakeTurn(LastButOne);
        RollOwn(LastButOne, 4, more: plan);
        WalkOwn();
        // This sum of 700 dates from before the reward. It must neither swallow the reward nor
        // cause it to be paid twice, whether or not the roll announced it.
        if (olderFigureComesBetween)
            Answer(OpCodes.PayLoan, Entry(Me, StartMoney, LastButOne));
        Say(OpCodes.PassGo, $"'userId':'ME','amount':'{MatchSettings.Shipped.GoReward}'");

        Assert.Equal(StartMoney + MatchSettings.Shipped.GoReward, Own.config.money);
        Assert.Equal(1, LinesOf(logType.GoReward));
    }

    [Theory]
    [InlineData("purchase")]
    [InlineData("sale")]
    [InlineData("trade")]
    [InlineData("turn")]
    public void GoIsNotAddedToAFigureThatHoldsItAlready(string news)
    {
        // Ali starts with 700 and passes the start for 50. In the purchase, 60 goes off again,
        // which makes 690.
        GiveTurn(Ali, $"{Entry(Ali, StartMoney, LastButOne)},{Owned(5, Ali)},{Owned(Street, Ali)}");
        Say(OpCodes.TossDice, Roll(Ali, LastButOne, 4, more: "'passGo':'1'"));
        Say(OpCodes.PassGo, "'userId':'ali','amount':'50'");
        SayWalk(Ali, 4, Street);
        // In all four cases the server's figure of 690 arrives before his walk has been shown, and
        // already contains the 50.
        if (news == "purchase")
            Say(OpCodes.BuyTile, $"'id':'2','userId':'ali','price':'60',{Entry(Ali, 690, Street)}");
        else if (news == "sale")
            Say(OpCodes.SellDevelopment, $"'id':'5','userId':'ali',{Entry(Ali, 690, Street)},{Owned(5, Ali)}");
        else if (news == "trade")
            Say(OpCodes.PurchaseTileResult, "'success':true,'tileId':5,'price':90,'buyerUserId':'bita','buyerMoney':610,'sellerUserId':'ali','sellerMoney':690");
        else
            GiveTurn(Bita, Entry(Ali, 690, Street));
        Game.Play(3);

        // If the walk added the reward once more, this would be 740. The reward still gets its
        // line in the log.
        Assert.Equal(690, Seat(Ali).config.money);
        Assert.Equal(1, LinesOf(logType.GoReward));
    }

    [Fact]
    public void BuildingsStandOnlyWithTheServersEntry()
    {
        // It is Ali's turn, but the own seat holds both brown tiles and may build from the panel.
        GiveTurn(Ali, $"{Owned(1, Me)},{Owned(2, Me)}");
        Match.boardManager!.ShowColorSetPanel(TileColor.Brown, Own);
        Game.Play(1);
        var panel = Panel<TileColorSetPanel>();
        Press(panel.buildButton);
        // Unlike a purchase, a building is not shown in advance: the panel waits, and the money
        // stays as it was.
        Assert.True(panel.IsAwaitingServerAction);
        Assert.Equal(StartMoney, Own.config.money);
        Assert.Single(SentAs(OpCodes.BuildHouse));
        var shown = Words();

        // The second message repeats the first, and with the house count unchanged it logs
        // nothing. The counts 1, 1, 0, 1 thus give two lines for building and one for selling, and
        // the last entry's 15 stands.
        foreach (var (opCode, houses, money) in new[] { (36, 1, 20), (36, 1, 20), (38, 0, 40), (36, 1, 15) })
            Say(opCode, $"'id':'1','userId':'ME',{Entry(Me, money)},{Owned(1, Me, houses)}");

        Assert.False(panel.IsAwaitingServerAction || panel.IsOpen);
        // The closing panel must keep the words it had right after the press, whatever the
        // messages changed on the tile.
        Assert.Equal(shown, Words());
        Assert.Equal(15, Own.config.money);
        Assert.Equal(1, TileAt(1).GetHouseCount());
        Assert.Equal(2, LinesOf(logType.BuildBuilding));
        Assert.Equal(1, LinesOf(logType.SellBuilding));

        string[] Words() => [.. panel.FindAll<Label>().Where(label => label.ActiveInTree).Select(label => label.Text)];
    }
}
