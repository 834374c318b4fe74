namespace Brelta.Gallery;

/// <summary>The match scene with four players at the table, some minutes into a match. It is the first one's turn, at this device.</summary>
static class MatchStage
{
    static readonly (string Persian, string English, int Avatar, int Money)[] people =
        [("آرمان", "Arman", 3, 800), ("سارا", "Sara", 32, 740), ("مینا", "Mina", 2, 650), ("آرش", "Arash", 31, 910)];

    /// <param name="arrange">Called when everything has its place.</param>
    public static Node Show(GameMode mode, Action<GameManager> arrange, int players = 4)
    {
        var colors = mode == GameMode.FakeOnline2Vs2Player ? [1, 4, 1, 4] : new[] { 2, 4, 3, 1 };
        var seats = people.Take(players).Select((person, index) => new GamePlayerInfo
        {
            playerIndex = index,
            globalSeatIndex = index,
            side = index % 2 + 1,
            playerColorType = (PlayerColorType)colors[index],
            playerInfo = new PlayerInfo
            {
                UserId = $"seat{index}",
                playerName = Say.In(person.Persian, person.English),
                current_avatar = person.Avatar,
                level = index + 5,
                coin = 12_450,
                gem = 320,
            },
        }).ToList();
        OfflineServices.Start(seats[0].playerInfo, seats).connectionState = ConnectionState.Offline;
        return LoadScene(mode, hasPerson: true, match => Begin(match, arrange), after: 0.1);
    }

    /// <summary>A match whose players are the game's own choice.</summary>
    public static Node Load(GameMode mode, bool hasPerson = true, Action<GameManager>? then = null, double after = 0)
    {
        // Without services the scene stands alone, and seats its own players.
        ServiceLocator.Clear();
        return LoadScene(mode, hasPerson, then, after);
    }

    static Node LoadScene(GameMode mode, bool hasPerson, Action<GameManager>? then, double after)
    {
        var host = Host.Current;
        host.Own<GameState>().gameMode = mode;
        host.Scenes.Register(ClientCoordinator.GameSceneName, () => new GameScene(hasPerson));
        host.Scenes.Load(ClientCoordinator.GameSceneName);
        if (then is not null)
            host.After(after, () => then(GameManager.Instance!));
        return new Node();
    }

    static void Begin(GameManager match, Action<GameManager> arrange)
    {
        foreach (var seat in match.playerList)
        {
            seat.config.money = people[seat.id].Money;
            seat.RefreshMoneyDisplayFromConfig();
        }

        GameUIMatchServices.EnsureMenuVisible();
        GameUIMatchServices.SceneMenuPanel?.OnLoadAllData(match.thisPlayer!.config, match.canSpendCoinAndGemAndToken, showMatchMoneyBar: true);
        match.currentPlayer = match.thisPlayer;
        match.StartTurn();
        // Asking for it gives every tile its place.
        _ = match.boardManager!.ScreenRect;
        arrange(match);
    }
}
