/*
 * Ends turns on a prepared match and checks which seat follows, how long that takes, and when the
 * match is over instead. The tests first set who is broke, who still has something to settle and
 * who holds the turn, then call EndTurn and let the clock run. The turn passes only as time is
 * played, so nothing can be checked right after EndTurn.
 */
namespace Brelta.Client.Tests.Game;

public sealed class RotationTests
{
    /// <summary>Seconds until another seat has its turn.</summary>
    static double UntilNextTurn(MatchFixture match)
    {
        // Measures on the real clock, which runs on when the game's scale is 0; the frozen case
        // could not be timed otherwise. Call it straight after EndTurn, as the count starts here.
        var ended = match.Clock.Real;
        var turns = match.Manager.totalTurnsCompleted;
        match.PlayUntil(() => match.Manager.totalTurnsCompleted > turns);
        return match.Clock.Real - ended;
    }

    /// <summary>
    /// Seat 1 ends its turn, and 2 follows unless it is broke. An ordinary change takes 0.1
    /// seconds, one from a broke seat 2.5. An action left open for 0.5 seconds brings the change at
    /// 1.1.
    /// </summary>
    [Theory]
    [InlineData("", 2, 0.1)]
    [InlineData("the next seat is broke", 3, 0.1)]
    [InlineData("the seat itself is broke", 2, 2.5)]
    [InlineData("the seat still pays", 2, 1.1)]
    [InlineData("the game is frozen", 2, 0.1)]
    [InlineData("the next one takes the device", 2, 0.6)]
    [InlineData("the rents are about to double", 2, 4.5)]
    public void TheNextSeatThatCanPayFollowsWithoutHaste(string when, int next, double delay)
    {
        using var match = new MatchFixture(when == "the next one takes the device" ? GameMode.OfflinePlayer : GameMode.OfflineBot);
        var seat = match.Manager.currentPlayer = match[1];
        seat.StartTurn();
        // Removes any action left open by the start of the turn, so that only the case that sets
        // its own has to wait for one.
        seat.SetUnCompletedAction(null);
        match[2].isBroke = when == "the next seat is broke";
        seat.isBroke = when == "the seat itself is broke";
        if (when == "the rents are about to double")
        {
            // Both seats really drop out here instead of just being marked, which leaves 0 and 2,
            // the two survivors for whom the rents double.
            match[3].Broke();
            seat.Broke();
        }

        match.Clock.Scale = when == "the game is frozen" ? 0 : 1;
        if (when == "the seat still pays")
        {
            seat.SetUnCompletedAction(() => { });
            match.After(0.5, () => seat.SetUnCompletedAction(null));
        }

        match.Manager.EndTurn();
        Assert.Equal(delay, UntilNextTurn(match), 0.05);
        Assert.Equal(match[next], match.Manager.currentPlayer);
        Assert.True(match[next].playerTurnManager.IsTurnRunning);
    }

    /// <summary>
    /// Partners sit opposite each other, 0 with 2 and 1 with 3. Losing 0 and 2 therefore ends a
    /// team match, while losing 0 and 1 leaves one seat on either side and the match goes on with
    /// -1 for no winner.
    /// </summary>
    [Theory]
    [InlineData(GameMode.OfflineBot, new[] { 0, 1, 3 }, true, 2)]
    [InlineData(GameMode.OfflineBot, new[] { 0, 2 }, false, -1)]
    [InlineData(GameMode.FakeOnline2Vs2Player, new[] { 0, 2 }, true, 3)]
    [InlineData(GameMode.FakeOnline2Vs2Player, new[] { 0, 1 }, false, -1)]
    public void AMatchIsOverWhenOneSeatOrOneTeamIsLeft(GameMode mode, int[] broke, bool isOver, int winner)
    {
        using var match = new MatchFixture(mode);
        foreach (var seat in broke)
            match[seat].isBroke = true;
        Assert.Equal((isOver, winner), match.Manager.IsGameOver());
        match.Manager.currentPlayer = match[broke[0]];
        match.Manager.EndTurn();
        // Outlasts the 2.5 seconds that a broke seat's turn takes to pass, so a match that goes on
        // has had its chance to end wrongly.
        match.Play(3);
        Assert.Equal(isOver, match.Manager.isGameOver);
    }

    [Fact]
    public void ADiscountThatFailsCostsNobodyTheTurn()
    {
        using var match = new MatchFixture(GameMode.FakeOnline4Player);
        var panel = new TileDiscountPanel();
        panel.OnOpened += _ => throw new InvalidOperationException("no stamp");
        match.Root.Add(new PopupUICanves());
        match.Scenes.Root!.Add(panel);
        match.Manager.tileDiscountManager = match.Manager.Add(new TileDiscountManager());
        match.Manager.tileDiscountManager.SyncDiscountState(roundsUntilNextDiscount: 1, totalRoundsCompleted: 0);
        // The turn that ends next is the fourth, which completes a round of four seats and makes
        // the discount due. Its panel throws on opening; the error has to end up in the log and
        // the turn still go to seat 1.
        match.Manager.totalTurnsCompleted = 3;
        match.Manager.EndTurn();
        match.Play(1);
        Assert.Contains(match.Errors, error => error.Contains("no stamp"));
        Assert.True(match[1].playerTurnManager.IsTurnRunning);
    }
}
