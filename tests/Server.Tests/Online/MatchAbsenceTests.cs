/*
 * Checks what happens to a match when people are slow, lose their line, leave or come back, and
 * when the server stops or can't write. The tests play on a table of BareTable, where a person who
 * sends nothing counts as absent, and move time with World.Play. They read the outcome from the
 * server's Match, from the messages clients heard, and from the accounts, notices and recent match
 * that outlast it.
 */
namespace Brelta.Server.Tests;

public sealed class MatchAbsenceTests : BareTable
{
    [Fact]
    public void AMatchIsPlayedFromWhenItIsFoundUntilNobodyWhoCouldWinIsLeft()
    {
        var matches = World.Server.Get<Matches>();
        Assert.False(matches.ArePlayed);
        // The fourth seat goes to a bot, which doesn't keep the match counted as played at the
        // end.
        Find(people: 3);
        Assert.True(matches.ArePlayed);
        Array.ForEach(People, client => Join(client));
        World.Play(5);
        Send(Bita, OpCodes.PlayerLeft);
        Seat(People[2]).IsBroke = true;
        // A lost line alone doesn't end the match, since Ali could return and win; being broke
        // does.
        Ali.Disconnect();
        Assert.True(matches.ArePlayed);
        Seat(Ali).IsBroke = true;
        Assert.False(matches.ArePlayed);
    }

    [Fact]
    public void TheClockRestartsOnceAndThenThePurchaseIsPassed()
    {
        Begin();
        LandOn(Ali, 5);
        World.Play(10);
        // The first request comes after 10 seconds and is granted. The loop then takes 28 * 1.05 =
        // 29.4 seconds and the purchase is still open; 5 more end it. If later requests counted
        // too, the clock would not run out here.
        for (var second = 0; second < 28; second++)
        {
            Send(Ali, OpCodes.ResetTurnTimer);
            World.Play(1);
        }

        Assert.Equal(MatchPhase.Purchase, Match.Phase);
        World.Play(5);
        Assert.Equal(Seat(Bita), Match.Turn.Seat);
        Assert.Null(Tile(5).Owner);
    }

    [Fact]
    public void AReturnLeavesTheClockARestartForAChoiceThatOpensLater()
    {
        Begin();
        LandOn(Ali, 5);
        World.Play(10);
        Send(Ali, OpCodes.ReconnectAnswer);
        // Twice 28 seconds is longer than one clock, so both requests must have been granted.
        // Without the ReconnectAnswer the second would be refused, as the test above shows.
        for (var time = 0; time < 2; time++)
        {
            Send(Ali, OpCodes.ResetTurnTimer);
            World.Play(28);
        }

        Assert.Equal(MatchPhase.Purchase, Match.Phase);
    }

    [Fact]
    public void TwoMissedTurnsBeginAutoModeWhichSpendsNothingAndEndsOnRequest()
    {
        Begin(people: 1);
        World.Change(Ali.UserId, me => me.Player.prisonEscapeCardCount = 3);
        // A one leads from here to tile 18 and into jail. Ali sends nothing, so this is the first
        // missed turn, which doesn't yet start auto mode.
        Seat(Ali).Tile = 17;
        Luck.Faces.Enqueue(1);
        World.PlayUntil(() => Seat(Ali).IsInJail);
        Assert.Empty(Heard(Ali, OpCodes.AutoModeEnterResult));
        AwaitTurn(Ali);
        Luck.Faces.Enqueue(5);
        World.PlayUntil(() => Seat(Ali).JailTurn == 2);
        Assert.Single(Heard(Ali, OpCodes.AutoModeEnterResult));
        World.PlayUntil(() => Match.Phase == MatchPhase.Roll, atMost: 2);
        // Auto mode gets out of jail by paying the fine and leaves the three cards alone.
        Assert.Equal($"{MatchSettings.Shipped.JailFine}", Last(Ali, OpCodes.BreakWithMoney, "amount"));
        Assert.Equal(3, Ali.Account.Player.prisonEscapeCardCount);

        Send(Ali, OpCodes.AutoModeExitRequest);
        // The server has stopped rolling for Ali: half a minute later the phase is still Roll.
        World.Play(30);
        Assert.Equal("dice", Last(Ali, OpCodes.AutoModeExitResult, "turnPhase"));
        Assert.Equal(MatchPhase.Roll, Match.Phase);
        Assert.False(Seat(Ali).IsInAutoMode);
    }

    [Fact]
    public void NothingIsBoughtOrAuctionedForWhoeverMissesOneTurnUntilAutoModeBegins()
    {
        Begin();
        // Counts on each call what Bita has heard so far of purchases and auctions in Ali's name.
        var deals = () => Heard(Bita, OpCodes.BuyTile).Concat(Heard(Bita, OpCodes.AuctionStarted)).Count(deal => $"{deal["userId"]}" == Ali.UserId);
        for (var turn = 0; turn < 8; turn++)
        {
            AwaitTurn(Ali);
            // Resetting the count makes each of the eight turns a first miss, so auto mode never
            // begins.
            Seat(Ali).TurnsMissedInARow = 0;
            MissTurnOnFreeTile();
        }

        Assert.Equal((0, false), (deals(), Seat(Ali).IsInAutoMode));
        // Now the misses add up. The loop stops at the first deal, which must come with auto mode
        // on.
        for (var turn = 0; turn < 8 && deals() == 0; turn++)
        {
            AwaitTurn(Ali);
            MissTurnOnFreeTile();
        }

        Assert.Equal((1, true), (deals(), Seat(Ali).IsInAutoMode));

        // Expects that Ali's turn has begun. Nothing is sent for her, so the server has to roll,
        // walk and decide on a tile that could be bought or auctioned.
        void MissTurnOnFreeTile()
        {
            var free = Match.Board.Tiles.First(tile => tile is { IsFree: true, tileType: TileType.Street });
            free.IsAuctionTile = true;
            Seat(Ali).Tile = free.id - 1;
            Luck.Faces.Enqueue(1);
            AwaitTurn(Bita);
        }
    }

    [Fact]
    public void ASecondLoginTakesTheSeatOverWithTheSameCardOpen()
    {
        Begin();
        Luck.Cards.Enqueue(25);
        // An unusual price shows that the snapshot carries the seat's own value.
        Seat(Ali).RerollPrice = 8;
        LandOn(Ali, 3);
        // The same name logs in to the same account, so Seat(Ali) is now played by this client
        // while the old one stays connected.
        var again = new BareClient(World, Ali.Name).LogIn().Connect();
        Assert.Equal("active", $"{RecentMatch(again)!["matchState"]}");
        Assert.Equal(Match.Id, $"{RecentMatch(again)!["matchId"]}");
        Join(again);
        Send(again, OpCodes.ReconnectAnswer);
        var snapshot = Heard(again, OpCodes.MatchStateSync).Single()["snapshot"]!;
        Assert.Equal("landing", $"{snapshot["turnPhase"]}");
        Assert.Equal("25", $"{snapshot["chanceCardId"]}");
        Assert.Equal("180", $"{snapshot["chanceValue"]}");
        Assert.Equal("8", $"{snapshot["rerollPrice"]}");

        // The old client no longer counts: its payment changes nothing, and the new one's takes
        // the card's 180 from 800.
        Send(Ali, OpCodes.PayForChance);
        Assert.Equal(800, Seat(Ali).Wallet.Money);
        Send(again, OpCodes.PayForChance);
        Assert.Equal(620, Seat(Ali).Wallet.Money);
        Assert.Empty(Heard(Ali, OpCodes.PayForChance));
    }

    [Theory]
    [InlineData("spent", TileType.Street, MatchPhase.Purchase, OpCodes.ReconnectAnswer)]
    [InlineData("spent", TileType.Street, MatchPhase.Purchase, OpCodes.LandOnMoveTarget)]
    [InlineData("sold", TileType.Street, MatchPhase.Rent, OpCodes.ReconnectAnswer)]
    [InlineData("sold", TileType.Street, MatchPhase.Rent, OpCodes.LandOnMoveTarget)]
    [InlineData("lent", TileType.TrainStation, MatchPhase.Rent, OpCodes.LandOnMoveTarget)]
    [InlineData("lent", TileType.TrainStation, MatchPhase.Rent, OpCodes.RentTile)]
    [InlineData("lent", TileType.PublicService, MatchPhase.UtilityDie, OpCodes.ReconnectAnswer)]
    [InlineData("sold", TileType.PublicService, MatchPhase.UtilityDie, OpCodes.LandOnMoveTarget)]
    public void AChoiceThatHasGoneMeanwhileHoldsNobodyUp(string change, TileType type, MatchPhase open, long returnsWith)
    {
        // In this mode People[2] is Ali's partner, so a tile "sold" to them costs her no rent.
        Begin(GameMode.Online2Vs2);
        var tile = Match.Board.Tiles.First(tile => tile.tileType == type);
        if (change != "spent")
            tile.GiveTo(Seat(Bita));
        LandOn(Ali, tile.id);
        Assert.Equal(open, Match.Phase);
        if (change == "spent")
            Seat(Ali).Wallet.Money = 1;
        else if (change == "sold")
            tile.GiveTo(Seat(People[2]));
        else
            Send(Bita, OpCodes.PutTileInLoan, new { tile.id });
        // Whichever message the client returns with, the server must see that the choice has gone
        // and pass the turn on within 3 seconds, without counting it as missed.
        Send(Ali, returnsWith, new { tileId = tile.id });
        World.Play(3);
        Assert.Equal(Seat(Bita), Match.Turn.Seat);
        Assert.Equal(0, Seat(Ali).TurnsMissedInARow);
    }

    [Fact]
    public void WhoComesBackDuringAnAuctionHearsAllOfItAndIsWaitedForOnce()
    {
        Begin();
        Tile(5).IsAuctionTile = true;
        LandOn(Ali, 5);
        var away = People[3];
        away.Disconnect();
        Send(Ali, OpCodes.AuctionStarted);
        Send(Bita, OpCodes.AuctionBid);
        Send(People[2], OpCodes.AuctionGiveUp);
        World.Play(AuctionRules.CountdownSeconds - 1);
        Join(away.Connect());
        Send(away, OpCodes.ReconnectAnswer);

        Assert.Equal(Ali.UserId, Last(away, OpCodes.AuctionStarted, "userId"));
        // Whoever returns is told the opening 10 and Bita's 20, and then 20 once more. Ali hears
        // no 10 but also hears 20 twice, although Bita bid once.
        Assert.Equal(["10", "20", "20"], Heard(away, OpCodes.AuctionBid).Select(bid => $"{bid["playerTotal"]}"));
        Assert.Equal(People[2].UserId, Last(away, OpCodes.AuctionGiveUp, "userId"));
        Assert.Equal(["20", "20"], Heard(Ali, OpCodes.AuctionBid).Select(bid => $"{bid["playerTotal"]}"));

        // Both waits together are longer than one countdown, so the return must have restarted it.
        World.Play(AuctionRules.CountdownSeconds - 1);
        Assert.NotNull(Match.Auction);
        Send(away, OpCodes.ReconnectAnswer);
        // The second answer restarts nothing: the countdown has now run for more than its length
        // and Bita's bid wins.
        World.Play(2);
        Assert.Same(Seat(Bita), Tile(5).Owner);
    }

    int RewardNotices(BareClient client) => World.Do(server => server.Notices.Of(client.UserId).Count(notice => notice.Code == 107));

    [Fact]
    public void WhoIsAwayAtTheEndIsPaidAndToldButWhoLeftIsNot()
    {
        Begin(GameMode.Online2Vs2);
        var away = Bita;
        var gone = People[3];
        away.Disconnect();
        Send(gone, OpCodes.PlayerLeft);
        Assert.Equal(2, Heard(Ali, OpCodes.MatchStateSync).Count);
        Assert.Contains("Not a player", Join(gone).ToString());
        Ruin(Ali);

        // From 1000 coins the fee takes 100. The losing pair gets 10 each, Bita wins 180, and her
        // partner who left gets nothing although their side won.
        Assert.Equal([910, 1080, 910, 900], People.Select(client => client.Account.Player.coin));
        Assert.All(People, client => Assert.Equal(2, client.Account.Player.gamesPlayed));
        // A line that has just died looks like a good one.
        Assert.Equal([1, 1, 1, 0], People.Select(RewardNotices));
        Assert.Equal(["finished", "finished", "finished", null], People.Select(client => (string?)RecentMatch(client == away ? away.Connect() : client)?["matchState"]));
        away.Call("clear_recent_match", new { match_id = "another.match" });
        Assert.NotNull(RecentMatch(away));
        away.Call("clear_recent_match", new { match_id = Match.Id });
        Assert.Null(RecentMatch(away));

        // A dropped line keeps the notice, as its owner may not have seen the end. Leaving the
        // match in order takes it away.
        People[2].Disconnect();
        Ali.Ask("match_leave", new { match_id = Match.Id });
        Assert.Equal([0, 1, 1, 0], People.Select(RewardNotices));
    }

    [Fact]
    public void AClockThatIsSetBackHoldsUpNoTurnAndNoSearch()
    {
        Begin();
        // Turns and searches must go on although the clock now shows a time hours before they
        // began.
        World.ClockError = TimeSpan.FromHours(-3.5);
        AwaitTurn(Bita);
        Search(NewPlayer());
        World.PlayUntil(() => World.Server.Get<Matches>().All.Count() == 2, atMost: 60);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnEndThatCantBeStoredComesOnceThereIsRoom(bool hasEverybodyGone)
    {
        // SQLite refuses writes while query_only is 1. The cast makes the whole choice a
        // FormattableString instead of a string.
        void LetWrite(bool isPossible) => World.Do(server => server.Db.Run(isPossible ? $"PRAGMA query_only = 0" : (FormattableString)$"PRAGMA query_only = 1"));
        Begin(GameMode.Online2Vs2);
        LetWrite(false);
        Ruin(Ali);
        if (hasEverybodyGone)
            Array.ForEach(People, client => client.Disconnect());
        World.Play(60);
        Assert.All(People, client => Assert.Empty(Heard(client, OpCodes.GameOver)));
        Assert.NotEmpty(World.Reports);
        // The failed writes were expected; clearing them leaves the list to new reports.
        World.Reports.Clear();

        LetWrite(true);
        World.Play(6);
        // Everybody is paid once however often storing was tried, also those who had gone, but
        // only connected clients hear of the end.
        Assert.Equal([910, 1080, 910, 1080], People.Select(client => client.Account.Player.coin));
        Assert.All(People, client => Assert.Equal(hasEverybodyGone ? 0 : 1, Heard(client, OpCodes.GameOver).Count));
        Assert.Equal(MatchPhase.Over, Match.Phase);
    }

    [Fact]
    public void WhoGivesUpBeforeBeingBackAtTheTableHasLeft()
    {
        Begin();
        Bita.Disconnect();
        // Connected but not joined, Bita gives up her seat only by clearing this very match.
        Bita.Connect().Call("clear_recent_match", new { match_id = "another.match" });
        Assert.False(Match.SeatOf(Bita.UserId)!.HasLeft);
        Bita.Call("clear_recent_match", new { match_id = Match.Id });
        Assert.True(Match.SeatOf(Bita.UserId)!.HasLeft);
    }

    [Fact]
    public void AStoppedServerPaysBackTheFeesOfOpenPlacesOnce()
    {
        Begin();
        Ruin(Ali);
        Send(Bita, OpCodes.PlayerLeft);
        // The second stop shows that the fee isn't paid back again, which would give 1100.
        for (var stop = 0; stop < 2; stop++)
        {
            World.StopServer();
            World.StartServer();
        }

        // Ali was already out and keeps her 10, Bita left and gets nothing back, and the two who
        // still played get their 100.
        Assert.Equal([910, 900, 1000, 1000], People.Select(client => client.Account.Player.coin));
        Assert.Equal([("finished", null), (null, null), ("finished", 100), ("finished", 100)], People.Select(client =>
        {
            var recent = RecentMatch(client.Connect());
            return ((string?)recent?["matchState"], (int?)recent?["paidBack"]);
        }));
        Assert.Contains("Match not found", Join(People[2]).ToString());
    }

    [Fact]
    public void AMatchThatEverybodyHasLeftIsClosed()
    {
        Begin(people: 1);
        Send(Ali, OpCodes.PlayerLeft);
        Ali.Ask("match_leave", new { match_id = Match.Id });
        // The three bots that remain don't keep the match open.
        Assert.Empty(World.Server.Get<Matches>().All);
        Assert.Equal(2, Ali.Account.Player.gamesPlayed);
    }
}
