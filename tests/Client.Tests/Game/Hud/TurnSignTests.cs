/*
 * Tests which text the turn sign shows as money, property, jail and dice change. The tests prepare
 * the board with Own and OwnGroupOf, start a turn with BeginTurn, and compare the sign with a
 * localisation key through AssertReads. After that they change one thing at a time, because the
 * sign has to follow within a running turn.
 */
namespace Brelta.Client.Tests.Game;

/// <summary>What the sign below the die tells the person on turn.</summary>
public sealed class TurnSignTests
{
    const int City = 10;
    const int DearStreet = 19;
    const int Utility = 12;
    const int Fine = 50;

    static Player Me => TableFixture.Seat(0);

    static BoardManager Board => TableFixture.Manager.boardManager!;

    static void BeginTurn(int money)
    {
        SetMoney(money);
        TableFixture.Manager.currentPlayer = Me;
        Me.StartTurn();
    }

    /// <summary>
    /// Empties the seat first and then pays in the exact amount, both through the player's own
    /// methods, so that the sum before doesn't matter.
    /// </summary>
    static void SetMoney(int money)
    {
        Me.SpendMoney(Me.config.money, playFx: false);
        Me.RecieveMoney(money, isFromBank: true, playFx: false);
    }

    static void Own(int tile, int seat = 0) => Board.GetTileById(tile)!.BuyTile(TableFixture.Seat(seat), animateVisual: false);

    /// <summary>
    /// Gives the seat each property that shares both type and colour with the tile, and only then
    /// builds, so the set is complete when the houses arrive.
    /// </summary>
    static void OwnGroupOf(int tile, int seat, int houses)
    {
        var one = Board.GetTileById(tile)!;
        foreach (var member in Board.GetPropertyTiles().Where(other => (other.GetTileType(), other.GetTileColor()) == (one.GetTileType(), one.GetTileColor())))
            Own(member.GetId(), seat);
        Board.UpdateDevelopment(tile, houses, hasHotel: false);
    }

    static void AssertReads(TableFixture table, string key, params object[] values)
    {
        // The sign gets a moment to catch up with the change before its text is compared.
        table.Play(0.15);
        Assert.Equal(LocalizationManager.GetFormatted(key, values), table.Root.Find<TurnSign>()!.GetText());
    }

    [Theory]
    [InlineData(GameMode.OfflineBot, 0, 200, "game.your_turn_low_money")]
    [InlineData(GameMode.OfflineBot, 0, 201, "game.your_turn")]
    [InlineData(GameMode.OfflineBot, 1, 90, "game.your_turn")]
    [InlineData(GameMode.Online4Player, 0, 90, "game.your_turn_low_money")]
    [InlineData(GameMode.FakeOnline2Vs2Player, 2, 90, "game.your_turn_low_money")]
    [InlineData(GameMode.FakeOnline2Vs2Player, 1, 90, "game.your_turn")]
    // People around one device trade by word of mouth, and nobody buys in the lessons.
    [InlineData(GameMode.OfflinePlayer, 0, 90, "game.turn_of")]
    [InlineData(GameMode.OfflineTutorial, 0, 90, "game.your_turn")]
    public void WhoeverRunsOutOfMoneyReadsThatACityCanStillBeSold(GameMode mode, int owner, int money, string key)
    {
        // 200 is still little money and 201 is not. A city of seat 1 doesn't help seat 0 against
        // bots, but one of seat 2 does in a team match, where the two are partners.
        using var table = new TableFixture(mode);
        Own(City, owner);
        OwnGroupOf(DearStreet, seat: 1, houses: 2);
        BeginTurn(money);
        AssertReads(table, key, RichText.Name("Person 0"));
    }

    /// <param name="needed">The dearest rent or tax, without what the seat can raise.</param>
    [Theory]
    [InlineData(GameMode.OfflineBot, DearStreet, 1, 0, false, 100)]
    [InlineData(GameMode.OfflineBot, DearStreet, 1, 1, false, 180)]
    [InlineData(GameMode.OfflineBot, DearStreet, 0, 1, false, 100 - 40)]
    [InlineData(GameMode.OfflineBot, DearStreet, 1, 0, true, 2 * 84)]
    [InlineData(GameMode.FakeOnline2Vs2Player, Utility, 1, 0, false, 120 - 75)]
    [InlineData(GameMode.FakeOnline2Vs2Player, Utility, 2, 0, false, 100 - 75)]
    public void LittleMoneyIsNamedOnlyWhereADebtCouldEndTheMatch(GameMode mode, int group, int owner, int houses, bool areRentsDoubled, int needed)
    {
        using var table = new TableFixture(mode);
        // Without something to sell the sign would keep silent about little money, so the seat
        // gets a city in each case.
        Own(City);
        OwnGroupOf(group, owner, houses);
        // The case with doubled rents has two seats out of the match, and its limit is 2 * 84 =
        // 168.
        if (areRentsDoubled)
            Array.ForEach([TableFixture.Seat(2), TableFixture.Seat(3)], seat => seat.Broke());
        // The limit itself still counts as enough. In the third case 60 reads as a normal turn and
        // 59 as little money.
        BeginTurn(needed);
        AssertReads(table, "game.your_turn");
        SetMoney(needed - 1);
        AssertReads(table, "game.your_turn_low_money");
    }

    [Fact]
    public void ItFollowsWhatHappensInTheTurn()
    {
        using var table = new TableFixture(GameMode.OfflineBot);
        // 90 is little money, but with nothing to sell the sign stays at the normal text.
        BeginTurn(90);
        AssertReads(table, "game.your_turn");
        Own(City);
        AssertReads(table, "game.your_turn_low_money");
        // A city already on offer no longer counts as one that can be sold; taking the offer back
        // makes it count again.
        Me.OfferToSellTile(City, 140);
        AssertReads(table, "game.your_turn");
        Me.CancleOffer(City);
        AssertReads(table, "game.your_turn_low_money");
        // A city in loan doesn't count either.
        Board.UpdateTileLoan(City, isInLoan: true, animate: false);
        AssertReads(table, "game.your_turn");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ItNamesTheFineUntilThatIsPaid(bool isFromSave)
    {
        using var table = new TableFixture(GameMode.OfflineBot);
        // A loaded match has only the flag, while a played one goes through OnReachJail; the sign
        // must read the same after both.
        if (isFromSave)
            Me.isInJail = true;
        else
            Me.OnReachJail();
        BeginTurn(Fine);
        AssertReads(table, "game.tap_to_pay_fine", Fine);
        // One coin short, and with nothing to sell yet, the fine can't be met.
        SetMoney(Fine - 1);
        AssertReads(table, "game.beyond_means");
        // The whole brown set is needed before a house can stand on it. That house is the way to
        // raise the missing coin, so the sign now points to selling buildings.
        Board.GetTilesByColor(TileColor.Brown).ForEach(street => Own(street.GetId()));
        Board.UpdateDevelopment(1, 1, hasHotel: false);
        AssertReads(table, "game.sell_buildings");
        Me.SellDevelopmentOnSet(TileColor.Brown);
        AssertReads(table, "game.tap_to_pay_fine", Fine);
        // The tap pays the fine and frees the player. Little is left then, and the brown streets
        // can still be sold, hence the text about little money.
        Me.dice.ClickOnDice();
        AssertReads(table, "game.your_turn_low_money");
        Assert.False(Me.isInJail);
    }

    [Fact]
    public void AfterTheTapOnTheDieItStaysAsItIs()
    {
        using var table = new TableFixture(GameMode.OfflineBot);
        Own(City);
        // 201 is just above the limit for little money, so the turn begins with the normal text.
        BeginTurn(201);
        Me.dice.ClickOnDice();
        // With 90 and a city the sign would change before the tap; after it, the text has to stay.
        SetMoney(90);
        AssertReads(table, "game.your_turn");
        // The fine isn't due before the next turn.
        Me.OnLandOnGoToJail();
        AssertReads(table, "game.your_turn");
    }

    [Theory]
    [InlineData(100, "game.paid_to_roll_again")]
    [InlineData(0, "game.turn_of")]
    public void UntilTheNextTurnItSaysWhyAnotherFaceCounts(int rerollChance, string key)
    {
        using var table = new TableFixture(GameMode.FakeOnline4Player);
        var bot = TableFixture.Manager.currentPlayer = TableFixture.Seat(1);
        // The bot starts in jail, so the wait for its release comes before the wait for the roll
        // that the test is about.
        bot.config.isBot = bot.config.isServerBot = bot.isInJail = true;
        bot.minScoreForBreak = 1;
        // A chance of 100 forces the paid reroll and 0 rules it out, which leaves nothing to luck.
        bot.botRerollChance = rerollChance;
        bot.StartTurn();
        table.PlayUntil(() => !bot.isInJail);
        table.PlayUntil(() => bot.dice.IsRolling);
        // While the die still rolls, the sign must not give away that another face will count.
        AssertReads(table, "game.turn_of", RichText.Name("Person 1"));
        table.PlayUntil(() => bot.isMoving);
        AssertReads(table, key, RichText.Name("Person 1"));
        // The reason stays up for the rest of the bot's turn and goes when seat 2 begins.
        table.PlayUntil(() => TableFixture.Seat(2).playerTurnManager.IsTurnRunning);
        AssertReads(table, "game.turn_of", RichText.Name("Person 2"));
    }

    /// <summary>The turn ends with that roll, and nothing sounds like a new one until then.</summary>
    [Fact]
    public void ItAsksForTheRollThatSetsARent()
    {
        using var table = new TableFixture(GameMode.FakeOnline2Vs2Player);
        Own(City);
        BeginTurn(90);
        var utility = Board.GetPropertyTiles().First(tile => tile.GetTileType() == TileType.PublicService).GetId();
        // The utility goes to seat 1, from the other team, so that rent is due at all.
        Own(utility, seat: 1);
        Me.BeginPublicServiceRentAfterPanelPay(utility);
        AssertReads(table, "game.roll_to_see_rent");
        Me.dice.ClickOnDice();
        // The tap on the die doesn't change the text; the request stands while the roll decides
        // the rent.
        AssertReads(table, "game.roll_to_see_rent");
        table.PlayUntil(() => !Me.IsMyTurn);
        // Read at the moment the turn ends, when a sign that fell back to the normal text would
        // wrongly announce a new turn.
        Assert.NotEqual(LocalizationManager.Get("game.your_turn"), table.Root.Find<TurnSign>()!.GetText());
    }
}
