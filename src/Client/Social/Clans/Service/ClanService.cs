namespace Brelta.Client;

/// <summary>The player's clan and its chat. This file knows which clan that is, and lights its badge.</summary>
public sealed partial class ClanService(AllData allData, Loader loader, ServerHandler serverHandler)
{
    readonly FreshAnswers listings = new(serverHandler, allData.FollowUps.ReadSoon);

    /// <summary>Somebody asks to join and waits for the player, as far as was last found.</summary>
    bool hasRequestToAnswer;

    /// <summary>A clanmate has given what the player asked for, as far as was last found.</summary>
    bool hasTicketToCollect;

    /// <summary>Null without a clan, also while the player only asks to join one.</summary>
    public ClanGroup? GetCurrentGroup
    {
        get;
        private set
        {
            if (field is not null && field.Id != value?.Id)
            {
                LeaveChannelBehind();
                hasRequestToAnswer = hasTicketToCollect = false;
            }

            field = value;
            GroupChanged?.Invoke();
        }
    }

    /// <summary>The player may have got into a clan or out of one.</summary>
    public event Action? GroupChanged;

    bool IsBadgeDue => GetCurrentGroup is not null && (hasRequestToAnswer || hasTicketToCollect || HasPendingNewGroupJoinNotif || HasUnreadChat);

    string CurrentGroupId => GetCurrentGroup?.Id ?? "";

    string? MyId => allData.thisPlayer?.UserId;

    /// <summary>The player's clan. Throws when the server can't tell, and changes nothing then.</summary>
    public async Task<ClanGroup?> GetUserGroup(bool forceFetch = false, bool showLoading = true)
    {
        if (!forceFetch && GetCurrentGroup is not null)
            return GetCurrentGroup;
        return await TryFetchUserGroup(showLoading) ? GetCurrentGroup : throw new InvalidOperationException("Unable to fetch user group!");
    }

    /// <summary>The player's clan, asked for anew. When the server can't tell, the one that was known before.</summary>
    public async Task<ClanGroup?> RereadGroup()
    {
        await TryFetchUserGroup();
        return GetCurrentGroup;
    }

    async Task<bool> TryFetchUserGroup(bool showLoading = true)
    {
        var result = await allData.WithLoading(LoadingSource.Groups, showLoading, () => listings.Ask(() => serverHandler.GetUserGroup(MyId)));
        if (!result.Success)
            return false;
        var isLost = GetCurrentGroup is { } known && known.Id != result.Data?.Id;
        GetCurrentGroup = result.Data;
        if (isLost)
            allData.DoubtPlayer();
        return true;
    }

    /// <summary>Takes over what the server has told in another way. An answer to <see cref="TryFetchUserGroup"/> that is under way may not know of it.</summary>
    void SetGroup(ClanGroup? clan)
    {
        listings.OutdateThoseUnderWay();
        GetCurrentGroup = clan;
    }

    /// <summary>Both lists are empty when the server can't tell.</summary>
    public async Task<(List<PlayerInfo> Members, List<PlayerInfo> JoinRequests)> GetGroupMembers(string groupId, bool withLoading = true) =>
        Loader.GetGroupMembers((await allData.WithLoading(LoadingSource.Groups, withLoading, () => serverHandler.GetGroupMembers(groupId))).Data);

    [Spare]
    public bool IAmGroupAdmin(List<PlayerInfo> members) =>
        members.Find(member => member.UserId == MyId)?.memberStatus is MemberStatus.SuperAdmin or MemberStatus.Admin;

    /// <summary>Whether somebody waits to be let in, and the player may answer. When the server can't tell, as it was before.</summary>
    public async Task<bool> CheckGroupJoinRequest()
    {
        if (GetCurrentGroup is { } clan && await serverHandler.HasJoinRequestToAnswer(clan.Id) is { Success: true, Data: var isWaiting })
            hasRequestToAnswer = isWaiting;
        return hasRequestToAnswer;
    }

    /// <summary>The player has a clan whose chat they have not opened yet.</summary>
    public bool HasPendingNewGroupJoinNotif => GetCurrentGroup is { } clan && clan.Id != loader.GetLastHomeGroupId();

    public void MarkHomeGroupAsSeen() => loader.SetLastHomeGroupId(GetCurrentGroup?.Id);

    public async Task RefreshGroupHomeNotifAsync()
    {
        if (GetCurrentGroup is null)
            await TryFetchUserGroup();
        await RefreshBadge();
    }

    /// <inheritdoc cref="GetUserGroup"/>
    /// <remarks>Afterwards the badge is right, too.</remarks>
    public async Task GetUserGroupAndBadge(bool forceFetch, bool showLoading = true)
    {
        await GetUserGroup(forceFetch, showLoading);
        await RefreshBadge();
    }

    async Task RefreshBadge()
    {
        await Task.WhenAll(CheckGroupJoinRequest(), CheckTickets().EndsWithin(ServerHandler.ConnectRpcTimeoutMs / 1000.0));
        SetBadge(IsBadgeDue);
    }

    async Task CheckTickets()
    {
        if (GetCurrentGroup is { } clan && allData.IsDonationFeatureActive
            && (await serverHandler.GetDonationHub(clan.Id)).Data is { } answer && DonationReplies.ParseHub(answer) is { success: true } hub)
            hasTicketToCollect = hub.activeRequests.Exists(request => request.viewerCanCollect);
    }

    /// <summary>The server has told that somebody gave what the player asked for.</summary>
    public void NoteTicket()
    {
        hasTicketToCollect = true;
        SetBadge(true);
    }

    void SetBadge(bool active) => allData.SetHomeNotif(HomeNotificationType.Group, active);

    /// <summary>Forgets the clan of an account when another one takes over.</summary>
    public void Reset()
    {
        GetCurrentGroup = null;
        groupsList = null;
        ForgetChannel();
    }

    /// <summary>Whether the server has done it. If not, the player may have another role by now, or another clan.</summary>
    async Task<bool> Change(Func<Task<ServerResult<string>>> call)
    {
        var isDone = (await Loading(call)).Success;
        if (!isDone)
            allData.DoubtPlayer();
        return isDone;
    }

    Task<T> Loading<T>(Func<Task<T>> work) => allData.WithLoading(LoadingSource.Groups, true, work);
}
