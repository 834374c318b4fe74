/*
 * Rolls dice in a headless host or match and compares the set of faces that came with the set that
 * may come. Two tests call the dice helpers directly, one tells a die that merely accepts a click
 * from one that also shows its hand, and the last rolls for a player on a prepared board.
 */
namespace Brelta.Client.Tests.Game;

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
        // 0 and 7 are not faces of the die, so they exclude nothing and all six must turn up;
        // excluding 3 leaves five.
        Assert.Equal(Enumerable.Range(1, 6).Where(face => face != excluded), drawn);
        Assert.Equal(faces, drawn.Length);
    }

    [Fact]
    public void TheTutorialsDieFollowsItsWeights()
    {
        using var host = new HeadlessHost(seed: 1);
        // Weights go by position: 20 stands second and 5 fourth, so only 2 and 4 can come.
        Assert.All(Enumerable.Range(0, 200), _ => Assert.Contains(TutorialDice.Roll([0, 20, 0, 5, 0, 0]), new[] { 2, 4 }));
        Assert.All(Enumerable.Range(0, 50), _ => Assert.Equal(4, TutorialDice.Roll([0, 20, 0, 5, 0, 0], excludedFace: 2)));
        // With the whole weight on the excluded face, some other face must still come.
        Assert.All(Enumerable.Range(0, 50), _ => Assert.NotEqual(2, TutorialDice.Roll([0, 20, 0, 0, 0, 0], excludedFace: 2)));
        Assert.Equal(1, TutorialDice.Roll([0, 0, 0, 0, 0, 0]));
    }

    [Fact]
    public void ADieCanTakeATapWithoutAskingForIt()
    {
        using var match = new MatchFixture(GameMode.OfflineBot);
        var seat = match.Me;
        var hand = match.Me.dice.Find<Image>()!;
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

    /// <summary>From 13: an opponent's city, tax, cities, and the arrest. From 2: a card and an opponent's city behind it.</summary>
    [Theory]
    [InlineData(13, 800, new[] { 1, 2, 3, 4, 6 })]
    [InlineData(13, 99, new[] { 1, 3, 4, 6 })]
    [InlineData(13, 29, new[] { 3, 4, 6 })]
    [InlineData(2, 190, new[] { 1, 2, 3, 4, 5, 6 })]
    [InlineData(2, 189, new[] { 2, 3, 4, 5 })]
    public void ANewcomerIsSparedJailAndWhatMightRuinThem(int from, int money, int[] faces)
    {
        using var match = new MatchFixture(GameMode.OfflineTutorial);
        match.Me.config.money = money;
        // Tile 14 is one step from 13, so face 1 meets the opponent: it is allowed with 99 and
        // gone with 29. Face 5 is missing even with 800.
        match.Board.GetTileById(14)!.BuyTile(match[1]);
        match.Board.SetPawn(match.Me.pawn, from);
        var rolled = Enumerable.Range(0, 1000).Select(_ => match.Me.GetTutorialDiceResultIndexExcluding(-1)).Distinct();
        Assert.Equal(faces, rolled.Order());
    }
}
