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
        manager.Add(manager.auctionManager, manager.tileDiscountManager);
        Add(new LogManager(), new TilesForSaleManager());
        if (Host.IsWatched)
        {
            ShowTable();
            return;
        }

        manager.Add(new Node { Children = [manager.boardManager, .. manager.playerList] });
        Add(manager);
    }

    protected override void OnFirstFrame() => Run(manager.StartMatch);

    void ShowTable()
    {
        var menu = new MenuPanel();
        manager.Add(new MatchTable(manager));
        Add(new Background(Background.Match), manager, menu, new SceneUI(), new GameUIMatchServices { coinIcon = menu.CoinIcon, gemIcon = menu.GemIcon });
    }
}
