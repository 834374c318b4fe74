namespace Brelta.Client.Tests;

/// <summary>A table with a board and seats, without a screen around it.</summary>
sealed class MatchFixture : HeadlessHost
{
    public readonly GameManager Manager;
    public readonly BoardManager Board;
    public readonly List<LogEntry> Events = [];

    public readonly ChanceCardPanel ChanceCard;

    /// <summary>The record of the person at this device.</summary>
    public readonly PlayerInfo Record = new() { UserId = "me", gem = 100 };

    /// <param name="people">Whether a person at this device has the first seat.</param>
    /// <param name="bots">Whether the other seats play by themselves; else they only sit there.</param>
    public MatchFixture(GameMode mode, GameDifficulty difficulty = GameDifficulty.Simple, int seats = 4, bool people = true, bool bots = false, int seed = 1) : base(seed)
    {
        var state = Own<GameState>();
        state.gameMode = mode;
        state.difficulty = difficulty;
        OfflineServices.Start(Record);
        Manager = new GameManager { boardManager = Board = new BoardManager() };
        var log = new LogManager();
        log.Added += Events.Add;
        ChanceCard = new ChanceCardPanel { Active = false };
        Scenes.Register("Game", () => new Node { Children = [Manager, Board, log, new TilesForSaleManager(), new ErrorHandler(), ChanceCard] });
        Scenes.Load("Game");
        PlayFrame();
        Board.Initialize(canSpendGem: true, difficulty);
        for (var i = 0; i < seats; i++)
            Seat(i, isPerson: people && i == 0, isBot: bots && !(people && i == 0));
        Manager.activePlayerCount = seats;
        Manager.thisPlayer = Manager.currentPlayer = Manager.playerList[0];
    }

    void Seat(int index, bool isPerson, bool isBot)
    {
        var seat = Manager.Add(new Player { playerDisplay = new PlayerDisplay(), thisPlayerUI = isPerson ? new ThisPlayerUI() : null });
        Manager.playerList.Add(seat);
        seat.Initialize(Board, index, new GamePlayerInfo
        {
            playerInfo = isPerson ? Record : new PlayerInfo { UserId = $"seat{index}" },
            isBot = isBot,
            isServerBot = isBot && index > 0,
            playerIndex = index,
            globalSeatIndex = index,
            side = index % 2 + 1,
            playerColorType = (PlayerColorType)(index + 1),
        });
    }

    /// <summary>The person, or the first bot.</summary>
    public Player Me => this[0];

    public Player this[int seat] => Manager.playerList[seat];

    public Tile Tile(TileType type, int nth = 0) => Board.tiles.Where(tile => tile.GetTileType() == type).ElementAt(nth);

    /// <summary>The last thing the red line said, as its key.</summary>
    public string Refusal => Root.Find<ErrorHandler>()!.Find<Label>()!.Text;

    /// <summary>Nothing is pending and no pawn walks.</summary>
    public bool IsQuiet(Player seat) => seat is { HasUncompletedAction: false, isMoving: false };

    /// <summary>Lets a seat arrive on a tile, as at the end of a walk.</summary>
    public void Land(Player seat, Tile tile)
    {
        Board.SetPawn(seat.pawn, tile.GetId());
        seat.OnLandOnTile(tile);
    }

    public IEnumerable<string> Errors => Lines.Where(line => line.Level == LogLevel.Error).Select(line => line.Text);
}
