/*
 * Plays matches against the real server in simulated time, takes one client away by a pause, a cut
 * line, a kill or a close, and checks what the player finds on the way back. A typical test seats
 * Sara with Begin, brings the server's match into a known state with PlayUntil and Arrange, breaks
 * her connection, and then either retries or starts her game again. TimesBack is what most of
 * these tests wait on before they look at her table. Expected values come from the server's Seat
 * and Board or from the client of Other, so a wrong picture on Sara's own device can't confirm
 * itself. Tests about home, search or entering a match take a device of their own from World
 * instead of calling Begin.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Online;

/// <summary>What a player finds who has been away from a match of the real server.</summary>
public sealed class ComingBackTests : RunningMatch
{
    /// <summary>
    /// Reads the flag on the device of Other, so it tells what the rest of the table sees, not what
    /// the server or Sara's client believes. It can be read only while Other has a table with Sara
    /// in it, as both lookups are taken to succeed.
    /// </summary>
    bool OtherSeesHerCutOff => Other.Find<GameManager>()!.FindPlayerByUserId(Sara.UserId)!.config.isDisconnectedFromGame;

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    [InlineData(684)]
    [InlineData(36137103)]
    [InlineData(361681327)]
    public void AMatchFullOfTroubleEndsWell(int seed)
    {
        // The test asserts nothing itself: a fault has to surface as an exception out of
        // PlayToTheEnd. The seed is the only thing that differs between the cases, so a failure is
        // looked into by running its seed alone.
        using var world = new World(seed);
        new TroubledMatch(world).PlayToTheEnd();
    }

    [Fact]
    public void AWayToJailThatAFrozenWindowShowsLateIsNoFault()
    {
        Begin(GameMode.Online2Vs2);
        Match.PlayUntil(() => Me.dice.IsClickable, atMost: 200);
        // It isn't known which bot will be next to roll, so each one is put six tiles before
        // GoToJail. Were that tile 18, they would all stand on 12, and a six takes any of them
        // there.
        Match.Arrange(match =>
        {
            foreach (var bot in match.Seats.Where(seat => seat.IsBot))
                bot.Tile = match.Board.Tiles.First(tile => tile.tileType == TileType.GoToJail).id - 6;
        });
        // The six may be queued only once a bot is about to roll, or the throw of a person could
        // use it up.
        Match.PlayUntil(() => Match.Server is { Phase: MatchPhase.Roll, Turn.Seat.IsBot: true }, atMost: 200);
        Luck.Faces.Enqueue(6);
        World.PlayUntil(() => Match.Server.Phase == MatchPhase.Landing, atMost: 10);
        // The freeze falls between the landing and the next roll, which is when the server sends
        // the bot to jail. Sara's window therefore shows that walk late, and the 20 seconds below
        // let it catch up before Verify compares.
        Match.Freeze(times: 1);
        Match.PlayUntil(() => Match.Server.Phase == MatchPhase.Roll, atMost: 10);
        World.Play(20);
        Match.Verify();
    }

    [Fact]
    public void TheOthersSeeTheCardFadeAndComeBackEachTime()
    {
        Begin();
        // The second round proves that the flag is raised anew after it has been cleared once.
        // TimesBack counts on over both rounds, so round two waits for 2 and isn't content with
        // the return of round one.
        for (var time = 1; time <= 2; time++)
        {
            Sara.TakeThread();
            Sara.SetPaused(true);
            World.Play(3);
            Assert.True(OtherSeesHerCutOff);

            Sara.TakeThread();
            Sara.SetPaused(false);
            Retry();
            Sara.PlayUntil(() => TimesBack == time, atMost: 5);
            World.Play(1);
            Assert.False(OtherSeesHerCutOff);
        }
    }

    [Theory]
    [InlineData(0.5, false)]
    [InlineData(3, false)]
    [InlineData(4.5, false)]
    [InlineData(3, true)]
    public void WhoIsLostOnTheWayToTheTableGetsThereAllTheSame(double secondsAfterOpening, bool isKilled)
    {
        var game = OnlineMatch.People(World, 1)[0];
        game.Get<NetworkGameManager>().FindMatch(GameMode.Online4Player);
        // The delay of each case counts from here, while the start of the game is under way, so
        // 0.5, 3 and 4.5 seconds strike at different points between the search and the table.
        game.PlayUntil(() => game.Get<NetworkGameManager>().onlineGameStartInFlight, atMost: 40);
        game.Play(secondsAfterOpening);
        if (isKilled)
        {
            game.Kill();
            // StartAgain hands back the device to go on with. Without the assignment the checks
            // below would look at the killed game.
            game = game.StartAgain();
        }
        else
        {
            game.Line.Cut();
            game.Play(6);
            game.Line.Mend();
            PressRetry(game);
        }

        // Dice that can be clicked mean that her turn has come at a working table, which says more
        // than that the table is on screen.
        game.PlayUntil(() => GameManager.Instance?.thisPlayer is { dice.IsClickable: true }, atMost: 60);
        Assert.False(ShowsLoading || ConnectionService.IsAnyConnectionErrorPopupVisible);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void AfterLongAbsenceTheWholeTableIsThereAndAPressTakesTheSeatBack()
    {
        Begin();
        Sara.Close();
        Match.PlayUntil(() => Seat.IsInAutoMode);
        // These are the server's own tile objects, so what Arrange does to them below also shows
        // in their Snapshot later.
        var tiles = Match.Server.Board.Tiles.Where(tile => tile.tileType == TileType.Street).ToArray();
        var broke = Match.Server.Seats.Where(seat => seat.IsBot).ToArray();
        Match.PlayUntil(() => Match.Server.Turn.Seat == Match.SeatOf(Other) && Match.Server.Phase == MatchPhase.Roll);
        Match.Players[1].IsIdle = true;
        // Order matters here: all streets go to Sara first, and only then do single ones get
        // houses, a loan, an offer or the bank as owner. Were GiveTo to run last, it would hand
        // the bank's tile back to her. The broke bots leave two players alive, which is the 2
        // expected below.
        Match.Arrange(match =>
        {
            Array.ForEach(broke, seat => (seat.IsBroke, seat.Wallet.Money) = (true, 0));
            Array.ForEach(tiles, tile => tile.GiveTo(Seat));
            tiles[0].houseCount = 2;
            tiles[5].isInLoan = true;
            match.Board.AreRentsDoubled = true;
            tiles[6].Offer(Seat, 77, "own");
            tiles[7].GiveToBank("bank");
        });

        StartSaraAgain();
        PlayUntilBack();
        Sara.Play(2);

        var table = Sara.Find<GameManager>()!;
        // Both sides list the streets in board order, so each server value meets the client's
        // entry under the same key. A tile that differs in owner, houses or loan fails here.
        Assert.Equal(Match.Server.Board.Tiles.Where(tile => tile.tileType == TileType.Street).Select(tile => tile.Snapshot.Value), tiles.Select(tile => table.boardManager!.GetTileData()[tile.Snapshot.Key]));
        // Only the tile Sara offers and the one the bank holds may be for sale. The keys are
        // sorted, so the expected pair relies on tiles[6] having the lower id.
        Assert.Equal([tiles[6].id, tiles[7].id], TilesForSaleManager.Instance!.tilesForSale.Keys.Order());
        Assert.True(table.bankRentDoubled);
        Assert.Equal(2, table.GetAlivePlayerCount());
        Sara.Press(Sara.Find<AutoPlayBanner>()!.ScreenRect.Center);
        Sara.Play(1);
        // Asked of the server's seat: the press has to reach the server, not merely hide the
        // banner.
        Assert.False(Seat.IsInAutoMode);
        Assert.Empty(Sara.Errors);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheTableLooksAsBeforeAtOnce(bool isKilled)
    {
        Begin();
        var tile = Match.Server.Board.Tiles.First(tile => tile.tileType == TileType.Street);
        // The tile changes hands outside her turn, and she offers it once her dice are clickable
        // in the turn that follows.
        Match.PlayUntil(() => Match.Server.Turn.Seat != Seat, atMost: 60);
        Match.Arrange(_ => tile.GiveTo(Seat));
        Match.PlayUntil(() => Me.dice.IsClickable, atMost: 200);
        Me.OfferToSellTile(tile.id, 77);
        Sara.Play(1);
        var figures = BotFigures(Sara);
        // Shows that both clients agree before she leaves, so that a difference afterwards can
        // only stem from the return.
        Assert.Equal(figures, BotFigures(Other));

        LeaveAndReturn(isKilled);
        Sara.PlayUntil(() => TimesBack == 1, atMost: 20);
        Sara.Play(1);
        Assert.True(Me.board.GetTileById(tile.id)!.IsForSaleTagShowing);
        Assert.Equal(figures, BotFigures(Sara));
    }

    [Fact]
    public void ALostAnswerKeepsNobodyFromTheirTable()
    {
        Begin();
        // A baseline: the wait below is for the third request after this point.
        var asked = Sara.Line.Sent("get_game_config_blob").Count;
        Sara.Kill();
        StartSaraAgain();
        // The load has learnt of the match by then, and asks once more at its end.
        Sara.PlayUntil(() => Sara.Line.Sent("get_game_config_blob").Count == asked + 3);
        // Set the moment the third request is out, so that its answer is the one that gets lost.
        // The two before it were answered, and they have to be enough to bring her back.
        Sara.Line.LoseAnswerTo("get_game_config_blob");
        Sara.PlayUntil(() => TimesBack == 1, atMost: 40);
    }

    /// <summary>
    /// Gives one line of text for each server bot, sorted by UserId, so two clients compare equal
    /// even if their player lists are ordered differently. People are left out.
    /// </summary>
    static string[] BotFigures(Device game) =>
    [
        .. from seat in game.Find<GameManager>()!.playerList
           where seat.IsServerBot
           let bot = seat.config.playerInfo
           orderby bot.UserId
           select $"{bot.UserId}: {bot.xp}, {bot.gamesWon} of {bot.gamesPlayed}, {bot.entranceTimestamp}, {bot.invite_code}, {bot.current_avatar}",
    ];

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoWentBrokeWhileAwayIsToldThePlaceAndRewardsAndWatches(bool isKilled)
    {
        Begin();
        if (isKilled)
            Sara.Kill();
        else
            CutLine();
        // Sara stands first and is ruined first, which makes her fourth of four. The bot follows
        // her, so the match moves on past her exit while she is away.
        MatchSeat[] poor = [Seat, Match.Server.Seats.First(seat => seat.IsBot)];
        Match.Arrange(match => Array.ForEach([.. match.Seats.Except(poor)], seat => seat.Wallet.Money = 100_000));
        // The condition does the work: each time it is asked it sets the money to 0, and as 0 > 0
        // is false, only IsBroke can end the wait. Money earned in between is thus wiped out again
        // until the seat falls.
        foreach (var seat in poor)
            Match.PlayUntil(() => seat.IsBroke || (seat.Wallet.Money = 0) > 0);

        if (isKilled)
            StartSaraAgain();
        else
            Retry();
        Sara.PlayUntil(() => TimesBack == 1, atMost: 40);
        Sara.Play(8);

        Assert.True(Me.isBroke);
        var card = Sara.Find<YouAreBorkePanel>()!;
        Assert.Contains(card.FindAll<Label>(), label => label.Text == LocalizationManager.GetFormatted("game.with_rank", LocalizationManager.Get("ordinal.4")));
        Assert.Equal((int)Seat.Result!["rewards"]!["coins"]!, card.Find<RewardCell>()!.Value);
        Sara.Press(card.watchButton);
        // A second break after she has chosen to watch: coming back must not open the card again.
        BreakLine();
        Sara.PlayUntil(() => TimesBack == 2, atMost: 20);
        Sara.Play(10);
        Assert.False(Sara.Find<YouAreBorkePanel>() is { IsOpen: true });
        Sara.PlayUntil(() => Sara.Find<AuctionPanel>() is null);
        Sara.Press(Me.thisPlayerUI!.FindAll<IconButton>().First(button => button.ActiveInTree));
        // Going broke, two returns and leaving must add up to one game played, not several.
        Assert.Equal(OnlineMatch.GamesBefore + 1, Sara.PlayUntilHome().Get<AllData>().thisPlayer!.gamesPlayed);
    }

    [Theory]
    [InlineData("home", false)]
    [InlineData("search", true)]
    [InlineData("doors", false)]
    [InlineData("bots", false)]
    public void APauseClosesTheSocketOnlyWhereOthersWouldWait(string phase, bool closes)
    {
        var game = OnlineMatch.People(World, 1)[0];
        var driver = game.Get<NetworkGameManager>();
        if (phase is "search" or "doors")
            driver.FindMatch(GameMode.Online4Player);
        if (phase == "bots")
            EnterMatch(game, GameMode.OfflineBot);
        game.Play(0.5);
        // Only "doors" waits here. For the other phases the condition holds at once.
        game.PlayUntil(() => phase != "doors" || MatchFoundTransitionRunner.IsRunning, atMost: 40);

        game.SetPaused(true);
        game.Play(1);
        game.SetPaused(false);
        game.Play(8);

        // A search alone loses its socket, and with it shows the error at home. The eight seconds
        // before give a late error time to appear in the other phases.
        Assert.Equal(!closes, driver.IsSocketOpen);
        Assert.Equal(closes, ShowsHomeError);
        Assert.Equal(phase is "doors" or "bots", driver.InGame);
    }

    [Theory]
    [InlineData("home", true)]
    [InlineData("search", false)]
    [InlineData("doors", false)]
    [InlineData("bots", true)]
    [InlineData("match", false)]
    [InlineData("match that only looks online", false)]
    [InlineData("standings", false)]
    public void AMinimisedWindowPausesOnlyWhereNobodyWaitsAndLosesNothing(string phase, bool pauses)
    {
        var game = OnlineMatch.People(World, 1)[0];
        var driver = game.Get<NetworkGameManager>();
        if (phase is "search" or "doors" or "match")
            driver.FindMatch(GameMode.Online4Player);
        else if (phase != "home")
            EnterMatch(game, phase == "bots" ? GameMode.OfflineBot : GameMode.FakeOnline4Player);
        game.Play(0.5);
        game.PlayUntil(() => phase != "doors" || MatchFoundTransitionRunner.IsRunning, atMost: 40);
        game.PlayUntil(() => phase != "match" || GameManager.Instance is { gameStarted: true }, atMost: 40);
        if (phase == "standings")
        {
            // She goes broke at once, so the others finish the match without her. The limit is in
            // simulated seconds.
            GameManager.Instance!.thisPlayer!.Broke();
            game.PlayUntil(() => GameManager.Instance!.isGameOver, atMost: 3600);
            game.Play(15);
        }

        game.IsHidden = true;
        game.Play(30);
        // Has to be read while the window is still hidden, as showing it ends the pause.
        Assert.Equal(pauses, game.IsPaused);
        game.IsHidden = false;
        game.Play(1);

        Assert.False(game.IsPaused || ShowsHomeError || ShowsMatchError);
        Assert.True(driver.IsSocketOpen);
        Assert.Equal(phase != "home", driver.InGame);
        Assert.Empty(game.Errors);
    }

    /// <param name="isOver">The standings are open, and stay until the player leaves them.</param>
    [Theory]
    [InlineData(true, true, false)]
    [InlineData(true, false, false)]
    [InlineData(false, false, false)]
    [InlineData(true, false, true)]
    public void WhoseDeviceLeadsIntoAnotherAccountPlaysOnAsThemselvesOrNotAtAll(bool hasSwitched, bool canRenew, bool isOver)
    {
        const string Address = "tom@example.org";
        var tom = World.NewAccount(other => other.Credentials.CustomId = Address);
        Begin();
        if (isOver)
        {
            LetSaraPlay();
            Match.PlayToTheEnd();
        }

        var connection = Sara.Get<NakamaConnection>();
        // After the switch the device leads to Tom's account. In the other case it no longer leads
        // to Sara's, because her account has lost its device id.
        if (hasSwitched)
            Assert.True(Sara.Wait(() => connection.SwitchAccount(Address)).Success);
        else
            World.Change(Sara.UserId, me => me.Credentials.DeviceId = null);
        // With the refresh refused, her old session can't be prolonged, and the client has to log
        // in by other means.
        if (!canRenew)
            World.Script("POST /v2/account/session/refresh", _ => throw ApiError.Unauthenticated("Refresh token invalid or expired."));
        if (isOver)
        {
            BreakLine();
            Sara.Play(10);
            Sara.Press(Sara.Find<GameOverPanel>()!.homeButton);
        }
        else
        {
            CutLine();
            Retry();
        }

        if (canRenew)
        {
            Sara.PlayUntil(() => TimesBack > 0, atMost: 20);
            Sara.Play(1);
            Assert.False(ShowsLoading || ShowsMatchError);
            Assert.Equal(Sara.UserId, connection.GetUserId);
            Sara.Wait(GameExitConfirmation.QuitGameAsync);
            Sara.PlayUntilHome();
            Assert.Equal(Sara.UserId, Sara.Get<AllData>().thisPlayer!.UserId);
            // With a session that can be renewed she stays Sara through the match and on the way
            // home. This cut forces a new connection from home, and that one takes up the switched
            // account, so Tom is expected below.
            Sara.Line.Cut();
            Sara.PlayUntil(() => ShowsHomeError, atMost: 30);
            Retry();
        }

        Sara.PlayUntilHome();
        var next = hasSwitched ? tom : Sara.UserId;
        Assert.Equal(next, connection.GetUserId);
        Assert.Equal(next, Sara.Get<AllData>().thisPlayer!.UserId);
        Assert.False(ShowsMatchError || ShowsHomeError);
        Assert.Empty(Sara.Errors);
    }

    [Fact]
    public void ALostAnswerLeadsNobodyIntoTheMatchOfAnotherAccount()
    {
        const string Address = "tom@example.org";
        World.NewAccount(other => other.Credentials.CustomId = Address);
        Begin();
        LeaveAndReturn(isKilled: true);
        Sara.PlayUntil(() => TimesBack == 1, atMost: 40);
        Assert.True(Sara.Wait(() => Sara.Get<NakamaConnection>().SwitchAccount(Address)).Success);
        World.Script("POST /v2/account/session/refresh", _ => throw ApiError.Unauthenticated("Refresh token invalid or expired."));
        CutLine();
        var joined = Sara.Line.Sent("match_join").Count;
        // The client now gets no word on whether the new account has a match. It must not fall
        // back on the one it remembers from Sara, so the count of joins has to stay as it was.
        World.Script("get_game_config_blob", _ => throw ApiError.Internal());
        Retry();
        Sara.Play(20);
        Assert.Equal(joined, Sara.Line.Sent("match_join").Count);
    }

    [Fact]
    public void AGameThatWasPausedDuringItsReturnDoesNotStayAtTheTable()
    {
        Begin();
        Sara.Line.Cut();
        World.Play(1);
        Sara.Line.Mend();
        // The delay stretches the connecting, so that the pause can strike in the middle of it.
        Sara.Line.Delay = 0.3;
        Sara.PlayUntil(() => Sara.Get<ConnectionService>().IsConnectInProgress, atMost: 2);
        Sara.SetPaused(true);
        World.Play(20);
        // The connection begun before the pause must not live on behind it, or the others would
        // wait for a player who isn't there.
        Assert.False(Sara.Get<NetworkGameManager>().IsSocketOpen);

        Sara.TakeThread();
        Sara.SetPaused(false);
        Retry();
        Sara.PlayUntil(() => !OtherSeesHerCutOff, atMost: 20);
    }
}
