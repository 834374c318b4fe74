namespace Brelta.Client;

/// <summary>Whether the server let the player out of the queue.</summary>
public sealed class TryCancelMatchmakingResponse
{
    public bool can_cancel;
    public string? reason;

    /// <summary>The match that was found meanwhile.</summary>
    public string? match_id;
}
