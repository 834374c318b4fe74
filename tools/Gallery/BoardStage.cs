/*
 * Seats players at a board under a GameManager, with no turn being played. The constructor builds
 * the nodes and the player list; the first frame initializes them and then hands board and seats
 * to the page's callback.
 */
namespace Brelta.Gallery;

/// <summary>A board with its seats, without the rest of the match.</summary>
sealed class BoardStage : GameManager
{
    readonly Action<BoardManager, IReadOnlyList<Player>>? arrange;

    public BoardStage(GameDifficulty difficulty, IReadOnlyList<(PlayerColorType Color, string Name)> people, Action<BoardManager, IReadOnlyList<Player>>? arrange = null)
    {
        this.arrange = arrange;
        gameState.difficulty = difficulty;
        gameState.gameMode = GameMode.FakeOnline4Player;
        Add(new TilesForSaleManager());
        boardManager = Add(new BoardManager { Place = Place.Center(1020, 1020) });
        foreach (var (color, name) in people)
            playerList.Add(Add(new Player { config = new GamePlayerInfo { playerColorType = color, playerInfo = new PlayerInfo { playerName = name } } }));
        activePlayerCount = playerList.Count;
    }

    protected override void OnFirstFrame()
    {
        // The board comes first, because each seat is initialized with it.
        boardManager!.Initialize(canSpendGem: true, gameState.difficulty);
        for (var seat = 0; seat < playerList.Count; seat++)
        {
            playerList[seat].Initialize(boardManager, seat, playerList[seat].config);
            playerList[seat].dice.Active = false;
        }

        Add(new PopupUICanves());
        // Runs last, so the callback may move pawns or buy tiles on a board that is ready.
        arrange?.Invoke(boardManager, playerList);
    }

    protected override void Draw(Painter painter) => painter.Fill(Area, new Brush(Look.Night, Look.DeepNight));
}
