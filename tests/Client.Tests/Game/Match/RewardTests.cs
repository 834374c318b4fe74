/*
 * Checks where entry costs and match rewards come from: figures built into the client, the
 * server's statics laid over them, and the booster and level of the player's record. The tests set
 * up the statics or the record first and then ask for a single figure or place.
 */
namespace Brelta.Client.Tests.Game;

public sealed class RewardTests
{
    [Fact]
    public void FiguresThatTheServerLeavesOutStay()
    {
        var values = new GameValueConfig();
        var statics = new Statics { gameEntry = { Online4Player = 150 }, gameRewards = { Online4Player = { ["1"] = new StaticsPlaceReward { coin = 400, cup = 20 } } } };
        // Null statics must change nothing. The second call replaces just what it brings: the
        // online entry becomes 150, while the fake two-against-two one keeps its 100.
        values.ApplyFromStatics(null);
        values.ApplyFromStatics(statics);
        Assert.Equal(150, values.GetGameEntryCoinCost(GameMode.Online4Player));
        Assert.Equal(100, values.GetGameEntryCoinCost(GameMode.FakeOnline2Vs2Player));
        Assert.Equal(400, values.gameReward.value);
    }

    /// <summary>
    /// A place outside the four, here 5, brings nothing, not even with a booster. Level and booster
    /// go into the record before the call, since the method itself is given only the seat and the
    /// rank.
    /// </summary>
    [Theory]
    [InlineData(1, 1, false, 220, 12, 60)]
    [InlineData(3, 3, false, 50, 3, 68)]
    [InlineData(10, 2, true, 220, 14, 1049)]
    [InlineData(0, 5, true, 0, 0, 0)]
    public void APlaceBringsMoreWithABoosterAndExperienceWithTheLevel(int level, int rank, bool booster, int coins, int cups, int xp)
    {
        using var match = new MatchFixture(GameMode.FakeOnline4Player);
        match.Record.level = level;
        match.Record.booster = booster;
        var rewards = GameOverPanel.ComputeFallbackRewardsForRank(match.Me, rank);
        Assert.Equal(coins, rewards.coins);
        Assert.Equal(cups, rewards.cups);
        Assert.Equal(xp, rewards.xp);
    }

    /// <summary>
    /// The statics hold place "2" but not "1", so second place pays their 40 and first place falls
    /// back to the built-in 220. In two against two, rank 2 reads losingTeam instead of a numbered
    /// place.
    /// </summary>
    [Theory]
    [InlineData(GameMode.Online4Player, 2, 40)]
    [InlineData(GameMode.Online4Player, 1, 220)]
    [InlineData(GameMode.Online2Vs2, 2, 7)]
    public void TheServersFiguresComeFirst(GameMode mode, int rank, int coins)
    {
        using var match = new MatchFixture(mode);
        ServiceLocator.Get<AllData>().statics = new Statics
        {
            gameRewards =
            {
                Online4Player = { ["2"] = new StaticsPlaceReward { coin = 40 } },
                Online2Vs2 = { losingTeam = new StaticsPlaceReward { coin = 7 } },
            },
        };
        Assert.Equal(coins, GameOverPanel.TryGetBaseCoinCupForRank(rank).Coins);
    }
}
