/*
 * Checks how the own seat goes on after a reconnect, when what this client showed in advance may
 * differ from what the server knows. A test first brings the seat into the middle of an action,
 * then ComeBack lays the server's table with Lay and resumes the turn from the phase. Lay alone
 * serves where no turn is resumed.
 */
namespace Brelta.Client.Tests.Game;

/// <summary>The line was lost in the middle of something, and the server's snapshot has come.</summary>
public sealed class SeatAfterSnapshotTests : ScriptedSeat
{
    /// <summary>
    /// Turns the short notation into a parsed message: single quotes become double ones, and a key
    /// such as player_ME ends in the own id instead.
    /// </summary>
    Dictionary<string, string> State(string keys) => FlatMessage.Parse($"{{{keys}}}".Replace('\'', '"').Replace("_ME", $"_{MyId}"));

    void Lay(string keys)
    {
        GameUICache.CloseGameplayPanels();
        Driver.ApplyMatchStateCore(State(keys), MatchStateMerge.ReconnectSnapshot | MatchStateMerge.FullBoardResync | MatchStateMerge.ApplyPawnPosition);
    }

    void ComeBack(string table, string phase)
    {
        // The table goes first, because the resumed turn builds on the money, owners and pawns it
        // sets.
        Lay(table);
        Own.BeginTurnFromServerResume(AutoModeExitResume.TryParseFromState(State(phase)));
        Game.Play(1);
    }

    [Fact]
    public void AWalkOfWhichTheServerNeverHeardIsBrokenOffAndOfferedAgain()
    {
        TakeTurn();
        RollOwn(0, 5);
        Press(Own.pawn);
        // Long enough for the walk to begin, too short for five tiles to be finished.
        Game.Play(0.4);

        // The entry puts the pawn on tile 0, while the phase still holds the roll of 5, so the
        // same walk is offered again without a new roll.
        ComeBack(Entry(Me, StartMoney), $"'turnPhase':'pawnMove','amount':'5','rollSeq':'1',{Landing(0, 5)}");

        Assert.Equal(0, Where(Own));
        Assert.False(Own.isMoving);
        Assert.Equal(TileAt(5), Match.boardManager!.recentDestinationTile);
        // The drawn pawn has to return too, not just its tile in the data.
        Assert.True(System.Numerics.Vector2.Distance(TileAt(0).container.ScreenRect.Center, Own.pawn.ScreenRect.Center) < 60);
        WalkOwn();
        Assert.Equal(5, Where(Own));
        Assert.True(Panel<TileLandUnBoughtPanel>().IsOpen);
    }

    [Fact]
    public void ARentThatNeverArrivedIsAskedAgainAndPaidOnce()
    {
        LandOn(Street, "'rentAmount':'30'", Owned(Street, Ali));
        Press(Panel<TileLandBoughtPanel>().payButton);

        ComeBack($"{Entry(Me, StartMoney, Street)},{Entry(Ali, StartMoney)},{Owned(Street, Ali)}",
            $"'turnPhase':'landing','pawnMoveCommitted':'1','pendingLandingAction':'rent','rentAmount':'30',{Landing(0, Street)}");
        Press(Panel<TileLandBoughtPanel>().payButton);

        // Both presses send a request, but the snapshot set the money back to 700 in between, so
        // 30 is missing once and not twice.
        Assert.Equal(2, SentAs(OpCodes.RentTile).Count());
        Assert.Equal(670, Own.config.money);
        Assert.Equal(730, Seat(Ali).config.money);
    }

    [Theory]
    [InlineData("")]
    [InlineData("'turnPhase':'somethingNew'")]
    public void WithoutAKnownPhaseTheTurnBeginsAtTheDie(string phase)
    {
        TakeTurn();
        RollOwn(0, 5);

        ComeBack(Entry(Me, StartMoney), phase);

        Assert.True(Own.dice.IsClickable);
        Assert.Null(Match.boardManager!.recentDestinationTile);
    }

    [Fact]
    public void WhoWentBrokeMeanwhileIsToldSo()
    {
        Lay("'player_ME':'0*5*0*0*0*1*1'");

        // The pawn leaves the board at once; the panel is looked for only after ten seconds, and a
        // single request may have gone out by then.
        Assert.Null(Own.pawn.finalTile);
        Game.Play(10);
        Assert.True(Own.isBroke);
        Assert.False(Own.autoPlayBanner!.IsVisible);
        Assert.True(Panel<YouAreBorkePanel>().IsOpen);
        Assert.Single(SentAs(OpCodes.MatchBrokeRequest));
    }
}
