/*
 * Plays the clock to just before and just after the moment a turn should end, and reads from
 * IsMyTurn whether it did. The tests set the timer's own pause, the pause of the whole game and a
 * clock scaled to zero against each other, since they affect the time left differently. Others
 * cover a reset, the question of how much time is left, and a step that throws when the time is
 * up.
 */
namespace Brelta.Client.Tests.Game;

public sealed class TurnTimerTests
{
    /// <summary>
    /// The match is handed over undisposed, so each caller has to take it into a using of its own.
    /// </summary>
    static (MatchFixture Match, PlayerTurnManager Timer) Started()
    {
        var match = new MatchFixture(GameMode.OfflineBot);
        match.Me.StartTurn();
        return (match, match.Me.playerTurnManager);
    }

    [Theory]
    [InlineData(GameMode.OfflineBot, 600)]
    [InlineData(GameMode.OfflinePlayer, 600)]
    [InlineData(GameMode.FakeOnline4Player, 30)]
    public void OnlyWherePeopleWaitElsewhereATurnIsShort(GameMode mode, double seconds)
    {
        using var match = new MatchFixture(mode);
        match.Me.StartTurn();
        // The turn is looked at 0.1 before its limit and 0.1 after it, for example at 599.9 and
        // 600.1.
        match.Play(seconds - 0.1);
        Assert.True(match.Me.IsMyTurn);
        match.Play(0.2);
        Assert.False(match.Me.IsMyTurn);
    }

    [Fact]
    public void APausedTurnKeepsTheTimeThatWasLeft()
    {
        var (match, timer) = Started();
        using var _ = match;
        match.Play(10);
        timer.PauseTimer();
        match.Play(60);
        timer.ResumeTimer();
        // Ten seconds were used before the pause, so this leaves 0.1. The 60 paused seconds must
        // not count.
        match.Play(timer.duration - 10.1);
        Assert.True(match.Me.IsMyTurn);
        match.Play(0.2);
        Assert.False(match.Me.IsMyTurn);
    }

    /// <summary>Also a turn that begins in the pause, or that a card of the tutorial holds.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void WhereNobodyElseWaitsATurnStandsStillInAPause(bool beginsInPause, bool isStopped)
    {
        var (match, timer) = Started();
        using var _ = match;
        match.Play(10);
        match.SetPaused(true);
        match.Play(60);
        if (beginsInPause)
            match.Me.StartTurn();
        if (isStopped)
            timer.PauseTimer();
        match.Play(60);
        match.SetPaused(false);
        // The end of the game's pause must not lift the timer's own. ResumeTimer then follows in
        // every row, so it must also do no harm to a timer that isn't paused.
        Assert.Equal(isStopped, timer.IsPaused);
        timer.ResumeTimer();
        // A turn begun in the pause still has its full time; otherwise the ten seconds played
        // before it are gone.
        match.Play(timer.duration - (beginsInPause ? 0 : 10) - 0.1);
        Assert.True(match.Me.IsMyTurn);
        match.Play(0.2);
        Assert.False(match.Me.IsMyTurn);
    }

    [Fact]
    public void AFrozenGameDoesNotStretchATurnAndANewStartGivesItsFullTime()
    {
        var (match, timer) = Started();
        using var _ = match;
        // At scale 0 the turn still loses time. The two stretches together exceed one duration, so
        // the turn survives only through the reset between them, which leaves one second.
        match.Clock.Scale = 0;
        match.Play(timer.duration - 1);
        timer.ResetTimer();
        match.Play(timer.duration - 1);
        Assert.True(match.Me.IsMyTurn);
        match.Play(1.1);
        Assert.False(match.Me.IsMyTurn);
        // A reset after the end must not set the timer going again.
        timer.ResetTimer();
        Assert.False(timer.IsTurnRunning);
    }

    [Theory]
    [InlineData(3, true)]
    [InlineData(5, false)]
    public void TimeLeftIsCountedFromTheEnd(float seconds, bool isLeft)
    {
        var (match, timer) = Started();
        using var _ = match;
        // Four seconds are left: at least 3 is true, at least 5 is not.
        match.Play(timer.duration - 4);
        Assert.Equal(isLeft, timer.HasTurnTimeAtLeast(seconds));
    }

    [Fact]
    public void AStepThatFailsRunsOutOnlyOnce()
    {
        var (match, timer) = Started();
        using var _ = match;
        match.Me.SetUnCompletedAction(() => throw new InvalidOperationException("broken step"));
        // The 20 seconds beyond the end give the broken step time to run again, which would show
        // as a second error.
        match.Play(timer.duration + 20);
        Assert.Contains("broken step", Assert.Single(match.Errors));
    }
}
