namespace Brelta.Client;

// From the home screen into a match that this device decides.
public sealed partial class NetworkGameManager
{
    /// <summary>Time to see who was found.</summary>
    const double InventedPlayersSeconds = 2.5;

    static readonly PlayerColorType[] tutorialColors = [PlayerColorType.Blue, PlayerColorType.Green, PlayerColorType.Yellow, PlayerColorType.Red];

    bool isEnteringOfflineMatch;

    /// <summary>Where the player asked for a match on this device. Whoever goes back from there before it begins doesn't want it any more.</summary>
    Node? entryScreen;

    /// <summary>A match that needs nobody else is about to begin, so nothing from outside can call it off.</summary>
    public bool IsLocalOfflineMatchEntryInProgress => isEnteringOfflineMatch && !HasLeftEntryScreen;

    bool HasLeftEntryScreen => !InGame && entryScreen is { IsDestroyed: true };

    [Spare]
    public bool IsOfflineTutorialMatchEntryInProgress => IsLocalOfflineMatchEntryInProgress && gameState.gameMode == GameMode.OfflineTutorial;

    /// <summary>Seats the players and leads into the match. When that fails, the player stays where they are, and the caller learns why.</summary>
    /// <param name="playerCount">2 or 4.</param>
    /// <param name="screen">Going back from there calls it off.</param>
    public async Task HandleOfflineMode(GameMode mode, int playerCount, Node? screen = null)
    {
        if (mode.IsFakeOnline && !MayPlayFakeOnline)
        {
            Log.Warning("FakeOnline", "blocked: can_play_fake_online is false");
            return;
        }

        BeginEntryFrom(screen);
        isEnteringOfflineMatch = !mode.IsFakeOnline;
        var mine = session;
        try
        {
            gameState.gameMode = mode;
            GameModeDifficultyRules.ApplyDefaultDifficulty(gameState);
            gameState.boardIndex = Host.Current.Random.Next(1, 4);
            var seats = await SeatOfflinePlayers(mode, await BuildOfflinePlayers(mode, ServiceLocator.Get<AllData>().thisPlayer, playerCount));
            if (IsCalledOff())
                return;
            SetSeats(seats);
            if (mode.IsFakeOnline)
                await ShowInventedPlayersAsFound();
            if (!IsCalledOff())
                await EnterMatch(() => PlayMatchFoundTransitionAndLoadGameAsync());
        }
        finally
        {
            // Unless it is the next entry's by now.
            if (mine == session)
                isEnteringOfflineMatch = false;
        }

        bool IsCalledOff() => mine != session || HasLeftEntryScreen || ShouldAbortMatchEntry(nameof(HandleOfflineMode));
    }

    /// <summary>Gives the players their places, colours and sides.</summary>
    public async Task<List<GamePlayerInfo>> SeatOfflinePlayers(GameMode mode, IReadOnlyList<PlayerInfo> players)
    {
        var colors = mode == GameMode.OfflineTutorial ? tutorialColors : GetRandomColors(players.Count);
        // Side by side: on a line that is gone, each would wait in vain for the same answers.
        List<GamePlayerInfo> seats = [.. await Task.WhenAll(players.Select((player, index) => SeatOnDevice(mode, player, index)))];
        foreach (var seat in seats)
        {
            seat.isBot = seat.isServerBot = seat.playerInfo.bot;
            seat.playerColorType = colors[seat.playerIndex];
        }

        if (!GameModeDifficultyRules.IsTwoVsTwo(mode))
            return seats;
        // Partners sit face to face.
        foreach (var seat in seats)
            seat.side = seat.playerIndex % 2 == 0 ? TwoVsTwoTeamSides.Blue : TwoVsTwoTeamSides.Red;
        TwoVsTwoTeamSides.ApplyTeamColorsToGamePlayers(seats);
        return seats;
    }

    /// <summary>Makes the seat of a player. In a match that looks like an online one, they bring their own sticker packs.</summary>
    async Task<GamePlayerInfo> SeatOnDevice(GameMode mode, PlayerInfo record, int index)
    {
        var seat = mode.IsFakeOnline && OpenSocket is not null
            ? await matchStateHandler.SetGamePlayerInfo(record, isLocal: index == OwnLocalSeat, side: TwoVsTwoTeamSides.Blue, forceFetchOwnRecord: false)
            : await matchStateHandler.SetOfflineConfig(record);
        seat.playerIndex = seat.globalSeatIndex = index;
        return seat;
    }

    Task ShowInventedPlayersAsFound()
    {
        OnMatchFoundInNetwork();
        gamePlayerInfos.ForEach(seat => AddToMatchMaking(seat));
        ChangeMatchmakingStateToFoundMatch();
        return RealTime.Delay(InventedPlayersSeconds);
    }

    /// <summary>Hands the seats to the match and goes there.</summary>
    async Task EnterMatch(Func<Task> load)
    {
        var data = ServiceLocator.Get<AllData>();
        data.SetConfigs(gamePlayerInfos);
        SetInGame(true);
        ClearGameEnded();
        partyService?.ClearData();
        PrepareForNewGameSession();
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
            SetInGame(false);
            ForgetPendingOfflineResume();
            throw;
        }

        // Whoever doesn't see the end of the lessons is offered them again.
        if (gameState.gameMode != GameMode.OfflineTutorial)
            data.SetHasEnteredGameAtLeastOnce();
    }

    void BeginEntryFrom(Node? screen)
    {
        ClearData();
        entryScreen = screen;
    }

    void ForgetOfflineEntry()
    {
        isEnteringOfflineMatch = false;
        entryScreen = null;
    }

    /// <summary>Different colours in any order.</summary>
    public static PlayerColorType[] GetRandomColors(int count)
    {
        PlayerColorType[] colors = [PlayerColorType.Blue, PlayerColorType.Green, PlayerColorType.Yellow, PlayerColorType.Red];
        if (count > colors.Length)
            throw new ArgumentException("Requested count exceeds the number of available colors.");
        Host.Current.Random.Shuffle(colors);
        return colors[..count];
    }
}
