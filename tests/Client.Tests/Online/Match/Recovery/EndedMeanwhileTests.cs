/*
 * Checks what a player is told after leaving a match, or after it ended, broke off or expired
 * without them, and that rewards, fees and messages come exactly once. The tests end the match on
 * the server while Sara is closed, cut off or on a silent line, bring her back, and read the
 * popups on her device beside the notices and seats on the server. Many of them then reconnect or
 * start the game again, because a message that wasn't settled would show up a second time there.
 * Simulated time makes long absences cheap: World.Jump skips days or minutes between two starts.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Online;

/// <summary>What a player is told of a match that they have left, or that has ended without them.</summary>
public sealed class EndedMeanwhileTests : RunningMatch
{
    static bool SaysMatchHasEnded => Says(LocalizationManager.Get("game.previous_game_has_ended"));

    /// <summary>
    /// The whole label has to equal the text, so a message with a number in it must be formatted
    /// first, as is done with the fee below.
    /// </summary>
    static bool Says(string text) => ShowsMatchError && ErrorPopup.Instance!.FindAll<Label>().Any(label => label.Text == text);

    /// <summary>
    /// Counts what still lies on the server for her, whatever her client shows.
    /// </summary>
    int RewardNotices => World.Do(server => server.Notices.Of(Sara.UserId)).Count(notice => notice.Code == 107);

    /// <param name="isKilled">Else the line has died, and the server still takes her for present.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AMatchThatEndedMeanwhileIsToldOfOnceAndPaidOnce(bool isKilled)
    {
        Begin();
        if (isKilled)
            Sara.Kill();
        else
            Sara.Line.IsSilent = true;
        Match.PlayUntil(() => Match.Server.Phase == MatchPhase.Over);

        if (isKilled)
            StartSaraAgain();
        else
            Sara.Line.Mend();
        Sara.PlayUntil(() => Sara.Find<OfflineMatchRewardsPopup>() is not null, atMost: 60);
        // The popup is still open when the line breaks. It must outlast the reconnecting, with no
        // second message beside it.
        BreakLine();
        Sara.Play(15);
        var popup = Sara.Find<OfflineMatchRewardsPopup>()!;
        // Only the first active tile is compared, with the coins the server has put down for her
        // seat.
        Assert.Equal([(int)Seat.Result!["rewards"]!["coins"]!], popup.FindAll<RewardTile>().Where(tile => tile.Active).Select(tile => tile.Value).Take(1));
        Assert.False(SaysMatchHasEnded);
        // The notice stays on the server until she presses the button: 1 before it, 0 after it. If
        // the game died with the popup open, the reward could thus still be told.
        Assert.Equal(1, RewardNotices);
        Press(Sara, "home.ok");
        Sara.Play(1);
        Assert.Equal(0, RewardNotices);
        StartSaraAgain();
        Sara.PlayUntilHome().Play(3);

        Assert.False(SaysMatchHasEnded || Sara.Find<OfflineMatchRewardsPopup>() is not null);
        Assert.Equal(OnlineMatch.GamesBefore + 1, Sara.Get<AllData>().thisPlayer!.gamesPlayed);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void UnderTheWordThatTheMatchHasEndedWaitsTheCalendar(bool isFoundOutOnTheWayBack)
    {
        Begin();
        Sara.Close();
        // With the join refused, the match looks alive until she tries to return. In the other
        // case it is really over before she starts again.
        if (isFoundOutOnTheWayBack)
            World.Script("match_join", _ => throw ApiError.NotFound("Match not found"));
        else
            Match.PlayToTheEnd();
        // A day later the daily reward is due, so two popups compete for the same start.
        World.Jump(TimeSpan.FromDays(1));

        StartSaraAgain();
        // The calendar already exists beneath the message that the match has ended, but comes only
        // after the rewards popup is closed. Hence each case waits for a different popup. The cast
        // gives both branches a common type.
        Sara.PlayUntil(() => (isFoundOutOnTheWayBack ? Sara.Find<DailyRewardPopup>() : Sara.Find<OfflineMatchRewardsPopup>() as Popup) is not null, atMost: 40);
        Assert.Equal(isFoundOutOnTheWayBack, SaysMatchHasEnded);
        Sara.Play(2);
        Press(Sara, "home.ok");
        Sara.PlayUntil(() => Sara.Find<DailyRewardPopup>() is not null, atMost: 5);
        Press(Sara, "reward.claim_today");
        Sara.PlayUntil(() => Sara.Find<RewardPopup>() is not null, atMost: 5);
    }

    [Fact]
    public void InAWindowThatStaysOpenTheCalendarWaitsBehindWhatTheMatchHasBrought()
    {
        Begin();
        Sara.Get<AllData>().SetReturnFromGameFlowCompleted();
        // A claim dated yesterday makes today's reward due without a jump in time, which would
        // disturb the running match.
        World.Change(Sara.UserId, me => me.Own<DailyCalendar.Streak>().claimedOn = Tehran.DayOf(World.Now).AddDays(-1));
        CutLine();
        Match.PlayUntil(() => Match.Server.Phase == MatchPhase.Over);
        Retry();
        Sara.PlayUntil(() => Sara.Find<OfflineMatchRewardsPopup>() is not null, atMost: 60);
        Sara.Play(2);
        Press(Sara, "home.ok");
        Sara.PlayUntil(() => Sara.Find<DailyRewardPopup>() is not null, atMost: 5);
    }

    [Theory]
    [InlineData(GameMode.Online4Player)]
    [InlineData(GameMode.Online2Vs2)]
    public void WhoLeavesPlaysAnotherMatchWhileTheOldOneIsFinished(GameMode mode)
    {
        Begin(mode);
        Sara.TakeThread();
        GameExitConfirmation.TryShowLeaveMatchConfirmation();
        Press(Sara, "game.leave");
        // Reaches home twice, once by leaving and once by a fresh start, since either could lead
        // her back into the match she left.
        var again = Sara.PlayUntilHome().StartAgain().PlayUntilHome();
        again.Play(3);
        Assert.False(SaysMatchHasEnded || again.Get<NetworkGameManager>().InGame);

        // The old match is still running on the server, so the new search has to end in a
        // different one. The old one is then played out and verified without her.
        Assert.NotSame(Match.Server, new OnlineMatch(mode, again).Server);
        again.Close();
        Match.PlayToTheEnd();
        Match.Verify();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoLeavesOnADeadLineStaysOutOfTheMatch(bool isStartedAgain)
    {
        Begin();
        Sara.TakeThread();
        // A silent line swallows what is sent without reporting a break, so the leaving can't be
        // confirmed and the loading popup stays.
        Sara.Line.IsSilent = true;
        Sara.Press(Key.Back);
        Press(Sara, "game.leave");
        Sara.Play(1);
        Assert.True(LoadingPopup.Instance!.IsSeen);
        // A second press on Back while she waits must not ask her again whether to leave.
        Sara.Press(Key.Back);
        Assert.Null(Sara.Find<GameConfirmationPopup>());

        Sara.PlayUntil(() => ClientCoordinator.IsInHomeScene && ShowsHomeError, atMost: 60);
        // By now the server has given the dead line up, too.
        Sara.Line.Cut();
        Sara.Line.Mend();
        // A game started anew connects by itself, so only the one still open needs the button.
        if (!isStartedAgain)
            Press(Sara, "home.retry");
        var game = isStartedAgain ? Sara.StartAgain() : Sara;
        game.PlayUntilHome().Play(3);
        Assert.False(SaysMatchHasEnded || ShowsLoading || game.Get<NetworkGameManager>().InGame);
        // The wish to leave has to reach the server in the end, though the line was dead when she
        // pressed.
        Assert.True(Seat.HasLeft);
    }

    [Fact]
    public void WhoHasGoneOnAtAnotherDeviceStaysInTheMatchWhenTheFirstOneLeavesIt()
    {
        Begin();
        // A second client joins the same match under Sara's account. From then on the seat is in
        // use there, and the first device may go home without giving it up.
        new BareClient(World, Sara.Name).LogIn().Connect().Ask("match_join", new { match_id = Match.Server.Id });
        Sara.TakeThread();
        Host.Run(GameExitConfirmation.QuitGameAsync);
        Sara.PlayUntilHome();
        Assert.False(Seat.HasLeft);
    }

    [Fact]
    public void ASearchThatBeginsBeforeTheReloadOfTheLastMatchIsOverGoesOn()
    {
        Begin();
        CutLine();
        // The slow line keeps the reload of the match unfinished after the socket has opened, so
        // that quitting and the new search both overtake it.
        Sara.Line.Delay = 0.5;
        Retry();
        Sara.PlayUntil(() => Sara.Get<NetworkGameManager>().IsSocketOpen, atMost: 10);
        Host.Run(GameExitConfirmation.QuitGameAsync);
        Sara.PlayUntil(() => ClientCoordinator.IsInHomeScene, atMost: 10);
        Sara.Get<NetworkGameManager>().FindMatch(GameMode.Online4Player);
        Sara.Play(10);
        // A late answer of that reload must not end the search. Ten seconds give it time to
        // arrive.
        Assert.True(Sara.Get<NetworkGameManager>().InMatchmaking);
    }

    /// <param name="hasRunIt">Sara's window was closed, and the server with it.</param>
    [Theory]
    [InlineData(GameMode.Online4Player, false, false)]
    [InlineData(GameMode.Online4Player, false, true)]
    [InlineData(GameMode.Online2Vs2, true, false)]
    public void AfterAStopOfTheServerThePlayerIsHomeWithAWordAndTheFeeBack(GameMode mode, bool hasRunIt, bool isWordLostOnTheServer)
    {
        Begin(mode);
        var fee = Sara.Get<AllData>().GetGameEntryCoinCost(mode);
        // Read after Begin, when the fee has been paid. With 500 coins and a fee of 100 this is
        // 400, and the refund has to lead back to 500.
        var coins = Sara.Account.Player.coin;
        if (hasRunIt)
            Sara.Close();
        World.StopServer();
        if (!hasRunIt)
        {
            Sara.Play(1);
            Retry();
            Sara.PlayUntil(() => ShowsMatchError, atMost: 30);
        }

        World.StartServer();
        // In this case the server fails when it is asked to clear the match, so the player may not
        // hear the same word again merely because of that.
        if (isWordLostOnTheServer)
            World.Script("clear_recent_match", _ => throw ApiError.Internal());
        if (hasRunIt)
            StartSaraAgain();
        else
            Retry();

        Sara.PlayUntil(() => ErrorPopup.Instance is not null && Says(LocalizationManager.GetFormatted("game.previous_game_broke_off", fee)), atMost: 40);
        Assert.Equal($"{coins + fee}", Sara.Find<HomePanel>()!.Find<TopBarDataElements>()!.CoinCounterText.GetText());
        Press(Sara, "home.ok");
        World.Unscript("clear_recent_match");
        // Forces another connection from home, now that clearing works again. Neither this nor the
        // fresh start below may repeat the message.
        Sara.Line.Cut();
        Sara.PlayUntil(() => ShowsHomeError, atMost: 30);
        Retry();
        Sara.PlayUntilHome().Play(3);
        Assert.False(ShowsMatchError);
        var again = Sara.StartAgain().PlayUntilHome();
        again.Play(3);
        Assert.False(ShowsMatchError);
        // Still one fee above the amount after paying: a refund on each connection would show
        // here.
        Assert.Equal(coins + fee, again.Get<AllData>().thisPlayer!.coin);
        Assert.NotSame(Match.Server, new OnlineMatch(GameMode.Online4Player, again).Server);
    }

    [Fact]
    public void WhoClosesTheWindowAtTheStandingsIsNotToldOfThemAgain()
    {
        Begin();
        LetSaraPlay();
        Match.PlayUntil(() => Match.Server.Phase == MatchPhase.Over);
        Sara.PlayUntil(() => Sara.Find<GameOverPanel>() is { IsOpen: true }, atMost: 20);
        // Closes the window just after the standings open, before she has pressed anything there.
        Sara.Play(0.5);
        StartSaraAgain();
        Sara.PlayUntilHome().Play(5);
        Assert.False(SaysMatchHasEnded || Sara.Find<OfflineMatchRewardsPopup>() is not null);
    }

    [Fact]
    public void WhoHasSeenTheStandingsIsNotToldThatTheMatchHasEnded()
    {
        Begin();
        LetSaraPlay();
        Match.PlayToTheEnd();
        // The server goes down with the standings still on screen, so her way home runs into an
        // error first. Having seen the result, she must not be told of it after that.
        World.StopServer();
        Sara.Play(10);
        Sara.Press(Sara.Find<GameOverPanel>()!.homeButton);
        Sara.PlayUntil(() => ShowsHomeError, atMost: 10);
        World.StartServer();
        Sara.PlayUntilHome().Play(3);
        Assert.False(SaysMatchHasEnded);
        Sara.StartAgain().PlayUntilHome().Play(3);
        Assert.False(SaysMatchHasEnded);
    }

    [Theory]
    [InlineData(9, true, true)]
    [InlineData(11, true, false)]
    [InlineData(1, false, false)]
    public void AMatchThatOnlyLooksOnlineGoesOnWithinTenMinutes(int minutes, bool isAllowed, bool goesOn)
    {
        World.Server.Content.Edit("game-info", info => info["can_play_fake_online"] = true);
        // With pack 2 added she owns packs 1 and 2, which the resumed match has to know as well.
        var game = World.AtHome(me => me.Inventory.image_sticker_packs.Add(2));
        EnterMatch(game, GameMode.FakeOnline4Player);
        game.Play(20);
        var tiles = GameManager.Instance!.boardManager!.GetTileData();
        game.Close();
        // Changed while the game is closed, so the next start already finds the new setting.
        World.Server.Content.Edit("game-info", info => info["can_play_fake_online"] = isAllowed);
        World.Jump(TimeSpan.FromMinutes(minutes));

        game = game.StartAgain();
        if (goesOn)
            game.PlayUntil(() => GameManager.Instance is { gameStarted: true }, atMost: 20);
        else
            game.PlayUntilHome().Play(3);

        // When the match doesn't go on there is no GameManager, and both sides are null.
        Assert.Equal(goesOn ? tiles : null, GameManager.Instance?.boardManager!.GetTileData());
        Assert.Equal(goesOn ? [1, 2] : null, GameManager.Instance?.thisPlayer!.config.ownedPicStickerPackIds);
        // Only running out of time is told: 11 minutes bring the message, while 1 minute with the
        // mode forbidden leads home without a word.
        Assert.Equal(minutes > 10, SaysMatchHasEnded);
        // The saved match must be gone once it is given up, or a later start would find it again.
        Assert.Equal(goesOn, File.Exists(LocalGameStatePersistence.FakeOnlinePath));
        Assert.False(ShowsLoading);
        Assert.Empty(game.Errors);
    }
}
