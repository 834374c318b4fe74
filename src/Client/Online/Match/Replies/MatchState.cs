namespace Brelta.Client;

/// <summary>The board of a relayed match, as a player left it with the server.</summary>
[Spare]
public sealed class MatchState
{
    public string? state;
    public bool success;
}
