/*
 * Plays the tutorial through the real screens on a headless host, with Newcomer doing what the
 * cards say. The main test plays whole matches under different seeds, gathers which lessons were
 * read and whether the newcomer won, and checks coins, timers and log lines on the way. Two
 * shorter tests disturb the beginning, by a pause or a hidden window and by a tap on a tile
 * between two cards. Cards are recognised by their text, so what was read is compared with the
 * localised strings.
 */
namespace Brelta.Client.Tests.Game;

public sealed class PlayedTutorialTests
{
    /// <summary>
    /// These are the endings of keys under "tutorial."; Play looks up their texts in the language
    /// of its match. The order matters to readers only, as each lesson is counted by itself.
    /// </summary>
    static readonly string[] lessons =
    [
        "welcome", "purse", "roll", "walk", "buy", "bought", "own_tile", "open_building", "build", "built", "chance", "rent", "paid", "jail",
    ];

    /// <summary>The dice may once keep a lesson back, but not often.</summary>
    [Fact]
    public void NewcomersLearnEverythingByPlayingAndWin()
    {
        // A lesson may be missing from two of the eight matches before the test fails.
        const int Matches = 8, MinLearnt = 6;
        // Odd seeds play in "en" and even ones in "fa", and seeds 5 to 8 use the keys, so both
        // languages meet both ways of playing. ToArray plays the matches once; a lazy sequence
        // would play them anew for every check below.
        var played = Enumerable.Range(1, Matches).Select(seed => Play(seed % 2 == 0 ? "fa" : "en", seed)).ToArray();
        Assert.All(lessons, lesson => Assert.InRange(played.Count(match => match.Learnt.Contains(lesson)), MinLearnt, Matches));
        Assert.All(played, match => Assert.True(match.HasWon));
    }

    static (string[] Learnt, bool HasWon) Play(string region, int seed)
    {
        using var game = new HeadlessHost(seed);
        LocalizationManager.SyncAccountRegionFromPlayerMeta(region);
        ClientApp.Start(game);
        game.PlayUntil(() => ClientCoordinator.Instance?.IsOpenPanel<HomePanel_Offline>().IsOpen == true);
        game.Play(2);
        // Lines logged while the app started are dropped, so the check at the end judges only what
        // came after.
        game.Lines.Clear();
        game.Own<TutorialState>().tutorialCurrentLevel = 3;
        Host.Run(() => ClientCoordinator.Instance!.OpenPopup<TutorialChoosePopup>());
        game.Play(0.5);
        game.Press(ClientCoordinator.Shown<TutorialChoosePopup>()!.GameTutorial);
        game.PlayUntil(() => GameManager.Instance is { gameStarted: true });
        var match = GameManager.Instance!;
        var newcomer = new Newcomer(game, usesKeys: seed > 4);
        var audit = new CoinAudit(match);
        game.PlayUntil(() =>
        {
            // A clock at scale 0 doesn't stop a turn by itself, so the timer has to be paused
            // while a card holds the game. This is asked before Act, which may press the card away
            // and set the clock going again.
            Assert.False(game.Clock.Scale == 0 && match.currentPlayer!.playerTurnManager is { IsTurnRunning: true, IsPaused: false });
            newcomer.Act();
            audit.Check();
            return match.isGameOver;
        });

        // Distinct would shorten the list if any card had been read twice.
        Assert.Equal(newcomer.Read.Distinct(), newcomer.Read);
        Assert.Equal([], game.Lines.Where(line => line.Level != LogLevel.Info).Select(line => line.Text));
        game.Play(4);
        Assert.Equal(1, game.Clock.Scale);
        Assert.False(TutorialManager.instance!.IsTutorialActive);
        Assert.True(GameUICache.TryGet<GameOverPanel>(out var standings) && standings.IsOpen);
        Assert.Equal(game.Own<TutorialState>().tutorialLevels, Preferences.Current.GetInt("TutorialCurrentLevel"));
        Assert.Equal(1, Preferences.Current.GetInt("TutorialWatched_Game_0"));
        // The texts are looked up while the language of this match is still set, and the newcomer
        // has won when this player ranks first.
        return ([.. lessons.Where(lesson => newcomer.Read.Contains(LocalizationManager.Get($"tutorial.{lesson}")))], match.GetPlayersRankedByBrokeOrder()[0] == match.thisPlayer);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AGameThatIsPausedOrMinimisedBehindTheDoorsFindsTheFirstCardOnItsReturn(bool isPause)
    {
        using var world = new World();
        var game = world.AtHome();
        game.Press(game.Open<TutorialChoosePopup>().GameTutorial);
        // Waits only for the match to exist, not for gameStarted, so the interruption comes while
        // the doors are still shut.
        game.PlayUntil(() => GameManager.Instance is not null);
        if (isPause)
            game.SetPaused(true);
        else
            game.IsHidden = true;
        game.Play(20);
        // Both are undone whichever was set, so the two rows return along the same lines.
        game.IsHidden = false;
        game.SetPaused(false);
        game.Play(10);

        Assert.Null(game.Find<MatchFound_SlapDoorPopup>());
        Assert.NotNull(game.Find<TutorialCard>());
    }

    [Fact]
    public void WhoLooksAtATileBetweenTwoCardsStillLearnsToWalk()
    {
        using var world = new World();
        var game = world.AtHome();
        game.Press(game.Open<TutorialChoosePopup>().GameTutorial);
        game.PlayUntil(() => GameManager.Instance is { gameStarted: true });
        var newcomer = new Newcomer(game);
        game.PlayUntil(() =>
        {
            // Newcomer acts while a card is up or none has been read yet. After the second card
            // the tap goes to tile 1 instead, and with one or three cards read the loop only
            // waits.
            if (game.Clock.Scale == 0 || newcomer.Read.Count == 0)
                newcomer.Act();
            else if (newcomer.Read.Count == 2 && !game.Root.Find<Node>("Glass")!.Active)
                game.Press(GameManager.Instance!.boardManager!.GetTileById(1)!.tileUI!.ScreenRect.Center);
            return newcomer.Read.Count == 4;
        }, atMost: 60);

        // Read gets a card's text before its button is pressed, so the fourth entry is there as
        // soon as that card is followed.
        Assert.Equal(LocalizationManager.Get("tutorial.walk"), newcomer.Read[^1]);
    }
}
