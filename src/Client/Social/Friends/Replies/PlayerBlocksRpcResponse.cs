namespace Brelta.Client;

/// <summary>The answer to blocking, unblocking and asking who is blocked.</summary>
public sealed class PlayerBlocksRpcResponse : RpcResponseBase
{
    public string? blocked_user_id;
    public string? unblocked_user_id;

    /// <summary>Everybody who is blocked now.</summary>
    public string[]? blocked_ids;
}
