namespace Brelta.Client.Tests;

public sealed class PaymentTests
{
    static MatchFixture Match(int money = 800, GameMode mode = GameMode.OfflineBot, GameDifficulty difficulty = GameDifficulty.Simple)
    {
        var match = new MatchFixture(mode, difficulty);
        match.Me.StartTurn();
        match.Me.config.money = money;
        return match;
    }

    [Theory]
    [InlineData(800, 740, true, "")]
    [InlineData(60, 0, true, "")]
    [InlineData(59, 59, false, "common.don_t_have_enough_money")]
    public void ATileIsBoughtForExactlyItsPrice(int money, int left, bool isBought, string refusal)
    {
        using var match = Match(money);
        var tile = match.Tile(TileType.Street);
        match.Me.BuyTile(tile.GetId());
        Assert.Equal((left, isBought ? match.Me : null, false), (match.Me.config.money, tile.owner, match.Me.IsMyTurn));
        Assert.Equal(refusal == "" ? "" : LocalizationManager.Get(refusal), match.Refusal);
    }

    public static TheoryData<string, int, int, bool> Rents => new()
    {
        // Whose street it is and how much the payer has; then what the owner gains, and whether the payer is broke.
        { "opponent", 800, 12, false },
        { "opponent", 12, 12, false },
        { "opponent", 7, 7, true },
        { "opponent, in loan", 800, 0, false },
        { "own", 800, 0, false },
    };

    [Theory]
    [MemberData(nameof(Rents))]
    public void RentGoesToTheOwnerAndABrokeSeatGivesWhatIsLeft(string whose, int money, int gain, bool isBroke)
    {
        using var match = Match(money);
        var tile = match.Tile(TileType.Street);
        tile.BuyTile(whose == "own" ? match.Me : match[1]);
        if (whose.EndsWith("loan"))
            tile.SetLoanState(true, animateVisual: false);
        match.Me.PayRent(tile.GetId());
        Assert.Equal((money - gain, 800 + gain), (match.Me.config.money, match[1].config.money));
        Assert.Equal((isBroke, false), (match.Me.isBroke, match.Me.IsMyTurn));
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
        var roll = match.Me.dice.LastValue;
        Assert.Equal(800, match.Me.config.money);
        match.Play(1.3);
        Assert.Equal((800 - 10 * roll, 1000 + 10 * roll, false), (match.Me.config.money, match[1].config.money, match.Me.IsMyTurn));
        Assert.Equal(0, tile.pendingUtilityDiceRoll);
    }

    [Theory]
    [InlineData("tax", 100, 0, false)]
    [InlineData("tax", 99, 0, true)]
    [InlineData("chance", 70, 0, false)]
    [InlineData("chance", 30, 0, true)]
    public void TheBankTakesAllOrBreaksTheSeat(string what, int money, int left, bool isBroke)
    {
        using var match = Match(money);
        if (what == "tax")
            match.Me.PayTax(match.Tile(TileType.Tax).GetId());
        else
            match.Me.PayForChance(70);
        Assert.Equal((left, isBroke, false), (match.Me.config.money, match.Me.isBroke, match.Me.IsMyTurn));
        Assert.Equal(isBroke, Assert.Single(match.Events).Type == logType.Broke);
    }

    [Fact]
    public void AChanceCardPaysOrSendsThePawnOnToAnotherLanding()
    {
        using var match = Match(mode: GameMode.OfflinePlayer);
        match.Me.RecieveForChance(40);
        Assert.Equal((840, false), (match.Me.config.money, match.Me.IsMyTurn));

        var (next, tax) = (match[1], match.Tile(TileType.Tax).GetId());
        match.Manager.currentPlayer = next;
        next.StartTurn();
        match.Board.SetPawn(next.pawn, tax - 2);
        next.MoveForChance(2);
        match.PlayUntil(() => !next.isMoving);
        Assert.Equal(tax, next.pawn.finalTile!.GetId());
        Assert.True(next.HasUncompletedAction);
    }

    [Fact]
    public void GoPaysOnceForEachPassage()
    {
        using var match = Match();
        var last = match.Board.tiles.Count - 1;
        match.Board.SetPawn(match.Me.pawn, last);
        match.Me.MoveForChance(3);
        match.PlayUntil(() => !match.Me.isMoving);
        match.Board.SetPawn(match.Me.pawn, last);
        match.Me.MoveForChance(1);
        match.PlayUntil(() => !match.Me.isMoving);
        Assert.Equal([50, 50], match.Events.Where(line => line.Type == logType.GoReward).Select(line => line.Value));
    }

    [Fact]
    public void TheTilesOfABrokeSeatGoToTheBankOneAfterAnother()
    {
        using var match = Match();
        for (var i = 0; i < 3; i++)
            match.Tile(TileType.Street, i).BuyTile(match.Me);
        match.Me.Broke();
        match.Play(2.1);
        Assert.Equal(match.Me, match.Tile(TileType.Street, 2).owner);
        match.Play(0.6);
        Assert.All(Enumerable.Range(0, 3), i => Assert.True(match.Tile(TileType.Street, i).IsBankOwnedForSale));
        match.Play(2);
        Assert.All(Enumerable.Range(0, 3), i => Assert.True(match.Tile(TileType.Street, i).IsBankForSaleVisualComplete));
        Assert.Null(match.Me.pawn.finalTile);
        match.Me.RecieveMoney(100, isFromBank: true, playFx: false);
        Assert.Equal(0, match.Me.config.money);
    }

    [Fact]
    public void ATeamHasOnePurseAndKeepsTheTilesOfItsBrokeMember()
    {
        using var match = Match(mode: GameMode.FakeOnline2Vs2Player, difficulty: GameDifficulty.Difficult);
        var (partner, tile) = (match[2], match.Tile(TileType.Street));
        tile.BuyTile(match.Me);
        match.Me.SpendMoney(300, playFx: true);
        Assert.Equal((500, 500), (match.Me.config.money, partner.config.money));
        Assert.Equal(500, partner.playerDisplay!.Money);
        Assert.True(match.Me.IsSameTeamAs(partner));
        Assert.False(match.Me.IsSameTeamAs(match[1]));
        match.Me.Broke();
        match.Play(5);
        Assert.Equal((0, match.Me), (partner.config.money, tile.owner));
    }

    [Theory]
    [InlineData(201, false)]
    [InlineData(200, true)]
    [InlineData(0, true)]
    public void ASeatIsWarnedBeforeItsMoneyRunsOut(int left, bool isWarned)
    {
        using var match = Match(1000);
        match.Me.SpendMoney(1000 - left, playFx: false);
        Assert.Equal(isWarned, match.Me.playerDisplay!.HasBrokeWarning);
    }
}
