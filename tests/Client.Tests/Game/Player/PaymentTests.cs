/*
 * Checks where money and tiles go when a seat buys, pays rent or tax, draws a chance card, passes
 * Go or goes broke. Match supplies a fixture in which the first seat already has its turn and a
 * known sum. The tests call the seat's payment methods directly and then compare purses, owners,
 * events and the end of the turn. Where a result depends on a roll, a walk or tiles changing
 * hands, game time has to be played before it can be read.
 */
namespace Brelta.Client.Tests.Game;

public sealed class PaymentTests
{
    /// <summary>
    /// The sum is set for the own seat alone. The other seats keep what the difficulty gives them,
    /// 800 in a Simple match and 1000 in a Difficult one, and the expected values below count on
    /// that.
    /// </summary>
    static MatchFixture Match(int money = 800, GameMode mode = GameMode.OfflineBot, GameDifficulty difficulty = GameDifficulty.Simple)
    {
        var match = new MatchFixture(mode, difficulty);
        match.Me.StartTurn();
        match.Me.config.money = money;
        return match;
    }

    [Theory]
    [InlineData(740, true, "")]
    [InlineData(0, true, "")]
    [InlineData(-1, false, "common.don_t_have_enough_money")]
    public void ATileIsBoughtForExactlyItsPrice(int beyondPrice, bool isBought, string refusal)
    {
        using var match = Match();
        var tile = match.Tile(TileType.Street);
        // With -1 the seat is one short of the price, so it keeps its money and the tile stays
        // without an owner. The turn ends in either case.
        var money = match.Me.config.money = tile.currentConfig.value + beyondPrice;
        match.Me.BuyTile(tile.GetId());
        Assert.Equal(isBought ? beyondPrice : money, match.Me.config.money);
        Assert.Equal(isBought ? match.Me : null, tile.owner);
        Assert.False(match.Me.IsMyTurn);
        Assert.Equal(refusal == "" ? "" : LocalizationManager.Get(refusal), match.Refusal);
    }

    [Theory]
    [InlineData("opponent", 700, true)]
    [InlineData("opponent", 0, true)]
    [InlineData("opponent", -5, true)]
    [InlineData("opponent, in loan", 700, false)]
    [InlineData("own", 700, false)]
    public void RentGoesToTheOwnerAndABrokeSeatGivesWhatIsLeft(string whose, int beyondRent, bool isDue)
    {
        using var match = Match();
        var tile = match.Tile(TileType.Street);
        var rent = tile.currentConfig.consRent;
        var money = match.Me.config.money = rent + beyondRent;
        var isBroke = beyondRent < 0;
        // A broke seat hands over all it holds instead of the rent. With -5 and a rent of 20 it
        // has 15, the owner gets 15, and the payer ends at 0.
        var gain = !isDue ? 0 : isBroke ? money : rent;
        // BuyTile on the tile sets the owner without charging anybody, so the owner still has 800
        // when the rent is paid.
        tile.BuyTile(whose == "own" ? match.Me : match[1]);
        if (whose.EndsWith("loan"))
            tile.SetLoanState(true, animateVisual: false);
        match.Me.PayRent(tile.GetId());
        Assert.Equal(money - gain, match.Me.config.money);
        Assert.Equal(800 + gain, match[1].config.money);
        Assert.Equal(isBroke, match.Me.isBroke);
        Assert.False(match.Me.IsMyTurn);
    }

    [Fact]
    public void AUtilityAsksForARollThatSetsItsRent()
    {
        using var match = Match(mode: GameMode.OfflinePlayer, difficulty: GameDifficulty.Difficult);
        var tile = match.Tile(TileType.PublicService);
        tile.BuyTile(match[1]);
        match.Land(match.Me, tile);
        match.Me.BeginPublicServiceRentAfterPanelPay(tile.GetId());
        match.Me.dice.ClickOnDice();
        // The face is known at the click, but the rent moves only when the roll has played out. A
        // roll of 4 costs 40, leaving 760 here and 1040 with the owner.
        var roll = match.Me.dice.LastValue;
        Assert.Equal(800, match.Me.config.money);
        match.Play(1.3);
        Assert.Equal(800 - 10 * roll, match.Me.config.money);
        Assert.Equal(1000 + 10 * roll, match[1].config.money);
        Assert.False(match.Me.IsMyTurn);
        Assert.Equal(0, tile.pendingUtilityDiceRoll);
    }

    [Theory]
    [InlineData("tax", 0, false)]
    [InlineData("tax", 1, true)]
    [InlineData("chance", 0, false)]
    [InlineData("chance", 40, true)]
    public void TheBankTakesAllOrBreaksTheSeat(string what, int missing, bool isBroke)
    {
        using var match = Match();
        var tax = match.Tile(TileType.Tax);
        // A seat that has exactly the amount ends at 0 and plays on, while one that lacks even 1
        // also ends at 0 but is broke.
        match.Me.config.money = (what == "tax" ? tax.currentConfig.value : 70) - missing;
        if (what == "tax")
            match.Me.PayTax(tax.GetId());
        else
            match.Me.PayForChance(70);
        Assert.Equal(0, match.Me.config.money);
        Assert.Equal(isBroke, match.Me.isBroke);
        Assert.False(match.Me.IsMyTurn);
        // One event is logged per payment, so a failed payment shows up as Broke alone.
        Assert.Equal(isBroke, Assert.Single(match.Events).Type == logType.Broke);
    }

    [Fact]
    public void AChanceCardPaysOrSendsThePawnOnToAnotherLanding()
    {
        using var match = Match(mode: GameMode.OfflinePlayer);
        match.Me.RecieveForChance(40);
        Assert.Equal(840, match.Me.config.money);
        Assert.False(match.Me.IsMyTurn);

        var next = match[1];
        var tax = match.Tile(TileType.Tax).GetId();
        // The first seat's turn is over, so the next one is made current by hand before its card
        // moves it.
        match.Manager.currentPlayer = next;
        next.StartTurn();
        match.Board.SetPawn(next.pawn, tax - 2);
        next.MoveForChance(2);
        match.PlayUntil(() => !next.isMoving);
        Assert.Equal(tax, next.pawn.finalTile!.GetId());
        // Arriving by a card counts as a landing: the tax is still waiting to be dealt with.
        Assert.True(next.HasUncompletedAction);
    }

    [Fact]
    public void GoPaysOnceForEachPassage()
    {
        using var match = Match();
        var last = match.Board.tiles.Count - 1;
        match.Board.SetPawn(match.Me.pawn, last);
        // Three steps from the last tile pass over Go to tile 2, and the single step further down
        // stops on Go itself. Both must pay, and neither twice.
        match.Me.MoveForChance(3);
        match.PlayUntil(() => !match.Me.isMoving);
        match.Board.SetPawn(match.Me.pawn, last);
        match.Me.MoveForChance(1);
        match.PlayUntil(() => !match.Me.isMoving);
        Assert.Equal([MatchSettings.Shipped.GoReward, MatchSettings.Shipped.GoReward], match.Events.Where(line => line.Type == logType.GoReward).Select(line => line.Value));
    }

    [Fact]
    public void TheTilesOfABrokeSeatGoToTheBankOneAfterAnother()
    {
        using var match = Match();
        for (var i = 0; i < 3; i++)
            match.Tile(TileType.Street, i).BuyTile(match.Me);
        match.Me.Broke();
        // At 2.1 s the third street still has its owner, and by 2.7 s all three belong to the
        // bank. The bank's visuals are complete only later.
        match.Play(2.1);
        Assert.Equal(match.Me, match.Tile(TileType.Street, 2).owner);
        match.Play(0.6);
        Assert.All(Enumerable.Range(0, 3), i => Assert.True(match.Tile(TileType.Street, i).IsBankOwnedForSale));
        match.Play(2);
        Assert.All(Enumerable.Range(0, 3), i => Assert.True(match.Tile(TileType.Street, i).IsBankForSaleVisualComplete));
        Assert.Null(match.Me.pawn.finalTile);
        match.Me.RecieveMoney(100, isFromBank: true, playFx: false);
        // Money offered to a broke seat is not taken.
        Assert.Equal(0, match.Me.config.money);
    }

    [Fact]
    public void ATeamHasOnePurseAndKeepsTheTilesOfItsBrokeMember()
    {
        using var match = Match(mode: GameMode.FakeOnline2Vs2Player, difficulty: GameDifficulty.Difficult);
        var partner = match[2];
        var tile = match.Tile(TileType.Street);
        tile.BuyTile(match.Me);
        // Spending 300 of 800 must bring the partner's own copy of the purse, and its display, to
        // 500 as well.
        match.Me.SpendMoney(300, playFx: true);
        Assert.Equal(500, match.Me.config.money);
        Assert.Equal(500, partner.config.money);
        Assert.Equal(500, partner.playerDisplay!.Money);
        Assert.True(match.Me.IsSameTeamAs(partner));
        Assert.False(match.Me.IsSameTeamAs(match[1]));
        match.Me.Broke();
        // Five seconds are more than three streets need to reach the bank in the test above, so a
        // tile still owned now has really been kept.
        match.Play(5);
        Assert.Equal(0, partner.config.money);
        Assert.Equal(match.Me, tile.owner);
    }

    [Theory]
    [InlineData(201, false)]
    [InlineData(200, true)]
    [InlineData(0, true)]
    public void ASeatIsWarnedBeforeItsMoneyRunsOut(int left, bool isWarned)
    {
        using var match = Match(1000);
        // The warning starts at exactly 200.
        match.Me.SpendMoney(1000 - left, playFx: false);
        Assert.Equal(isWarned, match.Me.playerDisplay!.HasBrokeWarning);
    }
}
