namespace Brelta.Client;

/// <summary>How far up the invite ladder the player is.</summary>
public sealed class PlayerInviteRewardProgressResponse : RpcResponseBase
{
    public Dictionary<string, bool>? claimedPlayerRewards;
    public Dictionary<string, bool>? claimedPlayerRewardUserIds;
    public int numberOfPlayersInvited;
    public bool haveRecievedInviterGift;
}
