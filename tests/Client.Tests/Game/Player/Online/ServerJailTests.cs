/*
 * Plays jail against the scripted server, whose messages decide when a seat enters, stays or
 * leaves. One group of tests covers the arrest, where entries from before or after it can cross
 * the pawn's walk. The other goes through OpenChoice, which begins a turn in jail and opens the
 * panel with the ways out; the tests then choose one, let the server answer and check that
 * repeated or late news changes nothing more.
 */
namespace Brelta.Client.Tests.Game;

public sealed class ServerJailTests : ScriptedSeat
{
    /// <summary>
    /// Ends in front of the value, so that a test appends the face in quotes.
    /// </summary>
    const string JailRoll = "'userId':'ME','rollSeq':'1','jailBreakAttempt':'1','amount':";

    /// <summary>
    /// In jail a press on the die opens the choice instead of rolling. The jail turn given here
    /// decides which ways out are offered, and the money whether the fine can be paid.
    /// </summary>
    BreakJail OpenChoice(int jailTurn, int money = StartMoney)
    {
        Say(OpCodes.StartTurn, $"'userId':'ME','jailTurn':'{jailTurn}',{Entry(Me, money, Jail, inJail: true)}");
        Game.Play(0.5);
        Press(Own.dice);
        Game.Play(1);
        Assert.True(Panel<BreakJail>().IsOpen);
        return Panel<BreakJail>();
    }

    [Fact]
    public void TheWayToJailIsReportedAndEarnsNothing()
    {
        // As a first roll that was replaced would have left it.
        LandOn(GoToJail, "'passGo':'1'");
        Game.Play(2);

        Assert.Equal(Jail, Where(Own));
        Assert.True(Own.isInJail);
        Assert.Equal(StartMoney, Own.config.money);
        // Each report is written as viaJail and ackOnly. The first is the landing on tile 18; jail
        // on tile 6 is twelve tiles away, which gives eleven reports that only acknowledge and a
        // last one that doesn't.
        var reports = SentAs(OpCodes.LandOnMoveTarget).Select(report => $"{report["viaJail"]}{report["ackOnly"]}").ToList();
        Assert.Equal(["00", .. Enumerable.Repeat("11", 11), "10"], reports);
    }

    [Fact]
    public void AnEntryThatKnowsOfTheArrestDoesNotKeepThePawnFromItsWay()
    {
        TakeTurn(GoToJail - 2);
        RollOwn(GoToJail - 2, 2);
        Press(Own.pawn);
        // Stops at the moment when the pawn stands on the tile but has not set out for jail. The
        // entry that follows already names jail, and the walk there must still take place.
        Game.PlayUntil(() => Where(Own) == GoToJail && !Own.isMoving, atMost: 2);
        Answer(OpCodes.PayLoan, Entry(Me, StartMoney, Jail, inJail: true));
        Game.Play(6);

        Assert.Equal(Jail, Where(Own));
        Assert.True(Own.isInJail);
    }

    [Fact]
    public void WhoseTurnIsOverBeforeTheArrestIsSeenSitsInJailAllTheSame()
    {
        GiveTurn(Ali, Entry(Ali, StartMoney, GoToJail - 2));
        Say(OpCodes.TossDice, Roll(Ali, GoToJail - 2, 2));
        SayWalk(Ali, 2, GoToJail);
        // The turn passes on while Ali's walk is still to be shown, so the arrest has to be
        // completed outside his turn.
        GiveTurn(Bita, Entry(Ali, StartMoney, Jail, inJail: true));
        Game.Play(6);

        Assert.Equal(Jail, Where(Seat(Ali)));
        Assert.True(Seat(Ali).isInJail);
    }

    [Fact]
    public void AnEntryFromBeforeTheArrestDoesNotOpenTheDoor()
    {
        GiveTurn(Ali, Entry(Ali, StartMoney, GoToJail - 2));
        Say(OpCodes.TossDice, Roll(Ali, GoToJail - 2, 2));
        SayWalk(Ali, 2, GoToJail);
        Game.PlayUntil(() => Seat(Ali).isInJail, atMost: 10);
        // This entry carries the new money but still the old tile and no jail. The 650 counts, the
        // rest is outdated and must not undo the arrest.
        Say(OpCodes.BuildHouse, $"'id':'1','userId':'ali',{Entry(Ali, 650, GoToJail)},{Owned(1, Ali, houses: 1)}");

        Assert.Equal(Jail, Where(Seat(Ali)));
        Assert.True(Seat(Ali).isInJail);
        Assert.Equal(650, Seat(Ali).config.money);
        // An entry that puts him on the jail tile without the jail mark does free him.
        GiveTurn(Bita, Entry(Ali, 650, Jail));
        Assert.False(Seat(Ali).isInJail);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(6)]
    public void OnlyASixFreesAndItsEchoIsNoSecondRoll(int face)
    {
        OpenChoice(jailTurn: 1).Close();
        // The fine is refused on the first jail turn: a message appears, and no request may reach
        // the server.
        Own.BreakWithMoney();
        Assert.True(Shows("game.first_turn_only_escape_card"));
        Own.BreakWithChance();
        Say(OpCodes.TossDice, $"{JailRoll}'{face}'");
        Game.Play(DieSeconds);
        // The same roll comes back twice after the die has come to rest, once as an answer and
        // once as news. Both carry rollSeq 1 and must not start the die again.
        Answer(OpCodes.TossDice, $"{JailRoll}'{face}'");
        Say(OpCodes.TossDice, $"{JailRoll}'{face}'");

        Assert.Equal(face != 6, Own.isInJail);
        Assert.Equal(face == 6, Own.dice.IsClickable);
        Assert.False(Own.dice.IsRolling);
        Assert.Equal(Jail, Where(Own));
        Assert.Empty(SentAs(OpCodes.BreakWithMoney));
        if (face != 6)
            return;
        Game.Play(0.5);
        // The six only opened the door. The roll that moves the pawn is a new one with rollSeq 2,
        // and its single step leads from tile 6 to 7.
        RollOwn(Jail, 1, seq: 2);
        Assert.True(Own.thisPlayerUI!.IsRerollOffered);
        WalkOwn();
        Assert.Equal(Jail + 1, Where(Own));
    }

    [Theory]
    [InlineData(70, 50, false)]
    [InlineData(30, 30, true)]
    [InlineData(700, 30, false)]
    [InlineData(70, 50, false, true)]
    [InlineData(30, 30, true, true)]
    [InlineData(60, 30, false, true)]
    [InlineData(700, 50, false, true, false)]
    public void TheFineIsTakenOnceWithTheServersWord(int money, int paid, bool breaks, bool isFigureFirst = false, bool saysAmount = true)
    {
        // If the news names no amount, the shipped fine applies.
        if (!saysAmount)
            paid = MatchSettings.Shipped.JailFine;
        OpenChoice(jailTurn: 2, money).Close();
        // On the second jail turn it is the die that is refused, while the fine may be paid.
        Own.BreakWithChance();
        Assert.True(Shows("game.this_turn_only_escape_card"));
        Own.BreakWithMoney();
        Game.Play(0.1);
        Assert.Single(SentAs(OpCodes.BreakWithMoney));
        // The request alone takes nothing; the money waits for the server.
        Assert.Equal(money, Own.config.money);

        // Here the entry has the reduced money before the news of the fine comes. With 70 and a
        // fine of 50 it says 20, and the news, told twice, must leave it at 20.
        if (isFigureFirst)
            Answer(OpCodes.BreakWithMoney, Entry(Me, money - paid, Jail, inJail: true));
        for (var times = 0; times < 2; times++)
            Say(OpCodes.BreakWithMoney, saysAmount ? $"'userId':'ME','amount':'{paid}'" : "'userId':'ME'");

        Assert.Equal(money - paid, Own.config.money);
        // A fine that takes the whole 30 breaks the player, although 30 was paid; one of 30 out of
        // 60 doesn't.
        Assert.Equal(breaks, Own.isBroke);
        Assert.Equal(!breaks, Own.dice.IsClickable);
    }

    [Theory]
    [InlineData(1, StartMoney, true, false, false)]
    [InlineData(2, StartMoney, false, true, false)]
    [InlineData(2, 49, false, false, true)]
    public void WhoHoldsACardMayAlsoPayFromTheSecondTurnOn(int jailTurn, int money, bool luck, bool fine, bool isCardForSpace)
    {
        Game.Get<AllData>().thisPlayer!.prisonEscapeCardCount = 1;
        var choice = OpenChoice(jailTurn, money);
        Assert.Equal((luck, true, fine), (choice.tryChanceScapeWay.IsActive, choice.useCardScapeWay.IsActive, choice.useMoneyScapeWay.IsActive));
        // With 49 on the second turn neither die nor fine is left, so the key goes to the card's
        // button.
        Assert.Equal(isCardForSpace, choice.KeyTarget == choice.useCardScapeWay.okButton);

        // A partner spends the money, or a deal brings some.
        money = fine ? 49 : StartMoney;
        Say(OpCodes.BuildHouse, $"'id':'1','userId':'ali',{Entry(Me, money, Jail, inJail: true)}");
        Game.Play(0.1);
        Assert.Equal(money, Own.config.money);
        // The open panel follows the money: falling to 49 removes the fine, rising to 700 brings
        // it, but on the first jail turn it stays away however much there is.
        Assert.Equal(jailTurn > 1 && !fine, choice.useMoneyScapeWay.IsActive);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ACardOpensTheDoorOnlyWhenTheServerHasTakenIt(bool isTaken)
    {
        Game.Get<AllData>().thisPlayer!.prisonEscapeCardCount = 1;
        OpenChoice(jailTurn: 1).Close();
        Own.BreakWithJailCard();
        // Acceptance of the spending does not open the door yet, and a refusal only shows a
        // message. In both cases it is the news below that frees the seat.
        AnswerSpending($"'success':'{isTaken}'");
        Game.Play(0.3);
        Assert.True(Own.isInJail);
        Assert.Equal(!isTaken, Shows("game.escape_card_wasn_t_registered"));

        Say(OpCodes.BreakWithCard, "'userId':'ME'");

        Assert.False(Own.isInJail);
        Assert.True(Own.dice.IsClickable);
    }

    [Fact]
    public void AnotherSeatLeavesJailAndWalksOn()
    {
        Say(OpCodes.StartTurn, $"'userId':'ali','jailTurn':'1',{Entry(Ali, StartMoney, Jail, inJail: true)}");
        Say(OpCodes.BreakWithCard, "'userId':'ali'");
        // The roll comes directly behind the card's news, with no time played between them, and
        // must already count as that of a free seat.
        Say(OpCodes.TossDice, Roll(Ali, Jail, 3));
        Assert.True(Seat(Ali).dice.IsRolling);
        SayWalk(Ali, 3, Jail + 3);
        Game.Play(3);

        Assert.Equal(Jail + 3, Where(Seat(Ali)));
        Assert.False(Seat(Ali).isInJail);
    }

    [Fact]
    public void TheServersChoiceClosesTheOneThatWasLeftOpen()
    {
        var choice = OpenChoice(jailTurn: 1);
        // The server has rolled in the player's place after the time ran out. A 2 keeps the seat
        // in jail, and the choice must close, because the turn is over.
        Say(OpCodes.TossDice, $"{JailRoll}'2','fromTurnTimeout':'1','isTurnCompleteAction':'1'");
        Game.Play(DieSeconds);
        Assert.False(choice.IsOpen);
        Assert.True(Own.isInJail);
        Assert.False(Own.dice.IsClickable);
    }
}
