using Nakama;

namespace Brelta.Client;

/// <summary>
/// Takes the player from the search into a match, carries its messages both ways, and leads out again. One lives as long as
/// the game. Each folder holds a concern: <c>Entry</c>, <c>Messages</c>, <c>State</c>, <c>Market</c>, <c>Ending</c>,
/// <c>Recovery</c>, and <c>Local</c> for the matches that this device decides.
/// </summary>
public sealed partial class NetworkGameManager
{
    const string Tag = nameof(NetworkGameManager);

    readonly GameState gameState = Host.Current.Own<GameState>();
    readonly MatchStateHandler matchStateHandler = Host.Current.Own<MatchStateHandler>();

    NakamaConnection? connection;
    ServerHandler? handler;
    ConnectionService? connectionService;
    PartyNetworkGameManager? partyService;

    /// <summary>Counts the resets. Work that finds another number here after a wait belongs to a match that was given up.</summary>
    int session;

    public void Initialize(NakamaConnection connection, ServerHandler handler, ConnectionService connectionService, PartyNetworkGameManager partyService)
    {
        this.connection = connection;
        this.handler = handler;
        this.connectionService = connectionService;
        this.partyService = partyService;
    }

    public GameState GameState => gameState;

    /// <summary>The id under which the server knows the player; empty while nobody is logged in.</summary>
    public string GetNakamaUserId => connection?.GetUserId ?? "";

    /// <summary>A match is being played on this device.</summary>
    public bool InGame { get; private set; }

    public bool IsLocalOfflineGameplay => InGame && IsOfflineGameMode(gameState.gameMode);

    public static bool IsOfflineGameMode(GameMode mode) => mode is GameMode.OfflineTutorial or GameMode.OfflineBot or GameMode.OfflinePlayer;

    bool ServerOrchestratesTurns => AuthoritativeMatchFlow.ServerOrchestratesTurns(gameState);

    bool IsTwoVsTwoGameMode => GameModeDifficultyRules.IsTwoVsTwo(gameState.gameMode);

    public bool IsSocketOpen => OpenSocket is not null;

    /// <summary>The socket, as long as something can be sent on it.</summary>
    ISocket? OpenSocket => connection is { IsConnected: true } ? connection.Socket : null;

    static AllData Data => ServiceLocator.Get<AllData>();

    static GameManager? Manager => GameManager.Instance;

    static BoardManager? Board => Manager?.boardManager;

    static Player? LocalSeat => Manager?.thisPlayer;

    void SetInGame(bool isInGame) => InGame = isInGame;

    /// <summary>Forgets the match and the search for it, so that the next one starts clean. Only the seats stay, for who still shows them.</summary>
    public void ClearData()
    {
        session++;
        InGame = gameState.isAdmin = gameState.serverTurnOrchestration = gameState.rejoin = false;
        ForgetOfflineEntry();
        ForgetFakeOnlineMatch();
        ForgetPendingOfflineResume();

        ClearBackgroundAbortForHomeReconnect();
        ForgetSearch();
        ForgetJoinedMatch();
        ForgetStart();
        ForgetParticipants();
        ForgetInitState();
        ForgetReconnect();
        ForgetTurns();
        ForgetSpending();
        ForgetMarket();
        ForgetGameOver();
        CancelMatchOpcodeSilenceWatchdog();
        ClearPendingBrokeReleasedTileVisuals();
        LocalSeat?.ResetServerAutoModeSessionState();
    }

    /// <summary>Does a step whose failure must not stop what it is part of.</summary>
    static async Task BestEffort(string what, Func<Task?> step)
    {
        try
        {
            await (step() ?? Task.CompletedTask);
        }
        catch (Exception error)
        {
            Log.Warning(Tag, $"{what}: {error.Message}");
        }
    }

    static Timer AfterRealSeconds(double seconds, Action call) => Host.Current.After(seconds, call, ClockKind.Real);
}
