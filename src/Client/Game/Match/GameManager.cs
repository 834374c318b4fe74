namespace Brelta.Client;

/// <summary>
/// The controller of the match scene: it seats the players, gives the turns in matches that this device decides, and ends
/// the match. Each concern has a file of its own: <c>GameManager.Turns.cs</c>, <c>GameManager.GameOver.cs</c> and so on.
/// </summary>
public partial class GameManager : Node
{
    public static GameManager? Instance => Single<GameManager>.Current;

    public GameState gameState = Host.Own<GameState>();
    /// <summary>The service itself: a scene that stands alone lays its table before it builds the services.</summary>
    public readonly NetworkGameManager networkGameManager = Host.Own<NetworkGameManager>();

    // The rest of the table, as the scene sets it. A table without one of them does without it.
    public BoardManager? boardManager;
    public AuctionManager? auctionManager;
    public TileDiscountManager? tileDiscountManager;
    public GameMoneyFxRouter? teamMoneyFxRouter;
    public Crown? crown;

    /// <summary>The seats in their order. Only the first <see cref="activePlayerCount"/> take part.</summary>
    public List<Player> playerList = [];

    public int activePlayerCount;

    /// <summary>Where the person at this device sits.</summary>
    public int thisPlayerIndex;

    public Player? thisPlayer;

    protected override void OnCreated() => Single<GameManager>.Replace(this);

    IEnumerable<Player> ActivePlayers => playerList.Take(activePlayerCount);

    public bool isOnline => gameState.gameMode.IsOnline;

    public bool isFakeOnline => gameState.gameMode.IsFakeOnline;

    public bool is2Versus2Mode => GameModeDifficultyRules.IsTwoVsTwo(gameState.gameMode);

    public bool isTutorial => gameState.gameMode == GameMode.OfflineTutorial;

    public bool IsOnlineOrFakeOnline => isOnline || isFakeOnline;

    public bool IsOfflineWithBot => gameState.gameMode == GameMode.OfflineBot;
    public GameDifficulty GetGameDifficulty => gameState.difficulty;
    public bool IsDifficultMode => GetGameDifficulty == GameDifficulty.Difficult;

    public bool canSpendCoinAndGemAndToken => gameState.gameMode.HasPaidExtras;

    public bool IsFullyLocalOfflineMode => gameState.gameMode is GameMode.OfflineTutorial or GameMode.OfflineBot or GameMode.OfflinePlayer;

    void SeatPlayers(BoardManager board, List<GamePlayerInfo> configs)
    {
        activePlayerCount = configs.Count;
        LeaveOutUnusedSeats();
        for (var i = 0; i < playerList.Count; i++)
            playerList[i].Initialize(board, i, configs[i], gameState.rejoin);
        thisPlayer = playerList[thisPlayerIndex];
    }

    /// <summary>With two players only, leaves out the seats beside them, so that they sit face to face.</summary>
    void LeaveOutUnusedSeats()
    {
        if (activePlayerCount != 2)
            return;
        foreach (var seat in new[] { playerList[3], playerList[1] })
        {
            seat.SetInactive();
            playerList.Remove(seat);
        }
    }

    public Player? GetPlayerAtIndex(int index) => playerList.ElementAtOrDefault(index);

    public Player? FindPlayerByUserId(string? userId) =>
        string.IsNullOrEmpty(userId) ? null : playerList.Find(seat => string.Equals(seat.GetThisPlayerUserId, userId, StringComparison.OrdinalIgnoreCase));

    /// <summary>Does what the match can go on without: a failure there is logged and costs nobody the turn.</summary>
    static void Try(Action extra)
    {
        try
        {
            extra();
        }
        catch (Exception error)
        {
            Log.Error(nameof(GameManager), error);
        }
    }
}
