namespace Brelta.Client;

public sealed partial class AllData
{
    /// <summary>The calendar as it stands now, or a record that says why it can't be had.</summary>
    public async Task<DailyRewardsResponse> FetchDailyRewards(bool showLoading = true)
    {
        var result = await WithLoading(LoadingSource.Daily, showLoading, handler.FetchDailyRewards);
        return result is { Success: true, Data: { } calendar } ? calendar : new() { error = result.Data?.error ?? "Failed to fetch daily rewards" };
    }

    public Task<ClaimDailyRewardResponse> ClaimDailyReward(bool showLoading = true) => WithLoading(LoadingSource.Daily, showLoading, async () =>
    {
        var reply = await handler.ClaimDailyReward() ?? new();
        if (reply.success)
            await GetThisPlayerData(forceFetch: true, showLoading);
        return reply;
    });
}
