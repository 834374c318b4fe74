namespace Brelta.Client;

/// <summary>What came of a gift code.</summary>
public sealed class FreeGiftReward
{
    public int status;
    public RewardAndCosts? reward = new();
}
