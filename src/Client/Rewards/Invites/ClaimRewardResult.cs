namespace Brelta.Client;

/// <summary>What came of claiming a step of the invite ladder.</summary>
public sealed class ClaimRewardResult
{
    public const int Claimed = 1;

    public int status;
    public int claimedRewardId;
}
