namespace Brelta.Client;

// From the home screen into a match that this device decides.
public sealed partial class NetworkGameManager
{
    static readonly PlayerColorType[] tutorialColors = [PlayerColorType.Blue, PlayerColorType.Green, PlayerColorType.Yellow, PlayerColorType.Red];

    readonly GameState gameState = Host.Current.Own<GameState>();
    readonly MatchStateHandler matchStateHandler = Host.Current.Own<MatchStateHandler>();

    /// <summary>The seats of the current match, the player of this device first.</summary>
    List<GamePlayerInfo> gamePlayerInfos = [];

    /// <summary>A match is being played on this device.</summary>
    public bool InGame { get; private set; }

    /// <summary>A match that needs nobody else is about to begin, so nothing from outside can call it off.</summary>
    public bool IsLocalOfflineMatchEntryInProgress { get; private set; }

    /// <summary>Seats the players and leads into the match. When that fails, the player stays where they are, and the caller learns why.</summary>
    /// <param name="playerCount">2 or 4.</param>
    public async Task HandleOfflineMode(GameMode mode, int playerCount)
    {
        IsLocalOfflineMatchEntryInProgress = true;
        try
        {
            gameState.gameMode = mode;
            GameModeDifficultyRules.ApplyDefaultDifficulty(gameState);
            gameState.isAdmin = gameState.rejoin = false;
            gameState.boardIndex = Host.Current.Random.Next(1, 4);
            gamePlayerInfos = await SeatOfflinePlayers(mode, await BuildOfflinePlayers(mode, ServiceLocator.Get<AllData>().thisPlayer, playerCount));
            activeFakeOnlineGameId = await OpenFakeOnlineGame(mode);
            await EnterMatch(PlayMatchFoundTransitionAndLoadGameAsync);
        }
        finally
        {
            IsLocalOfflineMatchEntryInProgress = false;
        }
    }

    /// <summary>Gives the players their places, colours and sides.</summary>
    public async Task<List<GamePlayerInfo>> SeatOfflinePlayers(GameMode mode, IReadOnlyList<PlayerInfo> players)
    {
        var colors = mode == GameMode.OfflineTutorial ? tutorialColors : GetRandomColors(players.Count);
        List<GamePlayerInfo> seats = [];
        foreach (var player in players)
        {
            var seat = await matchStateHandler.SetOfflineConfig(player);
            seat.playerIndex = seat.globalSeatIndex = seats.Count;
            seat.isBot = seat.isServerBot = player.bot;
            seat.playerColorType = colors[seats.Count];
            seats.Add(seat);
        }

        if (!GameModeDifficultyRules.IsTwoVsTwo(mode))
            return seats;
        // Partners sit face to face.
        foreach (var seat in seats)
            seat.side = seat.playerIndex % 2 == 0 ? TwoVsTwoTeamSides.Blue : TwoVsTwoTeamSides.Red;
        TwoVsTwoTeamSides.ApplyTeamColorsToGamePlayers(seats);
        return seats;
    }

    /// <summary>The server pays for matches that look like online ones, and has to know of them. Without it they are played all the same.</summary>
    async Task<string?> OpenFakeOnlineGame(GameMode mode) =>
        mode.IsFakeOnline && handler is not null ? await handler.StartFakeOnlineGameAsync() : null;

    /// <summary>Hands the seats to the match and goes there.</summary>
    async Task EnterMatch(Func<Task> load)
    {
        var data = ServiceLocator.Get<AllData>();
        data.gameConfigs = gamePlayerInfos;
        InGame = true;
        try
        {
            await load();
        }
        catch (Exception error) when (GameManager.Instance is not null)
        {
            // Only the way there went wrong. The match has begun.
            Log.Error(nameof(NetworkGameManager), error);
        }
        catch
        {
            InGame = false;
            pendingResume = null;
            throw;
        }

        data.SetHasEnteredGameAtLeastOnce();
    }

    async Task PlayMatchFoundTransitionAndLoadGameAsync()
    {
        var door = ClientCoordinator.Instance is { } coordinator ? await coordinator.OpenMatchFoundTransitionPopupAsync() : null;
        await MatchFoundTransitionRunner.RunAsync(door, gameState.gameMode, gamePlayerInfos, LoadGameScene);
    }

    static Task LoadGameScene() => Host.Current.Scenes.Load(ClientCoordinator.GameSceneName);

    /// <summary>Different colours in any order.</summary>
    public static PlayerColorType[] GetRandomColors(int count)
    {
        PlayerColorType[] colors = [PlayerColorType.Blue, PlayerColorType.Green, PlayerColorType.Yellow, PlayerColorType.Red];
        if (count > colors.Length)
            throw new ArgumentException("Requested count exceeds the number of available colors.", nameof(count));
        Host.Current.Random.Shuffle(colors);
        return colors[..count];
    }
}
