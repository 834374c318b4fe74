namespace Brelta.Client;

/// <summary>The server's answer to a payment during a match.</summary>
public sealed class SpendOperationMatchResult
{
    public bool success;
    public string? operation;
    public string? error;

    /// <summary>The player's record after the payment.</summary>
    public PlayerInfo? updated_metadata;
}
