namespace Brelta.Client;

// Finding a clan or founding one, and leaving it.
public sealed partial class ClanService
{
    List<ClanGroup>? groupsList;

    /// <summary>The clans that have room. When the server can't tell, those that it named last; null when it never has.</summary>
    public async Task<List<ClanGroup>?> GetGroupsList() => groupsList = (await Loading(serverHandler.GetGroupsList)).Data ?? groupsList;

    public async Task<List<ClanGroup>?> GetSearchedGroups(string? searchValue) =>
        string.IsNullOrEmpty(searchValue) ? await GetGroupsList() : (await Loading(() => serverHandler.GetSearchedGroupsList(searchValue))).Data;

    /// <summary>True once the server has founded it and taken the price, even if the clan can't be read just now.</summary>
    public async Task<bool> CreateGroup(string groupName, string? description, int avatarId, bool isPublic, string? groupTag)
    {
        var founded = await Loading(() => serverHandler.CreateGroupWithSpend(groupName, description, avatarId, isPublic, groupTag, ClanRules.FirstMemberLimit));
        if (!founded.Success || (await serverHandler.GetGroupById(founded.Data, groupName)).Data is not { } clan)
            return founded.Success;

        SetGroup(clan);
        if (clan.Open != isPublic)
        {
            await serverHandler.EditGroup(clan.Id, groupName, description, avatarId, isPublic, groupTag);
            SetGroup((await serverHandler.GetGroupById(clan.Id, groupName)).Data ?? clan);
        }
        await JoinChannel();
        return true;
    }

    /// <summary>Enters an open clan, and asks a closed one. Which it was shows in <see cref="GetCurrentGroup"/>.</summary>
    /// <param name="keepLoading">The clan is taken to be open. After a success the caller hides the overlay, once it has opened the chat.</param>
    public async Task<bool> RequestGroupJoin(string groupId, bool keepLoading)
    {
        allData.OpenNormalLoading(LoadingSource.Groups);
        // Without an answer the player may be in it all the same, and after a refusal in another one.
        var isDone = (await serverHandler.JoinGroup(groupId)).Success || (await RereadGroup())?.Id == groupId;
        if (isDone)
            await TellLeaderOf(groupId);
        else
            allData.DoubtPlayer();
        // The list may be old: a clan that has closed since has only taken a request.
        if (isDone && keepLoading)
            await TryFetchUserGroup(showLoading: false);
        if (!isDone || !keepLoading)
            allData.CloseNormalLoading(LoadingSource.Groups);
        return isDone;
    }

    async Task TellLeaderOf(string groupId)
    {
        var (members, _) = Loader.GetGroupMembers((await serverHandler.GetGroupMembers(groupId)).Data);
        if (members.Find(member => member.memberStatus == MemberStatus.SuperAdmin)?.UserId is { Length: > 0 } leader && !string.IsNullOrEmpty(MyId))
            await serverHandler.SendGroupJoinRequestSuperAdminNotification(MyId, leader, leader);
    }

    public Task<bool> LeaveGroup(MemberStatus leavingRole, List<PlayerInfo>? members) =>
        PartWith(() => serverHandler.LeaveGroup(CurrentGroupId, leavingRole, MyId, joinedGroupChannelId, members));

    [Spare]
    public Task<bool> DeleteGroupAsSuperAdmin() => PartWith(() => serverHandler.DeleteGroup(CurrentGroupId));

    async Task<bool> PartWith(Func<Task<ServerResult<string>>> call)
    {
        var isOut = await Change(call);
        if (isOut)
            RemoveGroupDataAfterKick();
        return isOut;
    }

    public void RemoveGroupDataAfterKick()
    {
        SetGroup(null);
        MarkHomeGroupAsSeen();
        SetBadge(false);
    }
}
