/*
 * Takes a new account through a first match, an absence and a next match, and notes at which of
 * three moments the daily calendar appears. Each row says how the first match ended and how long
 * the player stayed away; the test then checks whether the player still counts as new and compares
 * the noted greetings in order. The helpers all act on the one device held in a field, and the
 * server's world supplies the clock and the account that they change.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Home;

/// <summary>How far a newcomer has come, wherever they stop, and when the calendar greets them.</summary>
public sealed class FirstVisitTests : ConnectionFixture
{
    /// <summary>
    /// Counted in minutes, as minutesAway is, so a day is 1440.
    /// </summary>
    const int Minute = 1, Hour = 60, Day = 24 * Hour;

    Device game = null!;

    /// <summary>
    /// A row reads: first match, how it ended, minutes away, whether the player is still new, and
    /// the greetings in order. For example, a fake online match closed for a minute brings the
    /// calendar only after the next match, but closed for an hour it brings it at the start.
    /// </summary>
    [Theory]
    [InlineData(GameMode.OfflineTutorial, "closed", Minute, true, "after the next match")]
    [InlineData(GameMode.OfflineTutorial, "closed", Day, true, "after the next match")]
    [InlineData(GameMode.OfflineTutorial, "left", Minute, false, "after the match")]
    [InlineData(GameMode.OfflineTutorial, "left", Day, false, "after the match, at the start")]
    [InlineData(GameMode.OfflineTutorial, "closed at the standings", Minute, false, "at the start")]
    [InlineData(GameMode.OfflineTutorial, "closed at the standings", Day, false, "at the start")]
    [InlineData(GameMode.FakeOnline4Player, "closed", Minute, false, "after the next match")]
    [InlineData(GameMode.FakeOnline4Player, "closed", Hour, false, "at the start")]
    [InlineData(GameMode.FakeOnline4Player, "closed", Day, false, "at the start")]
    [InlineData(GameMode.FakeOnline4Player, "left", Minute, false, "after the match")]
    [InlineData(GameMode.FakeOnline4Player, "left", Day, false, "after the match, at the start")]
    [InlineData(GameMode.FakeOnline4Player, "closed at the standings", Minute, false, "at the start")]
    [InlineData(GameMode.FakeOnline4Player, "closed at the standings", Day, false, "at the start")]
    public void TheLessonsAreOfferedUntilTheirEndAndTheCalendarGreetsOnce(GameMode first, string end, int minutesAway, bool isStillNew, string greetings)
    {
        List<string> greeted = [];
        game = World.NewDevice().Start().PlayUntilHome();
        ClientCoordinator.Instance!.CloseAllPopups();
        PlayOnline(takesLessons: first == GameMode.OfflineTutorial);
        if (end == "left")
            Leave();
        else if (end != "closed")
            SeeStandings();
        // After "closed" nothing has ended the match yet, so this look happens with the player
        // still in it.
        if (IsGreeted())
            greeted.Add("after the match");

        game.Close();
        // The clock jumps between Close and StartAgain, so the device sees the time only as
        // absence.
        World.Jump(TimeSpan.FromMinutes(minutesAway));
        game = game.StartAgain();
        // The app may come back either in a match or at home with its first load done; the branch
        // below tells the two apart.
        game.PlayUntil(() => GameManager.Instance is not null || game.Find<HomePanel>() is { InitialLoadComplete: true }, atMost: 40);
        if (IsGreeted())
            greeted.Add("at the start");
        Assert.Equal(isStillNew, game.Get<AllData>().IsNewUser);
        // From home a next match has to be entered first: the lessons again for a player who is
        // still new, a bot match for the others. A player who is back in a match only has to leave
        // it.
        if (GameManager.Instance is null)
        {
            ClientCoordinator.Instance!.CloseAllPopups();
            ErrorPopup.Instance!.Dismiss();
            Assert.Equal(!isStillNew, game.Find<HomePanel>()!.puzzleMinigameButton.Active);
            if (isStillNew)
                PlayOnline(takesLessons: true);
            else
                EnterMatch(game, GameMode.OfflineBot);
        }

        Leave();
        if (IsGreeted())
            greeted.Add("after the next match");
        // By now a player who was still new has left the lessons too, so the button must be there
        // in every row.
        Assert.True(game.Find<HomePanel>()!.puzzleMinigameButton.Active);
        // Two greetings are expected only where the first was taken after the match and a day has
        // passed since.
        Assert.Equal(greetings, string.Join(", ", greeted));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The online button first asks about the lessons, and the answer decides which match begins.
    /// With lessons, the welcome card must be up three seconds after the start.
    /// </summary>
    void PlayOnline(bool takesLessons)
    {
        game.Press(game.Find<HomePanel>()!.onlineGameButton);
        game.PlayUntil(() => game.Find<FullConfirmationPopup>() is not null, atMost: 5);
        Press(game, takesLessons ? "common.yes" : "common.no");
        game.PlayUntil(() => GameManager.Instance is { gameStarted: true }, atMost: 90);
        game.Play(3);
        if (takesLessons)
            Assert.Equal(LocalizationManager.Get("tutorial.welcome"), game.Find<TutorialCard>()!.tutorialText.GetText());
    }

    void Leave()
    {
        // The tutorial and an ordinary match are left by different routines, so the running match
        // decides which is called.
        Host.Run(GameManager.Instance!.isTutorial ? GameExitConfirmation.QuitTutorialAsync : GameExitConfirmation.QuitGameAsync);
        game.PlayUntilHome();
    }

    /// <summary>
    /// Stops with the standings open and does not go home, so the app can be closed right there.
    /// </summary>
    void SeeStandings()
    {
        GameManager.Instance!.LocalGameOver();
        game.PlayUntil(() => game.Find<GameOverPanel>() is { IsOpen: true }, atMost: 30);
    }

    /// <summary>Whether the calendar comes, once everything else that a match brings is closed. Its reward is then taken.</summary>
    bool IsGreeted()
    {
        // Each look plays three seconds and closes at most one other popup, so up to three can be
        // cleared before the last look decides.
        for (var look = 0; look < 4 && game.Find<DailyRewardPopup>() is null; look++)
        {
            game.Play(3);
            if (game.Find<DailyRewardPopup>() is null && ClientCoordinator.Instance is { TopPopup: { } other })
                other.ClosePopup();
        }

        if (game.Find<DailyRewardPopup>() is null)
            return false;
        // The reward is written straight into the account as day 1, claimed today by the Tehran
        // calendar. Without it a later look on the same day could count the same greeting again.
        World.Change(game.UserId, me => (me.Own<DailyCalendar.Streak>().day, me.Own<DailyCalendar.Streak>().claimedOn) = (1, Tehran.DayOf(World.Now)));
        return true;
    }
}
