namespace Brelta.Client;

// Who takes part in the match, and where they sit: by user id, in the server's order, and on this device.
public sealed partial class NetworkGameManager
{
    const int UsualSeatCount = 4;

    /// <summary>Whoever holds this device sits first here, wherever the server has seated them.</summary>
    const int OwnLocalSeat = 0;

    readonly Dictionary<string, PlayerNetworkData> players = [];

    /// <summary>The seats of the current match, the player of this device first.</summary>
    List<GamePlayerInfo> gamePlayerInfos = [];

    /// <summary>Whoever drives the match for the others; nobody where the server or this device decides.</summary>
    public string? adminId;

    public IReadOnlyList<GamePlayerInfo> GetGamePlayerInfos() => gamePlayerInfos;

    [Spare]
    public string? GetAdminName() => SeatOfUser(adminId)?.playerInfo.playerName;

    PlayerNetworkData? ParticipantOf(string? userId) => players.GetValueOrDefault(userId ?? "");

    GamePlayerInfo? SeatOfUser(string? userId) => string.IsNullOrEmpty(userId) ? null : gamePlayerInfos.Find(seat => seat.playerInfo.UserId == userId);

    /// <summary>A seat's number in the whole match, by its place on this device.</summary>
    public int GlobalSeatFromLocalSeat(int localSeat) =>
        Manager?.playerList.ElementAtOrDefault(localSeat)?.config.globalSeatIndex is >= 0 and var global ? global : localSeat;

    [Spare]
    public string? GetUserIdForLocalSeat(int localSeat) => gamePlayerInfos.ElementAtOrDefault(localSeat)?.playerInfo.UserId;

    /// <summary>A seat's place on this device, by its number in the whole match; -1 when nobody sits there.</summary>
    public int LocalSeatFromGlobalSeat(int globalSeat) => MatchPlayerIdentity.LocalSeatFromPlayer(PlayerAtGlobalSeat(globalSeat));

    Player? PlayerAtGlobalSeat(int globalSeat) => MatchPlayerIdentity.ResolvePlayerFromGlobalSeat(globalSeat, gamePlayerInfos);

    /// <summary>A seat's team where the server's word may leave it open.</summary>
    public int ResolveReconnectSide(int globalSeat, int side) => IsTwoVsTwoGameMode ? TwoVsTwoTeamSides.ResolveAuthoritativeTeamSide(side, globalSeat) : side;

    /// <summary>The seat that a message is about.</summary>
    Player? PlayerNamedIn(IReadOnlyDictionary<string, string> state) => MatchPlayerIdentity.ResolvePlayer(state, gamePlayerInfos);

    /// <returns>How many seats the server's bots play.</returns>
    async Task<int> SetupMatchAsync(MatchmakingUserData playersData, bool rejoin, AuthoritativeMatchSeating? seating)
    {
        var mine = session;
        List<MatchmakingEntry> entries = [.. playersData.players.Where(entry => !string.IsNullOrEmpty(entry?.user_id))];
        if (!rejoin && IsTwoVsTwoGameMode)
            MatchmakingEntries.TryApplyPartyTeamPreferenceToMatchmakingEntries(entries, partyService?.GetQueuedPartyMemberIdsForTeamPreference() ?? []);
        foreach (var userId in entries.Select(entry => entry.user_id).Union(playerIds.Where(id => !string.IsNullOrEmpty(id))).Except(players.Keys).ToList())
            SetPlayerData(userId, MatchmakingEntries.ResolveMatchmakingSide(entries.Find(entry => entry.user_id == userId), IsTwoVsTwoGameMode));

        var roster = AuthoritativeMatchSeating.OrderPlayers(players.Values, seating);
        var seatCount = Math.Max(roster.Count, seating is { PlayerCount: >= 1 } ? seating.PlayerCount : UsualSeatCount);
        List<PlayerInfo> records = [.. roster.Select(participant => entries.Find(entry => entry.user_id == participant.UserId))
            .OfType<MatchmakingEntry>().Select(MatchmakingEntries.GetPlayerInfoOfuser)];
        var (_, seats) = await matchStateHandler.SetPlayerConfigs(roster, records, seatCount, forceFetchOwnRecord: true);
        if (mine != session)
            return 0;

        gamePlayerInfos = seats;
        if (IsTwoVsTwoGameMode)
            TwoVsTwoTeamSides.ApplyTeamColorsToGamePlayers(seats);
        if (!gameState.gameMode.IsOnline && !gameState.gameMode.IsFakeOnline)
            gameState.gameMode = GameMode.Online4Player;
        AuthoritativeMatchFlow.ApplyOrchestrationFromInit(gameState);
        return roster.Count(participant => participant.serverBot);
    }

    void SetPlayerData(string userId, int side) => players[userId] = new PlayerNetworkData
    {
        MatchId = currentMatchId,
        UserId = userId,
        IsLocal = userId == GetNakamaUserId,
        serverBot = userId.Contains("bot", StringComparison.Ordinal),
        side = side,
    };

    void SetSeats(List<GamePlayerInfo> seats) => gamePlayerInfos = seats;

    void ResignAsAdmin() => (gameState.isAdmin, adminId) = (false, null);

    void ForgetParticipants()
    {
        adminId = null;
        players.Clear();
        foreach (var seat in gamePlayerInfos)
            seat.isDisconnectedFromGame = false;
    }
}
