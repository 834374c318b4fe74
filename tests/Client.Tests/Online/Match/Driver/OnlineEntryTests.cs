/*
 * Takes one client through the entry into an online match, with the test itself speaking the
 * server's messages. Find announces a match, Open sends the message that lays the table, and
 * PlayUntilBegun runs the clock until play starts; tests that are not about the entry use Begin.
 * Between these steps the tests abort, call off, delay or distort something and then check Driver,
 * Match and the packets that were sent.
 */
namespace Brelta.Client.Tests.Online;

public sealed class OnlineEntryTests : ScriptedMatch
{
    [Theory]
    [InlineData(GameMode.Online4Player, 0, 700)]
    [InlineData(GameMode.Online4Player, 3, 700)]
    [InlineData(GameMode.Online2Vs2, 1, 2000)]
    [InlineData(GameMode.Online2Vs2, 2, 2000)]
    public void ThePlayerSitsFirstWhereverTheServerSeatedThem(GameMode mode, int ownPlace, int money)
    {
        Find(mode, ownPlace);
        World.Change(MyId, me => me.Player.coin = 450);
        Open();
        // The turn is given before the table stands, so the client has to keep it until the seats
        // exist.
        GiveTurn(Bita);
        PlayUntilBegun();

        // The server's order is turned, not shuffled: with ownPlace 3 the places 3, 0, 1, 2 become
        // seats 0, 1, 2, 3. Partners therefore still sit opposite each other, at seats 0 and 2.
        Assert.Equal([.. Order[ownPlace..], .. Order[..ownPlace]], Match.playerList.Select(seat => seat.GetThisPlayerUserId));
        Assert.All(Match.playerList, seat => Assert.Equal(money, seat.config.money));
        Assert.Equal(mode == GameMode.Online2Vs2, Match.playerList[0].IsSameTeamAs(Match.playerList[2]));
        Assert.Equal([4, 9], Match.boardManager!.tiles.Where(tile => tile.IsAuctionCandidate).Select(tile => tile.GetId()));
        Assert.Equal([450, 0, 0, 0], Match.playerList.Select(seat => seat.config.playerInfo.coin));
        Assert.True(Seat(Bita).IsMyTurn);
        Assert.Single(SentAs(OpCodes.MatchLogGet));
        Assert.Contains(Game.Line.Sent("status_update"), packet => packet.Text.Contains("ingame"));
    }

    [Fact]
    public void AMatchThatIsGivenUpIsSearchedAgainAndOneThatNeverOpensIsLeft()
    {
        Game.Wait(() => MatchmakingPopup.OpenAsLeader(GameMode.Online4Player));
        Find();
        Tell(OpCodes.MatchAbortedBeforeStart, "{}");
        Game.Play(1);
        // One ticket from opening the lobby and one from the new search after the abort.
        Assert.Equal(2, Game.Line.Sent("matchmaker_add").Count);

        // Has to be registered before the timeout happens. The client waits 20 seconds for the
        // opening message, so the match is still held after 19 and gone after 21.
        ExpectedErrors.Add("Timed out waiting for opcode 0 after 20s");
        Announce();
        Game.Play(19);
        Assert.True(Driver.HasMatch);
        Game.Play(2);
        Assert.False(Driver.HasMatch || Driver.IsInMatchmakingSession);
        // One leave for the match that was aborted and one for the match that never opened.
        Assert.Equal(2, Game.Line.Sent("match_leave").Count);
    }

    [Theory]
    [InlineData(2.2, true)] // The door is about to shut.
    [InlineData(3, true)] // It shuts.
    [InlineData(5, false)] // The table is laid behind it, and the lobby is gone.
    public void AMatchThatIsGivenUpWhileTheDoorMovesIsSearchedAgainOnlyWhereItIsSeen(double seconds, bool isSearched)
    {
        Game.Wait(() => MatchmakingPopup.OpenAsLeader(GameMode.Online4Player));
        Find();
        Open();
        Game.Play(seconds);
        Assert.True(MatchFoundTransitionRunner.IsRunning);
        Assert.Equal(!isSearched, ClientCoordinator.IsInGameScene);
        Tell(OpCodes.MatchAbortedBeforeStart, "{}");
        // Once the table is laid the client must first travel back to the home scene, which takes
        // longer than returning to the lobby.
        Game.Play(isSearched ? 1 : 5);

        Assert.Null(Game.Find<MatchFound_SlapDoorPopup>());
        Assert.Equal(isSearched, Driver.InMatchmaking);
        Assert.Equal(isSearched, MatchmakingPopup.Instance is not null);
        Assert.True(ClientCoordinator.IsInHomeScene);
        // A second ticket goes out only while the lobby is still there to show the search;
        // otherwise the player gets an explanation at home.
        Assert.Equal(isSearched ? 2 : 1, Game.Line.Sent("matchmaker_add").Count);
        Assert.Equal(!isSearched, ErrorPopup.Instance!.FindAll<Label>().Any(line => line.ActiveInTree && line.Text == LocalizationManager.Get("matchmaking.match_not_made")));
        if (!isSearched)
            return;
        // The lobby that was kept must also be able to take the next match all the way to the
        // table.
        Assert.True(Game.Find<MatchStamp>()!.ActiveInTree);
        Announce();
        Open();
        PlayUntilBegun();
    }

    [Theory]
    [InlineData(0.2)] // The join is under way.
    [InlineData(1.5)] // The found players are shown.
    [InlineData(3.2)] // The door shuts.
    [InlineData(5)] // The table is laid behind it.
    public void AnEntryThatIsCalledOffEndsAtHomeAndTheNextOneWorks(double seconds)
    {
        Game.Line.Delay = 0.1;
        Find();
        // Stops before the opening message if the entry is called off earlier than half a second.
        // For 0.2 it plays 0.1 seconds and opens nothing; for 1.5 it plays 0.4, opens, and plays 1
        // more.
        Game.Play(Math.Min(seconds, 0.5) - 0.1);
        if (seconds > 0.5)
        {
            Open();
            Game.Play(seconds - 0.5);
        }

        Assert.False(Driver.InGame);
        Driver.ResetMatchmaking("user", closeMatchmaking: true);
        Game.Play(10);

        Assert.True(ClientCoordinator.IsInHomeScene);
        Assert.Null(Game.Find<MatchFound_SlapDoorPopup>());
        Assert.False(Driver.InGame || Driver.HasMatch || Driver.IsInMatchmakingSession);
        Assert.NotEmpty(Game.Line.Sent("match_leave"));
        Game.Line.Delay = 0;
        // A complete entry on the same device shows that the one called off left nothing in its
        // way.
        Begin();
    }

    [Fact]
    public void AGameOverThatComesBeforeTheTableWaitsForIt()
    {
        Find();
        Open();
        Tell(OpCodes.GameOver, "{'results':[{'user_id':'ME','rank':1,'rewards':{'coins':90}}]}");
        Game.PlayUntil(() => Game.Find<GameOverPanel>() is { IsOpen: true }, atMost: 20);
        // Longer than the roughly 25 seconds of silence after which a running match counts as
        // lost; once the game is over, silence must not count.
        Game.Play(30);

        Assert.Equal(90, Match.TryGetLastAuthoritativeMidMatchRewards!.coins);
        Assert.False(Driver.isDisconnected);
    }

    [Fact]
    public void AProgramThatIsStartedWithAnOnlineModeSearchesFromHome()
    {
        var other = World.NewDevice().Prepare();
        other.TakeThread();
        // Must be stored before the client starts.
        Preferences.Current.Set(new StaticData().UserFirstEncounterKey, 1);
        ClientApp.Start(other, mode: GameMode.Online2Vs2);
        other.PlayUntilHome().Play(3);

        Assert.Contains("game_type:Online2Vs2", Assert.Single(other.Line.Sent("matchmaker_add")).Text);
        Assert.True(other.Get<NetworkGameManager>().InMatchmaking);
    }

    [Fact]
    public void ANewcomerWhomNobodyJoinsPlaysAgainstBots()
    {
        World.Script("start_fake_online_game", _ => new { success = true, fakeOnlineGameId = "fake" });
        Driver.FindMatch(GameMode.Online2Vs2, allowFakeOnlineFallback: true, NetworkGameManager.FirstTimeOnboardingMatchmakingTimeoutSeconds);
        // Just short of the fallback: the client is still searching for real players and has not
        // yet turned to bots.
        Game.Play(9.5);
        Assert.True(Driver.InMatchmaking);
        PlayUntilBegun();
        Game.Play(0.5);

        Assert.Equal(GameMode.FakeOnline2Vs2Player, Driver.GameState.gameMode);
        Assert.Equal("fake", Driver.activeFakeOnlineGameId);
        // The real ticket is withdrawn once, so that the server cannot match a player who already
        // sits with bots.
        Assert.Single(Game.Line.Sent("matchmaker_remove"));

        // This table has nobody of whom the server could speak.
        Tell(OpCodes.PayForChance, "{'userId':'ali','amount':'40'}", matchId: "another.match");
    }

    [Fact]
    public void LeavingTellsTheServerAndLeavesNothingForTheNextMatch()
    {
        Begin(ownPlace: 1);
        GiveTurn(Ali);
        var old = MatchId;
        // Never answered by the test. Leaving has to complete it with CANCELLED, or whoever awaits
        // it would hang on into the next match.
        var unanswered = Driver.SendSpendOperationAsync("prison_escape_card");
        Game.Wait(() => Driver.QuitMatch(resetData: false));
        GameUIMatchServices.LeaveTo(ClientCoordinator.HomeSceneName);
        Game.PlayUntilHome();

        Assert.Equal("CANCELLED", Game.Wait(() => unanswered).error);
        Assert.Single(SentAs(OpCodes.PlayerLeft));
        Assert.Contains(old, Assert.Single(Game.Line.Sent("clear_recent_match")).Text);
        Assert.Single(Game.Line.Sent("match_leave"));

        Begin(GameMode.Online2Vs2, ownPlace: 3);
        // Carries the id of the match that was left, so it must not end the new one. Nor may Ali's
        // turn from the old table still be in force.
        Tell(OpCodes.GameOver, "{'results':[]}", matchId: old);
        Assert.Null(Match.currentPlayer);
        Assert.False(Driver.GameEnded);
    }

    [Fact]
    public void AQuietLineCountsAsLostAndOnlyTheGameOverStillGetsThrough()
    {
        Begin();
        Game.Play(20);
        // The heartbeat restarts the count: 44 seconds pass in all without a loss, which then
        // comes 24 to 26 seconds after this message.
        Tell(OpCodes.HeartBeat, "{}");
        Game.Play(24);
        Assert.False(Driver.isDisconnected);
        Game.PlayUntil(() => Driver.isDisconnected, atMost: 2);
        Game.Line.Cut();
        Game.Play(0.1);

        // The socket is given up by now; these had left it before.
        Driver.OnReceivedMatchState(OpCodes.StartTurn, """{"userId":"ali"}""");
        Assert.Null(Match.currentPlayer);
        Driver.OnReceivedMatchState(OpCodes.GameOver, $$"""{"results":[{"user_id":"{{MyId}}","rank":1}]}""");
        Game.PlayUntil(() => Game.Find<GameOverPanel>() is { IsOpen: true }, atMost: 20);
        Assert.False(Driver.isDisconnected);
    }

    [Fact]
    public void ASeatThatTheServerLeftEmptyIsShownNowhere()
    {
        Find();
        // Names three players at a table for four. The entry must finish without an error although
        // one seat has nobody.
        Tell(OpCodes.GameInitialization, "{'players':[{'user_id':'ME'},{'user_id':'ali'},{'user_id':'bita'}],'game_data':{'board':1,'playerCount':4}}");
        PlayUntilBegun();

        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void OddValuesInTheOpeningMessageKeepNobodyFromTheTable()
    {
        // The match id has an unusual form and one of the user ids is empty; neither may stop the
        // join.
        Game.Wait(() => Driver.HandleMatchFoundAsync("party.match", [MyId, ""], join: true));
        // Mixes null, lists, nested objects and numbers written as text or with a decimal point
        // into the fields. What can be read still counts: the bot value '1' makes Cyrus a bot, and
        // the tile '4' is recognised beside 9.
        Tell(OpCodes.GameInitialization, "{'players':[{'user_id':'ME','metadata':{'collections_owned_total':null}},{'user_id':'ali','metadata':{'badges':['x'],'medals':{'a':{'b':1}}}},"
            + "{'user_id':'bita','color':'red','side':null},{'user_id':'cyrus','bot':'1'}],'game_data':{'board':1.0,'auctionTileIds':['4',9]}}", matchId: "party.match");
        PlayUntilBegun();

        Assert.Equal([false, false, false, true], new[] { Me, Ali, Bita, "cyrus" }.Select(id => Seat(id).config.isBot));
        Assert.Equal([4, 9], Match.boardManager!.tiles.Where(tile => tile.IsAuctionCandidate).Select(tile => tile.GetId()));
    }
}
