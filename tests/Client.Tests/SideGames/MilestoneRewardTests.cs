/*
 * Checks on plain data how a reward bundle turns into display lines: their order, the one item
 * that previews a milestone, and which granted milestones fill the chest after a claim.
 */
namespace Brelta.Client.Tests.SideGames;

public sealed class MilestoneRewardTests
{
    /// <summary>
    /// Dice id 0 still counts as a reward, while gift 7, held zero times, yields no line. Gift 9 is
    /// listed by its id, not by its amount of 2.
    /// </summary>
    static readonly RewardAndCosts bundle = new() { coinCount = 200, rerollCount = 3, diceId = 0, textStickerId = 4, realTimeGifts = new() { [7] = 0, [9] = 2 } };

    [Fact]
    public void ABundleIsListedFromTheCommonAndPreviewedByItsMostSpecial()
    {
        Assert.Equal(
            [(RewardItem.Coin, 200), (RewardItem.RerollTicket, 3), (RewardItem.Dice, 0), (RewardItem.TextSticker, 4), (RewardItem.RealTimeGift, 9)],
            MilestoneRewards.EnumerateRewards(bundle).Select(line => (line.item, line.content)));
        Assert.Equal(RewardItem.Dice, MilestoneRewards.GetPreviewRewardForSafepoint(bundle)!.item);
        Assert.Equal(RewardItem.Gem, MilestoneRewards.GetPreviewRewardForSafepoint(new() { coinCount = 500, gemCount = 10 })!.item);
    }

    [Theory]
    [InlineData("P40", new[] { 40 })]
    [InlineData("p20", new[] { 40, 60 })]
    public void TheChestHoldsTheClaimedMilestoneOrElseAllThatWasGranted(string key, int[] coins)
    {
        // P40 finds p40 despite its case; p20 matches neither grant, so both are listed. The
        // sticker never appears, because the InChest filter drops it.
        List<PuzzleSafepointGrant> grants = [new() { safepoint = "p40", reward = new() { coinCount = 40, textStickerId = 1 } }, new() { safepoint = "p60", reward = new() { coinCount = 60 } }];
        Assert.Equal(coins, MilestoneRewards.MergeSafepointGrantsToRewardDtos(grants, key, MilestoneRewards.InChest).Select(line => line.content));
    }
}
