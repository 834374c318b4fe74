/*
 * Tests the two team safes of a two-against-two match through the router that owns them: their
 * side and colour, their warning, and which payments make money fly. TableFixture puts seats 0 and
 * 2 in one team and seats 1 and 3 in the other, which the rent test relies on.
 */
namespace Brelta.Client.Tests.Game;

public sealed class TeamSafeTests
{
    static GameMoneyFxRouter Router => TableFixture.Manager.teamMoneyFxRouter!;

    [Theory]
    [InlineData(TwoVsTwoTeamSides.Blue)]
    [InlineData(TwoVsTwoTeamSides.Red)]
    public void TheOwnTeamHasTheLeftSafeInItsColour(int side)
    {
        using var table = new TableFixture(GameMode.FakeOnline2Vs2Player, side);
        var own = Router.GetTeamAnchor(side)!;
        // The two side numbers add up to 3, so 3 - side is the other team.
        var other = Router.GetTeamAnchor(3 - side)!;
        Assert.True(own.ScreenRect.X < other.ScreenRect.X);
        Assert.Equal(TwoVsTwoTeamSides.ToTeamColor(side), own.Team);
        Assert.Equal(TwoVsTwoTeamSides.ToTeamColor(3 - side), other.Team);
    }

    /// <summary>
    /// The warning covers 0 to 200, both included; 201 is enough money, and a negative amount is
    /// shown but not warned about.
    /// </summary>
    [Theory]
    [InlineData(201, false)]
    [InlineData(200, true)]
    [InlineData(0, true)]
    [InlineData(-5, false)]
    public void ASafeWarnsWhenItIsNearlyEmpty(int money, bool warns)
    {
        using var table = new TableFixture(GameMode.FakeOnline2Vs2Player);
        Router.RefreshTeamMoney(money, 900);
        Assert.Equal(money, Router.GetTeamAnchor(TwoVsTwoTeamSides.Blue)!.Money);
        Assert.Equal(warns, Router.GetTeamAnchor(TwoVsTwoTeamSides.Blue)!.HasBrokeWarning);
        Assert.False(Router.GetTeamAnchor(TwoVsTwoTeamSides.Red)!.HasBrokeWarning);
    }

    [Fact]
    public void RentBetweenTeamsMovesFromSafeToSafeAndWithinATeamNotAtAll()
    {
        using var table = new TableFixture(GameMode.FakeOnline2Vs2Player);
        TableFixture.Seat(0).EconomySpend(80, logType.Rent, new() { Peer = TableFixture.Seat(2) });
        table.Play(0.5);
        // Seats 0 and 2 share a safe, so no bill may have appeared after half a second.
        Assert.Empty(table.Bills);
        TableFixture.Seat(0).EconomySpend(80, logType.Rent, new() { Peer = TableFixture.Seat(1) });
        // This is read without playing on, because the router has to be busy as soon as the rent
        // is spent.
        Assert.True(Router.IsMoneyFxBusy);
    }
}
