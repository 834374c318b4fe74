/*
 * Starts a match on the device while the line is silent, then either waits or goes back, and
 * checks whether a match begins later. Whoever waits must get in without the answer, and whoever
 * leaves must never be pulled in from the home screen. The line falls silent only after the screen
 * is open, so that just the request made by the press goes unanswered.
 */
namespace Brelta.Client.Tests.Online;

/// <summary>A match on this device is asked for while the looks of its players can't be had, and then not wanted any more.</summary>
public class GoingBackTests : LobbyFixture
{
    [Theory]
    [InlineData("play", true)]
    [InlineData("resume", true)]
    [InlineData("tutorial", true)]
    [InlineData("play", false)]
    [InlineData("resume", false)]
    [InlineData("tutorial", false)]
    public void OnlyWhoStaysIsPutIntoTheMatchLater(string what, bool goesBack)
    {
        var game = World.NewDevice("en").AfterFirstMatch().AtHome();
        if (what == "resume")
        {
            // Resuming needs a saved match, so one is entered, left and found again after a
            // restart.
            EnterMatch(game, GameMode.OfflineBot);
            game.Wait(GameExitConfirmation.QuitGameAsync);
            game = game.StartAgain().PlayUntilHome();
        }

        var screen = what == "tutorial" ? (Popup)game.Open<TutorialChoosePopup>() : game.Open<OfflineGamePopup>();
        game.Line.IsSilent = true;
        Press(game, what switch { "play" => "home.play", "resume" => "offline.resume", _ => "tutorial.play" });
        game.Play(1);
        Assert.Null(GameManager.Instance);
        if (!goesBack)
        {
            game.PlayUntil(() => GameManager.Instance is { gameStarted: true }, atMost: 30);
            return;
        }

        while (ClientCoordinator.Instance!.TopPopup is not null)
            game.Press(Key.Back);
        Assert.True(screen.IsDestroyed);
        // Waits as long as a player who stays is given to get in, so a start that was merely late
        // would show.
        game.Play(30);

        Assert.Null(GameManager.Instance);
        Assert.False(game.Get<NetworkGameManager>().InGame);
    }

    [Fact]
    public void OnTheFirstVisitTooWhichIsNotOver()
    {
        var game = World.AtHome(region: "en");
        // Without this key the game takes the player for a new one, and giving up must leave that
        // first visit open.
        Preferences.Current.Delete(new StaticData().UserFirstEncounterKey);
        var online = game.Find<HomePanel>()!.onlineGameButton;
        game.Press(online);
        game.PlayUntil(() => game.Find<FullConfirmationPopup>() is not null, atMost: 5);
        game.Line.IsSilent = true;
        Press(game, "common.yes");
        game.Press(Key.Back);
        game.Play(30);

        Assert.Null(GameManager.Instance);
        Assert.True(online.Interactable);
        Assert.True(game.Get<AllData>() is { IsNewUser: true, HasEnteredGameAtLeastOnce: false });
    }
}
