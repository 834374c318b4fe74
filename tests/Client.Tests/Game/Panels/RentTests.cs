/*
 * Changes an opponent's tile at four moments of a visitor's way to it and checks that the visitor
 * pays the lower of two rents, the one known at departure and the one on the table at the end.
 * Each deed has a step that prepares the table before departure and a step that is carried out at
 * the chosen moment.
 */
namespace Brelta.Client.Tests.Game;

public sealed class RentTests : PanelFixture
{
    const int Street = 2;
    const int Neighbour = 1;

    /// <summary>
    /// The name is the key of a deed: the test finds it again with Single, which throws if a name
    /// is missing or used twice.
    /// </summary>
    static readonly (string Name, Action<RentTests> Prepare, Action<RentTests> Do)[] deeds =
    [
        ("a house is built", test => test.OwnGroup(houses: 0), test => test.Owner.BuildHouseOnSet(TileColor.Brown)),
        ("a house is sold", test => test.OwnGroup(houses: 1), test => test.Owner.SellDevelopmentOnSet(TileColor.Brown)),
        ("the group is completed", _ => { }, test => test.Own(Neighbour, test.Owner)),
        ("the group is broken", test => test.Own(Neighbour, test.Owner), test => test.Match[2].TradeTile(Neighbour, 60)),
        ("it is put in loan", _ => { }, test => test.Owner.PutCityInLoan(Street)),
        ("its loan is paid back", test => test.Owner.PutCityInLoan(Street), test => test.Owner.PayLoan(Street)),
        ("the visitor gets it", _ => { }, test => test.Me.TradeTile(Street, 60)),
        ("the rents double", _ => { }, test => test.Match.Manager.SyncBankRentDoubled(isDoubled: true, isBack: true)),
    ];

    Player Owner => Match[1];

    Tile Tile => Match.Board.GetTileById(Street)!;

    /// <summary>What the table says that the person owes.</summary>
    int RentOnTable => Tile.IsTileOwnedByOpponentOf(Me) ? Tile.GetRent() : 0;

    /// <summary>The next house is built on the tile, and the first is sold there.</summary>
    void OwnGroup(int houses)
    {
        Own(Neighbour, Owner).SyncDevelopment(1, hasHotel: false);
        Tile.SyncDevelopment(houses, hasHotel: false);
    }

    /// <summary>
    /// Eight deeds at four moments make 32 cases. They carry only strings, and the delegates stay
    /// in the table above.
    /// </summary>
    public static IEnumerable<object[]> Cases =>
        from deed in deeds
        from moment in new[] { "the die rolls", "the pawn walks", "a card leads there", "the card of the tile is open" }
        select new object[] { deed.Name, moment };

    [Theory]
    [MemberData(nameof(Cases))]
    public void NobodyPaysMoreThanWasDueWhenTheWayWasKnown(string deed, string moment)
    {
        Begin(GameMode.FakeOnline4Player);
        Own(Street, Owner);
        var (_, prepare, act) = deeds.Single(each => each.Name == deed);
        prepare(this);
        // From tile 0 a throw of 2 ends exactly on Street.
        Match.Board.SetPawn(Me.pawn, 0);
        // Read after the preparation and before the die or card, so this is the rent that the
        // visitor could know of.
        var known = RentOnTable;
        if (moment == "a card leads there")
            Me.MoveForChance(Street);
        else
            Me.TossDice(Street, serverMessage: true);
        if (moment == "the die rolls")
            act(this);
        Match.PlayUntil(() => !Me.dice.IsRolling);
        // Where the pawn has not set off by itself, the test starts the walk.
        if (!Me.isMoving)
            Me.BeginPredictivePawnMove();
        if (moment is "the pawn walks" or "a card leads there")
            act(this);
        Match.PlayUntil(() => !Me.isMoving);
        Match.Play(0.5);
        if (moment == "the card of the tile is open")
            act(this);

        // If the rent rises on the way, the known rent is the limit. If the visitor becomes the
        // owner, RentOnTable is 0 and nothing is due.
        var due = Math.Min(known, RentOnTable);
        // Read after the deed, so that the price of a trade is not taken for rent.
        var money = Me.config.money;
        // The turn may be over already, and then there is no button to press, but the money is
        // still compared below.
        if (Me.IsMyTurn)
        {
            var button = Panel<TileLandBoughtPanel>().payButton;
            Assert.Equal(LocalizationManager.GetFormatted("game.pay_amount", due), button.Label.Text);
            Match.Press(button);
        }

        Assert.False(Me.IsMyTurn);
        Assert.Equal(money - due, Me.config.money);
    }

    [Fact]
    public void AUtilityThatWasPutInLoanMeanwhileNeedsNoRoll()
    {
        Begin(GameMode.FakeOnline2Vs2Player, GameDifficulty.Difficult);
        var utility = Own(Match.Tile(TileType.PublicService).GetId(), Owner);
        Match.Land(Me, utility);
        Match.Play(0.5);
        Owner.PutCityInLoan(utility.GetId());
        var button = Panel<TileLandBoughtPanel>().payButton;
        Assert.Equal(LocalizationManager.GetFormatted("game.pay_amount", 0), button.Label.Text);
        Match.Press(button);
        Assert.False(Me.IsMyTurn);
    }
}
