namespace Brelta.Client;

// How a party comes about: the leader invites, and the invited follow.
public sealed partial class PartyNetworkGameManager
{
    /// <summary>The party while it is being made. All invitations that are sent meanwhile wait for it.</summary>
    Task<string>? creation;

    /// <summary>The party that the player has asked to enter. Its events may overtake the answer.</summary>
    string? requestedPartyId;

    /// <summary>Invited friends whose answer is still open.</summary>
    public List<string> PendingList { get; } = [];

    /// <summary>The members who have joined, without the player.</summary>
    public List<string> AcceptList { get; } = [];

    /// <summary>The party is advertised in the clan's chat.</summary>
    public bool SentGroupParty { get; private set; }

    /// <summary>The player can go to another lobby: nobody was invited into this one, and no search has begun.</summary>
    bool IsFreeToGo => PendingList.Count == 0 && AcceptList.Count == 0 && !SentGroupParty && !IsPartyMatchmakingActive;

    /// <summary>Invites a friend, or goes to them when their own invitation into such a match is open. Else each would wait in a lobby of their own.</summary>
    public async Task<bool> SendPartyInvite(string receiverId)
    {
        var mine = generation;
        if (await EnsureParty() is not { Length: > 0 } partyId)
            return false;
        var theirs = IsFreeToGo ? await FindInvitationOf(receiverId) : null;
        if (mine != generation)
            return false;
        // A search may have begun meanwhile.
        if (theirs?.gameMode == LobbyMode && IsFreeToGo)
            return await Follow(theirs);
        if (!(await serverHandler.SendPartyInviteNotification(MyId, receiverId, partyId, LobbyMode)).Success || mine != generation)
            return false;
        if (!PendingList.Contains(receiverId) && !AcceptList.Contains(receiverId))
            PendingList.Add(receiverId);
        return true;
    }

    public async Task<bool> SendPartyInviteToGroup()
    {
        var mine = generation;
        if (await EnsureParty() is not { Length: > 0 } partyId)
            return false;
        var advert = new ChatMessageDto { Content = partyId, IsGroupMessage = true, isPartyMessage = true, partyCount = 1, partyGameMode = $"{LobbyMode}" };
        if (!(await Data.SendGroupChatMessageAsync(advert)).Success)
            return false;
        if (mine != generation || partyMatchmakingOrCreatingGame)
        {
            partyDataHandler.TerminateParty(removeFromQueue: false);
            return false;
        }

        if (PartyMemberCount > 1)
            partyDataHandler.UpdatePartyCount(PartyMemberCount);
        return SentGroupParty = true;
    }

    /// <summary>The party's id; empty when none could be made.</summary>
    Task<string> EnsureParty() =>
        creation is { IsCompleted: false } ? creation
        : connection.HasCreatedParty() ? Task.FromResult(connection.GetPartyId())
        : creation = CreateParty();

    async Task<string> CreateParty()
    {
        var mine = generation;
        var partyId = await connection.CreateParty();
        if (partyId == "")
            return "";
        if (mine != generation)
        {
            await connection.AbandonPartyBestEffort(closeAsLeader: true);
            return "";
        }

        leaderId = MyId;
        partyMembersIds.Add(MyId);
        await partyDataHandler.StartParty(partyId);
        return mine == generation ? partyId : "";
    }

    /// <summary>Null also when the server doesn't answer.</summary>
    async Task<GameInviteNotif?> FindInvitationOf(string friendId) =>
        (await serverHandler.FetchServerNotifications()).Data is not { } inbox ? null
        : Loader.LoadServerNotifications(inbox).partyInviteDatas.FindLast(invitation => invitation.senderId == friendId);

    /// <summary>
    /// Follows an invitation, which then goes from the inbox. False for who keeps it: they are banned or lack the coins or the level, and
    /// have been told so, or their line was lost on the way.
    /// </summary>
    public async Task<bool> Follow(GameInviteNotif invitation)
    {
        if (Data.TryNotifyBanBlockedIfNeeded())
            return false;
        var result = await GetInParty(invitation.partyId, invitation.senderId, invitation.gameMode);
        if (result is GetInPartyResult.NotEnoughMoney or GetInPartyResult.LevelNotreached or GetInPartyResult.Interrupted)
            return false;
        Data.DeleteNotification(invitation.notifId!, showLoading: false);
        if (result == GetInPartyResult.Joined)
            AnalyticsManager.Instance?.LogAcceptRequest("partyInvite");
        else
            await ShowError(LocalizationManager.Get("common.time_join_this_game_has"));
        return true;
    }

    /// <summary>Follows an invitation, or an advert in the clan's chat, into its lobby. The leader may still refuse.</summary>
    public async Task<GetInPartyResult> GetInParty(string? partyId, string? senderId, GameMode gameMode)
    {
        if (string.IsNullOrEmpty(partyId) || HasItsMatch)
            return GetInPartyResult.Failed;
        if (IsThisParty(partyId))
            return GetInPartyResult.Joined;
        // The own party on another device, or on a line that was lost. This device would think that it leads.
        if (senderId == MyId)
            return GetInPartyResult.Failed;
        if (!await OnlineMatchEntryUtils.TryValidateEntryCostAsync(gameMode))
            return GetInPartyResult.NotEnoughMoney;
        if (!OnlineMatchEntryUtils.TryValidateLevel(gameMode))
            return GetInPartyResult.LevelNotreached;

        // The server would keep the player in a former party, and in its search.
        ClientCoordinator.Instance?.ClosePopup<MatchmakingPopup>();
        if (await MatchmakingPopup.OpenAsMember(gameMode) is not { } lobby)
            return GetInPartyResult.Failed;
        ClosePopupsCoveringMatchmaking();
        requestedPartyId = partyId;
        leaderId = senderId ?? "";
        var mine = generation;
        var hasJoined = await connection.JoinParty(partyId);
        if (hasJoined && mine == generation)
        {
            StartPartyLeaderPresenceWatchdog();
            return GetInPartyResult.Joined;
        }

        if (hasJoined)
            await connection.AbandonPartyBestEffort(closeAsLeader: false);
        else if (mine == generation && !connection.IsConnected)
            networkGameManager.AbortMatchmakingSessionForDisconnect("line lost while joining a party");
        if (mine != generation)
            return GetInPartyResult.Interrupted;
        ClientCoordinator.Instance?.ClosePopup(lobby);
        return GetInPartyResult.Failed;
    }

    bool IsThisParty(string partyId) => partyId == connection.GetPartyId() || partyId == requestedPartyId;

    static void ClosePopupsCoveringMatchmaking()
    {
        ClientCoordinator.Instance?.ClosePopup<LeaguePopup>();
        ClientCoordinator.Instance?.ClosePopup<NotificationPopup>();
    }

    /// <summary>Tells those who haven't answered that the party has begun without them.</summary>
    async Task TerminatePendingInvites()
    {
        var tooLate = PendingList.ToArray();
        foreach (var userId in tooLate)
            await serverHandler.PartyGameStarted(MyId, userId);
    }

    public void ResetInviteLists()
    {
        SentGroupParty = false;
        PendingList.Clear();
        AcceptList.Clear();
        leaves.Clear();
    }

    void ForgetInvitations()
    {
        creation = null;
        requestedPartyId = null;
        ResetInviteLists();
    }
}
