/*
 * Checks the timing between bankruptcies and the server's word that the match is over. Begin makes
 * the match, GoBroke or a server message puts seats out, and EndMatch hands in the result as it
 * would arrive. The clock then moves only through Play and PlayUntil, so the spans in a test add
 * up to a timeline: a panel must still be closed at one point and open shortly after.
 */
namespace Brelta.Client.Tests.Game;

/// <summary>The server ends the match while bankruptcies are still being shown. The person at this device has the first seat.</summary>
public sealed class GameOverHoldTests
{
    static MatchFixture Begin(GameMode mode)
    {
        var match = new MatchFixture(mode);
        match.Manager.Add(new PopupUICanves());
        return match;
    }

    static void GoBroke(MatchFixture match, params int[] seats)
    {
        foreach (var seat in seats)
            match[seat].Broke();
    }

    /// <summary>
    /// The parsed result and its raw text belong together, so both are made from the same string.
    /// </summary>
    static void EndMatch(MatchFixture match, string text) => match.Manager.ReciveGameOver(match.Manager.ParseGameOver(text), text);

    /// <summary>
    /// A panel that was never made counts as closed.
    /// </summary>
    static bool IsOpen<T>() where T : GameUIPopup => GameUICache.TryGet<T>(out var panel) && panel.IsOpen;

    [Fact]
    public void TheWinnerSeesTheStandingsWithoutAWait()
    {
        using var match = Begin(GameMode.Online4Player);
        GoBroke(match, 1, 2, 3);
        EndMatch(match, """{"results":[{"user_id":"me","rank":1,"rewards":{"coins":9}}]}""");
        // The winner has no bankruptcy of their own to watch, so the match is over almost at once
        // and the standings follow within about three seconds.
        match.PlayUntil(() => match.Manager.isGameOver, atMost: 0.1);
        match.PlayUntil(IsOpen<GameOverPanel>, atMost: 3.1);
    }

    [Fact]
    public void TheOwnRowNamesWhatTheServerHasPaidWhateverBecameOfTheBooster()
    {
        using var match = Begin(GameMode.Online4Player);
        // The booster must not change the 77 coins and 5 cups that the server names.
        match.Record.booster = true;
        GoBroke(match, 1, 2, 3);
        EndMatch(match, """{"results":[{"user_id":"me","rank":1,"rewards":{"coins":77,"cups":5}}]}""");
        match.PlayUntil(IsOpen<GameOverPanel>, atMost: 4);
        match.Play(3);
        var row = match.Root.FindAll<GameOverItem>().Single(item => item.isLocalPlayerItem);
        Assert.Equal([77, 5], row.FindAll<Counter>().Select(counter => (int)counter.Value).TakeLast(2));
    }

    [Fact]
    public void TheRunnerUpFirstSeesHowTheyWentBroke()
    {
        using var match = Begin(GameMode.Online4Player);
        GoBroke(match, 1, 2, 0);
        EndMatch(match, """{"results":[{"user_id":"me","rank":2,"rewards":{"coins":5}}]}""");
        // The bankruptcy panel comes between 1.6 and 1.9 seconds. Two seconds later the match
        // still isn't over, and the standings follow within another 0.8.
        match.Play(1.6);
        Assert.False(IsOpen<YouAreBorkePanel>());
        match.PlayUntil(IsOpen<YouAreBorkePanel>, atMost: 0.3);
        match.Play(2);
        Assert.False(match.Manager.isGameOver);
        match.PlayUntil(IsOpen<GameOverPanel>, atMost: 0.8);
        Assert.False(IsOpen<YouAreBorkePanel>());
    }

    [Fact]
    public void WhoComesBackToAMatchAfterGoingBrokeIsToldOnce()
    {
        using var match = Begin(GameMode.Online4Player);
        GoBroke(match, 1, 0);
        match.Manager.MarkLocalMidMatchBrokeSpectatorAfterReconnect(match.Me);
        match.PlayUntil(IsOpen<YouAreBorkePanel>, atMost: 12);
        GameUICache.CloseIfOpen<YouAreBorkePanel>();
        // The second call must do nothing. The wait is as long as the one allowed for the first
        // panel, so a repeated one would have shown.
        match.Manager.MarkLocalMidMatchBrokeSpectatorAfterReconnect(match.Me);
        match.Play(12);
        Assert.False(IsOpen<YouAreBorkePanel>());
        EndMatch(match, """{"results":[{"user_id":"me","rank":3}]}""");
        // With the bankruptcy already seen, nothing holds the end back and it takes effect within
        // the call.
        Assert.True(match.Manager.isGameOver);
    }

    /// <summary>
    /// Seats 0 and 2 are partners. Either may fall first, with or without a gap, and the panels
    /// must keep the same order.
    /// </summary>
    [Theory]
    [InlineData(2, 0, 0)]
    [InlineData(0, 2, 0)]
    [InlineData(2, 0, 0.1)]
    [InlineData(0, 2, 0.1)]
    public void ABeatenTeamSeesWhatBrokeItThenItsRewardsAndThenTheStandings(int first, int second, double between)
    {
        using var match = Begin(GameMode.Online2Vs2);
        match[first].EnsureBrokeFromAuthoritativeServer();
        match.Play(between);
        match[second].EnsureBrokeFromAuthoritativeServer();
        match.Play(between);
        EndMatch(match, """{"winner_side_index":2,"results":[{"user_id":"me","rank":2,"rewards":{"coins":7,"cups":1}}]}""");
        match.Play(1.5);
        Assert.False(IsOpen<YouAreBorkePanel>());
        match.PlayUntil(IsOpen<YouAreBorkePanel>, atMost: 0.5);
        GameUICache.TryGet<YouAreBorkePanel>(out var panel);
        // The 7 coins come from the game over message, which arrived before the panel opened.
        Assert.Equal(7, panel!.Find<RewardCell>()!.Value);
        match.PlayUntil(IsOpen<GameOverPanel2Vs2>, atMost: 3);
        match.Play(0.7);
        Assert.False(IsOpen<YouAreBorkePanel>());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AGameOverWaitsForTheLastBankruptcyButNotForever(bool isHeardOf)
    {
        using var match = Begin(GameMode.Online2Vs2);
        // Only the partner is out, so the end waits for news of seat 0's bankruptcy.
        GoBroke(match, 2);
        EndMatch(match, """{"winner_side_index":2,"results":[{"user_id":"me","rank":2}]}""");
        match.Play(5);
        Assert.False(match.Manager.isGameOver);
        if (isHeardOf)
            GoBroke(match, 0);
        // Counted from the message, the match is over by 9.5 seconds if seat 0 falls after 5. If
        // nothing is heard it is still held at 9.9 and ends by 10.1.
        match.Play(isHeardOf ? 4.5 : 4.9);
        Assert.Equal(isHeardOf, match.Manager.isGameOver);
        match.PlayUntil(() => match.Manager.isGameOver, atMost: 0.2);
    }

    /// <summary>
    /// Another person's id, an error, or a message with neither id nor number changes nothing. "Me"
    /// is accepted for "me", so case doesn't matter, and a numbered message needs no id.
    /// </summary>
    [Theory]
    [InlineData("""{"success":true,"user_id":"seat2","rewards":{"coins":9}}""", true, false)]
    [InlineData("""{"rewards":{"coins":9}}""", false, false)]
    [InlineData("""{"user_id":"me","error":"NOT_IN_MATCH"}""", true, false)]
    [InlineData("""{"user_id":"Me","rewards":{"coins":9}}""", true, true)]
    [InlineData("""{"payload":{"success":true}}""", true, true)]
    public void OnlyTheServersWordAboutThisPersonEndsTheirMatch(string text, bool isNumbered, bool isOut)
    {
        using var match = Begin(GameMode.Online4Player);
        match.Manager.ReceiveAuthoritativeMidMatchBrokeResult(text, isNumbered);
        Assert.Equal(isOut, match.Me.isBroke);
        Assert.False(IsOpen<YouAreBorkePanel>());
        // Being broke takes effect at once, but the panel waits until the money effects have had
        // their time.
        match.Play(match.Manager.brokePresentationMoneyFxSeconds + 0.1);
        Assert.Equal(isOut, IsOpen<YouAreBorkePanel>());
    }

    [Fact]
    public void WithoutAnAnswerAboutTheRewardsThePanelComesAllTheSame()
    {
        using var match = Begin(GameMode.Online4Player);
        GoBroke(match, 0);
        // Without rewards the panel is held back for up to ten seconds.
        match.Play(9.5);
        Assert.False(IsOpen<YouAreBorkePanel>());
        match.PlayUntil(IsOpen<YouAreBorkePanel>, atMost: 0.5);
        // An answer that comes late still fills the panel that is already open.
        match.Manager.ReceiveAuthoritativeMidMatchBrokeResult("""{"rewards":{"coins":77}}""", isNumbered: false);
        Assert.Equal(77, match.Root.Find<RewardCell>()!.Value);
    }

    [Fact]
    public void RentsDoubleOnlyAWhileAfterTheBankruptcyThatIsBeingShown()
    {
        using var match = Begin(GameMode.FakeOnline4Player);
        GoBroke(match, 0, 1);
        // Seat 1 falls right after seat 0, and the doubling is still off 3.9 seconds after the
        // money effects; it must come within the next 0.3.
        match.Play(match.Manager.brokePresentationMoneyFxSeconds + 3.9);
        Assert.False(match.Manager.bankRentDoubled);
        match.PlayUntil(() => match.Manager.bankRentDoubled, atMost: 0.3);
    }
}
