namespace Brelta.Client.Tests;

public sealed class DiceTests
{
    [Theory]
    [InlineData(3, 5)]
    [InlineData(0, 6)]
    [InlineData(7, 6)]
    public void AnExcludedFaceNeverComesAndAllOthersDo(int excluded, int faces)
    {
        using var host = new HeadlessHost(seed: 1);
        var drawn = Enumerable.Range(0, 500).Select(_ => Dice.GetRandTossIndexExcluding(excluded)).Distinct().Order().ToArray();
        Assert.Equal(Enumerable.Range(1, 6).Where(face => face != excluded), drawn);
        Assert.Equal(faces, drawn.Length);
    }

    [Fact]
    public void TheTutorialsDieFollowsItsWeights()
    {
        using var host = new HeadlessHost(seed: 1);
        Assert.All(Enumerable.Range(0, 200), _ => Assert.Contains(TutorialDice.Roll([0, 20, 0, 5, 0, 0]), new[] { 2, 4 }));
        Assert.All(Enumerable.Range(0, 50), _ => Assert.Equal(4, TutorialDice.Roll([0, 20, 0, 5, 0, 0], excludedFace: 2)));
        Assert.All(Enumerable.Range(0, 50), _ => Assert.NotEqual(2, TutorialDice.Roll([0, 20, 0, 0, 0, 0], excludedFace: 2)));
        Assert.Equal(1, TutorialDice.Roll([0, 0, 0, 0, 0, 0]));
    }

    [Fact]
    public void ADieCanTakeATapWithoutAskingForIt()
    {
        using var match = new MatchFixture(GameMode.OfflineBot);
        var (seat, hand) = (match.Me, match.Me.dice.Find<Image>()!);
        (bool, bool) Offer() => (seat.dice.IsClickable, hand.Active);
        seat.SetDiceClickEnabled(true);
        Assert.Equal((true, false), Offer());
        seat.dice.ActiveDiceClick(true);
        Assert.Equal((true, true), Offer());
        seat.SetDiceClickEnabled(true);
        Assert.Equal((true, false), Offer());
        seat.SetDiceClickEnabled(false);
        Assert.Equal((false, false), Offer());
    }

    [Fact]
    public void ANewcomerIsNotSentToJail()
    {
        for (var seed = 1; seed <= 40; seed++)
        {
            using var match = new MatchFixture(GameMode.OfflineTutorial, seed: seed);
            var jail = match.Tile(TileType.GoToJail).GetId();
            match.Board.SetPawn(match.Me.pawn, jail - 3);
            match.Me.StartTurn();
            match.Me.dice.ClickOnDice();
            Assert.NotEqual(3, match.Me.dice.LastValue);
        }
    }
}
