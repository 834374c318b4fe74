namespace Brelta.Client.Tests;

public sealed class SeatCardTests
{
    [Fact]
    public void EachDisconnectionIsShown()
    {
        using var table = new TableFixture(GameMode.FakeOnline4Player);
        var card = TableFixture.Card(1);
        float Veil() => card.Find<DisconnectFade>()!.Alpha;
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
        table.Arrange();
        Assert.False(seat.playerDisplay.FindAll<TextPrefab>().Single(text => text.GetText() == Name).IsCut);
    }

    [Fact]
    public void TheRingFillsWithTheTurnAndStopsWithItsClock()
    {
        using var table = new TableFixture(GameMode.OfflineBot);
        var seat = TableFixture.Seat(1);
        var ring = seat.playerDisplay!.Find<Ring>()!;
        TableFixture.Manager.currentPlayer = seat;
        seat.StartTurn();
        var half = seat.playerTurnManager.duration / 2;
        table.Play(half);
        Assert.Equal(0.5, ring.Value, 0.02);
        seat.PauseTurnTimer();
        table.Play(3);
        Assert.Equal(0.5, ring.Value, 0.02);
        seat.ResumeTurnTimer();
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
        TableFixture.Seat(3).RecieveMoney(300, isFromBank: true, playFx: false);
        table.Play(2);
        Assert.True(TableFixture.Card(3).ScreenRect.Contains(crown.ScreenRect.Center));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheSignNamesTheFineOnlyUntilItIsPaid(bool isFromSave)
    {
        using var table = new TableFixture(GameMode.OfflineBot);
        var me = TableFixture.Seat(0);
        bool Reads(string words) => table.Root.FindAll<TextPrefab>().Any(text => text is { ActiveInTree: true } && text.GetText() == words);
        bool NamesTheFine() => Reads(LocalizationManager.GetFormatted("game.tap_to_pay_fine", MatchSettings.Shipped.JailFine));
        if (isFromSave)
            me.isInJail = true;
        else
            me.OnReachJail();
        TableFixture.Manager.currentPlayer = me;
        me.StartTurn();
        table.Play(1);
        Assert.True(NamesTheFine());
        me.SpendMoney(780, playFx: false);
        table.Play(0.1);
        Assert.True(Reads(LocalizationManager.Get("game.beyond_means")));
        me.RecieveMoney(780, isFromBank: true, playFx: false);
        table.Play(0.1);
        me.dice.ClickOnDice();
        table.Play(0.1);
        Assert.False(me.isInJail || NamesTheFine());
    }

    [Fact]
    public void ABrokeSeatIsNoLongerWarned()
    {
        using var table = new TableFixture(GameMode.OfflineBot);
        var seat = TableFixture.Seat(2);
        seat.SpendMoney(seat.config.money - 100, playFx: false);
        Assert.True(seat.playerDisplay!.HasBrokeWarning);
        seat.Broke();
        Assert.False(seat.playerDisplay.HasBrokeWarning);
        Assert.DoesNotContain(table.Lines, line => line.Level == LogLevel.Error);
    }
}
