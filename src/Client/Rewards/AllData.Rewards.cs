namespace Brelta.Client;

// The day of gifts: when it turns, what its gifts bring, and which of them are taken.
public sealed partial class AllData
{
    public static readonly TimeSpan DailyGiftTehranOffset = NotificationSentDateUtility.TehranOffset;

    AllDailyGiftsUpdateData? dailyGifts;
    int dailyGiftsFetchedForPeriodYyyymmdd = -1;
    SecureFreeGiftRewardsConfig? secureFreeGiftRewards;
    RewardAndCosts? lastReward;

    /// <summary>Gifts are renewed everywhere when the day begins in Tehran.</summary>
    public static DateTimeOffset GetTehranNow() => Host.Current.Clock.Now.ToOffset(DailyGiftTehranOffset);

    public static DateTimeOffset GetTehranDailyGiftResetToday() => new(GetTehranNow().Date, DailyGiftTehranOffset);

    /// <summary>When the next day of gifts begins, which is at midnight.</summary>
    public static DateTimeOffset GetNextTehranNoon() => GetTehranDailyGiftResetToday().AddDays(1);

    public static int GetCurrentDailyGiftPeriodStartYyyymmdd()
    {
        var today = GetTehranNow();
        return today.Year * 10000 + today.Month * 100 + today.Day;
    }

    /// <summary>Forgets what was taken yesterday.</summary>
    public void RefreshDailyGiftCacheIfTehranPeriodChanged()
    {
        if (dailyGiftsFetchedForPeriodYyyymmdd != GetCurrentDailyGiftPeriodStartYyyymmdd())
            dailyGifts = null;
    }

    /// <summary>Which of today's gifts are taken. Null while offline; ends with an error when the call fails.</summary>
    public async Task<AllDailyGiftsUpdateData?> GetDailyGiftData(bool showLoading = true)
    {
        RefreshDailyGiftCacheIfTehranPeriodChanged();
        if (dailyGifts is not null)
            return dailyGifts;

        // The day of the question: an answer that arrives just after midnight may still speak of yesterday.
        var day = GetCurrentDailyGiftPeriodStartYyyymmdd();
        var result = await WithLoading(LoadingSource.Daily, showLoading && !ClientCoordinator.ShouldSuppressDailyGiftLoading, handler.GetDailyGiftData);
        if (!result.Success)
            throw new InvalidOperationException("Unable to fetch daily gift data!");
        dailyGifts = Loader.LoadDailyGiftData(result.Data);
        dailyGiftsFetchedForPeriodYyyymmdd = day;
        return dailyGifts;
    }

    public Task<AllDailyGiftsUpdateData?> ForceGetDailyGiftData(bool showLoading = true)
    {
        dailyGifts = null;
        return GetDailyGiftData(showLoading);
    }

    [Spare]
    public SecureFreeGiftRewardsConfig? GetCachedSecureFreeGiftRewards() => secureFreeGiftRewards;

    /// <summary>What each free gift brings. A failed call keeps the table that is known.</summary>
    public async Task<(bool Success, SecureFreeGiftRewardsConfig? Rewards)> FetchSecureFreeGiftRewards(bool forceFetch)
    {
        if (forceFetch || secureFreeGiftRewards is null)
        {
            var result = await handler.FetchSecureFreeGiftRewards(forceFetch);
            if (!result.Success)
                return (false, secureFreeGiftRewards);
            secureFreeGiftRewards = Loader.LoadSecureFreeGiftRewards(result.Data);
        }

        ApplySecureFreeGiftToGameValueConfig(secureFreeGiftRewards);
        return (secureFreeGiftRewards is not null, secureFreeGiftRewards);
    }

    public void ApplySecureFreeGiftToGameValueConfig(SecureFreeGiftRewardsConfig? source)
    {
        if ((source ?? secureFreeGiftRewards) is { } table)
            ServiceLocator.Get<GameValueConfig>().ApplyFromSecureFreeGiftRewards(table);
    }

    [Spare]
    public void SetLastReward(RewardAndCosts? reward) => lastReward = reward;

    [Spare]
    public RewardAndCosts? GetLastReward() => lastReward;

    void ForgetRewards()
    {
        dailyGifts = null;
        ForgetPass();
        ForgetInviteRewards();
    }

    void ForgetFreeGiftRewards() => secureFreeGiftRewards = null;
}
