/*
 * Plays searches for an online match on simulated devices against a server in the same World,
 * often with the line or the server's answers disturbed. A test makes devices with Player, opens
 * the lobby with Search, or with Choose and Start where something must happen in between, and
 * moves the clock with Play and PlayUntil. Many tests end either in a match
 * (PlayUntilSeatedTogether) or at home (AssertHomeUnharmed). A lost answer has to be arranged
 * before its request goes out.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Online;

public class SearchTests : LobbyFixture
{
    [Fact]
    public void TwoWhoSearchTogetherShareAMatchAndAThirdWhoCancelsPaysNothing()
    {
        Device first = Player(), second = Player(), third = Player();
        Device[] all = [first, second, third];
        Array.ForEach(all, game => Choose(game, GameMode.Online4Player));
        Array.ForEach(all, Start);
        third.Press(Key.Back);

        var match = PlayUntilSeatedTogether(first, second);

        Assert.Null(match.SeatOf(third.UserId));
        AssertHomeUnharmed(third);
    }

    /// <summary>
    /// Brackets the moment of matching: a cancel pressed 2.5 seconds after the ticket reached the
    /// server still wins, one pressed after 2.9 seconds loses and must not pull the player out of
    /// the match.
    /// </summary>
    [Theory]
    [InlineData(2.5, false)]
    [InlineData(2.9, true)]
    [InlineData(3.2, true)]
    public void ACancelAtTheMomentOfMatchingEndsAtHomeOrInTheMatch(double after, bool isTooLate)
    {
        var game = Player();
        Search(game);
        // Slowed only after the search was started, so that the cancel and the news of the match
        // can cross on the way.
        game.Line.Delay = 0.3;
        game.PlayUntil(() => Matchmaker.Tickets.Count == 1);
        game.Play(after);
        game.Press(Key.Back);

        if (isTooLate)
        {
            PlayUntilSeatedTogether(game);
            return;
        }

        // Gives a match that was made in spite of the cancel time to show itself before the
        // checks.
        game.Play(15);
        AssertHomeUnharmed(game);
        Assert.Empty(World.Server.Get<Matches>().All);
    }

    [Fact]
    public void ACancelThatWasNeverHeardDoesNotTearThePlayerOutOfTheMatchThatWasFound()
    {
        var game = Player();
        // The script answers nothing and withdraws no ticket, so the server goes on matching while
        // the client waits for an answer that is lost as well.
        World.Script("try_cancel_matchmaking", _ => null);
        Search(game);
        game.Line.LoseAnswerTo("try_cancel_matchmaking");
        game.Press(LobbyOf(game)!.closeButton!);
        PlayUntilSeatedTogether(game);
        Assert.Single(game.Line.Sent("try_cancel_matchmaking"));
    }

    [Fact]
    public void ARefusedCancelWithoutAMatchHoldsThePlayerOnlyBriefly()
    {
        NoBots();
        var game = Player();
        // The refusal names no match, so the client has nothing to join, and without bots none
        // will come. It may hold the player for about three seconds in case one is announced.
        World.Script("try_cancel_matchmaking", _ => new { can_cancel = false });
        Search(game);
        game.Press(LobbyOf(game)!.closeButton!);

        Assert.InRange(SecondsUntil(game, () => LobbyOf(game) is null), 2.6, 3.1);
        game.Play(1);
        AssertHomeUnharmed(game);
        Assert.Empty(Matchmaker.Tickets);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AMatchThatNeverLetsThePlayerInHoldsThemForTwelveSecondsAtMost(bool afterRefusedCancel)
    {
        NoBots();
        var game = Player();
        // The server has no match of this id. With the answer to the join lost too, the client
        // waits for an entry that never comes.
        var matchId = $"{Guid.NewGuid()}.nakama";
        World.Script("try_cancel_matchmaking", _ => new { can_cancel = false, match_id = matchId });
        Search(game);
        game.PlayUntil(() => Matchmaker.Tickets.Count == 1);
        game.Line.LoseAnswerTo("match_join");
        // The client hears of the match in one of two ways: from the refusal of its cancel or from
        // the push.
        if (afterRefusedCancel)
            game.Press(LobbyOf(game)!.closeButton!);
        else
            World.Push(game.UserId, "matchmaker_matched", new { match_id = matchId });
        // Measuring starts when the close button goes, because from then on the player cannot
        // leave by it.
        game.PlayUntil(() => !LobbyOf(game)!.IsCloseButtonAvailable);

        Assert.InRange(SecondsUntil(game, () => LobbyOf(game) is null), 9, 12);
        game.Play(1);
        AssertHomeUnharmed(game);
    }

    [Fact]
    public void AnAnswerThatNobodyWaitsForTakesNoSocketAtHomeOrOnTheWayIntoAMatch()
    {
        var game = Player();
        Ask("get_inventory_for_user", game.Get<AllData>().RereadPlayer);
        game.Play(7);
        Search(game);
        game.PlayUntil(() => game.Get<NetworkGameManager>().IsMatchFoundOrJoining);
        Ask("get_inventory_for_user", game.Get<AllData>().RereadPlayer);
        Ask("get_game_config_blob", () => Host.Run(() => game.Get<AllData>().FetchGameInfo(forceFetch: true, showLoading: false)));
        PlayUntilSeatedTogether(game);
        // Giving up the connection over one of the three unheard answers would show as a second
        // log-in.
        Assert.Single(game.Line.Sent("/authenticate/device"));

        void Ask(string call, Action ask)
        {
            game.Line.LoseAnswerTo(call);
            ask();
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ASearchWhoseTicketWasLostEndsInItsMatchOrLeavesNothingBehind(bool isFoundInTime)
    {
        if (!isFoundInTime)
            NoBots();
        // Four players fill a match for four among themselves; one alone, without bots, finds
        // nothing.
        Device[] games = [.. Enumerable.Range(0, isFoundInTime ? 4 : 1).Select(_ => Player())];
        // Only the answer is lost: the server holds a ticket of which the client was never told.
        games[0].Line.LoseAnswerTo("matchmaker_add");
        Array.ForEach(games, Search);
        if (isFoundInTime)
        {
            PlayUntilSeatedTogether(games);
            // Plays on so that a late timeout of the lost request would show if it ended the game.
            games[0].Play(12);
            Assert.True(games[0].Get<NetworkGameManager>().InGame);
            return;
        }

        games[0].PlayUntil(() => LobbyOf(games[0]) is null, atMost: 15);
        games[0].Play(1);
        AssertHomeUnharmed(games[0]);
        Assert.Empty(Matchmaker.Tickets);
    }

    /// <summary>The match opens when the other has come, at the latest just before the unheard answer is given up.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(4.6)]
    public void WhoseJoinWasAnsweredUnheardPlaysOnWhenTheMatchOpens(double delayOfTheOther)
    {
        Device[] games = [Player(), Player()];
        // However often it may ask.
        games[0].Line.LoseAnswerTo("match_join");
        games[0].Line.LoseAnswerTo("match_join");
        Array.ForEach(games, Search);
        // Both tickets have to be in before the other's line is slowed, or the delay would hold up
        // the search and not the join.
        World.PlayUntil(() => Matchmaker.Tickets.Count == 2);
        games[1].Line.Delay = delayOfTheOther;
        World.PlayUntil(() => games[0].Get<NetworkGameManager>().InGame, atMost: 40);
        games[1].Line.Delay = MemoryLine.UsualDelay;
        PlayUntilSeatedTogether(games);
        // Goes on well after the entry, so that giving up the unheard join late would show as a
        // lost match.
        World.Play(15);
        Assert.All(games, game => Assert.True(game.Get<NetworkGameManager>() is { InGame: true, HasMatch: true } && game.Find<GameManager>() is not null));
    }

    [Fact]
    public void ANewcomerWhomNobodyJoinsPlaysInventedOpponentsIsPaidAndNextMeetsTheServersBots()
    {
        var game = World.NewDevice().Prepare(me => me.Player.coin = Purse).Start().PlayUntilHome();
        game.Play(1);
        game.Press(game.Find<PrivacyPopup>()!.closeButton!);
        game.Play(1);
        game.Press(game.Find<HomePanel>()!.onlineGameButton);
        Press(game, "common.no");

        // Nobody else searches, so after about ten seconds the client seats three invented
        // opponents itself. The mode then changes to the fake one, and the real ticket must be
        // gone, or the server could still match the player.
        Assert.InRange(SecondsUntil(game, () => Seated(game).Count == 4), 9.5, 10.5);
        game.PlayUntil(() => GameManager.Instance is { gameStarted: true }, atMost: 15);
        Assert.Equal(GameMode.FakeOnline4Player, game.Own<GameState>().gameMode);
        Assert.False(PartyOf(game).IsPartyMatchmakingActive);
        Assert.Empty(Matchmaker.Tickets);

        game.Play(3);
        Assert.Equal(Purse - Fee, game.Account.Player.coin);
        var table = GameManager.Instance!;
        // Bankrupting the others leaves the player as winner. The loop runs over a copy, so it
        // holds even if Broke changes playerList.
        foreach (var seat in table.playerList.Where(seat => seat != table.thisPlayer).ToArray())
            seat.Broke();
        table.currentPlayer!.EndMyTurn();
        // An open panel is not enough: the button must also be fully visible and at rest before it
        // is pressed.
        game.PlayUntil(() => game.Find<GameOverPanel>() is { IsOpen: true, homeButton: { Alpha: 1, Offset.Y: 0 } }, atMost: 60);
        game.Press(game.Find<GameOverPanel>()!.homeButton);
        game.PlayUntilHome();
        game.PlayUntil(() => game.Find<LevelupPopup>() is not null, atMost: 10);
        var me = game.Account.Player;
        var home = game.Find<HomePanel>()!;
        // The fee is taken once and the prize for first place added once; the counter at home must
        // agree with the account.
        Assert.Equal(Purse - Fee + PlaceRewards.Solo[0].addingCoin, me.coin);
        Assert.Equal(1, me.gamesPlayed);
        Assert.Equal(me.coin, home.topBarElements.CoinCounterText.Value);
        Assert.Equal(me.level, home.topBarElements.xp.Progress.Level);
        Assert.True(home.challengesMinigameButton.Active && home.adsPlayButton.Active);

        // Clears away popups that come up one after another at home, with two seconds for the next
        // to appear.
        for (var announced = 0; announced < 4; announced++)
        {
            ClientCoordinator.Instance!.CloseAllPopups();
            game.Play(2);
        }

        Search(game);
        // The second search finds a match in 2.5 to 4 seconds, where the first waited about ten
        // for its invented table.
        Assert.InRange(SecondsUntil(game, () => game.Get<NetworkGameManager>().IsMatchFoundOrJoining), 2.5, 4);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void InventedOpponentsHaveLevelsThatPlayersHave()
    {
        // If levels are drawn evenly, 200 draws miss one of the nine about once in two billion
        // runs. The comparison also fails on a level outside 1 to 9.
        var opponents = World.AtHome().Wait(() => NetworkGameManager.CreateRandomPlayerInfo(200));
        Assert.Equal(Enumerable.Range(1, 9), opponents.Select(opponent => opponent.level).Distinct().Order());
    }

    /// <summary>Before the invented opponents are there, and when they have just come.</summary>
    [Theory]
    [InlineData(10.2)]
    [InlineData(10.8)]
    public void ANewcomerWhoLeavesAsTheInventedOpponentsComeIsHomeAndHasPaidNothing(double after)
    {
        var game = Player();
        Choose(game, GameMode.Online4Player);
        NoBots();
        game.Line.Delay = 0.3;
        // Starts the search directly, since this call lets the test allow the fallback and set its
        // timeout. The invented table comes after about ten seconds, so the two cases leave just
        // around its arrival.
        game.Wait(() => LobbyOf(game)!.BeginSoloOnlineMatchmakingAsync(allowFakeOnlineFallback: true, NetworkGameManager.FirstTimeOnboardingMatchmakingTimeoutSeconds));
        game.Play(after);
        game.Press(Key.Back);
        game.Play(8);

        Assert.Null(LobbyOf(game));
        Assert.Equal(Purse, game.Account.Player.coin);
        Assert.Equal(Purse, game.Find<HomePanel>()!.topBarElements.CoinCounterText.Value);
    }

    [Fact]
    public void ALongSearchShowsItsClockTipsAndTwoPlaceholders()
    {
        NoBots();
        var game = Player();
        Search(game);
        var tip = LobbyOf(game)!.Find<LobbyTips>()!.Find<TextPrefab>()!;
        HashSet<string> tips = [];
        // Eleven readings seven seconds apart take 77 seconds, which the clock is checked against
        // below. They must yield ten different tips, so one reading repeats an earlier tip.
        for (var turn = 0; turn < 11; turn++, game.Play(7))
            tips.Add(tip.GetText());

        Assert.Equal(10, tips.Count);
        // A brace left in the text would be a placeholder that was not filled in.
        Assert.DoesNotContain(tips, text => text.Contains('{'));
        Assert.Equal([false, true, true, false], LobbyOf(game)!.lobbyPlayers.Select(slot => slot.ShowsFakePlayer));
        Assert.InRange(LobbyOf(game)!.Find<LobbyTimer>()!.GetTime(), 76, 78);
    }

    [Fact]
    public void WhenSomebodyNeverTurnsUpTheLobbySearchesOn()
    {
        Device game = Player(), absent = Player();
        Search(game);
        Search(absent);
        // Lets the ticket go out before the line falls silent, so that the server still matches a
        // player who will not join.
        absent.Play(0.5);
        absent.Line.IsSilent = true;

        game.PlayUntil(() => game.Get<NetworkGameManager>().HasMatch, atMost: 10);
        // A new ticket for the same player shows that the lobby searches again by itself once the
        // match has failed.
        game.PlayUntil(() => Matchmaker.Tickets.Any(ticket => ticket.Holds(game.UserId)), atMost: 20);

        Assert.True(LobbyOf(game)!.IsCloseButtonAvailable);
        Assert.Null(PlayUntilSeatedTogether(game).SeatOf(absent.UserId));
    }

    [Fact]
    public void EachModeShowsTheCoinsAndCupsOfBothPlacesAndOfWholeTeams()
    {
        var modes = Player().Open<LeaguePopup>();
        World.Play(1);
        Assert.Equal([220, 12, 110, 7], Prizes(modes.fourPlayerGame));
        Assert.Equal([360, 20, 20, 4], Prizes(modes.twoPlayerGame));

        // Picks the prizes out by their colour, in the order in which the card holds them;
        // int.Parse fails the test if such a line is not a plain number.
        static IEnumerable<int> Prizes(ModeCard mode) => mode.FindAll<TextPrefab>().Where(line => line.Color == Look.Price).Select(line => int.Parse(line.GetText()));
    }

    [Fact]
    public void WhoLacksALevelOrACoinIsToldSoAndCanTryAgain()
    {
        // One level and one coin short, so one player meets both refusals. The team mode reports
        // the level although the coins are lacking too; the four-player mode gets as far as the
        // coins.
        var game = Player(level: GameModeDifficultyRules.TwoVsTwoFromLevel - 1, coins: Fee - 1);

        Choose(game, GameMode.Online2Vs2);
        Assert.True(Shows(game, "level.reach_to_enter", GameModeDifficultyRules.TwoVsTwoFromLevel));
        Assert.NotNull(game.Find<LeaguePopup>());

        Choose(game, GameMode.Online4Player);
        Assert.True(Shows(game, "error.not_enough_coins"));
        Assert.Null(LobbyOf(game));
        Assert.True(game.Find<HomePanel>()!.onlineGameButton.Interactable);
    }

    [Fact]
    public void ATicketThatTheServerRefusesIsExplained()
    {
        var game = Player();
        Choose(game, GameMode.Online2Vs2);
        // Lowered only after the choice, so the client has let the mode pass and the refusal comes
        // from the server. Afterwards the client knows the level and refuses the same choice
        // itself.
        World.Change(game.UserId, me => me.Player.level = GameModeDifficultyRules.TwoVsTwoFromLevel - 1);
        Start(game);
        game.Play(1);

        Assert.True(Shows(game, "matchmaking.search_refused"));
        AssertHomeUnharmed(game);

        Choose(game, GameMode.Online2Vs2);
        Assert.True(Shows(game, "level.reach_to_enter", GameModeDifficultyRules.TwoVsTwoFromLevel));
    }

    [Fact]
    public void AMatchThatLetsNobodyInIsExplained()
    {
        var game = Player();
        // Each join fails with an error, in contrast to a lost answer, so the client can explain
        // itself within a second and need not wait.
        World.Script("match_join", _ => throw ApiError.OnSocket(5, "Not a player of this match"));
        Search(game);
        game.PlayUntil(() => game.Line.Sent("match_join").Count > 0, atMost: 40);
        game.Play(1);
        Assert.True(Shows(game, "matchmaking.match_not_made"));
        AssertHomeUnharmed(game);
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void WhoeverAMatchStillHoldsIsLedBackIntoItInPlaceOfASearch(bool isWithFriend, bool isJoinUnanswered)
    {
        Device[] games = isWithFriend ? Party(2) : [Player()];
        var game = games[0];
        // Only the first player belongs to this match, so a friend in the party must be left at
        // home when the leader is led back.
        var match = World.Do(server => server.Get<Matches>().Create(GameMode.Online4Player, [[game.UserId]]));
        // The player sits at another computer, and plays.
        new BareClient(World, game.Name).LogIn().Connect().Ask("match_join", new { match_id = match.Id });
        if (!isWithFriend)
            Choose(game, GameMode.Online4Player);
        if (isJoinUnanswered)
            game.Line.LoseAnswerTo("match_join");
        Start(game);
        // Being seated is not enough: it must be the very match made above and not one from a new
        // search.
        Assert.Same(match, PlayUntilSeatedTogether(game));
        Assert.All(games[1..], AssertHomeUnharmed);
    }

    [Fact]
    public void AServerThatStopsEndsTheSearchAndTheNextOneWorks()
    {
        var game = Player();
        Search(game);
        game.Play(1);
        World.StopServer();
        game.PlayUntil(() => ShowsHomeError, atMost: 10);
        Assert.Null(LobbyOf(game));

        World.StartServer();
        Press(game, "home.retry");
        game.PlayUntilHome().Play(2);
        // The explanation is shown only once home is back after the retry, and is dismissed before
        // the next search.
        Assert.True(Shows(game, "matchmaking.match_not_made"));
        Press(game, "home.ok");
        Search(game);
        game.Lines.Clear();
        PlayUntilSeatedTogether(game);
    }
}
