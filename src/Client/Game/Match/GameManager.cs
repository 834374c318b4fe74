namespace Brelta.Client;

/// <summary>The controller of the match scene: who sits where, and whose turn it is.</summary>
public partial class GameManager : Node
{
    public static GameManager? Instance => Single<GameManager>.Current;

    public GameState gameState = Host.Current.Own<GameState>();

    /// <summary>The seats in their order. Only the first <see cref="activePlayerCount"/> take part.</summary>
    public List<Player> playerList = [];

    public int activePlayerCount;
    public Player? thisPlayer;
    public Player? currentPlayer;

    protected override void OnCreated() => Single<GameManager>.Replace(this);

    public bool isOnline => gameState.gameMode is GameMode.Online4Player or GameMode.Online2Vs2;

    public bool isFakeOnline => gameState.gameMode is GameMode.FakeOnline4Player or GameMode.FakeOnline2Vs2Player;

    public bool is2Versus2Mode => gameState.gameMode is GameMode.Online2Vs2 or GameMode.FakeOnline2Vs2Player;

    public bool IsOnlineOrFakeOnline => isOnline || isFakeOnline;

    public bool IsDifficultMode => gameState.difficulty == GameDifficulty.Difficult;
}
