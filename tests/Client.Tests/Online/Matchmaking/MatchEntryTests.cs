/*
 * Drives the offline game through its own buttons, from the home screen into a match and back,
 * including matches that fail to start and saves that are resumed, replaced or broken. The
 * constructor starts the app and waits for the offline home panel, so each test begins there.
 * PressButton finds a button by its translated text, and Popup finds the window that is open now.
 * Whether a save exists decides which window follows "home.play": the resume question or the page
 * for a new match.
 */
namespace Brelta.Client.Tests.Online;

/// <summary>The whole game from the home screen on, played with the player's own presses.</summary>
public sealed class MatchEntryTests : IDisposable
{
    readonly HeadlessHost game = new(seed: 1);

    public MatchEntryTests()
    {
        ClientApp.Start(game);
        game.PlayUntil(() => ClientCoordinator.Instance?.IsOpenPanel<HomePanel_Offline>().IsOpen == true);
        game.Play(2);
    }

    /// <summary>
    /// Gives null when no such popup is shown, despite the "!", and one test relies on that to see
    /// that a window has closed.
    /// </summary>
    static T Popup<T>() where T : Popup => ClientCoordinator.Shown<T>()!;

    void PressButton(string key, Node? within = null)
    {
        var text = LocalizationManager.Get(key);
        // The same text can be on the home screen and in a popup above it. Last takes the latest
        // match in the tree, and a caller that must be sure passes the popup as within.
        game.Press((within ?? game.Scenes.Root!).FindAll<TextPrefab>().Last(label => label.ActiveInTree && label.GetText() == text));
        game.Play(0.5);
    }

    [Theory]
    [InlineData(null, null, GameMode.OfflineBot, 4)]
    [InlineData("offline.with_friends", "2", GameMode.OfflinePlayer, 2)]
    public void TwoPressesLeadIntoAMatchAndTheChoiceIsRemembered(string? opponents, string? count, GameMode mode, int players)
    {
        PressButton("home.play");
        if (opponents is not null)
            PressButton(opponents);
        if (count is not null)
            game.Press(Popup<OfflineGamePopup>().FindAll<TextPrefab>().First(label => label.GetText() == count));
        PressButton("home.play", Popup<OfflineGamePopup>());
        Assert.True(MatchFoundTransitionRunner.IsRunning);

        game.PlayUntil(() => GameManager.Instance is { gameStarted: true }, atMost: 8);
        Assert.Equal(mode, GameManager.Instance!.gameState.gameMode);
        Assert.Equal(players, GameManager.Instance.activePlayerCount);
        Assert.Null(game.Root.Find<MatchFound_SlapDoorPopup>());
        Assert.Equal(players, GameManager.Instance.playerList.Select(seat => seat.GetThisPlayerUserId).Distinct().Count());
        // One seat belongs to the player, so a match of 4 against bots has 3 of them, and a match
        // among friends has none.
        Assert.Equal(mode == GameMode.OfflineBot ? players - 1 : 0, GameManager.Instance.playerList.Count(seat => seat.IsBot));

        GameUIMatchServices.LeaveTo("Home");
        game.Play(2);
        PressButton("home.play");
        var chosen = Popup<OfflineGamePopup>().FindAll<OptionCard>().Select(option => option.IsChosen);
        // The cards come in the order bots, friends, two players, more players. The first case
        // therefore expects true, false, false, true, and the second the reverse.
        Assert.Equal([mode == GameMode.OfflineBot, mode != GameMode.OfflineBot, players == 2, players != 2], chosen);
    }

    [Fact]
    public void AfterTheStandingsThePlayerComesHomeAndNothingIsLeftToResume()
    {
        PressButton("home.play");
        PressButton("home.play", Popup<OfflineGamePopup>());
        game.PlayUntil(() => GameManager.Instance is { gameStarted: true }, atMost: 8);
        // The program was hidden for a while, and the match was kept.
        game.SetPaused(true);
        game.SetPaused(false);
        Assert.True(File.Exists(LocalGameStatePersistence.OfflinePath));

        // Allows a whole day of game time, since the match has to reach its end without any press
        // from the test.
        game.PlayUntil(() => GameManager.Instance!.isGameOver, 24 * 3600);
        game.Play(15);
        game.Press(GameUICache.GetOrLoadSync<GameOverPanel>()!.homeButton);
        game.Play(2);
        PressButton("home.play");
        // This press finds the page for a new match only if no save is left; otherwise the resume
        // question would stand in its place and the test would fail.
        PressButton("home.play", Popup<OfflineGamePopup>());
        Assert.DoesNotContain(game.Lines, line => line.Level == LogLevel.Error);
    }

    [Fact]
    public void AMatchThatCannotBeginLeavesThePlayerFreeToTryAgain()
    {
        var works = false;
        // The factory reads works at each call, so setting it to true later repairs the scene
        // without registering it again.
        game.Scenes.Register("Game", () => works ? new GameScene() : throw new InvalidOperationException("The board is missing."));
        PressButton("home.play");
        PressButton("home.play", Popup<OfflineGamePopup>());
        game.Play(5);
        Assert.Contains(game.Lines, line => line.Text.Contains("The board is missing."));
        // The transition must be gone after the failure, or it would still cover the page on which
        // the player tries again.
        Assert.Null(game.Root.Find<MatchFound_SlapDoorPopup>());

        works = true;
        PressButton("home.play", Popup<OfflineGamePopup>());
        game.PlayUntil(() => GameManager.Instance is { gameStarted: true }, atMost: 8);
    }

    [Fact]
    public void AMatchThatWasLeftIsOfferedAgainAndAFailedReturnDoesNotLoseIt()
    {
        PressButton("home.play");
        PressButton("home.play", Popup<OfflineGamePopup>());
        game.PlayUntil(() => GameManager.Instance is { gameStarted: true }, atMost: 8);
        // An unusual sum marks this match, so that it can be told from a new one after resuming.
        GameManager.Instance!.thisPlayer!.config.money = 777;
        Host.Run(GameExitConfirmation.QuitGameAsync);
        game.Play(2);

        var works = false;
        game.Scenes.Register("Game", () => works ? new GameScene() : throw new InvalidOperationException("The board is missing."));
        PressButton("home.play");
        // Whoever leaves the question open, or only looks at the page of a new match, loses nothing.
        game.Press(Key.Back);
        game.Play(0.5);
        Assert.Null(Popup<OfflineGamePopup>());
        PressButton("home.play");
        PressButton("offline.start_new", Popup<OfflineResumeChoicePopup>());
        game.Press(Popup<OfflineGamePopup>().closeButton!);
        game.Play(0.5);
        PressButton("home.play");
        PressButton("offline.resume", Popup<OfflineResumeChoicePopup>());
        // The scene failed to load, and the save must outlast that, because the next press resumes
        // from it.
        Assert.True(File.Exists(LocalGameStatePersistence.OfflinePath));

        works = true;
        PressButton("offline.resume", Popup<OfflineResumeChoicePopup>());
        game.PlayUntil(() => GameManager.Instance is { gameStarted: true }, atMost: 2);
        Assert.Equal(777, GameManager.Instance!.thisPlayer!.config.money);
        Host.Run(GameExitConfirmation.QuitGameAsync);
        game.Play(2);

        PressButton("home.play");
        PressButton("offline.start_new", Popup<OfflineResumeChoicePopup>());
        PressButton("home.play", Popup<OfflineGamePopup>());
        game.PlayUntil(() => GameManager.Instance is { gameStarted: true }, atMost: 8);
        // The save now belongs to the new match, and the marked sum must not have come over from
        // the old one.
        Assert.DoesNotContain("777*", LocalGameStatePersistence.GetOfflineState()!.GameData![SeatSnapshot.KeyOf(GameManager.Instance.thisPlayer.GetThisPlayerUserId, 0)]);
    }

    [Fact]
    public void ASaveWithoutItsPlayersIsThrownAwayAndANewMatchCanBegin()
    {
        // Two ids are named but no player data goes with them, so the match can't be rebuilt.
        // Resuming must delete the file and leave the page for a new match open, where the next
        // press goes.
        File.WriteAllText(LocalGameStatePersistence.OfflinePath, """{ "GameMode": 4, "PlayerIds": ["a", "b"], "PlayersData": { "players": [] }, "GameData": {} }""");
        PressButton("home.play");
        PressButton("offline.resume", Popup<OfflineResumeChoicePopup>());
        Assert.False(File.Exists(LocalGameStatePersistence.OfflinePath));
        PressButton("home.play", Popup<OfflineGamePopup>());
        game.PlayUntil(() => GameManager.Instance is { gameStarted: true }, atMost: 8);
    }

    public void Dispose() => game.Dispose();
}
