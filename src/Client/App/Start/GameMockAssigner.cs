namespace Brelta.Client;

/// <summary>
/// Stands in for <see cref="Assigner"/> when the match scene is started by itself: it builds the same services and seats
/// the player of this device against three bots.
/// </summary>
public sealed class GameMockAssigner : ServiceRoot
{
    readonly GameState gameState = Host.Own<GameState>();
    readonly MatchStateHandler matchStateHandler = Host.Own<MatchStateHandler>();

    /// <summary>False gives the first seat to a bot, too.</summary>
    public bool HasPerson { get; init; } = true;

    public async Task SetMockData(bool skipNetworkConnect)
    {
        BuildServices(voiceAppSettings: null);
        var data = ServiceLocator.Get<AllData>();
        if (skipNetworkConnect)
            data.connectionState = ConnectionState.Offline;
        else
            await connectService!.Connect(keepPopupDisconnect: false);
        await SetRandomData();
        LoadingPopup.Instance?.HideAll();
    }

    public async Task<List<GamePlayerInfo>> SetRandomData()
    {
        gameState.boardIndex = Host.Random.Next(1, 4);
        var players = CreateRandomPlayerInfo(4);
        players[0].current_board = gameState.boardIndex;

        List<GamePlayerInfo> seats = [];
        foreach (var player in players)
        {
            player.bot = !HasPerson || seats.Count > 0 && gameState.gameMode != GameMode.OfflinePlayer;
            var seat = await matchStateHandler.SetOfflineConfig(player);
            seat.playerIndex = seat.globalSeatIndex = seats.Count;
            seat.isBot = seat.isServerBot = player.bot;
            seats.Add(seat);
        }

        GiveColors(seats);
        ServiceLocator.Get<AllData>().gameConfigs = seats;
        return seats;
    }

    void GiveColors(List<GamePlayerInfo> seats)
    {
        if (gameState.gameMode is GameMode.Online2Vs2 or GameMode.FakeOnline2Vs2Player)
        {
            foreach (var seat in seats)
                (seat.playerColorType, seat.side) = seat.playerIndex % 2 == 0 ? (PlayerColorType.Blue, 1) : (PlayerColorType.Red, 2);
            return;
        }

        PlayerColorType[] colors = gameState.gameMode == GameMode.OfflineTutorial
            ? [PlayerColorType.Blue, PlayerColorType.Green, PlayerColorType.Yellow, PlayerColorType.Red]
            : NetworkGameManager.GetRandomColors(seats.Count);
        foreach (var (seat, color) in seats.Zip(colors))
            seat.playerColorType = color;
    }

    public static List<PlayerInfo> CreateRandomPlayerInfo(int count)
    {
        var random = Host.Random;
        return [.. Enumerable.Range(0, count).Select(_ => new PlayerInfo
        {
            playerName = $"guest8{random.Next(100, 999)}",
            UserId = $"bot{random.Next(1, 1_000_000)}",
            gem = random.Next(100),
            cup = random.Next(10),
            level = random.Next(10),
            coin = random.Next(1000),
            xp = random.Next(10),
            gamesPlayed = random.Next(100),
            gamesWon = random.Next(50),
            current_avatar = random.Next(1, 10),
            current_pawn = random.Next(1, 5),
            current_dice = random.Next(1, 5),
            current_logo = random.Next(1, 3),
            current_banner = random.Next(1, 3),
            current_frame = random.Next(1, 3),
            current_board = random.Next(1, 6),
            ticketInventory = new TicketInventory { reroll = 1, realTimeGifts = Enumerable.Range(0, 6).ToDictionary(kind => kind, _ => 1) },
        })];
    }
}
