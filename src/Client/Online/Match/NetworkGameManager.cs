namespace Brelta.Client;

/// <summary>Drives a match that runs on the server. Without a server there is none to drive.</summary>
public sealed partial class NetworkGameManager
{
    NakamaConnection? connection;
    ServerHandler? handler;
    ConnectionService? connectionService;
    PartyNetworkGameManager? partyService;

    /// <summary>The start of an online match is being worked on; nothing may block the game meanwhile.</summary>
    public bool onlineGameStartInFlight;

    public void Initialize(NakamaConnection connection, ServerHandler handler, ConnectionService connectionService, PartyNetworkGameManager partyService)
    {
        this.connection = connection;
        this.handler = handler;
        this.connectionService = connectionService;
        this.partyService = partyService;
    }

    /// <summary>The id under which the server knows the player; empty while nobody is logged in.</summary>
    public string GetNakamaUserId => connection?.GetUserId ?? "";

    /// <summary>Listens to the socket again after it was opened.</summary>
    public void OnConnect()
    {
        if (connection is not { IsConnected: true })
            Log.Warning(nameof(NetworkGameManager), "Socket is null in OnConnect!");
    }

    public void DisconnectOnBackground(bool forceDisconnectSocket = false) { }

    public void OnApplicationForeground() { }

    /// <summary>
    /// The player's own leave of the match. It does not change the scene. A match on this device can be taken up again; one
    /// that looks like an online one is given up.
    /// </summary>
    public Task QuitMatch(bool resetData)
    {
        if (gameState.gameMode is GameMode.OfflineBot or GameMode.OfflinePlayer)
            TrySaveLocalStateOnPauseOrQuit();
        else
            ForgetSavedMatch();
        InGame = false;
        return Task.CompletedTask;
    }

    /// <summary>Leaves a match in which the player is out and only watches.</summary>
    public Task AbandonMatchFromBrokeHomeAsync()
    {
        InGame = false;
        return Task.CompletedTask;
    }
}
