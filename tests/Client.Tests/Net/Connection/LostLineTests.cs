/*
 * Breaks the line between a simulated device and its server in different ways and checks which
 * error or loading screen appears, and when. Cut ends the connection, IsSilent leaves it up
 * without answers, LoseAnswerTo drops one reply, and StopServer takes the server away. The tests
 * cover the start, home, matches against people, matches on the device alone, and the ways between
 * them. Time is simulated, so a limit in seconds is part of what is tested. The home error and the
 * match error are checked separately, because showing the wrong one counts as a failure.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Net;

public sealed class LostLineTests : ConnectionFixture
{
    [Fact]
    public void AtHomeTheErrorComesBackUntilTheServerDoes()
    {
        var game = World.AtHome();
        World.StopServer();
        for (var retry = 0; retry < 3; retry++)
        {
            // The first error may take six seconds, since the loss has to be noticed first. After
            // a retry against a stopped server it must be back within one.
            game.PlayUntil(() => ShowsHomeError, atMost: retry == 0 ? 6 : 1);
            Assert.False(ShowsMatchError);
            Press(game, "home.retry");
        }

        game.Play(1);
        World.StartServer();
        PressRetry(game);
        // Forty further seconds would bring out an error that a leftover attempt raises late.
        game.PlayUntilHome().Play(40);
        Assert.False(ShowsHomeError || ShowsLoading);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void ALineLostAtAnyMomentOfTheStartGivesTheErrorAndAWayHome()
    {
        // Cuts come at 0.05, 0.35, 0.65 and so on up to 2.75 seconds, ten in all, each with a new
        // device, so the loss hits different steps of the start.
        for (var seconds = 0.05; seconds < 3; seconds += 0.3)
        {
            var game = World.NewDevice().Start();
            game.Line.Delay = 0.05;
            game.Play(seconds);
            game.Line.Cut();
            // Whoever is home by then hears of it after a while.
            game.PlayUntil(() => ShowsHomeError, atMost: 6);
            // The loading screen must still be up together with the error; the message tells which
            // cut failed.
            Assert.True(ShowsLoading, $"cut after {seconds} s");
            game.Line.Mend();
            PressRetry(game);
            game.PlayUntilHome();
            Assert.Empty(game.Errors);
            game.Close();
        }
    }

    [Fact]
    public void OfflineNothingIsSentAndOnlineIsOnePressAway()
    {
        var game = World.AtHome();
        game.Line.Cut();
        Press(game, "home.play_offline");
        game.Line.Mend();
        game.Play(1);
        // Traffic is cleared only after the line has been back for a second, so what remains
        // afterwards was sent by a player who had chosen to be offline.
        World.Traffic.Clear();
        // Connect and a call are both tried on purpose: offline, the first must do nothing and the
        // second must give null, without a packet leaving.
        game.Wait(game.Get<ConnectionService>().Connect);
        Assert.Null(game.Wait(() => game.Get<NakamaConnection>().RPCCall("get_bot_name_list", "{}")));
        game.Play(40);
        Assert.NotNull(game.Find<HomePanel_Offline>());
        Assert.False(ShowsHomeError || ShowsLoading);
        Assert.Empty(World.Traffic);

        Press(game, "home.go_online");
        Assert.True(game.PlayUntilHome().Get<ConnectionService>().IsConnected);
    }

    /// <param name="areOpen">Else the line is lost as soon as the match is over, some seconds before they open.</param>
    /// <param name="isMended">Else the player goes home without a line.</param>
    [Theory]
    [InlineData(GameMode.Online4Player, false, true)]
    [InlineData(GameMode.Online4Player, true, true)]
    [InlineData(GameMode.Online4Player, true, false)]
    [InlineData(GameMode.Online2Vs2, false, false)]
    public void TheStandingsOfAnOnlineMatchNeedNoLine(GameMode mode, bool areOpen, bool isMended)
    {
        // The cases vary two things: whether the loss comes before or after the standings open,
        // and whether the line returns while they are up.
        var people = OnlineMatch.People(World, 2);
        var match = new OnlineMatch(mode, people);
        var game = people[0];
        match.PlayUntil(() => game.Get<NetworkGameManager>().GameEnded);
        if (areOpen)
            match.PlayToTheEnd();
        game.Line.Cut();
        if (isMended)
            game.Line.Mend();
        // Checking after every second, and not just at the end, also catches an error that comes
        // and goes within the 40 seconds.
        for (var second = 0; second < 40; second++)
        {
            game.Play(1);
            Assert.False(ShowsHomeError || ShowsMatchError || ShowsLoading);
        }

        Assert.Equal(isMended, game.Get<ConnectionService>().IsSocketConnected);
        game.Press(game.Find<GameOverPanel>()!.homeButton);
        game.PlayUntil(() => ClientCoordinator.IsInHomeScene, atMost: 5);
        game.Play(5);
        // Only at home does a missing line become an error. With the line mended during the
        // standings, the socket is already back and home opens without one.
        Assert.Equal(!isMended, ShowsHomeError);
        game.Line.Mend();
        game.PlayUntilHome().Play(20);
        Assert.False(ShowsHomeError || ShowsMatchError || ShowsLoading);
        // The last status sent must no longer place the player in a match, or others would go on
        // seeing them as playing.
        Assert.DoesNotContain("ingame", game.Line.Sent("status_update")[^1].Text);
        Assert.Equal(game.Account.Player.coin, game.Get<AllData>().thisPlayer!.coin);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void AMuteLineHoldsUpNothingAtTheStandings()
    {
        var people = OnlineMatch.People(World, 2);
        var match = new OnlineMatch(GameMode.Online4Player, people);
        var game = people[0];
        match.PlayUntil(() => game.Get<NetworkGameManager>().GameEnded);
        // A silent line reports no loss, so anything that waits for an answer would hang here. The
        // standings must be open with a fully visible home button within twelve seconds all the
        // same.
        game.Line.IsSilent = true;
        game.PlayUntil(() => game.Find<GameOverPanel>() is { homeButton.Alpha: 1, IsOpen: true }, atMost: 12);
    }

    [Fact]
    public void HomeAtTheStandingsLeadsIntoNoMatchThatGoesOnElsewhere()
    {
        var people = OnlineMatch.People(World, 2);
        new OnlineMatch(GameMode.Online4Player, people).PlayToTheEnd();
        var game = people[0];
        game.Play(10);
        // The server puts the player into a second match, and a bare client joins it under the
        // same name. The reconnect below therefore meets a running match that this device is not
        // playing.
        var next = World.Do(server => server.Get<Matches>().Create(GameMode.Online4Player, [[game.UserId]]));
        new BareClient(World, game.Name).LogIn().Connect().Ask("match_join", new { match_id = next.Id });
        game.Line.Cut();
        game.Line.Mend();
        // The slow line makes the reconnect overlap with the way home, the moment at which the
        // client could be drawn into the other match.
        game.Line.Delay = 0.5;
        game.Press(game.Find<GameOverPanel>()!.homeButton);
        game.PlayUntilHome().Play(10);
        Assert.True(ClientCoordinator.IsInHomeScene);
    }

    [Fact]
    public void ConnectsDuringAnAttemptGiveOneMore()
    {
        var game = World.NewDevice().Start();
        // Losing the first log-in's answer keeps that attempt hanging while the three calls to
        // Connect come in.
        game.Line.LoseAnswerTo(LogIn);
        game.Play(1);
        for (var i = 0; i < 3; i++)
            game.Wait(game.Get<ConnectionService>().Connect);
        game.PlayUntilHome();
        // Three calls during one attempt are merged into a single further attempt, which gives two
        // log-ins and not four.
        Assert.Equal(2, game.Line.Sent(LogIn).Count);
        Assert.False(ShowsHomeError);
    }

    [Fact]
    public void RefusedCallsGiveOneErrorAndSendNothing()
    {
        var game = World.AtHome();
        var connection = game.Get<NakamaConnection>();
        game.Line.Cut();
        // Dropping the socket on the client's side makes the loss known at once, so the ten calls
        // are refused locally instead of being sent and timing out.
        connection.DropSocket();
        for (var i = 0; i < 10; i++)
            Assert.Null(game.Wait(() => connection.RPCCall("get_bot_name_list", "{}")));
        game.PlayUntil(() => ShowsHomeError, atMost: 6);
        Assert.Empty(game.Line.Sent("get_bot_name_list"));
        game.Line.Mend();
        PressRetry(game);
        game.PlayUntilHome();
        // Had each refused call opened an error of its own, closing one with the retry would leave
        // others showing here.
        Assert.False(ShowsHomeError);
    }

    /// <param name="isMended">Else the line is left alone until the player is home.</param>
    [Theory]
    [InlineData(GameMode.OfflineBot, false)]
    [InlineData(GameMode.OfflinePlayer, false)]
    [InlineData(GameMode.OfflineTutorial, true)]
    [InlineData(GameMode.FakeOnline4Player, true)]
    public void AMatchOfThisDeviceIsNeverDisturbed(GameMode mode, bool isMended)
    {
        // Two of these modes stay without a line until the player is home; the tutorial and the
        // match against pretended opponents reconnect quietly while they run. No mode may show an
        // error or a loading screen.
        var game = World.AtHome();
        EnterMatch(game, mode);
        World.StopServer();
        game.Play(1);
        game.Wait(() => game.Get<NakamaConnection>().RPCCall("get_bot_name_list", "{}"));
        PlayUndisturbed(40);
        World.StartServer();
        // The new coin amount serves as a marker: the client can know of 700 only if it has
        // reconnected and read the account again during the match.
        World.Change(game.UserId, me => me.Player.coin = 700);
        PlayUndisturbed(10);
        for (var breaks = 0; breaks < 3; breaks++)
        {
            game.Line.Cut();
            game.Line.Mend();
            PlayUndisturbed(3);
            Assert.Equal(isMended, game.Get<ConnectionService>().IsSocketConnected);
        }

        Assert.Equal(isMended, game.Get<AllData>().thisPlayer!.coin == 700);

        // Home brings the line back in every mode, also in those that left it alone until now.
        game.Wait(() => game.Scenes.Load("Home"));
        Assert.True(game.PlayUntilHome().Get<ConnectionService>().IsSocketConnected);

        void PlayUndisturbed(double seconds)
        {
            // Steps of a tenth of a second catch a screen that flashes up only briefly, which one
            // long Play followed by a check would miss.
            for (var end = World.Seconds + seconds; World.Seconds < end;)
            {
                game.Play(0.1);
                Assert.False(ShowsHomeError || ShowsMatchError || ShowsLoading);
            }
        }
    }

    [Fact]
    public void WhoLeavesAMatchAgainstBotsHearsAtOnceThatTheLineIsLongGone()
    {
        var game = World.AtHome();
        EnterMatch(game, GameMode.OfflineBot);
        game.Line.Cut();
        game.Play(10);
        Host.Run(GameExitConfirmation.QuitGameAsync);
        game.PlayUntil(() => ClientCoordinator.IsInHomeScene, atMost: 5);
        // The line has been gone for ten seconds, so the error must follow within 1.5 seconds of
        // reaching home and not after the six that a fresh loss may take.
        game.PlayUntil(() => ShowsHomeError, atMost: 1.5);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AGameThatWasPausedOrMinimisedDuringARetryShowsNoErrorOnceTheLineIsBack(bool isPause)
    {
        var games = OnlineMatch.People(World, count: 2);
        var game = games[0];
        _ = new OnlineMatch(GameMode.Online4Player, games);
        game.Line.Cut();
        game.PlayUntil(() => ShowsMatchError);
        game.Line.Mend();
        game.Line.Delay = 0.4;
        Press(game, "home.retry");
        // The answer takes 0.4 seconds, so 0.2 seconds after the press the retry is under way and
        // the game stops in the middle of it.
        game.Play(0.2);
        if (isPause)
            game.SetPaused(true);
        else
            game.IsHidden = true;
        // World time runs on without the game, so the delayed answer falls due while the game is
        // paused or hidden.
        World.Play(0.5);
        game.TakeThread();
        // Both states are reset whichever one was set, which keeps the rest of the test the same
        // for the two cases.
        game.IsHidden = false;
        game.SetPaused(false);
        game.PlayUntil(() => game.Get<ConnectionService>().IsSocketConnected);
        game.Play(10);
        Assert.False(ShowsMatchError || ShowsLoading);
    }

    [Fact]
    public void WhoGoesHomeDuringARetrySeesItsLoadingAndItsErrorThere()
    {
        var games = OnlineMatch.People(World, count: 2);
        var game = games[0];
        _ = new OnlineMatch(GameMode.Online4Player, games);
        game.Line.Cut();
        game.PlayUntil(() => ShowsMatchError);
        game.Line.Mend();
        // The line accepts the retry but never answers it, so the attempt is still open when the
        // player leaves the match.
        game.Line.IsSilent = true;
        Press(game, "home.retry");
        game.Play(1);

        Host.Run(GameExitConfirmation.QuitGameAsync);
        game.PlayUntil(() => ClientCoordinator.IsInHomeScene, atMost: 2);
        game.Play(0.5);
        Assert.True(ShowsLoading);
        // Either error ends the wait, so a wrong one is seen by the checks below and not reported
        // as a timeout. The 30 seconds after it show that the home error stays and that no match
        // error follows.
        game.PlayUntil(() => ShowsHomeError || ShowsMatchError, atMost: 60);
        game.Play(30);
        Assert.True(ShowsHomeError);
        Assert.False(ShowsMatchError);
        // Nothing here sets IsSilent back to false; the last retry relies on Mend to end the
        // silence as well.
        game.Line.Mend();
        Press(game, "home.retry");
        game.PlayUntilHome();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ALineLostOnTheWayIntoTheLessonsIsMendedThere(bool whileTheDoorOpens)
    {
        var game = World.AtHome();
        Host.Run(() => game.Get<NetworkGameManager>().HandleOfflineMode(GameMode.OfflineTutorial, 4));
        // In the false case this condition holds at once and the cut comes half a second after the
        // start. In the true case it waits for the GameManager, so the cut comes while the game
        // scene is being set up.
        game.PlayUntil(() => !whileTheDoorOpens || GameManager.Instance is not null);
        game.Play(0.5);
        game.Line.Cut();
        game.Line.Mend();
        game.Play(0.1);
        // The check sits inside the condition, so an error showing at any time on the way fails
        // the test, not just one left at the end.
        game.PlayUntil(() =>
        {
            Assert.False(ShowsHomeError || ShowsMatchError);
            return ClientCoordinator.IsInGameScene && game.Get<ConnectionService>().IsSocketConnected;
        }, atMost: 20);
    }

    [Theory]
    [InlineData(false, 8)]
    [InlineData(true, 30)]
    public void NoReconnectLoadingStaysUpForGood(bool inMatch, int seconds)
    {
        var games = OnlineMatch.People(World, count: 2);
        var game = games[0];
        if (inMatch)
            _ = new OnlineMatch(GameMode.Online4Player, games);
        var service = game.Get<ConnectionService>();
        service.OpenInGameRetryLoading();
        game.Play(5);
        service.OpenInGameRetryLoading();
        // The time counts from the second opening, five seconds after the first. At home that
        // means about 8 seconds; a limit still running from the first opening would end after 3.
        // In a match it is about 30. The sign that it has run out is that the socket is given up.
        Assert.InRange(SecondsUntil(game, () => !service.IsSocketConnected), seconds - 0.5, seconds + 0.5);
        game.PlayUntil(() => !ShowsLoading, atMost: 5);
        Assert.False(ShowsMatchError || ShowsHomeError);
    }

    [Theory]
    [InlineData(null)]
    [InlineData(typeof(ShopPanel))]
    [InlineData(typeof(PuzzleGamePopup))]
    [InlineData(GameMode.OfflineBot)]
    [InlineData(GameMode.Online4Player)]
    public void ALineThatDiesWithoutAWordIsFoundOutOnTheWayHome(object? from)
    {
        // The value of from selects the starting point: null is home, a type is a screen opened
        // from home, and a GameMode is a match.
        var games = OnlineMatch.People(World, count: 2);
        var game = games[0];
        if (from is GameMode.Online4Player)
            _ = new OnlineMatch(GameMode.Online4Player, games);
        else if (from is GameMode mode)
            EnterMatch(game, mode);
        else if (from is Type screen)
            game.Wait(() => ClientCoordinator.Instance!.OpenPanel(screen, keepLastPanel: false));
        game.Line.LoseAnswerTo("get_bot_name_list");
        // A single lost answer gives null but must not be taken for a lost line, so the socket
        // still has to be up five seconds later.
        Assert.Null(game.Wait(() => game.Get<NakamaConnection>().RPCCall("get_bot_name_list", "{}")));
        game.Play(5);
        Assert.True(game.Get<ConnectionService>().IsSocketConnected);

        game.Line.IsSilent = true;
        // Each starting point has its own way home: a match is quit, another panel is closed, and
        // home itself is opened again. Going home is what makes the client test the silent line.
        if (from is GameMode)
            Host.Run(GameExitConfirmation.QuitGameAsync);
        else if (game.Find<Panel>() is { IsHome: false } panel)
            panel.ClosePanel();
        else
            Host.Run(() => ClientCoordinator.Instance!.ReOpenPanel<HomePanel>());
        // From an online match, leaving the game scene also ends the measured wait, as the limit
        // then covers getting out; the error is awaited separately afterwards.
        Assert.InRange(SecondsUntil(game, () => ShowsHomeError || (from is GameMode.Online4Player && !ClientCoordinator.IsInGameScene)), 0, 20);
        game.PlayUntil(() => ShowsHomeError);
        game.Line.Mend();
        Press(game, "home.retry");
        game.PlayUntil(() => !ShowsLoading && game.Get<ConnectionService>().IsSocketConnected);
    }

    [Fact]
    public void AMuteLineHoldsUpNoMatchAgainstBotsForLong()
    {
        var game = World.AtHome(region: "en");
        game.Line.IsSilent = true;
        Host.Run(() => game.Get<NetworkGameManager>().HandleOfflineMode(GameMode.OfflineBot, 4));
        // The way into a bot match may ask the server for something, but an answer that never
        // comes must not hold it up beyond 15 seconds.
        Assert.InRange(SecondsUntil(game, () => ClientCoordinator.IsInGameScene), 0, 15);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(6, false)]
    [InlineData(0, true)]
    public void ARerollOfTheTutorialIsPaidOnce(double delay, bool answerIsLost)
    {
        const string Deduct = "secure_deduct_player_info";
        var game = World.AtHome();
        EnterMatch(game, GameMode.OfflineTutorial);
        var newcomer = new Newcomer(game);
        // The condition also does the playing: each time it is checked without a reroll on offer,
        // the newcomer takes another step through the lesson.
        game.PlayUntil(() =>
        {
            if (game.Find<ThisPlayerUI>() is { IsRerollOffered: true })
                return true;
            newcomer.Act();
            return false;
        });
        game.Line.Delay = delay;
        if (answerIsLost)
            game.Line.LoseAnswerTo(Deduct);
        // The price is read before the click, because the offer may change once the reroll has
        // been used.
        var price = GameManager.Instance!.thisPlayer!.rerollPrice;
        game.Find<ThisPlayerUI>()!.ClickReroll();
        game.Play(30);
        // Restarting the server before the balance is read shows that the payment was stored and
        // not merely held in memory.
        World.StopServer();
        World.StartServer();

        Assert.Single(game.Line.Sent(Deduct));
        Assert.Equal(30 - price, game.Account.Player.gem);
    }
}
