namespace Brelta.Client;

/// <summary>What a friend's gift holds.</summary>
public sealed class FriendGiftRewardsData
{
    public int coinCount;
    public int gemCount;

    /// <summary>How many of each thing to throw, by its id.</summary>
    public Dictionary<string, int>? realTimeGifts;
}
