namespace Brelta.Client;

/// <summary>Keeps the party with which the player looks for a match. Without a server there is never one.</summary>
public sealed partial class PartyNetworkGameManager
{
    NakamaConnection? connection;
    ServerHandler? handler;
    Loader? loader;
    NetworkGameManager? gameService;
    PartyDataHandler? partyData;

    public void Initialize(NakamaConnection connection, ServerHandler handler, Loader loader, NetworkGameManager gameService, PartyDataHandler partyData)
    {
        this.connection = connection;
        this.handler = handler;
        this.loader = loader;
        this.gameService = gameService;
        this.partyData = partyData;
    }

    /// <summary>Listens to the socket again after it was opened.</summary>
    public void OnConnect()
    {
        if (connection is not { IsConnected: true })
            Log.Warning(nameof(PartyNetworkGameManager), "Socket is null in OnConnect!");
    }

    /// <summary>Says something to the others of the party; nothing without one.</summary>
    public void SendChat(string text, string playerName, string userId) { }

    // AWAITS lobby: the party's members and their session.
    public List<string> GetOrderedPartyMemberIds() => [];

    // AWAITS lobby: the members are remembered as they queue, for the teams of the match.
    public List<string> CaptureOrderedPartyMemberIds() => GetOrderedPartyMemberIds();

    public List<string> GetQueuedPartyMemberIdsForTeamPreference() => GetOrderedPartyMemberIds();

    // AWAITS lobby: the search of a party has found a match, or is given up.
    public void OnMatchFound() { }

    public void LeaveMatchmaking() { }

    public void ClearData() => connection?.ClearPartyData();
}
