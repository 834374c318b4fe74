/*
 * Each row of a table brings a seat to one stage of a turn; the turn is then ended there and the
 * match's events and pawn are checked. A row holds the game mode, an action that plays up to the
 * stage and a check of the outcome. The theory lays out the same board for every row, runs the
 * pending step, waits until the table is quiet, runs the row's check and then plays on to see that
 * nothing is recorded a second time. A separate test covers the tutorial, where a turn stays open.
 */
namespace Brelta.Client.Tests.Game;

/// <summary>A turn that runs out ends at once, and what was pending still happens: once, and without asking.</summary>
public sealed class TimeOutTests
{
    /// <summary>From here no roll leads to a tile that moves the pawn on.</summary>
    const int Start = 14;

    /// <summary>
    /// The mode is part of the case: in jail, OfflineBot expects the fine as an event, while
    /// FakeOnline4Player expects the pawn to walk with no event at all.
    /// </summary>
    static readonly Dictionary<string, (GameMode Mode, Action<MatchFixture> Reach, Action<MatchFixture> Check)> stages = new()
    {
        ["die prompt"] = (GameMode.OfflineBot, _ => { }, HasWalked),
        ["die prompt in jail"] = (GameMode.OfflineBot, match => match.Me.isInJail = true, HasPaidTheFineAndWalked),
        ["die prompt in jail with other ways out"] = (GameMode.FakeOnline4Player, match => match.Me.isInJail = true, HasFoundTheJailOpen),
        ["die rolls for the way out of jail"] = (GameMode.FakeOnline4Player, match =>
        {
            // No time is played after BreakWithChance, so the turn ends while that roll is still
            // under way.
            match.Me.isInJail = true;
            match.Me.BreakWithChance();
        }, HasFoundTheJailOpen),
        ["die rolls"] = (GameMode.FakeOnline4Player, match => Roll(match, 0.5), HasWalked),
        ["roll shown with the offer of another"] = (GameMode.FakeOnline4Player, match => Roll(match, 1.5), HasWalked),
        ["rent panel of a utility"] = (GameMode.OfflineBot, match => match.Land(match.Me, Utility(match)), HasPaidForUtility),
        ["die prompt for a utility"] = (GameMode.OfflineBot, ReachUtilityDie, HasPaidForUtility),
        ["die rolls for a utility"] = (GameMode.OfflineBot, match =>
        {
            // The row above stops at the prompt; this one also clicks and ends the turn half a
            // second into the roll.
            ReachUtilityDie(match);
            Roll(match, 0.5);
        }, HasPaidForUtility),
        ["pawn walks"] = (GameMode.OfflineBot, match => Roll(match, 1.3), HasWalked),
        ["rent panel"] = (GameMode.OfflineBot, match => match.Land(match.Me, match.Tile(TileType.Street)),
            match => Assert.Equal(match.Tile(TileType.Street).GetRent(), Paid(match, logType.Rent))),
        ["purchase panel"] = (GameMode.OfflineBot, match => match.Land(match.Me, match.Tile(TileType.Street, 1)),
            match => Assert.Equal((false, 0), (match.Tile(TileType.Street, 1).HasOwner, match.Events.Count))),
        ["tax panel"] = (GameMode.OfflineBot, match => match.Land(match.Me, match.Tile(TileType.Tax)),
            match => Assert.Equal(match.Tile(TileType.Tax).currentConfig.value, Paid(match, logType.Tax))),
        ["chance card"] = (GameMode.OfflineBot, match => match.Land(match.Me, match.Tile(TileType.Chance)),
            match => Assert.Contains(match.Events, line => line.Type is logType.GetMoneyByChance or logType.LooseMoneyByChance or logType.MoveByChance)),
        ["arrest"] = (GameMode.OfflineBot, match => match.Land(match.Me, match.Tile(TileType.GoToJail)),
            match => Assert.Equal((true, TileType.Jail), (match.Me.isInJail, match.Me.pawn.finalTile!.GetTileType()))),
        ["nothing to decide"] = (GameMode.OfflineBot, match => match.Land(match.Me, match.Tile(TileType.Metro)), match => Assert.Empty(match.Events)),
        ["just left jail"] = (GameMode.FakeOnline4Player, match =>
        {
            // Jail is set by hand so that BreakWithMoney has something to leave. The check looks
            // only at the walk, not at the events.
            match.Me.isInJail = true;
            match.Me.BreakWithMoney();
        }, HasWalked),
    };

    /// <summary>
    /// Only the names go to xUnit, so each case is listed by its stage, and the theory looks the
    /// delegates up again.
    /// </summary>
    public static TheoryData<string> Stages => [.. stages.Keys];

    [Theory]
    [MemberData(nameof(Stages))]
    public void WhatWasPendingHappensOnce(string stage)
    {
        var (mode, reach, check) = stages[stage];
        using var match = new MatchFixture(mode, GameDifficulty.Difficult);
        // A roll from tile 14 ends on 15 to 20, which is the range HasWalked accepts.
        match.Board.SetPawn(match.Me.pawn, Start);
        // Seat 1 owns this street and the utility, so landing there owes rent. The purchase row
        // lands on another street, which has no owner.
        match.Tile(TileType.Street).BuyTile(match[1]);
        Utility(match).BuyTile(match[1]);
        // With 1 as the least score, whichever face falls lets the pawn out, so the jail rows
        // don't depend on luck.
        match.Me.minScoreForBreak = 1;
        match.Me.StartTurn();
        reach(match);

        // Wherever the seat stands, the time is over now.
        if (match.Me.IsMyTurn)
            match.Me.DoUnCompletedAction();
        // No time is played since the step was forced, so the turn has to pass on in the same
        // moment.
        Assert.NotEqual(match.Me, match.Manager.currentPlayer);
        // The two asserts run at every look, not just at the end: a die that still rolls for the
        // ended turn must be visible, and the next seat's turn must not run meanwhile.
        match.PlayUntil(() =>
        {
            Assert.True(match.Me.dice.IsDicePlaceActive || !match.Me.dice.IsRolling, "The die rolls unseen.");
            Assert.False(match.Me.dice.IsRolling && match[1].playerTurnManager.IsTurnRunning, "The next turn doesn't wait.");
            return match.IsQuiet(match.Me) && !match.Me.dice.IsRolling;
        });
        check(match);
        // Any event that comes in the five seconds after the check would be a second effect, so
        // the count has to stand still.
        var before = match.Events.Count;
        match.Play(5);
        Assert.Equal(before, match.Events.Count);
        Assert.False(match.Me.dice.IsDicePlaceActive);
        Assert.Empty(match.Errors);
    }

    /// <summary>
    /// IsMyTurn alone would not show that the prompt still works, so the die is clicked after the
    /// long wait as well.
    /// </summary>
    [Fact]
    public void ANewcomerInTheTutorialIsNeverHurried()
    {
        using var match = new MatchFixture(GameMode.OfflineTutorial);
        match.Me.StartTurn();
        match.Play(100);
        Assert.True(match.Me.IsMyTurn);
        match.Me.dice.ClickOnDice();
        Assert.True(match.Me.dice.IsRolling);
    }

    static Tile Utility(MatchFixture match) => match.Tile(TileType.PublicService);

    /// <summary>
    /// Landing opens the rent panel, and the second call goes on as if its pay button had been
    /// pressed, so the turn stops at the die that sets the rent.
    /// </summary>
    static void ReachUtilityDie(MatchFixture match)
    {
        match.Land(match.Me, Utility(match));
        match.Me.BeginPublicServiceRentAfterPanelPay(Utility(match).GetId());
    }

    /// <summary>
    /// The time played picks the stage: 0.5 stops in mid-roll, 1.3 finds the pawn walking where no
    /// reroll exists, and 1.5 finds the offer of another roll.
    /// </summary>
    static void Roll(MatchFixture match, double thenPlay)
    {
        match.Me.dice.ClickOnDice();
        match.Play(thenPlay);
    }

    static void HasPaidTheFineAndWalked(MatchFixture match)
    {
        HasWalked(match);
        Assert.Equal(MatchSettings.Shipped.JailFine, Paid(match, logType.JailBreak));
    }

    /// <summary>
    /// No event at all means that neither a fine nor a payment on the tile reached was recorded.
    /// </summary>
    static void HasFoundTheJailOpen(MatchFixture match)
    {
        HasWalked(match);
        Assert.Empty(match.Events);
    }

    static void HasWalked(MatchFixture match) => Assert.InRange(match.Me.pawn.finalTile!.GetId(), Start + 1, Start + 6);

    /// <summary>
    /// The face isn't known beforehand, so only the range of the rent is held.
    /// </summary>
    static void HasPaidForUtility(MatchFixture match) => Assert.InRange(Paid(match, logType.Rent), 10, 60);

    /// <summary>
    /// Assert.Single fails on no event as well as on two, so every check that goes through here
    /// also proves that the payment happened exactly once.
    /// </summary>
    static int Paid(MatchFixture match, logType type) => Assert.Single(match.Events, line => line.Type == type).Value;
}
