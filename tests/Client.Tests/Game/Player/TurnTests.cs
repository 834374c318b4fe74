/*
 * Clicks the die and plays time to pin down when a turn asks, when the pawn sets off and when a
 * tap no longer counts. In modes without rerolls the pawn leaves soon after the roll; in modes
 * with them it waits for a tap on the pawn or for the offer to run out. Two more cases cover
 * several people at one device and the last second of a turn.
 */
namespace Brelta.Client.Tests.Game;

public sealed class TurnTests
{
    [Theory]
    [InlineData(GameMode.OfflineBot)]
    [InlineData(GameMode.OfflinePlayer)]
    public void WithoutRerollsThePawnWalksAsSoonAsTheDieLies(GameMode mode)
    {
        using var match = new MatchFixture(mode);
        match.Me.StartTurn();
        Assert.True(match.Me.dice.IsClickable);
        match.Me.dice.ClickOnDice();
        // The face is known at the click, before the die has come to rest.
        var face = match.Me.dice.LastValue;
        match.Play(1.1);
        Assert.False(match.Me.isMoving);
        match.Play(0.2);
        Assert.True(match.Me.isMoving);
        match.PlayUntil(() => !match.Me.isMoving);
        // The pawn sets out from tile 0, so the id of the tile it reaches equals the face.
        Assert.Equal(face, match.Me.pawn.finalTile!.GetId());
    }

    [Theory]
    [InlineData(GameMode.OfflineTutorial, true)]
    [InlineData(GameMode.FakeOnline4Player, true)]
    [InlineData(GameMode.FakeOnline4Player, false)]
    [InlineData(GameMode.FakeOnline2Vs2Player, false)]
    public void WhereRerollsExistThePawnWaitsForATapOrForTheMomentToPass(GameMode mode, bool taps)
    {
        using var match = new MatchFixture(mode);
        match.Me.StartTurn();
        match.Me.dice.ClickOnDice();
        match.Play(1.3);
        Assert.True(match.Me.thisPlayerUI!.IsRerollOffered);
        Assert.NotNull(match.Me.pawn.Pressed);
        // Counted from the click, a tap at 2.3 sends the pawn off at once. Without one it still
        // stands at 4.1 and walks by 4.3.
        match.Play(taps ? 1 : 2.8);
        Assert.False(match.Me.isMoving);
        if (taps)
            match.Me.pawn.Pressed!();
        else
            match.Play(0.2);
        Assert.True(match.Me.isMoving);
        Assert.False(match.Me.thisPlayerUI.IsRerollOffered);
    }

    [Fact]
    public void SeveralPeopleShareOneDeviceAndEverySeatAsksThem()
    {
        using var match = new MatchFixture(GameMode.OfflinePlayer);
        // Seat 2 is not this player, yet its die must be clickable, so isThisPlayer can't decide
        // who is asked here.
        match.Manager.currentPlayer = match[2];
        match[2].StartTurn();
        Assert.True(match[2].dice.IsClickable);
        Assert.False(match[2].isThisPlayer);
    }

    [Fact]
    public void ATapInTheLastSecondComesTooLate()
    {
        using var match = new MatchFixture(GameMode.OfflineBot);
        match.Me.StartTurn();
        // With 0.9 seconds left the click is ignored, and LastValue stays at -1 because nothing
        // was rolled.
        match.Play(match.Me.playerTurnManager.duration - 0.9);
        match.Me.dice.ClickOnDice();
        Assert.Equal(-1, match.Me.dice.LastValue);
    }
}
