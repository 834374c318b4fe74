/*
 * Checks how two seats that share one wallet react to server messages in a match of two against
 * two. A test first sets the board through LandOn, GiveTurn or TakeBack, then mixes scripted
 * messages (Say, Answer) with presses and played time. It ends by reading money, open panels, log
 * lines and the messages the client sent. The order of these steps is the subject of many tests:
 * the same news may come before or after the client's own booking, and must count once.
 */
namespace Brelta.Client.Tests.Game;

/// <summary>The player and Ali against Bita and the bot, on the board that has utilities.</summary>
public sealed class ServerTeamTests() : ScriptedSeat(GameMode.Online2Vs2)
{
    /// <summary>
    /// The scripted messages below also spell this number out as '12', so a change here has to be
    /// made in those strings too.
    /// </summary>
    const int Utility = 12;

    /// <summary>
    /// Gives Ali the same money as the player, as partners need, and puts both the utility and
    /// Street in Bita's hands so that landing there costs rent. Tile 5 is the partner's and costs
    /// none.
    /// </summary>
    string Table => $"{Entry(Ali, StartMoney)},{Owned(Utility, Bita)},{Owned(Street, Bita)},{Owned(5, Ali)}";

    /// <summary>
    /// No server message comes between the press and the check, so the client itself books the rent
    /// for four seats: 700 - 30 = 670 for both payers, 2000 + 30 = 2030 for both receivers.
    /// </summary>
    [Fact]
    public void ARentLeavesTheWalletOfOneTeamAndFillsTheOther()
    {
        LandOn(Street, "'rentAmount':'30'", Table);
        Press(Panel<TileLandBoughtPanel>().payButton);
        Assert.Equal([670, 670, 2030, 2030], new[] { Me, Ali, Bita, Robot }.Select(id => Seat(id).config.money));
    }

    [Fact]
    public void ARentThatSeemedTooHighGetsItsLineWhenLessWasDue()
    {
        // The 900 asked is more than the 700 in the wallet. The server then settles for 600, which
        // leaves 100, and that news has to write the one rent line.
        LandOn(Street, "'rentAmount':'900'", Table);
        Press(Panel<TileLandBoughtPanel>().payButton);
        Say(OpCodes.RentTile, $"'id':'{Street}','userId':'ME','amount':'600',{Entry(Me, 100)},{Entry(Ali, 100)}");
        Assert.Equal(100, Own.config.money);
        Assert.Equal(1, LinesOf(logType.Rent));
    }

    [Fact]
    public void WhileTheSeatIsTakenBackThePartnersOfferStaysOnTheTable()
    {
        // The player's entry is in auto mode while the partner, who is not, holds the offer. The
        // refusal therefore has to come from the player's own state, not from the owner's.
        GiveTurn(Bita, $"{Entry(Me, StartMoney, auto: true)},{Owned(5, Ali)}");
        var seat = Match.playerList.IndexOf(Seat(Ali));
        Say(OpCodes.MatchLogEvent, $"'event':'added','messages':[{{'message':'OfferSell*150*{seat}**-1*5*offer1','logId':'offer1','tileId':5}}]");
        Game.Play(1);
        // This press only asks for the seat. No answer is scripted, so the request is still open
        // when the offer is withdrawn, and the price must stay 150 with nothing sent.
        Game.Press(Own.autoPlayBanner!.ScreenRect.Center);
        Game.Play(0.1);
        Seat(Ali).CancleOffer(5);
        Game.Play(0.1);
        Assert.Equal(150, TileAt(5).GetOfferPrice());
        Assert.True(Shows("game.can_t_trade_auto_mode"));
        Assert.Empty(SentAs(OpCodes.CancleOffer));
    }

    [Fact]
    public void APartnersTileAsksNothing()
    {
        LandOn(5, table: Table);
        Assert.False(Match.boardManager!.HasInteractiveLandingPanelsOpen);
        // The landing report being the last message sent proves that no rent or purchase request
        // followed it.
        Assert.Equal(OpCodes.LandOnMoveTarget, Sent[^1].OpCode);
    }

    [Theory]
    [InlineData(OpCodes.PutTileInLoan, Me)]
    [InlineData(OpCodes.PutTileInLoan, Ali)]
    [InlineData(OpCodes.SellDevelopment, Ali)]
    [InlineData(OpCodes.PurchaseTileResult, Ali)]
    public void TheTileIsOfferedAsSoonAsTheTeamHasTheMissingMoney(long opCode, string from)
    {
        // Both partners start with 10, too little for Street, so the landing opens no panel. The
        // message that follows lifts the wallet to 100, and the panel must then open without a
        // second landing.
        LandOn(Street, table: $"{Entry(Ali, 10)},{Owned(5, Ali)},{Owned(1, Ali, houses: 1)}", money: 10);
        Assert.False(Panel<TileLandUnBoughtPanel>().IsOpen);
        // A purchase result carries no entry for the player, only the seller's new money. The 100
        // checked below reaches the player through the partner's wallet.
        Say(opCode, opCode == OpCodes.PurchaseTileResult
            ? $"'success':true,'tileId':5,'price':90,'buyerUserId':'bita','buyerMoney':610,'sellerUserId':'{from}','sellerMoney':100"
            : $"'id':'{(opCode == OpCodes.SellDevelopment ? 1 : 5)}','userId':'{from}',{Entry(Ali, 100)},{Entry(Me, 100, Street)}");
        Assert.Equal(100, Own.config.money);
        Assert.True(Panel<TileLandUnBoughtPanel>().IsOpen);
    }

    /// <summary>
    /// The rent depends on a die thrown after the pay button, so it must not show before that die
    /// rests. Both orders are played: the server's rent arriving during the roll, and arriving
    /// after the client has booked its own.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AUtilitysRentWaitsForTheOwnDie(bool isServerQuicker)
    {
        LandOn(Utility, table: Table);
        Press(Panel<TileLandBoughtPanel>().payButton);
        Game.Play(0.6);
        Press(Own.dice);
        Assert.Equal("12", SentAs(OpCodes.TossDice).Last()["publicServiceRentTileId"]);
        const string die = "'userId':'ME','amount':'5','publicServiceRentTileId':'12'";
        var rent = TileFigures.UtilityRent(5, false);
        var paid = $"'id':'12','userId':'ME','amount':'{rent}','utilityDice':'5',{Entry(Me, StartMoney - rent)},{Entry(Ali, StartMoney - rent)}";
        Answer(OpCodes.TossDice, die);
        if (isServerQuicker)
            Say(OpCodes.RentTile, paid);
        // Even when the server has already told the rent, its line is held back while the die
        // still rolls, or it would give the face away.
        Assert.Equal(0, LinesOf(logType.Rent));

        Game.Play(DieSeconds);
        // The same roll told again after the die has come to rest must neither start it anew nor
        // charge a second time.
        Say(OpCodes.TossDice, die);
        Assert.Equal(StartMoney - rent, Own.config.money);
        Assert.False(Own.dice.IsRolling);
        Say(OpCodes.RentTile, paid);

        Assert.Equal(1, LinesOf(logType.Rent));
        // When the server's rent came first, the client has nothing left to ask for. Otherwise it
        // sends its own request once, and the later news adds no second line.
        Assert.Equal(isServerQuicker ? 0 : 1, SentAs(OpCodes.RentTile).Count());
        Assert.Equal(0, TileAt(Utility).pendingUtilityDiceRoll);
    }

    /// <summary>
    /// Ali stands on an opponent's utility when this roll comes, but the roll moves the pawn from
    /// 12 to 14. Standing there alone must not turn a roll into a rent roll.
    /// </summary>
    [Fact]
    public void ARollThatLeadsAwayFromAUtilityCostsNoRent()
    {
        GiveTurn(Ali, $"{Entry(Ali, StartMoney, Utility)},{Owned(Utility, Bita)}");
        Say(OpCodes.TossDice, Roll(Ali, Utility, 2, more: "'fromTurnTimeout':'1','isTurnCompleteAction':'1'"));
        SayWalk(Ali, 2, Utility + 2);
        Game.Play(3);

        Assert.Equal(Utility + 2, Where(Seat(Ali)));
        Assert.Equal(0, LinesOf(logType.Rent));
    }

    /// <summary>
    /// Bita is the bot's partner and Ali its opponent, so the same roll writes one rent line for
    /// Ali's utility and none for Bita's.
    /// </summary>
    [Theory]
    [InlineData(Ali, 1)]
    [InlineData(Bita, 0)]
    public void ABotsDieShowsRentOnlyWhereItsTeamOwesAny(string owner, int rents)
    {
        GiveTurn(Robot, $"{Entry(Robot, StartMoney, Utility)},{Owned(Utility, owner)}");
        Say(OpCodes.TossDice, $"'userId':'{Robot}','amount':'5','publicServiceRentTileId':'{Utility}'");
        Game.Play(DieSeconds);
        Assert.Equal(rents, LinesOf(logType.Rent));
    }

    [Fact]
    public void TheUtilitysDieIsOfferedAgainAndItsRentAskedFor()
    {
        // The restored phase already waits for the die, so here the roll comes before the pay
        // button. The face 5 has to survive until the press and travel with the rent request.
        TakeBack("'turnPhase':'utilityRent','publicServiceRentTileId':'12','awaitingUtilityDice':'1'", table: Table);
        Press(Own.dice);
        Say(OpCodes.TossDice, "'userId':'ME','amount':'5','publicServiceRentTileId':'12'");
        Game.Play(DieSeconds + 1);
        Press(Panel<TileLandBoughtPanel>().payButton);

        Assert.Equal(Utility, Where(Own));
        Assert.Equal("5", SentAs(OpCodes.RentTile).Single()["utilityDice"]);
    }

    [Fact]
    public void AUtilitysDieThatWasRolledIsNotRolledAgain()
    {
        // The state brings the face along, so the pay button books the rent for a 5 at once, with
        // no roll in between.
        TakeBack($"'turnPhase':'landing','pawnMoveCommitted':'1',{Landing(10, Utility)},'pendingLandingAction':'rent','utilityDice':'5'", table: Table);
        Press(Panel<TileLandBoughtPanel>().payButton);
        Assert.Equal(StartMoney - TileFigures.UtilityRent(5, false), Own.config.money);
    }

    [Fact]
    public void TheBuildingPanelFollowsWhatThePartnerBuilds()
    {
        // Tile 1 has two houses and Street one, so the next step is a house on Street. Once both
        // have two, it is the hotel on tile 1.
        GiveTurn(Bita, $"{Owned(1, Me, houses: 2)},{Owned(Street, Ali, houses: 1)}");
        Match.boardManager!.ShowColorSetPanel(TileColor.Brown, Own);
        Game.Play(0.5);
        Assert.True(Costs(TileAt(Street).GetHousePrice()));

        // Whoever is just pressing wants the house, not the hotel for twice as much.
        var button = Panel<TileColorSetPanel>().buildButton.ScreenRect.Center;
        // The partner's house arrives between pressing down and letting go, which turns the
        // button's offer from house to hotel. The release must send nothing, as the finger went
        // down on the other price.
        Game.Receive(new PointerDown(0, button));
        Say(OpCodes.BuildHouse, $"'id':'{Street}','userId':'{Ali}',{Owned(Street, Ali, houses: 2)}");
        Game.Receive(new PointerUp(0, button));
        Game.Play(0.5);
        Assert.Empty(SentAs(OpCodes.BuildHotel));
        Assert.True(Costs(TileAt(1).GetHotelPrice()) && Panel<TileColorSetPanel>().IsOpen);
        Game.Press(button);
        Assert.Single(SentAs(OpCodes.BuildHotel));

        // While its own request is under way it stands still.
        Say(OpCodes.SellDevelopment, $"'id':'{Street}','userId':'{Ali}',{Owned(Street, Ali, houses: 1)}");
        // Street is back to one house, yet the panel keeps the hotel price until the server
        // answers the open request. The refusal then lets it catch up.
        Assert.True(Costs(TileAt(1).GetHotelPrice()));
        Say(OpCodes.ActionResult, $"'success':'0','actionOpCode':'{OpCodes.BuildHotel}','userId':'{Me}'");
        Assert.True(Costs(TileAt(Street).GetHousePrice()));
        // The offer has just changed under the finger, so a press at once is ignored. After half a
        // second the same press sends the house request.
        Game.Press(button);
        Assert.Empty(SentAs(OpCodes.BuildHouse));
        Game.Play(0.5);
        Game.Press(button);
        Assert.Single(SentAs(OpCodes.BuildHouse));
        Say(OpCodes.BuildHouse, $"'id':'{Street}','userId':'{Me}',{Owned(Street, Ali, houses: 2)}");
        Assert.True(Costs(TileAt(1).GetHotelPrice()) && Panel<TileColorSetPanel>().IsOpen);

        static bool Costs(int price) => Panel<TileColorSetPanel>().FindAll<Label>().Any(line => line.ActiveInTree && line.Text == LocalizationManager.FormatNumber(price));
    }

    [Fact]
    public void AnOpenCardFollowsWhatOthersBuildAndBorrow()
    {
        GiveTurn(Robot, $"{Owned(1, Bita, houses: 1)},{Owned(Street, Bita)},{Owned(5, Me)},{Owned(8, Ali)}");
        var card = Panel<TileDetailBoughtPanel>();
        card.ShowTile(TileAt(Street));
        Game.Play(0.5);
        // The expected rent is read from the tile after each message, so the open card has to be
        // redrawn both when the house comes and when it goes.
        foreach (var (opCode, houses) in new[] { (OpCodes.BuildHouse, 1), (OpCodes.SellDevelopment, 0) })
        {
            Say(opCode, $"'id':'{Street}','userId':'{Bita}',{Owned(Street, Bita, houses)}");
            Assert.Contains(card.FindAll<Label>(), line => line.ActiveInTree && line.Text == LocalizationManager.FormatNumber(TileAt(Street).GetRent()));
        }

        card.Close();
        var loans = Panel<TileLoanPanel>();
        loans.ShowForTile(TileAt(5));
        // Tile 8 is the partner's, not the one shown. Its loan makes the button refuse for tile 5,
        // and paying it back frees the button again.
        foreach (var opCode in new[] { OpCodes.PutTileInLoan, OpCodes.PayLoan })
        {
            Say(opCode, $"'id':'8','userId':'{Ali}'");
            Assert.Equal(opCode == OpCodes.PutTileInLoan, loans.putInLoanButton.Refused);
        }
    }

    [Fact]
    public void NobodyBorrowsOnOrOffersATileThatThePartnerHasSoldMeanwhile()
    {
        GiveTurn(Robot, $"{Owned(5, Ali)},{Owned(8, Ali)}");
        Panel<TileLoanPanel>().ShowForTile(TileAt(5));
        Panel<OfferPanel>().ShowSellOffer(TileAt(8));
        // The checks at the top of a pass see the result of the pass before: selling tile 5 closes
        // the loan panel but leaves the offer for tile 8 open, and only the second sale closes
        // that.
        foreach (var tile in new[] { 5, 8 })
        {
            Assert.Equal(tile == 5, Panel<TileLoanPanel>().IsOpen);
            Assert.True(Panel<OfferPanel>().IsOpen);
            Say(OpCodes.PurchaseTileResult, $"'success':true,'tileId':{tile},'price':90,'buyerUserId':'{Bita}','buyerMoney':610,'sellerUserId':'{Ali}','sellerMoney':790");
        }

        Assert.False(Panel<OfferPanel>().IsOpen);
    }

    [Fact]
    public void AHouseThatThePartnerSoldShowsWhenItIsBuiltAgainAndNewsThatComesTwiceShowsOnce()
    {
        GiveTurn(Bita, $"{Owned(1, Me)},{Owned(Street, Me)}");
        // Both builds end with one house on tile 1. Comparing only with the last build shown would
        // swallow the second, so the sale between them has to count.
        foreach (var (opCode, who, houses) in new[] { (OpCodes.BuildHouse, Me, 1), (OpCodes.SellDevelopment, Ali, 0), (OpCodes.BuildHouse, Me, 1) })
            Say(opCode, $"'id':'1','userId':'{who}',{Owned(1, Me, houses)}");
        // Presents the one house that is already on show, so the number of build lines must stay
        // at two.
        Own.TryPresentDevelopmentEconomyFromAuthoritativeSlice(OpCodes.BuildHouse, new Dictionary<int, (int, bool)> { [1] = (1, false) }, new Dictionary<int, (int, bool)>());
        Assert.Equal(2, LinesOf(logType.BuildBuilding));
        Assert.Equal(1, LinesOf(logType.SellBuilding));
    }
}
