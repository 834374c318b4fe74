/*
 * Passes clan searches, membership changes and leadership actions from the screens to ClanService,
 * and some lookups straight to the server handler. Changes wrapped in ThenRefreshPlayer fetch the
 * player's own record once they have succeeded, and their task ends only after that. Upgrading the
 * limit, removing a member and answering a request return ClanService's result without fetching
 * it.
 */
namespace Brelta.Client;

// Finding, entering and running a clan. What changes the player's own record fetches it afterwards.
public sealed partial class AllData
{
    public Task<List<ClanGroup>?> GetGroupsList() => Clans.GetGroupsList();

    public Task<List<ClanGroup>?> GetSearchedGroups(string? searchValue) => Clans.GetSearchedGroups(searchValue);

    public async Task<ClanGroup?> GetGroupById(string? groupId, string? clanNamePrefixHint = null) => (await handler.GetGroupById(groupId, clanNamePrefixHint)).Data;

    /// <inheritdoc cref="ServerHandler.GetClanByIdRpc"/>
    public Task<ServerResult<ClanGroup>> GetClanGroupForProfileByUserId(string? userId) => handler.GetClanByIdRpc(userId);

    public async Task<bool> IsInPendingGroups(ClanGroup group) => (await handler.IsInPendingGroups(group)).Success;

    /// <summary>
    /// Null stands for a failed call as well as for a success that brought no data.
    /// </summary>
    public async Task<ClanCupsOfMonthResponse?> GetClanCupsOfMonth(string? clanId, bool showLoading = true) =>
        await WithLoading(LoadingSource.Groups, showLoading, () => handler.GetClanCupsOfMonth(clanId)) is { Success: true } cups ? cups.Data : null;

    /// <param name="followMembers">From now on, the presence listeners hear of them.</param>
    public async Task<(List<PlayerInfo> Members, List<PlayerInfo> JoinRequests)> GetGroupMembers(string groupId, bool followMembers = false)
    {
        var (members, requests) = await Clans.GetGroupMembers(groupId);
        // Those who asked to join are followed along with the members; when both lists are empty
        // the call is skipped.
        if (followMembers && members.Count + requests.Count > 0)
            await handler.FollowUserStatusAsync([.. members, .. requests]);
        return (members, requests);
    }

    public Task<bool> CreateGroup(string groupName, string? description, int avatarId, bool isPublic, string? groupTag) =>
        ThenRefreshPlayer(Clans.CreateGroup(groupName, description, avatarId, isPublic, groupTag));

    public Task<bool> EditGroup(string groupName, string? description, int avatarId, bool isPublic, string? groupTag) =>
        ThenRefreshPlayer(Clans.EditGroup(groupName, description, avatarId, isPublic, groupTag));

    public Task<bool> UpgradeGroupMaxMembers(int maxCount) => Clans.UpgradeGroupMaxMembers(maxCount);

    /// <inheritdoc cref="ClanService.RequestGroupJoin"/>
    public Task<bool> RequestGroupJoin(string groupId, bool keepLoading) => ThenRefreshPlayer(Clans.RequestGroupJoin(groupId, keepLoading), showLoading: !keepLoading);

    public Task<bool> AcceptGroupRequest(string requestId) => Clans.AcceptGroupRequest(requestId);

    public Task<bool> DeclineGroupRequest(string requestId) => Clans.DeclineGroupRequest(requestId);

    public Task<bool> RemoveGroupMember(string memberId) => Clans.RemoveGroupMember(memberId);

    public Task<bool> PromoteGroupMemberToAdmin(string userId, string? targetPlayerDisplayName) =>
        ThenRefreshPlayer(Clans.PromoteMemberToAdmin(userId, targetPlayerDisplayName));

    public Task<bool> DemoteGroupMemberFromAdmin(string userId, string? targetPlayerDisplayName) =>
        ThenRefreshPlayer(Clans.DemoteMemberFromAdmin(userId, targetPlayerDisplayName));

    [Spare]
    public Task<bool> DeleteGroupAsSuperAdmin() => ThenRefreshPlayer(Clans.DeleteGroupAsSuperAdmin());

    /// <summary>
    /// After a success ClanService has already dropped the clan and its badge, so the record is
    /// fetched when GetCurrentGroup no longer names it.
    /// </summary>
    public Task<bool> LeaveGroup(MemberStatus leavingRole, List<PlayerInfo>? members) => ThenRefreshPlayer(Clans.LeaveGroup(leavingRole, members));

    /// <summary>
    /// Forgets the clan that has removed the player, and fetches their record: the server has closed what they had asked for
    /// there, and paid out what was given.
    /// </summary>
    public void RemoveGroupDataAfterKick()
    {
        // The local clan goes first, before the record is asked for. The method is void, so a
        // caller has no task by which to wait for the new record.
        Clans.RemoveGroupDataAfterKick();
        RereadPlayer();
    }

    /// <summary>
    /// The change is already under way when its task arrives here; this only waits for it.
    /// RequestGroupJoin passes showLoading as false when its own overlay is to stay open for the
    /// caller to hide.
    /// </summary>
    async Task<bool> ThenRefreshPlayer(Task<bool> change, bool showLoading = true)
    {
        if (!await change)
            return false;
        // True speaks of the change alone: what this fetch gives is not looked at.
        await GetThisPlayerData(forceFetch: true, showLoading);
        return true;
    }
}
