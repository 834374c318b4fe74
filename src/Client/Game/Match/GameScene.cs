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
        var ui = new SceneUI { Layer = 1 };
        var mission = new ChallengeQuestHudBinder();
        ui.Find<PopupUICanves>()!.PlaceInLayer(mission, GameUILayer.TopOverlay);
        var autoPlayBanner = new AutoPlayBanner();
        manager.playerList[0].autoPlayBanner = autoPlayBanner;
        menu.Add(mission.showCurrentQuestButton, autoPlayBanner);
        // The landing that wins a ticket also opens a panel, which darkens all that lies behind it.
        ui.Find<PopupUICanves>()!.PlaceInLayer(new IranTourismTicketLandBanner(), GameUILayer.TopOverlay);
        // Bots need no teacher.
        if (manager is { isTutorial: true, playerList: [{ thisPlayerUI: not null }, ..] })
            ui.Find<PopupUICanves>()!.PlaceInLayer(new TutorialManager(), GameUILayer.TopOverlay);
        Add(new Background(Background.Match), ui, menu, new GameUIMatchServices { coinIcon = menu.CoinIcon, gemIcon = menu.GemIcon });
        return new MatchTable(manager);
    }
}
