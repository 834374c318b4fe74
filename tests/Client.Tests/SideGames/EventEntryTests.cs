/*
 * Covers the way into an event and out of it: joining, refusals, waiting for the start, closing,
 * and the messages about granted items. Most tests use the Puzzle, which the fixture's world has
 * already begun, and enter through its button on the home panel. They script, delay or count the
 * two server calls named below to tell what the client decides by itself from what it asks the
 * server.
 */
namespace Brelta.Client.Tests.SideGames;

public sealed class EventEntryTests : EventFixture
{
    const string JoinCall = "puzzle_enter_puzzle_minigame", ListCall = "puzzle_get_active_puzzle_minigames";

    /// <summary>
    /// The same button leads to different popups, depending on the event and on whether the player
    /// has joined. The type argument is the one the test expects, and waiting for it is part of the
    /// check.
    /// </summary>
    T Puzzle<T>() where T : Node => Enter<T>(home => home.puzzleMinigameButton);

    [Fact]
    public void ALowLevelOrAShortPurseNeverReachesTheServer()
    {
        ChangePlayer(me => me.Player.level = 4);
        var popup = Puzzle<PuzzleJoinPopup>();
        Assert.Equal(9, popup.FindAll<RewardUI>().Count());
        game.Press(popup.joinButton);
        Assert.Contains(LocalizationManager.GetFormatted("level.reach_for_events", 5), Toasts);
        Assert.Equal(5, popup.padlock.OpensAt);

        // One coin short of the entry fee of 200. The popup stays open across the change, so the
        // button has to go by the new level and purse.
        ChangePlayer(me => (me.Player.level, me.Player.coin) = (5, 199));
        game.Press(popup.joinButton);
        Shown<StorePopup>();
        Assert.Empty(game.Line.Sent(JoinCall));
    }

    [Fact]
    public void ARefusalLeavesTheButtonAliveAndADoubleClickPaysOnce()
    {
        var popup = Puzzle<PuzzleJoinPopup>();
        world.Script(JoinCall, _ => new { success = false, error = "You have Already entered it" });
        game.Press(popup.joinButton);
        world.Play(0.3);
        Assert.Contains(LocalizationManager.Get("error.already_joined"), Toasts);

        world.Unscript(JoinCall);
        world.Play(2);
        game.Line.Delay = 0.2;
        game.Press(popup.joinButton.ScreenRect.Center);
        game.Press(popup.joinButton.ScreenRect.Center);
        world.PlayUntil(() => popup.IsDestroyed, atMost: 10);
        Assert.NotNull(game.Find<PuzzleGamePopup>());
        world.Play(1);
        // One call was refused and one went through; the second click of the pair sent none. The
        // fee of 200 is taken once from 1000 coins, on the server and in the client's copy.
        Assert.Equal(2, game.Line.Sent(JoinCall).Count());
        Assert.Equal(800, game.Account.Player.coin);
        Assert.Equal(800, Data.thisPlayer!.coin);
    }

    [Fact]
    public void WhoSignsUpAfterTheEndIsToldThatTheEventIsOver()
    {
        var popup = Puzzle<PuzzleJoinPopup>();
        // The popup was opened while the event ran and still offers to join. The press has to lead
        // to the finished popup instead of a general message of refusal.
        world.Jump(TimeSpan.FromDays(5));
        world.Play(1);
        game.Press(popup.joinButton);
        Shown<PuzzleFinishedPopup>();
        Assert.True(popup.IsDestroyed);
        Assert.DoesNotContain(LocalizationManager.Get("error.server_rejected"), Toasts);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void TheWaitingPopupHandsOverAtTheStartAlsoToAClockThatIsFast(double fastBy)
    {
        // The next round starts 6.5 days after the fixture's moment, so a minute is left on the
        // countdown. With a fast clock the device reaches zero two seconds before the server opens
        // the event, and must still get through.
        world.Jump(TimeSpan.FromDays(6.5) - TimeSpan.FromSeconds(60));
        game.Clock.StartedAt += TimeSpan.FromSeconds(fastBy);
        Puzzle<PuzzleNotStartedPopup>();
        world.PlayUntil(() => game.Find<PuzzleJoinPopup>() is not null, atMost: 60);
        Assert.Null(game.Find<PuzzleNotStartedPopup>());

        // Nobody has asked for it, and it takes money.
        game.Play(0.25);
        game.Press(game.Find<PuzzleJoinPopup>()!.joinButton.ScreenRect.Center);
        world.Play(1);
        Assert.Empty(game.Line.Sent(JoinCall));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WithoutAStartItPollsForAsLongAsItIsOpenWithEverLongerPauses(bool isClosed)
    {
        // The row is active but tells no start, so there is nothing to count down to and the popup
        // can only ask again.
        world.Script(ListCall, _ => """{"success":true,"puzzle_minigames":[{"puzzle_id":"soon","is_active":true}]}""");
        var popup = game.Open<PuzzleNotStartedPopup>();
        popup.SetData(new PuzzleMinigameData());
        world.Play(600);
        var asked = game.Line.Sent(ListCall).Count();
        Assert.InRange(asked, 5, 10);

        world.Unscript(ListCall);
        if (isClosed)
            game.Press(Key.Back);
        world.Play(600);
        // An open popup asks once more, gets a usable row and gives way to the join popup, which
        // ends the polling. A closed one must not ask at all.
        Assert.Equal(isClosed ? asked : asked + 1, game.Line.Sent(ListCall).Count());
        Assert.Equal(isClosed, game.Find<PuzzleJoinPopup>() is null);
    }

    [Fact]
    public void AClosingGameLeadsHomeAtOnceAndDoesNotPushAwayWhatWasOpenedMeanwhile()
    {
        game.Press(Puzzle<PuzzleJoinPopup>().joinButton);
        game.Press(Shown<PuzzleGamePopup>().closeButton!);
        var panel = Puzzle<PuzzleGamePopup>();
        game.Line.Delay = 1;
        game.Press(panel.closeButton!);
        // One frame is far less than the delay of a second, so home has to appear without waiting
        // for the server. The ten seconds further down let late answers arrive, which may neither
        // cover the shop nor add a second home panel.
        game.PlayFrame();
        Assert.NotNull(game.Find<HomePanel>());
        game.Open<ShopPanel>();
        world.Play(10);
        Assert.IsType<ShopPanel>(ClientCoordinator.Instance!.TopPanel);
        Assert.Single(game.Root.FindAll<HomePanel>());
    }

    [Fact]
    public void GrantsAreAnnouncedOneAfterTheOtherAndOnlyOnce()
    {
        var home = Shown<HomePanel>();
        Data.lastMatchPuzzleGrantedPieceCount = 3;
        Data.pendingChallengesDiceGrantCount = 6;
        Data.pendingIranTourismReturnGrantTicketCount = 2;
        MinigameGrantPopup.ShowReturnGrants(home);
        // The order is fixed by the popup, not by the order in which the counts were set. Back
        // closes one message and makes room for the next. Showing them uses the counts up, so the
        // second call below finds nothing.
        foreach (var (key, count) in new[] { ("minigame.got_dice", 6), ("minigame.got_puzzle_pieces", 3), ("minigame.got_tickets", 2) })
        {
            Assert.Equal(LocalizationManager.GetFormatted(key, count), Shown<MinigameGrantPopup>().messageText.GetText());
            game.Press(Key.Back);
        }

        MinigameGrantPopup.ShowReturnGrants(home);
        world.Play(2);
        Assert.Null(game.Find<MinigameGrantPopup>());
    }

    /// <summary>
    /// The expected number is 10:00 UTC on 1 March 2025. An ISO text wins over a timestamp, an
    /// unreadable one or the year 1 is passed over, and 12:00 without an offset is read in the
    /// device's zone, here two hours ahead of UTC. A timestamp in milliseconds is brought down to
    /// seconds, and a negative one gives 0.
    /// </summary>
    [Theory]
    [InlineData("""{"start_iso":"2025-03-01T10:00:00Z","start_timestamp":5}""", 1_740_823_200)]
    [InlineData("""{"start_iso":"soon","startDateTehran":"2025-03-01T13:30:00+03:30"}""", 1_740_823_200)]
    [InlineData("""{"start_iso":"2025-03-01T12:00:00"}""", 1_740_823_200)]
    [InlineData("""{"start_iso":"0001-01-01","start_timestamp":1740823200123}""", 1_740_823_200)]
    [InlineData("""{"start_timestamp":-5}""", 0)]
    public void TheStartComesFromTheFirstFieldThatTellsIt(string row, long start)
    {
        game.Clock.TimeZone = TimeZoneInfo.CreateCustomTimeZone("test", TimeSpan.FromHours(2), "test", "test");
        Assert.Equal(start, Wire.Read<ChallengesMinigameData>(row)!.GetStartSeconds());
    }
}
