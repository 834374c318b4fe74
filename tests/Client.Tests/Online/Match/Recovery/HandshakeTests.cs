using Brelta.Server;

namespace Brelta.Client.Tests.Online;

/// <summary>The way back into a match whose server is slow, terse, or has its own habits.</summary>
public sealed class HandshakeTests : ScriptedMatch
{
    const string AlisTurn = "'userId':'ali','rollSeq':'7','player_ali':'123*5*0*0*0*0*0'";

    static bool ShowsError => ConnectionService.IsAnyConnectionErrorPopupVisible;

    void Retry()
    {
        Game.Line.Mend();
        TroubledMatch.PressRetry(Game);
        Game.Play(2);
    }

    void LoseLineAndRetry()
    {
        Game.Line.Cut();
        Game.PlayUntil(() => ShowsError, atMost: 6);
        Game.Play(0.3);
        Retry();
    }

    void Snapshot(string state, string more = "") => Tell(OpCodes.MatchStateSync, $"{{'reconnectSnapshot':'1',{more}'snapshot':{{{state}}}}}");

    void AnswerWithOffers() => Tell(OpCodes.MatchLogGetResult, $"{{'success':true,'requestId':'{SentAs(OpCodes.MatchLogGet).Last()["requestId"]}','messages':[]}}");

    /// <summary>The server rolls and walks in the own seat's place.</summary>
    void PlayForMe(int from, int to, int rollSeq)
    {
        var roll = $"'userId':'ME','amount':'{to - from}','rollSeq':'{rollSeq}','landingTileId':'{to}'";
        Tell(OpCodes.TossDice, $"{{{roll},'pawnFromTileId':'{from}','landingTileType':'Street','fromTurnTimeout':'1','isTurnCompleteAction':'1'}}");
        Game.Play(1.3);
        Tell(OpCodes.Move, $"{{{roll},'moveKind':'dice'}}");
        Game.Play(1);
        Assert.Equal(to, Seat(Me).Describe().PawnTileId);
    }

    void AssertBackAtAlisTurn()
    {
        AnswerWithOffers();
        Assert.Equal(123, Seat(Ali).config.money);
        Assert.Equal(Seat(Ali), Match.currentPlayer);
        Assert.False(LoadingPopup.Instance!.IsVisible);
        Assert.False(ShowsError);
        Assert.Single(SentAs(OpCodes.BackToGameConnected));
    }

    [Theory]
    [InlineData("1 2 3", true)]
    [InlineData("1 1 2 3", true)]
    [InlineData("2 3 1", false)]
    [InlineData("2 3 1!", true)]
    [InlineData("1 2 5", false)]
    public void PartsMakeASnapshotWhenAllAreThereAndOneClosesIt(string order, bool completes)
    {
        var parts = new SnapshotParts();
        var results = order.Split(' ').Select(part => parts.TryAccumulateReconnectSnapshotPart(MatchStateSyncDto.Parse(
            $$$"""{"snapshot_parts":3,"snapshotPart":{{{part[0]}}},"snapshotFinal":"{{{part.EndsWith('!')}}}","userId":"x","turn":2,"tile1":"top","snapshot":{"tile1":"inner","part{{{part[0]}}}":"1"}}"""))).ToList();

        Assert.All(results.SkipLast(1), Assert.Null);
        Assert.Equal(completes ? "part1=1 part2=1 part3=1 tile1=inner turn=2" : "", string.Join(' ', (results[^1] ?? []).Select(entry => $"{entry.Key}={entry.Value}").Order()));
    }

    [Fact]
    public void PlayIsHeldBackUntilTheSnapshotWhoseTurnCountsAndOldRollsAfterIt()
    {
        Begin();
        GiveTurn(Bita);
        LoseLineAndRetry();
        Tell(OpCodes.Move, "{'userId':'bita','amount':'2','rollSeq':'6','landingTileId':'2'}");
        Snapshot("'player_bita':'50*0*0*0*0*0*0'", "'snapshotParts':2,");
        Assert.Equal(700, Seat(Bita).config.money);
        Assert.True(LoadingPopup.Instance!.IsVisible);

        Snapshot(AlisTurn + ",'rerollPrice':'8'", "'snapshotParts':2,'snapshotPart':2,");
        AssertBackAtAlisTurn();
        Assert.Equal(8, Seat(Me).rerollPrice);
        Tell(OpCodes.Move, "{'userId':'ali','amount':'2','rollSeq':'7','landingTileId':'7'}");
        Snapshot("'player_ali':'1*1*0*0*0*0*0'");
        Game.Play(3);
        Assert.Equal(50, Seat(Bita).config.money);
        Assert.Equal(0, Seat(Bita).Describe().PawnTileId);
        Assert.Equal(5, Seat(Ali).Describe().PawnTileId);
    }

    [Fact]
    public void TilesOnTheirWayToTheBankStandThereWithTheSnapshot()
    {
        Begin();
        GiveTurn(Ali, $"{Owned(1, Bita)},{Owned(5, Bita)}");
        Tell(OpCodes.MatchStateSync, "{'partial':'1','isBroke':'1','userId':'bita','releasedTileIds':[1,5]}");
        LoseLineAndRetry();
        Game.PlayUntil(() => !TileAt(1).HasOwner, atMost: 3);
        Snapshot(AlisTurn + ",'tile1*False':'-2:0:0:0:61:0:0','tile5*False':'-2:0:0:0:91:0:0'");
        Assert.Equal([(true, 61), (true, 91)], new[] { TileAt(1), TileAt(5) }.Select(tile => (tile.IsBankOwnedForSale, tile.GetOfferPrice())));
        AssertBackAtAlisTurn();
    }

    [Fact]
    public void APawnThatHadLandedElsewhereBeforeTheCutWalksOutOfJailAfterIt()
    {
        Begin();
        GiveTurn(Me);
        PlayForMe(from: 0, to: 2, rollSeq: 1);
        LoseLineAndRetry();
        Snapshot("'userId':'ME','rollSeq':'2','turnPhase':'jailBreak','inJail':'1','jailTurn':'2','player_ME':'700*6*1*0*0*0*0'");
        AnswerWithOffers();
        Tell(OpCodes.BreakWithMoney, "{'userId':'ME','amount':'50'}");
        PlayForMe(from: 6, to: 9, rollSeq: 3);
    }

    [Theory]
    [InlineData("join", 25)]
    [InlineData("table", 20)]
    [InlineData("snapshot", 45)]
    [InlineData("second cut", 0)]
    public void AReturnThatGetsStuckEndsInARetryThatWorks(string stuckAt, int seconds)
    {
        Begin();
        if (stuckAt == "join")
            Game.Line.LoseAnswerTo("match_join");
        var own = Seat(Me);
        if (stuckAt == "table")
            Match.thisPlayer = null;
        LoseLineAndRetry();
        if (stuckAt == "second cut")
            Game.Line.Cut();
        var start = World.Seconds;
        // The error may go soon, as the game tries again by itself.
        while (!ShowsError && World.Seconds - start < seconds + 2)
        {
            Tell(OpCodes.HeartBeat, "{}");
            Game.Play(0.25);
        }

        Assert.InRange(World.Seconds - start, seconds - 4, seconds + 1);
        Match.thisPlayer = own;
        Game.Play(0.6);
        Retry();
        Snapshot(AlisTurn);
        AssertBackAtAlisTurn();
        // No limit of the first attempt is left to strike.
        for (var beat = 0; beat < 6; beat++)
        {
            Game.Play(8);
            Tell(OpCodes.HeartBeat, "{}");
        }

        Assert.False(ShowsError);
    }

    [Fact]
    public void TheGameOverGetsThroughInTheMiddleOfIt()
    {
        Begin();
        LoseLineAndRetry();
        Tell(OpCodes.GameOver, "{'success':true,'results':[{'user_id':'ali','rank':1},{'user_id':'ME','rank':2},{'user_id':'bita','rank':3},{'user_id':'bot_1','rank':4}]}");
        Game.Play(60);
        Assert.True(Game.Find<GameOverPanel>() is { IsOpen: true });
        Assert.False(LoadingPopup.Instance!.IsVisible);
        Assert.False(ShowsError);
    }

    /// <summary>Connects anew at home, where the server tells of a match.</summary>
    void HearOfMatch(string state, bool withPlayers)
    {
        string[] ids = [Ali, Bita, MyId, Robot];
        var players = withPlayers ? new { players = ids.Select(id => new { user_id = id, display_name = id, metadata = new { level = 3 } }) } : null;
        World.Server.Content.Edit("game-info", info => info["recentMatch"] =
            ServerJson.Tree(new { matchId = MatchId, matchState = state, playerIds = ids, turnOrderUserIds = ids, playersData = players, serverTurnOrchestration = true }));
        LoseLineAndRetry();
    }

    [Fact]
    public void ASnapshotThatComesBeforeTheTableIsKept()
    {
        Game.Line.Delay = 0.1;
        HearOfMatch("active", withPlayers: true);
        Game.PlayUntil(() => Driver.HasMatch, atMost: 10);
        Assert.False(Driver.InGame);
        Snapshot(AlisTurn);
        Game.Line.Delay = 0;
        Game.Play(3);
        AssertBackAtAlisTurn();
    }

    [Theory]
    [InlineData("paused", null, "nothing")]
    [InlineData("active", "Match not found", "ended")]
    [InlineData("active", "Try later", "retry")]
    [InlineData("active", null, "retry")]
    public void ARecordThatLeadsNowhereLeavesThePlayerAtHome(string state, string? refusal, string shown)
    {
        if (refusal is not null)
            World.Script("match_join", _ => throw ApiError.OnSocket(4, refusal));
        HearOfMatch(state, withPlayers: false);
        Game.Play(9);
        // It may just be trying again.
        Game.PlayUntil(() => Shown() == shown, atMost: 9);

        Assert.False(Driver.HasMatch);
        Assert.False(Driver.IsSceneRejoinFlow);
        Assert.False(LoadingPopup.Instance!.IsShowingInGameReconnectLoading && shown != "retry");

        static string Shown() => ConnectionService.IsConnectionErrorPopupVisible ? "retry" : ShowsError ? "ended" : "nothing";
    }
}
