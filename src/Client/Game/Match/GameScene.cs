namespace Brelta.Client;

/// <summary>The match: its rules, and the table at which it is seen when anybody looks.</summary>
public sealed class GameScene : Node
{
    readonly GameManager manager = new();

    /// <param name="hasPerson">False leaves the table to bots.</param>
    public GameScene(bool hasPerson = true)
    {
        manager.boardManager = new BoardManager();
        manager.auctionManager = new AuctionManager();
        manager.tileDiscountManager = new TileDiscountManager();
        manager.gameMockAssigner = new GameMockAssigner { HasPerson = hasPerson };
        manager.playerList = [new Player { thisPlayerUI = hasPerson ? new ThisPlayerUI() : null }, new Player(), new Player(), new Player()];
        manager.Add(manager.auctionManager, manager.tileDiscountManager, Host.IsWatched ? Table() : new Node { Children = [manager.boardManager, .. manager.playerList] });
        Add(new LogManager(), new TilesForSaleManager(), manager);
    }

    protected override void OnFirstFrame() => Run(manager.StartMatch);

    MatchTable Table()
    {
        var menu = new MenuPanel();
        Add(new Background(Background.Match), new SceneUI { Layer = 1 }, menu, new GameUIMatchServices { coinIcon = menu.CoinIcon, gemIcon = menu.GemIcon });
        return new MatchTable(manager);
    }
}
