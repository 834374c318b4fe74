namespace Brelta.Client;

/// <summary>Tells the analytics of the money in a grant.</summary>
public static class RewardLog
{
    /// <summary>Reports only the gems, or else the coins. False when there are neither.</summary>
    public static bool Best(RewardAndCosts? reward, string source)
    {
        if (reward is { gemCount: > 0 })
            AnalyticsManager.Instance?.LogReward("gem", reward.gemCount, source);
        else if (reward is { coinCount: > 0 })
            AnalyticsManager.Instance?.LogReward("coin", reward.coinCount, source);
        return reward is { gemCount: > 0 } or { coinCount: > 0 };
    }

    public static void Each(RewardAndCosts reward, string source)
    {
        Best(new() { coinCount = reward.coinCount }, source);
        Best(new() { gemCount = reward.gemCount }, source);
    }
}
