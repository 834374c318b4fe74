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

    // AWAITS lobby: ends the party's advert in the clan chat that could not be ended before the line was lost.
    public Task FlushPendingTerminationAsync() => Task.CompletedTask;
}
