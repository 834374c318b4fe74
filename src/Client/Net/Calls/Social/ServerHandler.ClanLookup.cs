using Nakama;

namespace Brelta.Client;

// Finding clans and their members. To the server a clan is a group.
public partial class ServerHandler
{
    const int ClanPage = 100;
    const int EnoughOpenClans = 50;
    const int MaxPagesScanned = 40;
    const int PendingClansPage = 20;
    const int JoinRequestState = 3;
    const string ClanListingFailed = FailedTo + "fetch users data :";

    /// <summary>Clans that have room, by whole pages until there are enough.</summary>
    public Task<ServerResult<List<ClanGroup>>> GetGroupsList() => Attempt<List<ClanGroup>>(ClanListingFailed, async () =>
    {
        List<ClanGroup> clans = [];
        await foreach (var page in ClanPages(name: null))
        {
            clans.AddRange(page.Where(clan => clan.EdgeCount < clan.MaxCount));
            if (clans.Count >= EnoughOpenClans)
                break;
        }

        return clans;
    });

    /// <summary>Every clan whose name begins with the text, full ones too.</summary>
    public Task<ServerResult<List<ClanGroup>>> GetSearchedGroupsList(string? value) => Attempt<List<ClanGroup>>(ClanListingFailed, async () =>
    {
        List<ClanGroup> clans = [];
        await foreach (var page in ClanPages($"{value}%"))
            clans.AddRange(page);
        return clans;
    });

    async IAsyncEnumerable<IEnumerable<ClanGroup>> ClanPages(string? name, int maxPages = int.MaxValue)
    {
        string? cursor = null;
        do
        {
            var page = await Api.ListGroupsAsync(Login, name, ClanPage, cursor);
            yield return page.Groups;
            cursor = page.Cursor;
        }
        while (!string.IsNullOrEmpty(cursor) && --maxPages > 0);
    }

    /// <summary>Succeeds when the player has asked to join that clan and waits for the answer.</summary>
    public Task<ServerResult<string>> IsInPendingGroups(ClanGroup targetGroup) => Guard(FailedTo + "fetch users pending groups :", async () =>
    {
        var pending = await Api.ListUserGroupsAsync(Login, JoinRequestState, PendingClansPage);
        return new ServerResult<string>(pending.UserGroups.Any(entry => entry.Group.Id == targetGroup.Id), "");
    }, error => new(false, error.Message));

    /// <summary>The members, and those who ask to join.</summary>
    public Task<ServerResult<List<IGroupUserListGroupUser>>> GetGroupMembers(string groupId) => Attempt<List<IGroupUserListGroupUser>>(ClanListingFailed,
        async () => [.. (await Api.ListGroupUsersAsync(Login, groupId, state: null, ClanPage)).GroupUsers]);

    /// <summary>Whether somebody asks to join that clan and the player may answer.</summary>
    public Task<ServerResult<bool>> HasJoinRequestToAnswer(string groupId) => Attempt(ClanListingFailed, async () =>
    {
        var own = Api.ListUserGroupsAsync(Login, state: null, limit: 1);
        var applicants = Api.ListGroupUsersAsync(Login, groupId, JoinRequestState, limit: 1);
        await Task.WhenAll(own, applicants);
        return own.Result.UserGroups.Any(entry => entry.Group.Id == groupId && entry.State <= (int)MemberStatus.Admin) && applicants.Result.GroupUsers.Any();
    });

    /// <summary>The clan of whoever is logged in, whatever the id; it succeeds without one. For others see <see cref="GetClanByIdRpc"/>.</summary>
    public Task<ServerResult<ClanGroup>> GetUserGroup(string? userId) => Attempt(FailedTo + "Get User Group :", async () =>
        (await Api.ListUserGroupsAsync(Login, state: null, limit: 1)).UserGroups.FirstOrDefault() is { State: >= 0 and < JoinRequestState } entry ? entry.Group : null);

    /// <summary>The server can't look a clan up by its id, so its list is searched.</summary>
    /// <param name="clanNamePrefixHint">How its name begins, which spares walking through all clans.</param>
    public Task<ServerResult<ClanGroup>> GetGroupById(string? groupId, string? clanNamePrefixHint = null) => Attempt<ClanGroup>("=====>Error::::: GetGroupById :", async () =>
    {
        if (string.IsNullOrEmpty(groupId))
            return null;
        if (!string.IsNullOrEmpty(clanNamePrefixHint) && (await Attempt(ClanListingFailed, () => FirstIn(ClanPages($"{clanNamePrefixHint}%")))).Data is { } named)
            return named;
        return await FirstIn(ClanPages(name: null, MaxPagesScanned));

        async Task<ClanGroup?> FirstIn(IAsyncEnumerable<IEnumerable<ClanGroup>> pages)
        {
            await foreach (var page in pages)
            {
                if (page.FirstOrDefault(clan => clan.Id == groupId) is { } found)
                    return found;
            }

            return null;
        }
    });

    /// <summary>The clan of any player; without an id, the player's own. It succeeds without one.</summary>
    public Task<ServerResult<ClanGroup>> GetClanByIdRpc(string? targetUserId) => Attempt<ClanGroup>("=====>Error::::: GetClanByIdRpc :", async () =>
    {
        var reply = await Ask<GetClanByIdResponse>("get_clan_by_id", string.IsNullOrWhiteSpace(targetUserId) ? null : new { userId = targetUserId });
        return reply is { success: true, group: { id.Length: > 0 } clan } ? new RpcClanGroup(clan) : null;
    });

    public Task<ServerResult<ClanCupsOfMonthResponse>> GetClanCupsOfMonth(string? clanId) => Guard("=====>Error::::: Failed get_clan_cups_of_month :", async () =>
    {
        var reply = await Ask<ClanCupsOfMonthResponse>("get_clan_cups_of_month", string.IsNullOrWhiteSpace(clanId) ? null : new { clan_id = clanId });
        return new ServerResult<ClanCupsOfMonthResponse>(reply.success, reply);
    }, _ => new(false, null));
}
