namespace Brelta.Client;

// A match of this device that was left before its end: kept for later, and taken up again.
public sealed partial class NetworkGameManager
{
    const string OfflineMatchId = "Offline";
    const string FakeOnlineMatchId = "FakeOnline";

    /// <summary>The state of the match that is taken up again, until the scene in which it goes on is there.</summary>
    Dictionary<string, string>? pendingOfflineResumeGameData;

    /// <summary>Null before the match begins and once it has ended.</summary>
    GameManager? RunningTable => !GameEnded && InGame && GameManager.Instance is { gameStarted: true, isGameOver: false } manager ? manager : null;

    /// <summary>Whoever leaves now can go on later. Nobody comes back to watch bots.</summary>
    public bool WaitsForPlayer => RunningTable is { } manager
        && (gameState.gameMode == GameMode.OfflinePlayer || (gameState.gameMode == GameMode.OfflineBot && manager.thisPlayer is not { isBroke: true }));

    /// <summary>Called when the player leaves, and whenever the program might not come back. A match that has ended or was given up is not kept.</summary>
    public void TrySaveLocalStateOnPauseOrQuit()
    {
        if (RunningTable is not { } manager)
            return;
        if (WaitsForPlayer)
            LocalGameStatePersistence.SaveOfflineState(Fill(new OfflineSavedState { MatchId = OfflineMatchId, PlayerCount = gamePlayerInfos.Count }, manager));
        else if (gameState.gameMode.IsFakeOnline)
            LocalGameStatePersistence.SaveFakeOnlineState(Fill(new FakeOnlineSavedState { MatchId = FakeOnlineMatchId, FakeOnlineGameId = activeFakeOnlineGameId }, manager));
        else
            ForgetSavedMatch();
    }

    /// <summary>The match is over or was given up: there is nothing to go on with.</summary>
    void ForgetSavedMatch()
    {
        if (gameState.gameMode is GameMode.OfflineBot or GameMode.OfflinePlayer)
            LocalGameStatePersistence.ClearOfflineState();
        else if (gameState.gameMode.IsFakeOnline)
            LocalGameStatePersistence.ClearFakeOnlineState();
    }

    T Fill<T>(T state, GameManager manager) where T : SavedMatch
    {
        state.GameMode = gameState.gameMode;
        state.PlayerIds = GetOrderedOfflinePlayerIds();
        state.PlayersData = BuildMatchmakingUserDataFromGamePlayerInfos();
        state.GameData = manager.GetGameData();
        return state;
    }

    List<string> GetOrderedOfflinePlayerIds() => [.. gamePlayerInfos.Select(seat => seat.playerInfo.UserId ?? "")];

    MatchmakingUserData BuildMatchmakingUserDataFromGamePlayerInfos() => new() { players = [.. gamePlayerInfos.Select(Describe)] };

    static MatchmakingEntry Describe(GamePlayerInfo seat) => new()
    {
        user_id = seat.playerInfo.UserId ?? "",
        username = seat.playerInfo.username ?? seat.playerInfo.playerName ?? "",
        display_name = seat.playerInfo.playerName ?? seat.playerInfo.username ?? "",
        metadata = seat.playerInfo,
        color = (int)seat.playerColorType,
        side = seat.side,
    };

    /// <summary>Goes on with a match that was left. False when it can't; its save is gone then only if that was at fault.</summary>
    /// <param name="screen">Going back from there calls it off.</param>
    public async Task<bool> HandleOfflineResumeAsync(OfflineSavedState saved, Node? screen = null)
    {
        var failure = await TryResume(saved, nameof(HandleOfflineResumeAsync), screen);
        if (failure is InvalidDataException)
            LocalGameStatePersistence.ClearOfflineState();
        return failure is null;
    }

    /// <summary>Goes on with a fake online match that was left. It is tried unasked at every start, so any failure ends the match.</summary>
    public async Task<bool> HandleFakeOnlineRejoinAsync(FakeOnlineSavedState saved)
    {
        ClientCoordinator.Instance?.OpenLoadingPopup()?.Show(LoadingSource.GameReconnect);
        // Whatever the file says, the match was none of the server's.
        if (!saved.GameMode.IsFakeOnline)
            saved.GameMode = GameMode.FakeOnline4Player;
        var failure = await TryResume(saved, nameof(HandleFakeOnlineRejoinAsync));
        LoadingPopup.Instance?.Hide(LoadingSource.GameReconnect, hideWithDelay: false);
        if (failure is null)
            return true;
        LocalGameStatePersistence.ClearFakeOnlineState();
        return false;
    }

    /// <summary>Gives what went wrong, or null. Nothing has when the player began something else meanwhile.</summary>
    async Task<Exception?> TryResume(SavedMatch saved, string caller, Node? screen = null)
    {
        BeginEntryFrom(screen);
        var mine = session;
        var isOvertaken = false;
        try
        {
            var seats = await SeatSavedPlayers(saved);
            isOvertaken = mine != session || HasLeftEntryScreen;
            if (isOvertaken)
                return null;
            SetSeats(seats ?? throw new InvalidDataException("The saved match lacks its players."));
            SetActiveFakeOnlineGameId((saved as FakeOnlineSavedState)?.FakeOnlineGameId);
            gameState.gameMode = saved.GameMode;
            gameState.isAdmin = gameState.rejoin = true;
            pendingOfflineResumeGameData = saved.GameData;
            await EnterMatch(LoadGameScene);
            return null;
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            isOvertaken = mine != session;
            if (isOvertaken)
                return null;
            Log.Warning(Tag, $"{caller} failed: {error.Message}");
            ClearData();
            return error;
        }
        finally
        {
            // Else the loadings may be those of what has begun meanwhile.
            if (!isOvertaken)
                HideMatchEntryLoadingsBestEffort();
        }
    }

    /// <summary>The players on the seats that they left. Null when somebody is missing.</summary>
    async Task<List<GamePlayerInfo>?> SeatSavedPlayers(SavedMatch saved)
    {
        List<GamePlayerInfo> seats = [];
        foreach (var id in saved.PlayerIds)
        {
            if (saved.PlayersData?.players.Find(player => player.user_id == id) is not { metadata: { } record } player
                || !SeatSnapshot.TryRead(saved.GameData?.GetValueOrDefault(SeatSnapshot.KeyOf(id, seats.Count)), out _))
                return null;
            // It counts this match already, and the seat is about to do so again.
            record.gamesPlayed--;
            var seat = await SeatOnDevice(saved.GameMode, seats.Count == OwnLocalSeat ? await RenewOwnRecord(saved.GameMode, record) : record, seats.Count);
            seat.isBot = seat.isServerBot = id.Contains("bot", StringComparison.Ordinal);
            seat.playerColorType = (PlayerColorType)player.color;
            seat.side = player.side;
            seats.Add(seat);
        }

        return seats.Count is 2 or 4 ? seats : null;
    }

    /// <summary>The player as they are now: since the match was left, tickets may have been spent, and another look chosen.</summary>
    async Task<PlayerInfo> RenewOwnRecord(GameMode mode, PlayerInfo saved)
    {
        // Where nothing can be spent, nobody waits for news of the purse.
        var known = mode.IsFakeOnline ? await Data.GetThisPlayerData(forceFetch: OpenSocket is not null, showLoading: false) : Data.thisPlayer;
        if (known is not { } current)
            return saved;

        var renewed = current.CopyForMatch();
        MatchStateHandler.NormalizePlayerInfoCosmetics(renewed);
        renewed.UserId = saved.UserId;
        // Not every server names its new accounts. The match has given them a name.
        if (string.IsNullOrWhiteSpace(renewed.playerName))
            renewed.playerName = saved.playerName;
        renewed.entranceTimestamp = saved.entranceTimestamp;
        return renewed;
    }

    /// <summary>What the match scene that just started has to go on from; null when it is a new match.</summary>
    public Dictionary<string, string>? TakePendingResume()
    {
        var state = pendingOfflineResumeGameData;
        pendingOfflineResumeGameData = null;
        return state;
    }

    void ForgetPendingOfflineResume() => pendingOfflineResumeGameData = null;
}
