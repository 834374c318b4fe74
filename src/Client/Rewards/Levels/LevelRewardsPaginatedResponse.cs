namespace Brelta.Client;

/// <summary>Which rewards of the level pass the player has taken.</summary>
public sealed class LevelRewardsPaginatedResponse : RpcResponseBase
{
    public List<LevelRewardProgressItem>? items;

    /// <summary>By the level, written as a number.</summary>
    public Dictionary<string, bool>? claimedLevelRewards;
}
