/*
 * Checks what happens when a seat runs out of time, is played by the server in auto mode, and is
 * then taken back by its player. TakeBack or a scripted AutoModeExitResult carries the turn's
 * phase, and the client must rebuild from it the die, the waiting walk or the open decision. The
 * tests then press on as the player would and read position, money and sent messages. Answers that
 * come twice, late or in the middle of a walk must not repeat a step or undo a newer one.
 */
namespace Brelta.Client.Tests.Game;

public sealed class TakingTheSeatBackTests : ScriptedSeat
{
    /// <summary>
    /// Stands for a walk that is already booked with its landing still open. It is a const because
    /// InlineData accepts only constants.
    /// </summary>
    const string Committed = "'turnPhase':'landing','pawnMoveCommitted':'1'";

    /// <summary>
    /// Plays 31 seconds in steps of one with a heartbeat before each, since a single long step
    /// would leave the line without a message for the whole time.
    /// </summary>
    void PlayUntilTimeIsOver()
    {
        // The line must not fall silent meanwhile.
        for (var second = 0; second < 31; second++)
        {
            Say(OpCodes.HeartBeat, "");
            Game.Play(1);
        }
    }

    [Fact]
    public void WhenTheTimeIsOverTheServerPlaysTheRestWithoutPanels()
    {
        TakeTurn();
        PlayUntilTimeIsOver();
        Assert.False(Own.dice.IsClickable);
        // From here the server rolls and walks for the seat. The client shows both, but must not
        // send a roll, move or landing of its own.
        Say(OpCodes.TossDice, Roll(Me, 0, 2, more: "'fromTurnTimeout':'1','isTurnCompleteAction':'1'"));
        SayWalk(Me, 2, Street);
        Game.Play(3);

        Assert.Equal(Street, Where(Own));
        Assert.False(Match.boardManager!.HasInteractiveLandingPanelsOpen);
        Assert.DoesNotContain(Sent, message => message.OpCode is OpCodes.TossDice or OpCodes.Move or OpCodes.LandOnMoveTarget);
    }

    /// <summary>
    /// Running out of time sends neither a purchase, a pass nor a tax payment, and only the card is
    /// accepted. Its 70 is not booked by the client either, so the money stays as it was.
    /// </summary>
    [Theory]
    [InlineData(Street, 0)]
    [InlineData(Tax, 0)]
    [InlineData(Chance, 1)]
    public void TheEndOfTheTimeClosesAPanelAndTakesOnlyACard(int tile, int sent)
    {
        LandOn(tile, tile == Chance ? Card(10, "GetMoney", 70) : "");
        PlayUntilTimeIsOver();

        Assert.False(Match.boardManager!.HasInteractiveLandingPanelsOpen);
        Assert.Equal(sent, Sent.Count(message => message.OpCode is OpCodes.BuyTile or OpCodes.PassBuyTile or OpCodes.PayTax or OpCodes.RecieveForChance));
        Assert.Equal(StartMoney, Own.config.money);
    }

    [Fact]
    public void AnyPressAsksForTheSeatButOnlyEveryFourSeconds()
    {
        Say(OpCodes.AutoModeEnterResult, "'success':true,'serverInitiated':true,'userId':'ME'");
        Game.Play(1);
        Assert.True(Own.autoPlayBanner!.IsVisible);

        // Each press is followed by 0.1 seconds. The second comes 3.1 seconds after the first
        // request and sends nothing, while the third comes 8.2 seconds after it and brings the
        // count to two.
        foreach (var (wait, requests) in new[] { (0, 1), (3.0, 1), (5, 2) })
        {
            Game.Play(wait);
            Game.Press(Own.autoPlayBanner.ScreenRect.Center);
            Game.Play(0.1);
            Assert.Equal(requests, SentAs(OpCodes.AutoModeExitRequest).Count());
        }

        Game.Play(5);
        // A key counts like a press on the banner, and the 5 seconds played before it are past the
        // pause.
        Game.Press(Key.Space);
        Assert.Equal(3, SentAs(OpCodes.AutoModeExitRequest).Count());
    }

    [Fact]
    public void InAutoModeBuildingSaysWhyNot()
    {
        GiveTurn(Ali, $"{Entry(Me, StartMoney, auto: true)},{Owned(1, Me)},{Owned(2, Me)}");
        Own.BuildHouseOnSet(TileColor.Brown);
        Game.Play(0.1);
        Assert.True(Shows("game.can_t_build_auto_mode"));
        Assert.Empty(SentAs(OpCodes.BuildHouse));
    }

    /// <summary>
    /// A state that names no phase must be treated like the dice phase, or the player would be left
    /// with nothing to press.
    /// </summary>
    [Theory]
    [InlineData("'turnPhase':'dice'")]
    [InlineData("'requestId':'without a phase'")]
    public void TheDieIsOfferedAgain(string phase)
    {
        TakeBack(phase);
        RollOwn(0, 2);
        WalkOwn();
        Assert.True(Panel<TileLandUnBoughtPanel>().IsOpen);
    }

    [Fact]
    public void ThePawnWaitsWithMarkerAndRerollAndFindsItsCard()
    {
        // The roll is known but not walked, so the marker and the reroll have to come back with
        // it. The restored rollSeq of 4 must go out with the move.
        TakeBack($"'turnPhase':'pawnMove','amount':'3','rollSeq':'4',{Landing(0, Chance)},{Card(10, "GetMoney", 70)}");
        Assert.Equal(TileAt(Chance), Match.boardManager!.recentDestinationTile);
        Assert.True(Own.thisPlayerUI!.IsRerollOffered);

        WalkOwn();

        Assert.Equal("4", SentAs(OpCodes.Move).Single()["rollSeq"]);
        Assert.True(Panel<ChanceCardPanel>().IsOpen);
    }

    [Fact]
    public void AWalkOfTheServerIsRepeatedWithoutALanding()
    {
        // The server has made this move itself: the client only shows the pawn going to Street and
        // sends no move, opens no panel and offers no die.
        TakeBack($"'turnPhase':'pawnAnimating','amount':'2',{Landing(0, Street)}");
        Assert.Equal(Street, Where(Own));
        Assert.False(Match.boardManager!.HasInteractiveLandingPanelsOpen);
        Assert.False(Own.dice.IsClickable);
        Assert.Empty(SentAs(OpCodes.Move));
    }

    /// <summary>
    /// The last two rows are the same card, once with type and value and once with its id alone, so
    /// the id must be enough to ask for the payment.
    /// </summary>
    [Theory]
    [InlineData(Street, "'pendingLandingAction':'buy'", OpCodes.BuyTile)]
    [InlineData(1, "'pendingLandingAction':'rent'", OpCodes.RentTile)]
    [InlineData(Chance, "'chanceAwaitingAccept':'1','chanceCardId':'23','chanceType':'GiveMoney','chanceValue':'100'", OpCodes.PayForChance)]
    [InlineData(Chance, "'chanceAwaitingAccept':'1','chanceCardId':'23'", OpCodes.PayForChance)]
    public void TheOpenDecisionIsAskedAgain(int tile, string open, long request)
    {
        TakeBack($"{Committed},{Landing(0, tile)},{open}", table: Owned(1, Ali));
        Press(request switch
        {
            OpCodes.BuyTile => Panel<TileLandUnBoughtPanel>().payButton,
            OpCodes.RentTile => Panel<TileLandBoughtPanel>().payButton,
            _ => Panel<ChanceCardPanel>().okButton,
        });

        Assert.Equal(tile, Where(Own));
        Assert.Single(SentAs(request));
        // Each of these decisions costs money, so a lower balance shows that the press was carried
        // out and not merely sent.
        Assert.True(Own.config.money < StartMoney);
    }

    /// <summary>
    /// The die does not roll straight away in jail: pressing it opens the choice, on the first turn
    /// as on the second, and the turn's number comes from the server.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void InEveryJailTurnTheDieOpensTheChoice(int jailTurn)
    {
        TakeBack($"'turnPhase':'jailBreak','inJail':'1','jailTurn':'{jailTurn}'", Jail, inJail: true);
        Press(Own.dice);
        Game.Play(1);
        Assert.True(Panel<BreakJail>().IsOpen);
        Assert.Equal(jailTurn, Own.authoritativeJailTurn);
    }

    [Fact]
    public void TheFirstAnswerReopensTheDecisionAlsoWhenAStateHasEndedTheAutoModeBefore()
    {
        // The same answer is sent twice. The first must reopen the purchase although the state
        // before it has already ended auto mode, and the second must not, because the tile has
        // been bought by then.
        var answer = $"'success':true,'userId':'ME',{Committed},{Landing(0, Street)},'pendingLandingAction':'buy'";
        GiveTurn(Me, Entry(Me, StartMoney, auto: true));
        Game.Play(2.5);
        Say(OpCodes.MatchStateSync, $"'partial':'1','snapshot':{{{Entry(Me, StartMoney)}}}");
        Say(OpCodes.AutoModeExitResult, answer);
        Game.Play(3);
        Press(Panel<TileLandUnBoughtPanel>().payButton);
        Game.Play(1);

        Say(OpCodes.AutoModeExitResult, answer);
        Game.Play(3);
        Assert.Equal(Own, TileAt(Street).owner);
        Assert.False(Panel<TileLandUnBoughtPanel>().IsOpen);
        Assert.Single(SentAs(OpCodes.BuyTile));
    }

    [Fact]
    public void ALandingIsTakenBackWhileThePawnStillWalksThere()
    {
        GiveTurn(Me, Entry(Me, StartMoney, auto: true));
        Say(OpCodes.TossDice, Roll(Me, 0, 5, more: "'isTurnCompleteAction':'1'"));
        SayWalk(Me, 5, 5);
        // No time is played between the walk and this answer, so the landing is taken back before
        // the pawn arrives. The panel must wait for the pawn, and the landing be reported once.
        Say(OpCodes.AutoModeExitResult, $"'success':true,'wasInAutoMode':true,'userId':'ME',{Committed},{Landing(0, 5)},'pendingLandingAction':'buy'");
        Game.Play(4);

        Assert.Equal(5, Where(Own));
        Assert.True(Panel<TileLandUnBoughtPanel>().IsOpen);
        Assert.Single(SentAs(OpCodes.LandOnMoveTarget));
    }

    [Theory]
    [InlineData("'turnPhase':'pawnAnimating','pawnMoveCommitted':'1'", false)]
    [InlineData("'turnPhase':'pawnAnimating','amount':'2','pawnWalkInProgress':'1'", false)]
    [InlineData("'turnPhase':'pawnAnimating','amount':'2','pawnWalkInProgress':'1'", true)]
    [InlineData(Committed, false)]
    [InlineData(Committed, true)]
    public void AnAnswerFromBeforeTheArrestDoesNotTakeThePawnOutOfJail(string phase, bool isThere)
    {
        GiveTurn(Me, Entry(Me, StartMoney, GoToJail - 2, auto: true));
        Say(OpCodes.TossDice, Roll(Me, GoToJail - 2, 2, more: "'isTurnCompleteAction':'1'"));
        SayWalk(Me, 2, GoToJail);
        // Chooses the moment of the answer: with isThere the pawn already sits in jail, without it
        // the pawn is still moving there.
        Game.PlayUntil(() => isThere ? Own.isInJail : Own.isGoinToJail && Own.isMoving, atMost: 10);
        // The answer still names the tile GoToJail as the goal. Following it would pull the pawn
        // back out, so the arrest has to win in either case.
        Say(OpCodes.AutoModeExitResult, $"'success':true,'wasInAutoMode':true,'userId':'ME',{phase},{Landing(GoToJail - 2, GoToJail)}");
        Game.Play(6);

        Assert.Equal(Jail, Where(Own));
        Assert.True(Own.isInJail);
        Assert.False(Own.dice.IsClickable);
    }

    [Fact]
    public void AStateThatComesBeforeTheTapKeepsTheWalk()
    {
        TakeTurn();
        RollOwn(0, 2);
        // The state brings new money but no word of the roll. The 650 must be taken over while the
        // walk of two that waits for the tap stays ready.
        Say(OpCodes.MatchStateSync, $"'snapshot':{{{Entry(Me, 650)}}}");

        WalkOwn();

        Assert.Equal(Street, Where(Own));
        Assert.Equal(650, Own.config.money);
    }
}
