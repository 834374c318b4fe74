namespace Brelta.Client.Tests;

/// <summary>A table with a board and seats, without a screen around it.</summary>
sealed class MatchFixture : HeadlessHost
{
    public readonly GameManager Manager;
    public readonly BoardManager Board;
    public readonly PlayerInfo Record = new() { UserId = "me", gem = 100 };

    /// <param name="people">How many of the first seats a person at this device plays.</param>
    /// <param name="bots">Whether the others play by themselves; else they only sit there.</param>
    public MatchFixture(GameMode mode, int seats = 4, int people = 1, bool bots = false, int seed = 1) : base(seed)
    {
        var state = Own<GameState>();
        state.gameMode = mode;
        state.difficulty = mode == GameMode.FakeOnline2Vs2Player ? GameDifficulty.Difficult : GameDifficulty.Simple;
        ServiceLocator.Register(new AllData(null!, null!, null!) { thisPlayer = Record });
        Manager = new GameManager { boardManager = Board = new BoardManager() };
        Root.Add(Manager, Board, new TilesForSaleManager(), new LogManager());
        Board.Initialize(canSpendGem: true, state.difficulty);
        for (var i = 0; i < seats; i++)
        {
            var seat = Manager.Add(new Player());
            Manager.playerList.Add(seat);
            if (i == 0 && people > 0)
                seat.thisPlayerUI = seat.Add(new ThisPlayerUI());
            seat.Initialize(Board, i, new GamePlayerInfo
            {
                playerInfo = i == 0 ? Record : new PlayerInfo { UserId = $"seat{i}" },
                isBot = bots && i >= people,
                isServerBot = bots && i > 0,
                playerIndex = i,
                globalSeatIndex = i,
                side = i % 2 + 1,
                playerColorType = (PlayerColorType)(i + 1),
            });
        }

        Manager.activePlayerCount = seats;
        Manager.thisPlayer = Manager.currentPlayer = Manager.playerList[0];
    }

    public Player this[int seat] => Manager.playerList[seat];

    public IEnumerable<string> Errors => Lines.Where(line => line.Level == LogLevel.Error).Select(line => line.Text);
}
