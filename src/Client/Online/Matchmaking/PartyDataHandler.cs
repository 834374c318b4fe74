namespace Brelta.Client;

/// <summary>Who is in the player's party.</summary>
public sealed partial class PartyDataHandler
{
    ServerHandler? handler;
    AllData? allData;
    NakamaConnection? connection;

    public void Initialize(ServerHandler handler, AllData allData, NakamaConnection connection)
    {
        this.handler = handler;
        this.allData = allData;
        this.connection = connection;
    }
}
