namespace Brelta.Client;

/// <summary>The match: the board in the middle, the seats around it, and everything that the table needs.</summary>
public sealed class GameScene : Node
{
    const float BoardSize = 1020;

    readonly GameManager manager = new();

    /// <param name="hasPerson">False leaves the table to bots.</param>
    public GameScene(bool hasPerson = true)
    {
        manager.boardManager = new BoardManager();
        manager.auctionManager = new AuctionManager();
        manager.tileDiscountManager = new TileDiscountManager();
        manager.gameMockAssigner = new GameMockAssigner { HasPerson = hasPerson };
        manager.playerList = [new Player { thisPlayerUI = hasPerson ? new ThisPlayerUI() : null }, new Player(), new Player(), new Player()];

        // The dice lie on the board, above its tiles.
        var board = new Node { Width = BoardSize, Height = BoardSize, Children = [manager.boardManager, .. manager.playerList] };
        manager.Add(manager.auctionManager, manager.tileDiscountManager, Host.IsWatched ? Table(board) : board);
        Add(new LogManager(), new TilesForSaleManager(), manager);
    }

    protected override void OnFirstFrame() => Run(manager.StartMatch);

    /// <summary>All that is only there to be seen. The seats sit in the order of their turns, clockwise from the person at this device.</summary>
    Column Table(Node board)
    {
        Add(new Background(Background.Match), new SceneUI(), new MenuPanel(), new GameUIMatchServices());
        manager.crown = new Crown();
        manager.teamMoneyFxRouter = new GameMoneyFxRouter { Height = 90 };
        foreach (var seat in manager.playerList)
        {
            seat.playerDisplay = new PlayerDisplay();
            seat.pawnLeaveTarget = seat.playerDisplay.Add(new Node { Floats = true, Place = Place.BottomEnd(0, 0, 50, 50) });
        }

        // A table is seen from above: it looks the same whichever way is read.
        return new Column
        {
            Direction = Direction.LeftToRight,
            Along = Align.Center,
            Across = Align.Center,
            Gap = 44,
            Children = [manager.teamMoneyFxRouter, Cards(1, 2), board, Cards(0, 3), manager.crown],
        };
    }

    Node Cards(int left, int right) => new()
    {
        Width = BoardSize,
        Height = 164,
        Children = [Card(left, Place.Start(480)), Card(right, Place.End(480))],
    };

    PlayerDisplay Card(int seat, Place place)
    {
        var card = manager.playerList[seat].playerDisplay!;
        card.Place = place;
        return card;
    }
}
