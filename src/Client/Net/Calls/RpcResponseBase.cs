namespace Brelta.Client;

/// <summary>What most replies of the server begin with.</summary>
public class RpcResponseBase
{
    public bool success;

    /// <summary>The server's reason for a refusal.</summary>
    public string? error;
}
