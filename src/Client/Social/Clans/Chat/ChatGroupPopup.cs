namespace Brelta.Client;

/// <summary>The chat of the player's clan, which is also the clan's home. This file holds the messages and the members.</summary>
public sealed partial class ChatGroupPopup : ChatPopup
{
    const double SecondsForSuccessor = 0.2;

    public readonly GroupInfoCard_Header infoHeader = new() { Grow = 1 };
    public readonly TopBarDataElements topBarDataElements = new();

    /// <summary>Whoever wrote without being a known member, and is being looked for.</summary>
    readonly HashSet<string> strangers = [];

    Dictionary<string, PlayerInfo> groupMembersByUserId = [];

    public ChatGroupPopup()
    {
        isGroupMessage = true;
        headerBar.Insert(0, new Stack { Padding = new Edges(36, 36, 36, 0), Children = [topBarDataElements] });
        header.Add(infoHeader, donationButton);
        chatDonationPopup = Add(new ChatDonationPopup(this));
        pins = new(target => BubbleOf(target)?.ScreenRect);
        AddDonationWidgets();
        AddPinBar();
    }

    public string GetClanId => chatOwnerID;

    protected override bool HasMoreHistory => allData.GroupChatHasMoreHistory;

    /// <summary>Opens the chat, which then loads by itself.</summary>
    public static async Task<ChatGroupPopup?> Show(ClanGroup clan)
    {
        if (ClientCoordinator.Instance is not { } coordinator || await coordinator.OpenPopup<ChatGroupPopup>() is not { } chat)
            return null;
        chat.LoadData(clan);
        // A player who has found the clan on the boards would come back to their offer to join one.
        coordinator.ClosePopup<LeaderboardPopup>();
        return chat;
    }

    public override void OnOpen()
    {
        base.OnOpen();
        allData.ClearLevelUnlockNotif(GameFeature.Clan);
        allData.MarkHomeGroupAsSeen();
        allData.SetHomeNotif(HomeNotificationType.Group, false);
        topBarDataElements.SetData(thisPlayer);
    }

    /// <summary>The player's own way out, which leads home.</summary>
    public override void ClosePopup()
    {
        base.ClosePopup();
        ClientCoordinator.Instance?.OpenPanel<HomePanel>();
    }

    public override void OnClose()
    {
        base.OnClose();
        allData.ResetGroupCursor();
        if (isHistoryShown)
            allData.SaveGroupLists();
        // What was never shown gets its unread mark back.
        else
            Run(allData.RefreshGroupHomeNotifAsync);
        if (ClientCoordinator.Instance is { } coordinator)
            Host.After(SecondsForSuccessor, () => EnsureAScreen(coordinator), ClockKind.Real, owner: coordinator);
    }

    /// <summary>Opens the home screen where no screen is left. It has made way for the chat, and whoever closes all popups may count on it.</summary>
    static void EnsureAScreen(ClientCoordinator coordinator)
    {
        if (!coordinator.HasAnyOpenPanel && ClientCoordinator.Shown<ChatGroupPopup>() is null
            && ClientCoordinator.IsInHomeScene && !coordinator.IsOpenPopup<MatchmakingPopup>().IsOpen)
            Run(() => coordinator.OpenPanel<HomePanel>());
    }

    public void LoadData(ClanGroup clan)
    {
        infoHeader.Initialize(clan);
        if (chatOwnerID == clan.Id)
            return;
        chatOwnerID = clan.Id;
        Reload();
    }

    public void Reload()
    {
        allData.ResetGroupCursor();
        LoadAnew();
    }

    protected override async Task<bool> LoadFirstPage()
    {
        await EnsureThisPlayerLoadedAsync();
        var tickets = allData.GetTicketInventory(forceRefresh: true);
        var requests = ShowJoinRequests();
        var isShown = await LoadPage(senders: RefreshGroupMembersCacheAsync());
        topBarDataElements.SetData(thisPlayer);
        Run(async () =>
        {
            await requests;
            await Await(tickets);
            // Not asked for before: the hub names the purse, which may change while it waits for the others.
            await RefreshDonationBadgeAndPinAsync();
        });
        return isShown;
    }

    async Task ShowJoinRequests() => UpdateNewMemberNotif(await Await(allData.CheckGroupJoinRequest()));

    protected override Task<List<ChatMessageDto>?> FetchPage() => allData.LoadGroupChatHistory(chatOwnerID);

    protected override void MarkAsRead()
    {
        if (NewestOfOthers is { id: { } newest })
            allData.MarkGroupMessagesAsReadWithMessage(newest);
        else
            allData.MarkGroupMessagesAsRead();
        allData.MarkPartyMessagesAsSeen(gameChatMessages.Select(bubble => bubble.Record!).Where(message => message.isPartyMessage).Select(message => message.id ?? ""));
    }

    protected override void ServerMessageRecieved(ChatMessageDto message)
    {
        if (!message.IsGroupMessage)
            return;
        if (ChatKinds.IsDonation(message))
        {
            ApplyDonationChatMessage(message);
            Run(RefreshDonationHubQuietAsync);
        }
        else if (message is { isPartyMessage: true, deletedMessage: false } || !TryReplaceExistingMessage(message))
        {
            PresentNewMessage(message);
            if (message.SenderId is { Length: > 0 } writer && groupMembersByUserId.Count > 0 && !groupMembersByUserId.ContainsKey(writer) && strangers.Add(writer))
                Run(() => Unseen(() => GetToKnow(writer)));
        }

        // A change to an old message must not take the place of the newest line, or that would be unread at the next start.
        if (isHistoryShown)
            MarkAsRead();
        if (ClanService.IsGroupMembershipChangeMessage(message) || message.promoteMessage || message.demoteMessage)
            Run(() => Unseen(FollowMemberChange));
    }

    /// <summary>Nobody is told who joins an open clan. Their first line brings their face, their role, and what a leader can do with them.</summary>
    async Task GetToKnow(string writer)
    {
        await RefreshGroupMembersCacheAsync();
        // After a lost answer, their next line asks again.
        strangers.Remove(writer);
        ShowSenderOf(gameChatMessages.FindAll(bubble => bubble.Record!.SenderId == writer));
    }

    async Task FollowMemberChange()
    {
        await RefreshGroupMembersCacheAsync();
        await ShowJoinRequests();
        await Await(allData.RefreshGroupHomeNotifAsync());
        ClientCoordinator.Instance?.ClosePopup<GroupProfilePopup_MemberView>();
    }

    protected override async Task<bool> SendChat(string text, bool stickerMessage) =>
        (await allData.SendGroupChatMessageAsync(new() { Content = text, stickerMassage = stickerMessage, IsGroupMessage = true })).Success;

    public void UpdateNewMemberNotif(bool haveRequest) => infoHeader.ShowRequestMark(haveRequest);

    public async Task RefreshGroupMembersCacheAsync()
    {
        if (chatOwnerID == "")
            return;
        var (members, _) = await Await(allData.GetGroupMembers(chatOwnerID));
        // No clan is without members: the server couldn't tell.
        if (members.Count == 0)
            return;
        groupMembersByUserId = members.DistinctBy(member => member.UserId).ToDictionary(member => member.UserId ?? "");
        infoHeader.ShowRole(FindGroupMember(thisPlayer?.UserId)?.memberStatus ?? MemberStatus.None);
    }

    public override PlayerInfo? FindGroupMember(string? userId) => string.IsNullOrEmpty(userId) ? null : groupMembersByUserId.GetValueOrDefault(userId);

    public override MemberStatus GetViewerGroupMemberStatus() => (FindGroupMember(thisPlayer?.UserId) ?? thisPlayer)?.memberStatus ?? MemberStatus.Member;
}
