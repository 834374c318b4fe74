namespace Brelta.Gallery;

/// <summary>A match scene with lifelike people in which nobody plays by themselves, so that a page can show one moment of it.</summary>
static class MatchStage
{
    static readonly (string Persian, string English, int Avatar, int Level)[] people =
        [("کیان", "Kian", 0, 9), ("سارا", "Sara", 7, 6), ("آرش", "Arash", 12, 3), ("مینا محمدپور", "Alexandra", 0, 21)];

    /// <param name="arrange">Called when everybody sits at the table.</param>
    public static Node Show(GameMode mode, Action<GameManager> arrange, int seats = 4)
    {
        var host = Host.Current;
        host.Own<GameState>().gameMode = mode;
        ServiceLocator.Register(new AllData(null!, null!, null!) { gameConfigs = [.. Enumerable.Range(0, seats).Select(index => Seat(index, mode))] });
        host.Scenes.Register(ClientCoordinator.GameSceneName, () => new GameScene());
        host.Scenes.Load(ClientCoordinator.GameSceneName);
        host.After(0.1, () =>
        {
            var manager = GameManager.Instance!;
            GameUIMatchServices.EnsureMenuVisible();
            GameUIMatchServices.SceneMenuPanel!.OnLoadAllData(manager.thisPlayer!.config, manager.canSpendCoinAndGemAndToken, showMatchMoneyBar: mode != GameMode.OfflinePlayer);
            arrange(manager);
        });
        return new Node();
    }

    static GamePlayerInfo Seat(int index, GameMode mode)
    {
        var (persian, english, avatar, level) = people[index];
        var isTeams = mode == GameMode.FakeOnline2Vs2Player;
        return new GamePlayerInfo
        {
            playerIndex = index,
            globalSeatIndex = index,
            side = isTeams ? index % 2 + 1 : 0,
            playerColorType = isTeams ? PlayerColorType.None : (PlayerColorType)(index + 1),
            playerInfo = new PlayerInfo
            {
                UserId = $"person{index}",
                playerName = Say.In(persian, english),
                current_avatar = avatar,
                level = level,
                coin = 12450,
                gem = 320,
            },
        };
    }

    /// <param name="properties">By their order along the way.</param>
    static void Give(GameManager manager, int seat, params ReadOnlySpan<int> properties)
    {
        var all = manager.boardManager!.GetPropertyTiles().ToArray();
        foreach (var property in properties)
            all[property].BuyTile(manager.playerList[seat], animateVisual: false);
    }

    /// <summary>Half of a match has been played.</summary>
    public static void PutInMiddleOfMatch(GameManager manager)
    {
        var board = manager.boardManager!;
        Give(manager, 0, 0, 1, 6);
        Give(manager, 1, 2, 3, 5);
        Give(manager, 2, 4, 7, 8, 9);
        Give(manager, 3, 10, 12, 13);
        board.UpdateDevelopment(1, 2, false);
        board.UpdateDevelopment(2, 1, false);
        int[] places = [3, 8, 13, 18];
        int[] money = [420, 1130, 640, 160];
        foreach (var seat in manager.playerList)
        {
            board.SetPawn(seat.pawn, places[seat.id]);
            if (manager.is2Versus2Mode)
                continue;
            seat.EconomySpend(seat.config.money - money[seat.id], logType.Tax);
            seat.EconomyReceive(money[seat.id] - seat.config.money, logType.GoReward);
        }
    }
}
