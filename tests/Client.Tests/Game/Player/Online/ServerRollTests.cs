namespace Brelta.Client.Tests.Game;

public sealed class ServerRollTests : ScriptedSeat
{
    string Sign => Game.Find<TurnSign>()!.GetText();

    [Theory]
    [InlineData("news")]
    [InlineData("answer news")]
    [InlineData("news answer")]
    [InlineData("ahead answer news")]
    [InlineData("ahead news answer")]
    public void ARollPlaysAndWalksOnceHoweverOftenItIsTold(string order)
    {
        var roll = Roll(Me, 0, 2);
        TakeTurn(more: order.Contains("ahead") ? roll.Replace("'userId':'ME',", "") : "");
        Press(Own.dice);
        Game.PlayFrame();
        Assert.NotEqual(0, Own.dice.Find<DiceFace>()!.Turn);
        foreach (var (index, message) in order.Split(' ').Index())
        {
            if (message == "answer")
                Answer(OpCodes.TossDice, roll);
            else if (message == "news")
                Say(OpCodes.TossDice, roll);
            Assert.Equal(index == 0, Own.dice.IsRolling);
            Game.Play(index == 0 ? DieSeconds : 0);
        }

        Assert.Equal(TileAt(Street), Match.boardManager!.recentDestinationTile);
        Press(Own.pawn);
        Assert.True(Own.isMoving);
        Game.Play(1);
        SayWalk(Me, 2, Street);
        Answer(OpCodes.TossDice, roll);
        Game.Play(2);

        Assert.Equal(Street, Where(Own));
        Assert.Equal([OpCodes.TossDice, OpCodes.Move, OpCodes.LandOnMoveTarget], Sent.Select(message => message.OpCode).Where(op => op is 2 or 23 or 43));
        Assert.True(Panel<TileLandUnBoughtPanel>().IsOpen);
    }

    [Fact]
    public void ADieThatIsToldNoFaceComesToRestWithTheOneItHad()
    {
        TakeTurn();
        var face = Own.dice.Find<DiceFace>()!;
        var before = Own.dice.Find<DiceFace>()!.Shown;
        Press(Own.dice);
        Game.Play(5);
        Assert.Equal((before, 0, 1), (face.Shown, face.Turn % 360, face.Scale.X), (expected, shown) =>
            expected.Item1 == shown.Item1 && Math.Abs(shown.Item2) < 0.1f && Math.Abs(shown.Item3 - 1) < 0.01f);
    }

    [Fact]
    public void ThePlanCountsForMoreThanTheDieAndThePawnsPlace()
    {
        TakeTurn();
        Press(Own.dice);
        Say(OpCodes.TossDice, $"'userId':'ME','amount':'6','rollSeq':'1',{Landing(from: 4, to: 7)}");

        // Nobody taps: the window ends by itself.
        Game.Play(DieSeconds + 3 + 1);

        Assert.Equal(7, Where(Own));
        Assert.Equal("3", SentAs(OpCodes.Move).Single()["amount"]);
    }

    [Fact]
    public void TheWalksOfAnotherSeatWaitForItsDieAndForEachOther()
    {
        GiveTurn(Ali);
        Say(OpCodes.TossDice, Roll(Ali, 0, 3, more: Card(1, "Move", 2)));
        SayWalk(Ali, 3, Chance);
        SayWalk(Ali, 3, Chance);
        Say(OpCodes.MoveForChance, "'userId':'ali','amount':'2'");
        Assert.False(Seat(Ali).isMoving);

        Game.Play(4);

        Assert.Equal(Chance + 2, Where(Seat(Ali)));
        Assert.Equal(1, LinesOf(logType.MoveByChance));
        Assert.False(Match.boardManager!.HasInteractiveLandingPanelsOpen);
        Assert.DoesNotContain(Sent, message => Player.IsTurnGatedGameplayOpcode(message.OpCode) && message.OpCode < 1000);
    }

    [Fact]
    public void WhoPaysForAnotherRollIsNamed()
    {
        GiveTurn(Ali);
        Say(OpCodes.TossDice, Roll(Ali, 0, 3));
        Game.Play(DieSeconds);
        Assert.Equal(LocalizationManager.GetFormatted("game.turn_of", RichText.Name(Ali)), Sign);
        Say(OpCodes.TossDice, Roll(Ali, 0, 5, seq: 2, more: "'isReroll':'1'"));
        Assert.Equal(LocalizationManager.GetFormatted("game.paid_to_roll_again", RichText.Name(Ali)), Sign);
    }

    [Fact]
    public void AWalkThatEndsElsewhereLandsWhereTheServerSays()
    {
        GiveTurn(Ali);
        SayWalk(Ali, 2, to: 5);
        Game.Play(1);
        Assert.Equal(5, Where(Seat(Ali)));
    }

    [Fact]
    public void WhatHappensBetweenRollAndWalkKeepsTheWalk()
    {
        TakeTurn(more: Owned(7, Me));
        RollOwn(0, 2);
        Own.PutCityInLoan(7);
        Say(OpCodes.PutTileInLoan, $"'id':'7','userId':'ME',{Entry(Me, 775)}");
        Say(OpCodes.PayTax, $"'id':'{Tax}','userId':'ali','amount':'100',{Entry(Ali, 600)}");

        Assert.Equal(775, Own.config.money);
        Assert.True(TileAt(7).IsInLoan);
        Assert.Equal(TileAt(Street), Match.boardManager!.recentDestinationTile);
        WalkOwn();
        Assert.Equal(Street, Where(Own));
    }

    [Fact]
    public void APaidRerollReplacesTheRollAndItsCard()
    {
        SetGems(10);
        TakeTurn();
        RollOwn(0, 3, more: Card(23, "GiveMoney", 100));
        Own.thisPlayerUI!.ClickReroll();
        var second = Roll(Me, 0, 2, seq: 2, more: "'isReroll':'1'");
        AnswerSpending($"'success':true,'updated_metadata':{{'gem':8}},{second}");
        Say(OpCodes.TossDice, second);
        // The first roll's echoes come last.
        Answer(OpCodes.TossDice, Roll(Me, 0, 3));
        Say(OpCodes.TossDice, Roll(Me, 0, 3));
        Game.Play(DieSeconds);

        Assert.Equal(8, Own.config.playerInfo.gem);
        Assert.Equal(4, Own.rerollPrice);
        Assert.True(Own.thisPlayerUI.IsRerollOffered);
        Assert.Equal(LocalizationManager.Get("game.your_turn"), Sign);
        Assert.False(Own.TryGetAuthoritativeChancePreview(out _));
        WalkOwn();
        Assert.Equal(Street, Where(Own));
    }

    [Fact]
    public void ATicketPaysBeforeGemsAndLeavesThePrice()
    {
        SetGems(10);
        Own.config.playerInfo.ticketInventory.reroll = 1;
        TakeTurn();
        RollOwn(0, 3);
        Own.thisPlayerUI!.ClickReroll();
        AnswerSpending($"'success':true,'updated_metadata':{{'gem':10}},{Roll(Me, 0, 2, seq: 2, more: "'isReroll':'1'")}");

        Assert.Equal("in_match_reroll_ticket", SentAs(OpCodes.SpendOperationRequest).Single()["operation"]);
        Assert.Equal(0, Own.config.playerInfo.ticketInventory.reroll);
        Assert.Equal(2, Own.rerollPrice);
        Assert.Equal(2, Own.dice.LastValue);
    }

    /// <summary>The answer comes when nobody waits for it any more.</summary>
    [Theory]
    [InlineData(1, 10, 2)]
    [InlineData(0, 8, 4)]
    public void ARerollThatIsAnsweredLateIsPaidForAndTheNextOneCostsWhatItsButtonSays(int tickets, int gemsLeft, int nextPrice)
    {
        SetGems(10);
        foreach (var record in new[] { Game.Get<AllData>().thisPlayer!, Own.config.playerInfo })
            record.ticketInventory.reroll = tickets;
        TakeTurn();
        RollOwn(0, 3);
        Own.thisPlayerUI!.ClickReroll();
        Game.Play(9);
        AnswerSpending($"'success':true,'updated_metadata':{{'gem':{gemsLeft},'ticketInventory':{{'reroll':0}}}},{Roll(Me, 0, 2, seq: 2, more: "'isReroll':'1'")}");

        Assert.Equal(0, Own.config.playerInfo.ticketInventory.reroll);
        Assert.Equal(gemsLeft, Own.config.playerInfo.gem);
        Assert.Equal(nextPrice, Own.rerollPrice);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(10)]
    public void ARerollThatIsNotPaidLeavesTheFirstRollReady(int gems)
    {
        SetGems(gems);
        TakeTurn();
        RollOwn(0, 2);
        Own.thisPlayerUI!.ClickReroll();
        if (gems > 1)
            AnswerSpending("'success':false,'error_key':'REROLL_WINDOW_EXPIRED'");
        Game.Play(0.3);

        Assert.Equal(gems == 1, Shows("common.don_t_have_enough_gems"));
        WalkOwn();
        Assert.Equal(Street, Where(Own));
        Assert.Equal(2, Own.rerollPrice);
    }

    [Theory]
    [InlineData(OpCodes.TossDice, false, false)]
    [InlineData(OpCodes.AuctionBid, true, false)]
    [InlineData(OpCodes.SendChatMessage, true, true)]
    public void OutsideItsTurnAndInAutoModeTheSeatMaySayLess(long opCode, bool outsideTurn, bool inAutoMode)
    {
        GiveTurn(Ali);
        Assert.Equal(outsideTurn, Own.TrySetState(opCode, "{}"));
        Assert.False(Seat(Robot).TrySetState(opCode, "{}"));
        GiveTurn(Me, Entry(Me, StartMoney, auto: true));
        Assert.Equal(inAutoMode, Own.TrySetState(opCode, "{}"));
    }
}
