namespace Brelta.Client;

/// <summary>
/// Stands in for <see cref="Assigner"/> when the match scene is started by itself: it builds the same services and seats
/// the player of this device against three bots.
/// </summary>
public sealed class GameMockAssigner : ServiceRoot
{
    readonly GameState gameState = Host.Own<GameState>();

    /// <summary>False gives the first seat to a bot, too.</summary>
    public bool HasPerson { get; init; } = true;

    public async Task SetMockData(bool skipNetworkConnect)
    {
        BuildServices(voiceAppSettings: null);
        var data = ServiceLocator.Get<AllData>();
        if (skipNetworkConnect)
            data.SetConnectionState(ConnectionState.Offline);
        else
            await connectService!.Connect();
        await SetRandomData();
        LoadingPopup.Instance?.HideAll();
    }

    public async Task<List<GamePlayerInfo>> SetRandomData()
    {
        gameState.boardIndex = Host.Random.Next(1, 4);
        var players = await NetworkGameManager.CreateRandomPlayerInfo(4);
        foreach (var (seat, player) in players.Index())
        {
            player.bot = !HasPerson || (seat > 0 && gameState.gameMode != GameMode.OfflinePlayer);
            player.ticketInventory = new TicketInventory { reroll = 1, realTimeGifts = Enumerable.Range(0, 6).ToDictionary(kind => kind, _ => 1) };
        }

        var seats = await ServiceLocator.Get<NetworkGameManager>().SeatOfflinePlayers(gameState.gameMode, players);
        ServiceLocator.Get<AllData>().SetConfigs(seats);
        return seats;
    }
}
