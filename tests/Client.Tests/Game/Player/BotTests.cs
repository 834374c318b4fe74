namespace Brelta.Client.Tests;

public sealed class BotTests
{
    /// <summary>How often a bot rolls to move in one turn.</summary>
    static int Rolls(GameMode mode, int seed)
    {
        using var match = new MatchFixture(mode, bots: true, seed: seed);
        var bot = match[1];
        var rolls = 0;
        var wasRolling = false;
        match.Manager.currentPlayer = bot;
        bot.StartTurn();
        while (!bot.isMoving)
        {
            match.PlayFrame();
            rolls += bot.dice.IsRolling && !wasRolling ? 1 : 0;
            wasRolling = bot.dice.IsRolling;
        }

        return rolls;
    }

    [Theory]
    [InlineData(GameMode.OfflineBot, 1)]
    [InlineData(GameMode.FakeOnline4Player, 2)]
    public void BotsRollAgainNowAndThenButOnlyWherePeopleCan(GameMode mode, int most)
    {
        var rolls = Enumerable.Range(1, 40).Select(seed => Rolls(mode, seed)).ToArray();
        Assert.Equal(1, rolls.Min());
        Assert.Equal(most, rolls.Max());
        Assert.InRange(rolls.Count(count => count == 2), most == 1 ? 0 : 4, most == 1 ? 0 : 22);
    }

    [Theory]
    [InlineData(GameMode.OfflineBot)]
    [InlineData(GameMode.FakeOnline4Player)]
    public void TheDevicePlaysAWholeTurnForItsPerson(GameMode mode)
    {
        using var match = new MatchFixture(mode);
        match.Me.EnableAutoPlay();
        match.Me.StartTurn();
        match.PlayUntil(() => !match.Me.IsMyTurn, atMost: 20);
        Assert.NotEqual(0, match.Me.pawn.finalTile!.GetId());
        Assert.Empty(match.Errors);
    }

    [Fact]
    public void WhoTakesOverBeforeTheRollGetsTheDie()
    {
        using var match = new MatchFixture(GameMode.OfflineBot);
        match.Me.EnableAutoPlay();
        match.Me.StartTurn();
        match.Me.DisableAutoPlay();
        match.Play(2);
        Assert.True(match.Me.dice.IsClickable);
        Assert.Equal(0, match.Me.pawn.finalTile!.GetId());
    }
}
