namespace Brelta.Client;

/// <summary>A refused friend request.</summary>
public sealed class FriendByCodeRpcResponse : RpcResponseBase
{
    /// <summary>Whom the player would have to unblock first.</summary>
    public string? target_user_id;

    public string? message;
}
