/*
 * Plays jail in matches without a server, where the player's own methods decide the outcome at
 * once or after some played time. Most tests start from Jailed, which hands over a match whose
 * first seat has already begun its turn in jail, and then leave by fine, by die or by card. They
 * check three things together: whether the door opened, whose turn it is and what it cost. The
 * caller owns the returned match and disposes it.
 */
namespace Brelta.Client.Tests.Game;

public sealed class JailTests
{
    /// <summary>A person sits in jail and begins a turn, in a match that offers every way out.</summary>
    static MatchFixture Jailed(GameMode mode = GameMode.FakeOnline4Player, int money = 800)
    {
        var match = new MatchFixture(mode);
        // The flag must be set before StartTurn, so that the turn begins as one in jail. The pawn
        // itself is not moved to the jail tile.
        match.Me.isInJail = true;
        match.Me.config.money = money;
        match.Me.StartTurn();
        return match;
    }

    [Fact]
    public void TheWayToJailEarnsNothingOnGo()
    {
        // Without people the first seat is a bot as well, so it plays the arrest through to the
        // end of its turn by itself.
        using var match = new MatchFixture(GameMode.OfflineBot, bots: true, people: false);
        match.Me.StartTurn();
        match.Land(match.Me, match.Tile(TileType.GoToJail));
        match.PlayUntil(() => !match.Me.IsMyTurn);
        Assert.True(match.Me.isInJail);
        Assert.True(match.Me.playerDisplay!.IsLocked);
        Assert.Equal(TileType.Jail, match.Me.pawn.finalTile!.GetTileType());
        Assert.Equal(800, match.Me.config.money);
    }

    [Theory]
    [InlineData(GameMode.OfflineBot)]
    [InlineData(GameMode.OfflinePlayer)]
    public void WithoutAChoiceTheDieOpensTheDoorForMoney(GameMode mode)
    {
        using var match = Jailed(mode);
        // In these modes the click pays the fine instead of rolling, and the die stays clickable
        // for the roll that follows.
        match.Me.dice.ClickOnDice();
        Assert.False(match.Me.isInJail);
        Assert.Equal(800 - MatchSettings.Shipped.JailFine, match.Me.config.money);
        Assert.True(match.Me.dice.IsClickable);
    }

    [Fact]
    public void EveryFineIsCharged()
    {
        using var match = Jailed(GameMode.OfflineBot);
        for (var stay = 1; stay <= 3; stay++)
        {
            // Turn and jail are set by hand for every stay, so the fines add up: after the third,
            // three of them are missing from 800.
            match.Manager.currentPlayer = match.Me;
            match.Me.isInJail = true;
            match.Me.StartTurn();
            match.Me.BreakWithMoney();
            Assert.Equal(800 - MatchSettings.Shipped.JailFine * stay, match.Me.config.money);
        }
    }

    [Fact]
    public void WhoCannotPayTheFineIsBroke()
    {
        // One coin short of the fine: the player loses what is left, is broke and has no turn any
        // more.
        using var match = Jailed(money: MatchSettings.Shipped.JailFine - 1);
        match.Me.BreakWithMoney();
        Assert.True(match.Me.isBroke);
        Assert.Equal(0, match.Me.config.money);
        Assert.False(match.Me.IsMyTurn);
    }

    [Fact]
    public void OnlyASixFreesAndTheNextTurnMayTryAgain()
    {
        var freed = 0;
        // Different seeds bring different faces, so both outcomes are met; the range at the end
        // demands at least one six in thirty tries.
        for (var seed = 1; seed <= 30; seed++)
        {
            using var match = new MatchFixture(GameMode.FakeOnline4Player, seed: seed);
            match.Me.isInJail = true;
            match.Me.StartTurn();
            match.Me.BreakWithChance();
            var face = match.Me.dice.LastValue;
            // A try in vain can be read for a second, and a match that is left meanwhile doesn't know of it.
            match.Play(2.1);
            Assert.True(match.Me is { IsMyTurn: true, hasTriedLuckInVain: false });
            match.Play(0.2);
            // The outcome falls between 2.1 and 2.3 seconds. Faces 1 to 5 keep the player in jail
            // and end the turn, a six frees and leaves the turn running. The pawn still stands on
            // tile 0, so the face is not walked.
            Assert.Equal(face < 6, match.Me.isInJail);
            Assert.Equal(face < 6, match.Me.hasTriedLuckInVain);
            Assert.Equal(face == 6, match.Me.IsMyTurn);
            Assert.False(match.Me.usedChanse);
            Assert.Equal(0, match.Me.pawn.finalTile!.GetId());
            freed += face == 6 ? 1 : 0;
        }

        Assert.InRange(freed, 1, 15);
    }

    [Theory]
    [InlineData(GameMode.OfflineBot, 1)]
    [InlineData(GameMode.OfflineTutorial, 1)]
    [InlineData(GameMode.FakeOnline4Player, 2)]
    [InlineData(GameMode.FakeOnline2Vs2Player, 2)]
    public void ABotTriesTheDieBeforeItPaysWhereTheMatchLooksLikeAnOnlineOne(GameMode mode, int turns)
    {
        using var match = new MatchFixture(mode, bots: true);
        var bot = match[1];
        bot.isInJail = true;
        // No face of the die reaches 7, so a try cannot free the bot and only paying remains.
        bot.minScoreForBreak = 7;
        for (var turn = 1; turn <= turns; turn++)
        {
            Assert.True(bot.isInJail);
            // Checked before each turn: in the modes with two turns, the first one's vain try must
            // have logged nothing.
            Assert.Empty(match.Events);
            match.Manager.currentPlayer = bot;
            bot.StartTurn();
            match.PlayUntil(() => !bot.IsMyTurn || !bot.isInJail);
        }

        Assert.Equal(logType.JailBreak, Assert.Single(match.Events).Type);
    }

    [Fact]
    public void ACardThatComesAfterTheTurnOpensNothing()
    {
        using var match = Jailed();
        match.Record.prisonEscapeCardCount = 1;
        match.Me.minScoreForBreak = 7;
        // Completes the pending jail step before the card is played. With the score at 7 no roll
        // can open the door, so an open one could only come from the card.
        match.Me.DoUnCompletedAction();
        match.Me.BreakWithJailCard();
        match.Play(2);
        Assert.True(match.Me.isInJail);
    }

    [Theory]
    [InlineData(0, true, false)]
    [InlineData(1, false, true)]
    public void ACardFreesAndWithoutOneTheTurnIsLost(int cards, bool staysInJail, bool keepsTurn)
    {
        using var match = Jailed();
        match.Record.prisonEscapeCardCount = cards;
        match.Me.BreakWithJailCard();
        Assert.Equal(staysInJail, match.Me.isInJail);
        Assert.Equal(keepsTurn, match.Me.IsMyTurn);
        Assert.Equal(800, match.Me.config.money);
        // The next turn waits for whatever is still pending.
        Assert.Equal(keepsTurn, match.Me.HasUncompletedAction);
    }
}
