/*
 * Holds the reply to a comeback claim, which callers accept only with both success and a reward.
 */
namespace Brelta.Client;

public sealed class ClaimComebackRewardResponse : RpcResponseBase
{
    public int daysAway;
    public RewardAndCosts? reward;
    public bool alreadyClaimed;
    public int requiredDays;
}
