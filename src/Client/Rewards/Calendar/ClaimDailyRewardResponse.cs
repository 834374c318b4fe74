namespace Brelta.Client;

public sealed class ClaimDailyRewardResponse : RpcResponseBase
{
    public int day;
    public DailyRewardData? reward;
    public long nextClaimAvailable;

    /// <summary>The day that was claimed.</summary>
    public int currentDay;
}
