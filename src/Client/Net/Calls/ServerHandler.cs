namespace Brelta.Client;

/// <summary>Every call to the game server goes through here.</summary>
public sealed partial class ServerHandler(NakamaConnection connection, StaticData staticData)
{
    readonly StaticData staticData = staticData;

    public bool IsConnected => connection.IsConnected;
}
