namespace Brelta.Client;

/// <summary>The calendar of 28 daily rewards, and where in it the player is.</summary>
public sealed class DailyRewardsResponse : RpcResponseBase
{
    /// <summary>Under "day1" to "day28".</summary>
    public Dictionary<string, DailyRewardData>? rewards;

    /// <summary>Counted from 1, and on beyond 28.</summary>
    public int currentDay;

    public bool canClaim;
    public bool alreadyClaimedToday;

    /// <summary>Unix seconds or milliseconds.</summary>
    public long nextClaimAvailable;

    public long lastFetchTimestamp;
    public DailyRewardData? currentReward;

    internal bool IsReady => canClaim && !alreadyClaimedToday;

    /// <param name="day">Counted as <see cref="currentDay"/> is.</param>
    public DailyRewardItemStatus StatusOf(int day) =>
        day < currentDay || (day == currentDay && alreadyClaimedToday) ? DailyRewardItemStatus.Received
        : day == currentDay && canClaim ? DailyRewardItemStatus.Ready
        : DailyRewardItemStatus.Disable;
}
