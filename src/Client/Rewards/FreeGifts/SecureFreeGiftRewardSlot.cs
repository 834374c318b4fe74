/*
 * Wraps one gift's reward; SecureFreeGiftRewardsConfig reads a null one as 0.
 */
namespace Brelta.Client;

public sealed class SecureFreeGiftRewardSlot
{
    public RewardAndCosts? reward;
}
