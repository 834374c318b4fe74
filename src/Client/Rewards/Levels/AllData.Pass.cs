namespace Brelta.Client;

// The level pass: what each level brings, and which levels the player has claimed.
public sealed partial class AllData
{
    /// <summary>Lowest level first. Null until it has been fetched.</summary>
    public OrderedDictionary<string, RewardAndCosts>? PassData { get; private set; }

    /// <summary>Always asks; a failed call leaves the table that is known.</summary>
    public async Task<OrderedDictionary<string, RewardAndCosts>?> FetchPassData() =>
        await handler.FetchPassData() is { Success: true, Data: { Length: > 0 } reply } ? PassData = Loader.LoadPassData(reply) : PassData;

    void ForgetPass() => PassData = null;

    /// <summary>Fetches how far the player is in the level pass, and brings their record up to date. Null when the call fails.</summary>
    public async Task<LevelRewardsPaginatedResponse?> GetLevelRewardProgress(bool showLoading = true)
    {
        if (await WithLoading(LoadingSource.PlayerData, showLoading, handler.GetLevelRewardsPaginated) is not { Success: true, Data: { } progress })
            return null;
        progress.claimedLevelRewards ??= progress.items?.GroupBy(item => $"{item.level}").ToDictionary(level => level.Key, level => level.Last().claimed);
        if (progress.claimedLevelRewards is { } claimed)
            thisPlayer?.claimedLevelRewards = new(claimed);
        return progress;
    }

    /// <summary>What was granted; null when the server refuses or does not answer.</summary>
    public async Task<RewardAndCosts?> RecieveLevelUpRewards(int level, bool showLoading = true)
    {
        if (await handler.RecieveLevelUpReward(level) is not { } reward)
            return null;
        await GetThisPlayerData(forceFetch: true, showLoading);
        await GetLevelRewardProgress(showLoading: false);
        return reward;
    }

    public bool HasUnclaimedRewards(LevelRewardsPaginatedResponse? progress) =>
        progress is not null && LacksStep(progress.claimedLevelRewards, from: 2, to: thisPlayer?.level ?? 0);
}
