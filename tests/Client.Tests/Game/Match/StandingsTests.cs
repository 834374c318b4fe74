/*
 * Checks the order of the seats at the end of a match, and what drop-outs set off on the way
 * there: the log line for a beaten team and the doubled rent. Seats drop out through Broke, whose
 * order decides the standings. Names turns a list of seats into a string of their ids, so "3120"
 * reads from first to last.
 */
namespace Brelta.Client.Tests.Game;

public sealed class StandingsTests
{
    static string Names(IEnumerable<Player> seats) => string.Concat(seats.Select(seat => seat.id));

    /// <summary>
    /// With "021" seat 3 never falls and wins, followed by the others from last to first drop-out.
    /// In teams the surviving side goes first as a whole: after "013" seat 0 is second, although it
    /// fell before 1 and 3.
    /// </summary>
    [Theory]
    [InlineData(GameMode.OfflineBot, "021", "3120")]
    [InlineData(GameMode.FakeOnline2Vs2Player, "013", "2031")]
    [InlineData(GameMode.FakeOnline2Vs2Player, "13", "0231")]
    public void WhoeverDropsOutFirstIsLast(GameMode mode, string dropOuts, string standings)
    {
        using var match = new MatchFixture(mode);
        foreach (var seat in dropOuts)
            match[seat - '0'].Broke();
        Assert.Equal(standings, Names(match.Manager.GetPlayersRankedForGameOverPanel()));
        // Counts from the first drop-out upwards, whereas the placement below counts from the end:
        // the first of four to fall has 1 here and 4 there.
        Assert.Equal(1, match.Manager.GetBrokeRank(match[dropOuts[0] - '0']));
        Assert.Equal(4, match.Manager.GetMidMatchBrokePlacementRank(match[dropOuts[0] - '0']));
    }

    [Fact]
    public void TheRichestSeatsComeFirstAndEqualOnesInTheirOrder()
    {
        using var match = new MatchFixture(GameMode.OfflineBot);
        foreach (var (seat, money) in new[] { 50, 700, 50, 900 }.Index())
            match[seat].config.money = money;
        // Seats 0 and 2 both hold 50. Seat 2 is passed in first, yet 0 comes out ahead, so the
        // seat number settles a tie and not the order of the list.
        Assert.Equal("3102", Names(GameOverPanel.SortPlayersByMoney([match[2], match[1], match[3], match[0]])));
    }

    [Fact]
    public void TheLogTellsOnceWhenATeamIsOut()
    {
        using var match = new MatchFixture(GameMode.FakeOnline2Vs2Player);
        match[0].Broke();
        // Going broke again is ignored: three calls leave two events, and the team counts as out
        // only once seat 2 has fallen too.
        match[0].Broke();
        Assert.False(LogManager.Instance!.HasLogWithKey("TeamBroke*1"));
        match[2].Broke();
        Assert.True(LogManager.Instance.HasLogWithKey("TeamBroke*1"));
        Assert.Equal([logType.Broke, logType.Broke], match.Events.Select(line => line.Type));
    }

    /// <summary>
    /// The doubling comes about 4 seconds after the second drop-out, hence the cases at 3.9 and
    /// 4.1. With one or three seats out, or in teams, it stays away for the whole 10 seconds.
    /// </summary>
    [Theory]
    [InlineData(GameMode.OfflineBot, 2, 1, 3.9, false)]
    [InlineData(GameMode.OfflineBot, 2, 1, 4.1, true)]
    [InlineData(GameMode.OfflineBot, 1, 1, 10, false)]
    [InlineData(GameMode.OfflineBot, 3, 1, 10, false)]
    [InlineData(GameMode.FakeOnline2Vs2Player, 2, 1, 10, false)]
    public void TwoSurvivorsOfFourPayTwiceTheRent(GameMode mode, int dropOuts, int first, double seconds, bool isDoubled)
    {
        using var match = new MatchFixture(mode);
        for (var i = 0; i < dropOuts; i++)
            match[(first + i) % 4].Broke();
        match.Play(seconds);
        Assert.Equal(isDoubled, match.Manager.bankRentDoubled);
    }
}
