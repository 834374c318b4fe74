namespace Brelta.Client;

/// <summary>Whether the player was away long enough for a welcome gift.</summary>
public sealed class ComebackEligibilityResponse
{
    public bool success;
    public bool eligible;
    public bool alreadyClaimed;
    public int daysAway;
    public long currentLoginDate, previousLoginDate, lastClaimedDate;
    public RewardAndCosts? reward;
}
