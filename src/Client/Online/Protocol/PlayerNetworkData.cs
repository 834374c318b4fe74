namespace Brelta.Client;

/// <summary>One participant of the running match, as the online driver keeps it.</summary>
public sealed class PlayerNetworkData
{
    public string? MatchId;
    public string UserId = "";

    /// <summary>The player of this device.</summary>
    public bool IsLocal;

    public bool IsInGame = true;
    public bool isReconnecting;

    /// <summary>The server plays it; its user id says so.</summary>
    public bool serverBot;

    public int side;
}
