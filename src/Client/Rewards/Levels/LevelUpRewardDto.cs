namespace Brelta.Client;

public sealed class LevelUpRewardDto
{
    public int level;

    /// <summary>Only an outright false is a refusal.</summary>
    public bool? success;

    public RewardAndCosts? rewards;
}
