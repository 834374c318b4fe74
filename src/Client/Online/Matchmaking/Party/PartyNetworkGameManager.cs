namespace Brelta.Client;

/// <summary>
/// Lets up to four friends enter a match together. Whoever sends the first invitation makes the party and leads it; only the
/// leader starts, and the party ends with the leader's leaving or with the start of its match. This file holds who is in it.
/// </summary>
public sealed partial class PartyNetworkGameManager
{
    const string Tag = "Party";

    /// <summary>The members whom the lobby shows, or soon will.</summary>
    readonly HashSet<string> partyMembersIds = [];

    NakamaConnection connection = null!;
    ServerHandler serverHandler = null!;
    NetworkGameManager networkGameManager = null!;
    PartyDataHandler partyDataHandler = null!;

    /// <summary>Who leads the party; empty for none. Until the server has admitted the player, it is only whoever sent the invitation.</summary>
    string leaderId = "";

    /// <summary>Counts the parties that were forgotten. What an earlier one still waits for changes nothing.</summary>
    int generation;

    public void Initialize(NakamaConnection connection, ServerHandler serverHandler, NetworkGameManager networkGameManager, PartyDataHandler partyDataHandler)
    {
        this.connection = connection;
        this.serverHandler = serverHandler;
        this.networkGameManager = networkGameManager;
        this.partyDataHandler = partyDataHandler;
    }

    public int PartyMemberCount => partyMembersIds.Count;

    static AllData Data => ServiceLocator.Get<AllData>();

    static MatchmakingPopup? Lobby => MatchmakingPopup.Instance;

    static GameMode LobbyMode => Lobby?.MatchmakingGameMode ?? GameMode.Online4Player;

    string MyId => connection.GetUserId;

    bool IsLeader => leaderId != "" && leaderId == MyId;

    bool IsMember => leaderId != "" && leaderId != MyId;

    /// <summary>From here on the match has the say, whatever becomes of the party.</summary>
    bool HasItsMatch => networkGameManager.InGame || networkGameManager.HasMatch || networkGameManager.IsMatchFoundOrJoining;

    public void EnsureLeaderIdForHost()
    {
        if (leaderId == "")
            leaderId = MyId;
    }

    /// <summary>The ids of all members as they joined, the leader first, also of those whose records are still on their way.</summary>
    public List<string> GetOrderedPartyMemberIds() => TwoVsTwoPartyTeamAssignment.SanitizeOrderedIds(
        [leaderId == "" ? MyId : leaderId, .. leadersOrder.Where(IsPresent), .. partyPresentUserIds.Values, .. connection.GetPresentPartyUserIds()]);

    public List<string> GetPartyMemberIdsForCancelRpc() => TwoVsTwoPartyTeamAssignment.SanitizeOrderedIds([.. GetOrderedPartyMemberIds(), MyId]);

    /// <summary>Fetches these players and seats those who are still there by then.</summary>
    async Task Welcome(IReadOnlyList<string> userIds)
    {
        var mine = generation;
        var records = Loader.GetPlayersInfo((await serverHandler.GetUsers(userIds)).Data);
        foreach (var userId in userIds)
        {
            // Somebody whose record can't be had is in the party all the same.
            var record = records.Find(record => record.UserId == userId) ?? new PlayerInfo { UserId = userId, playerName = LocalizationManager.Get("common.player") };
            if (mine == generation && IsPresent(userId))
                await JoinedParty(userId, record);
        }
    }

    async Task JoinedParty(string userId, PlayerInfo record)
    {
        partyMembersIds.Add(userId);
        playerMembersInfo[userId] = record;
        var seat = await ConfigCreator.CreateGamePlayerInfo(record);
        if (!partyMembersIds.Contains(userId))
            return;
        networkGameManager.AddToMatchMaking(seat);
        if (userId != MyId)
            Lobby?.OnAccseptParty(userId);
    }

    void HandlePartyMemberLeft(string userId)
    {
        if (HasItsMatch || networkGameManager.IsMatchFoundFlowAborted || (Lobby is null && !IsPartyMatchmakingActive) || userId == MyId)
            return;
        var wasShown = partyMembersIds.Remove(userId);
        networkGameManager.RemoveFromMatchMaking(userId);
        if (userId == leaderId)
        {
            EndWithoutLeader();
        }
        else if (wasShown)
        {
            leaves[userId] = Host.Current.Clock.Real;
            TextCautionNotif.instance?.Show(LocalizationManager.GetFormatted("matchmaking.friend_gone", RichText.Name(playerMembersInfo[userId].playerName ?? "")));
        }
    }

    /// <summary>The server may have refused the leader's search because this player is banned, or has spent the fee on another device.</summary>
    void EndWithoutLeader()
    {
        var mode = LobbyMode;
        Disband("game.game_was_disbanded_by_its");
        Host.Run(async () =>
        {
            if (await Data.FindBan() is { } ban)
                TextCautionNotif.instance?.ShowError(ban, 1.5f);
            else if ((await Data.GetDoubtedPlayer())?.coin < await OnlineMatchEntryUtils.GetEntryCoinCostAsync(mode))
                Toast.Error("error.not_enough_coins", hold: 1.5f);
        });
    }

    void Disband(string reasonKey) => DisbandSaying(LocalizationManager.Get(reasonKey));

    void DisbandSaying(string reason)
    {
        // It may have ended because a member lacks what the match costs.
        Data.DoubtPlayer();
        Host.Run(() => ShowError(reason));
        ForceQuitPartyMatchmaking();
    }

    /// <summary>
    /// The match that was found doesn't begin, or all friends have dropped out of the search. Friends who each search on alone would
    /// become opponents, and behind the closed door there is no lobby to search on in. False for who came alone and still sees it.
    /// </summary>
    public bool EndWithoutMatch()
    {
        if (GetQueuedPartyMemberIdsForTeamPreference().Count < 2 && !ClientCoordinator.IsInGameScene)
            return false;
        Disband("matchmaking.match_not_made");
        return true;
    }

    public void ForceQuitPartyMatchmaking()
    {
        CancelPartyLeaderPresenceWatchdog();
        networkGameManager.ResetMatchmaking("party matchmaking canceled", closeMatchmaking: true);
    }

    public async Task ShowError(string text)
    {
        toldReason = text;
        // A dialog would go with the table, which was laid behind the door.
        if (ClientCoordinator.IsInGameScene)
            await NetworkGameManager.WaitForHomePanelReadyAsync();
        ClientCoordinator.Instance?.OpenErrorPopup()?.ShowError(text);
    }

    /// <summary>Ends the party for everybody when the player leads it, and leaves it otherwise.</summary>
    public void ClearData()
    {
        // The request is on its way before the party's id is forgotten.
        Host.Run(CloseOrLeavePartyAsync);
        ClearLocalPartyStateOnly();
    }

    public Task CloseOrLeavePartyAsync() => IsLeader ? connection.CloseParty() : connection.LeaveParty();

    void ClearLocalPartyStateOnly()
    {
        RememberLobby();
        generation++;
        leaderId = "";
        partyMembersIds.Clear();
        ForgetInvitations();
        ForgetPresence();
        ForgetSearch();
        playerMembersInfo.Clear();
        connection.ClearPartyData();
    }
}
