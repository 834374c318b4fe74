namespace Brelta.Client;

/// <summary>What the server answers to a friend request that it refuses.</summary>
public sealed class FriendByCodeRpcResponse : RpcResponseBase
{
    /// <summary>Whom the player would have to unblock first.</summary>
    public string? target_user_id;

    public string? message;
}
