/*
 * Checks how the game finds its way back after its line is cut, slowed or made silent, mostly away
 * from a running match. Cut ends the connection at once, while IsSilent leaves the game to notice
 * by itself that no answers come; Mend ends both. The tests then play time and watch the socket of
 * ConnectionService, the loading screen and the error popups. The limits in seconds are part of
 * what is tested, since they tell a quick automatic return from one that waits or needs a press.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Net;

/// <summary>The line is lost outside a match, and comes back while nobody presses anything.</summary>
public sealed class BackByItselfTests : LobbyFixture
{
    /// <param name="delay">Of the line from then on.</param>
    [Theory]
    [InlineData(0, 0.05)]
    [InlineData(4, 0.05)]
    [InlineData(30, 0.05)]
    [InlineData(8, 1)]
    public void HomeOpensAnewAsSoonAsTheLineIsBack(double seconds, double delay)
    {
        var game = World.AtHome();
        game.Wait(() => ClientCoordinator.Instance!.OpenPanel<ShopPanel>());
        game.Line.Cut();
        // It asks, and would tell of the line by itself.
        Host.Run(() => ClientCoordinator.Instance!.OpenPopup<NotificationPopup>());
        game.Play(0.3);
        Assert.True(ShowsLoading && !ShowsHomeError);
        game.Play(seconds);
        // The error appears only when the outage lasts longer than about five seconds; a break of
        // 4 passes under the loading screen.
        Assert.Equal(seconds > 5, ShowsHomeError);
        // What lies behind it is left alone until then.
        Assert.NotNull(game.Find<ShopPanel>());
        game.Line.Mend();
        game.Line.Delay = delay;
        // The pauses between tries grow with the outage, so a short one allows 1.6 seconds and a
        // long one 7.6, plus eight delays of the line. For 8 seconds at a delay of 1 that makes
        // 15.6.
        game.PlayUntil(() => game.Get<ConnectionService>().IsSocketConnected, atMost: (seconds < 5 ? 1.6 : 7.6) + (delay * 8));
        Assert.False(ShowsHomeError);
        game.PlayUntilHome();
        Assert.False(ShowsHomeError || ShowsLoading);
        Assert.Empty(game.Errors);
    }

    /// <param name="with">What else there is as the line breaks.</param>
    [Theory]
    [InlineData("nothing", true)]
    [InlineData("a second break on the way back", true)]
    [InlineData("news", true)]
    [InlineData("a new level", false)]
    [InlineData("a page that has just opened", false)]
    [InlineData("a page whose question silences the line", false)]
    [InlineData("a player who tries again", false)]
    [InlineData("an account that belongs to another device now", false)]
    public void HomeLeadsBackToThePageThatItsButtonHasOpened(string with, bool leadsBack)
    {
        var game = Veteran(level: 9).AtHome();
        foreach (var (button, page) in new (Func<HomePanel, Node>, Type)[]
        {
            (home => home.shopButton, typeof(ShopPanel)), (home => home.leaderboardButton, typeof(LeaderboardPopup)), (home => home.puzzleMinigameButton, typeof(PuzzleJoinPopup)),
        })
        {
            // Set before the press, so that the very question the page asks on opening stays
            // unanswered. The other cases set it to false.
            game.Line.IsSilent = with.Contains("silences");
            game.Press(button(game.Find<HomePanel>()!));
            // After 2 seconds the page still counts as just opened and is not returned to; after 4
            // it is.
            game.Play(with.Contains("just") ? 2 : 4);
            // Forgetting that the last piece of news was read makes it pop up again on the way
            // home, and the page has to open all the same.
            if (with == "news")
                Preferences.Current.Delete($"{new StaticData().newsPref}{World.Settings.Content.Read<NewsItem[]>("news")[^1].id}");
            if (with == "a new level")
                World.Change(game.UserId, me => me.Player.level++);
            if (with.Contains("another device"))
            {
                // Without its device id the account cannot be reached by this device's next login,
                // so the game comes back as somebody else, for whom the page was not opened.
                World.Change(game.UserId, me => me.Credentials.DeviceId = null);
                game.Prepare(me => (me.Player.level, me.Player.gamesPlayed) = (9, 5));
            }

            if (!game.Line.IsSilent)
                game.Line.Cut();
            // A silent line is not cut, so the game needs up to 15 seconds to give the connection
            // up.
            game.PlayUntil(() => !game.Get<ConnectionService>().IsSocketConnected, atMost: 15);
            if (with.Contains("tries"))
                Press(game, "home.retry");
            game.Line.Mend();
            if (with.Contains("second"))
            {
                game.PlayUntil(() => game.Get<ConnectionService>().IsSocketConnected);
                // The socket is back, but home is still being led to the page when the line breaks
                // once more. The page must not be forgotten in between.
                game.Play(0.9);
                game.Line.Cut();
                game.Line.Mend();
            }

            game.Play(15);
            Assert.Equal(leadsBack, game.Root.FindAll<Screen>().Any(page.IsInstanceOfType));
            Assert.Equal(with == "news", ClientCoordinator.Instance!.TopPopup is NewsPopup);
            // Closes whatever is open, so that the next button of the loop is pressed on a bare
            // home screen.
            while (game.Find<HomePanel>() is null || ClientCoordinator.Instance!.TopPopup is not null)
            {
                game.Press(Key.Back);
                game.Play(1);
            }
        }
    }

    [Fact]
    public void AfterAChangeOfNetworkNobodyWaitsForTheFormerOne()
    {
        var device = World.NewDevice();
        // The game starts with its HTTP requests on a line of their own, which falls silent after
        // the change. Only requests made through a newly built client reach the server, so
        // anything that still waited for the former line would miss the limit of 2 seconds.
        var former = World.NewClient().Line;
        device.Own<ServerLine>().MakeHttp = () => former;
        var game = device.AtHome();
        device.Own<ServerLine>().MakeHttp = () => game.Line;
        former.IsSilent = true;
        game.Line.Cut();
        game.Line.Mend();
        game.Play(0.1);
        game.PlayUntil(() => game.Get<ConnectionService>().IsSocketConnected, atMost: 2);
    }

    [Fact]
    public void HoweverSoonTheLineBreaksAgainItIsMendedWithoutAWord()
    {
        var game = World.AtHome();
        // On odd rounds the next break comes as soon as the socket is connected, before home is
        // open. The limit stays at 2 seconds for all six, so the pauses must not grow over breaks
        // as few as these.
        for (var breaks = 1; breaks <= 6; breaks++)
        {
            game.Line.Cut();
            game.Line.Mend();
            game.Play(0.1);
            game.PlayUntil(() =>
            {
                Assert.False(ShowsHomeError);
                return game.Get<ConnectionService>().IsSocketConnected;
            }, atMost: 2);
            // Every other time it breaks on the way back.
            if (breaks % 2 == 0)
                game.PlayUntilHome();
        }
    }

    [Fact]
    public void NoErrorComesOverATryThatThePlayerHasAskedFor()
    {
        var game = World.AtHome();
        game.Line.Cut();
        game.PlayUntil(() => ShowsHomeError, atMost: 6);
        game.Line.Mend();
        // With a second of delay the try takes long enough for an error from the automatic tries
        // to come in between, which the check within the loop would catch.
        game.Line.Delay = 1;
        Press(game, "home.retry");
        game.PlayUntil(() =>
        {
            Assert.False(ShowsHomeError);
            return game.Get<ConnectionService>().IsSocketConnected;
        }, atMost: 10);

        game.Play(15);
        Assert.True(ShowsLoading);
        game.Line.Cut();
        // The player is waiting for a try of their own, so the error comes at once and not after
        // the five seconds of a silent recovery.
        game.Play(0.3);
        Assert.True(ShowsHomeError);
    }

    [Theory]
    [InlineData("home.retry")]
    [InlineData("home.play_offline")]
    public void WhoPressesWhileTheGameTriesDoesNotWaitForThat(string button)
    {
        var game = World.AtHome();
        game.Line.Cut();
        game.Line.Mend();
        // The line is back just long enough to be tried and then goes mute, so a connection
        // attempt is still hanging when the error shows. The press has to drop that attempt
        // instead of waiting for it.
        game.Line.IsSilent = true;
        game.PlayUntil(() => ShowsHomeError, atMost: 6);
        Assert.True(game.Get<ConnectionService>().IsConnectInProgress);
        game.Line.Mend();
        Press(game, button);
        game.Play(5);
        Assert.False(ShowsHomeError || ShowsLoading);
        Assert.Equal(button == "home.retry", game.Find<HomePanel>() is not null);
        game.Play(20);
        // Playing offline also ends the automatic tries: the line has been fine for 25 seconds,
        // and still there is no socket.
        Assert.Equal(button == "home.retry", game.Get<ConnectionService>().IsSocketConnected);
    }

    [Fact]
    public void FriendsSeeWhoHasComeHomeWhileTheLineWasMute()
    {
        var game = World.AtHome();
        EnterMatch(game, GameMode.FakeOnline4Player);
        game.Play(1);
        // The line goes mute before the player leaves, so nothing sent on the return home is
        // answered. Once it is mended, the last status sent has to say "online" again, or friends
        // would keep seeing the former one.
        game.Line.IsSilent = true;
        Host.Run(GameExitConfirmation.QuitGameAsync);
        game.PlayUntil(() => ClientCoordinator.IsInHomeScene, atMost: 20);
        game.Play(9.5);
        game.Line.Mend();
        game.Play(15);
        Assert.Contains("online", game.Line.Sent("status_update")[^1].Text);
    }

    [Fact]
    public void ALineThatIsLostAgainAndAgainIsTriedLessAndLess()
    {
        var game = World.AtHome();
        // Breaks the line whenever the inventory is asked for, so the game logs in again and again
        // but never gets to keep the connection.
        World.Script("get_inventory_for_user", _ =>
        {
            game.Line.Cut();
            game.Line.Mend();
            return new { };
        });
        game.Line.Cut();
        game.Line.Mend();
        var before = game.Line.Sent(LogIn).Count;
        game.Play(300);
        // Tries every 2 seconds would make 150 logins in this time. At most 18 shows that the
        // pauses grow, and at least 5 that the game does not give up.
        Assert.InRange(game.Line.Sent(LogIn).Count - before, 5, 18);

        World.Unscript("get_inventory_for_user");
        // The pause that has built up may still have to run out, hence 60 seconds. Once home has
        // stood for a second the count starts afresh, and the next break is mended within 2
        // seconds again.
        game.PlayUntil(() => game.Get<ConnectionService>().IsSocketConnected, atMost: 60);
        game.PlayUntilHome().Play(1);
        game.Line.Cut();
        game.Line.Mend();
        game.Play(0.3);
        game.PlayUntil(() => game.Get<ConnectionService>().IsSocketConnected, atMost: 2);
    }

    /// <param name="when">The line is lost.</param>
    /// <param name="reads">The key of the text; "match" for whoever is led back into it.</param>
    [Theory]
    [InlineData("at home", null)]
    [InlineData("at home, after a press in vain", null)]
    [InlineData("in the lobby", null)]
    [InlineData("in the lobby with a friend", null)]
    [InlineData("in the search", "matchmaking.match_not_made")]
    [InlineData("while joining", "match")]
    [InlineData("at the start", "match")]
    [InlineData("as the server stops at the start", "game.previous_game_broke_off")]
    [InlineData("as the server stops at the start, behind the doors", "game.previous_game_broke_off")]
    public void OnlyWhoWasOnTheWayIntoAMatchHearsOfIt(string when, string? reads)
    {
        var game = when == "in the lobby with a friend" ? Party(2)[0] : Player();
        // The account gets a match that runs on another client, so a login finds one going on. Who
        // is merely at home must neither be pulled into it nor be told about it.
        if (when.StartsWith("at home"))
        {
            // The player sits at another computer, and plays.
            var match = World.Do(server => server.Get<Matches>().Create(GameMode.Online4Player, [[game.UserId]]));
            new BareClient(World, game.Name).LogIn().Connect().Ask("match_join", new { match_id = match.Id });
        }
        else if (LobbyOf(game) is null)
        {
            Choose(game, GameMode.Online4Player);
        }

        if (!when.StartsWith("at home") && !when.StartsWith("in the lobby"))
            Start(game);
        // These waits hold only for the cases they name; for the others the condition is true at
        // once. They bring the game to the stage at which the line is to break.
        game.PlayUntil(() => !when.Contains("start") || MatchFoundTransitionRunner.IsRunning, atMost: 40);
        game.Play(1);
        game.PlayUntil(() => when != "while joining" || game.Line.Sent("match_join").Count > 0, atMost: 40);
        game.PlayUntil(() => !when.Contains("doors") || ClientCoordinator.IsInGameScene, atMost: 5);
        if (when.StartsWith("as the server"))
        {
            // The restarted server cannot lead the player back into the match, so these cases
            // expect a message where "at the start" expects the game to go on.
            World.StopServer();
            World.StartServer();
        }

        game.Line.Cut();
        if (when.Contains("press"))
        {
            Press(game, "home.retry");
            game.Play(1);
        }

        game.Line.Mend();
        game.Play(1);
        game.PlayUntil(() => !ShowsHomeError, atMost: 8);
        game.Play(10);
        Assert.Equal(reads == "match", GameManager.Instance is { gameStarted: true });
        Assert.False(ShowsHomeError || ShowsLoading);
        Assert.Equal(reads is not (null or "match"), ShowsMatchError);
        if (!ShowsMatchError)
            return;

        // The line breaks again before it was read.
        for (var breaks = 0; breaks < 2; breaks++)
        {
            // The text names the entry cost. A message that has not been confirmed disappears with
            // the line and has to be back, unchanged, within the 13 seconds played after each
            // break.
            Assert.True(Shows(game, reads!, game.Get<AllData>().GetGameEntryCoinCost(GameMode.Online4Player)));
            game.Line.Cut();
            game.Line.Mend();
            game.Play(1);
            Assert.False(ShowsMatchError);
            game.Play(12);
        }

        // Once confirmed, the message must not return, so the same break and the same 13 seconds
        // follow with nothing to be shown.
        Press(game, "home.ok");
        game.Line.Cut();
        game.Line.Mend();
        game.Play(13);
        Assert.False(ShowsHomeError || ShowsMatchError);
    }
}
