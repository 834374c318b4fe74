/*
 * Tests what a seat's card shows on the table: the veil of a lost player, the name, the turn ring,
 * the crown and the broke warning. Each test drives a Player or its PlayerDisplay directly, lets
 * the table play where an animation needs time, and then reads the nodes on the card.
 */
namespace Brelta.Client.Tests.Game;

public sealed class SeatCardTests
{
    [Fact]
    public void EachDisconnectionIsShown()
    {
        using var table = new TableFixture(GameMode.FakeOnline4Player);
        var card = TableFixture.Card(1);
        float Veil() => card.Find<DisconnectFade>()!.Alpha;
        // The second true matters: the veil has to come back after it has already faded out once.
        foreach (var isGone in new[] { true, false, true })
        {
            card.SetDisconnected(isGone);
            table.Play(0.5);
            Assert.Equal(isGone ? 1 : 0, Veil());
        }
    }

    [Fact]
    public void ALongNameIsWholeBesideTheMicrophone()
    {
        const string Name = "WilhelminaMaxima";
        using var table = new TableFixture(GameMode.FakeOnline4Player);
        var seat = TableFixture.Seat(1);
        seat.config.playerInfo.playerName = Name;
        seat.playerDisplay!.UpdateUI(seat.config);
        seat.playerDisplay.SetTalking(true);
        // Whether the name is cut depends on the layout, so the card is arranged after both the
        // name and the microphone have changed.
        table.Arrange();
        Assert.False(seat.playerDisplay.FindAll<TextPrefab>().Single(text => text.GetText() == Name).IsCut);
    }

    [Fact]
    public void TheRingFillsWithTheTurnAndStopsWithItsClock()
    {
        using var table = new TableFixture(GameMode.OfflineBot);
        var seat = TableFixture.Seat(1);
        var ring = seat.playerDisplay!.Find<Ring>()!;
        // The turn is started by hand, so the manager is told whose it is before StartTurn.
        TableFixture.Manager.currentPlayer = seat;
        seat.StartTurn();
        var half = seat.playerTurnManager.duration / 2;
        table.Play(half);
        Assert.Equal(0.5, ring.Value, 0.02);
        seat.PauseTurnTimer();
        table.Play(3);
        Assert.Equal(0.5, ring.Value, 0.02);
        seat.ResumeTurnTimer();
        // Half of the remaining half runs, so the ring goes from 0.5 to 0.75; the 3 paused seconds
        // must not count.
        table.Play(half / 2);
        Assert.Equal(0.75, ring.Value, 0.02);
        seat.playerTurnManager.ActiveTurn(false);
        Assert.False(ring.Active);
    }

    [Fact]
    public void TheCrownFliesToTheRichestCardAndTurnsToABetterOneOnTheWay()
    {
        using var table = new TableFixture(GameMode.OfflineBot);
        var crown = TableFixture.Manager.crown!;
        Assert.False(crown.Active);
        TableFixture.Seat(1).RecieveMoney(100, isFromBank: true, playFx: false);
        table.Play(0.5);
        // Seat 3 gets ahead by 200 only half a second after the crown set off for seat 1, so the
        // crown has to change its target.
        TableFixture.Seat(3).RecieveMoney(300, isFromBank: true, playFx: false);
        table.Play(2);
        Assert.True(TableFixture.Card(3).ScreenRect.Contains(crown.ScreenRect.Center));
    }

    [Fact]
    public void ABrokeSeatIsNoLongerWarned()
    {
        using var table = new TableFixture(GameMode.OfflineBot);
        var seat = TableFixture.Seat(2);
        // Spending all but 100 brings on the warning that Broke has to take away again.
        seat.SpendMoney(seat.config.money - 100, playFx: false);
        Assert.True(seat.playerDisplay!.HasBrokeWarning);
        seat.Broke();
        Assert.False(seat.playerDisplay.HasBrokeWarning);
        Assert.DoesNotContain(table.Lines, line => line.Level == LogLevel.Error);
    }
}
