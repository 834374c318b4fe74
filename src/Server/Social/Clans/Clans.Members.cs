/*
 * Changes roles and takes people out of clans, for named calls and group routes alike. Promotion,
 * demotion and removal get their clan through RunBy, which throws unless the caller ranks high
 * enough; leaving needs no rank. A smaller ClanRole is a higher one, and Applicant comes after all
 * seated roles. Role changes end in ChangeRole and departures of seated members in Unseat, which
 * keep the table, the player's record and the clan's channel in step.
 */
namespace Brelta.Server;

// Roles, and the ways out.
public sealed partial class Clans
{
    [Call("promote_group_member_with_spend")]
    object Promote(Request request) => Refusing(() =>
    {
        if (!ChangeRole(RunBy(request, request.Text("groupId"), ClanRole.Leader), request.Text("userId"), ClanRole.Member, ClanRole.CoLeader))
            throw new Refusal("NOT_A_PLAIN_MEMBER");
    });

    [Route("POST /v2/group/{id}/promote", ReadsBody = false)]
    void PromoteBuiltIn(Request request) => ChangeRoles(request, ClanRole.Member, ClanRole.CoLeader);

    [Route("POST /v2/group/{id}/demote", ReadsBody = false)]
    void Demote(Request request) => ChangeRoles(request, ClanRole.CoLeader, ClanRole.Member);

    /// <summary>
    /// Unlike the named call, this ignores the result of ChangeRole, so users who don't hold the
    /// expected role are passed over in silence.
    /// </summary>
    void ChangeRoles(Request request, ClanRole from, ClanRole to)
    {
        var clan = RunBy(request, request.Part("id"), ClanRole.Leader);
        foreach (var userId in request.Queries("user_ids"))
            ChangeRole(clan, userId, from, to);
    }

    /// <summary>
    /// Checks no rights, so callers must. False, with nothing changed, when the user's present role
    /// isn't the expected one, which includes having no entry in this clan.
    /// </summary>
    bool ChangeRole(Clan clan, string userId, ClanRole from, ClanRole to)
    {
        if (RoleOf(userId, clan.id) != from)
            return false;
        Db.Run($"UPDATE clan_members SET role = {(int)to} WHERE clan_id = {clan.id} AND user_id = {userId}");
        ShowInRecord(Accounts[userId], clan, to);
        Channels.Post(clan.Channel(), userId, code: to < from ? ChannelMessage.Promoted : ChannelMessage.Demoted);
        return true;
    }

    [Call("kick_or_deny")]
    object KickOrDeny(Request request) => Refusing(() => Remove(request, request.Text("group_id"), request.Texts("user_ids"), request.Flag("is_deny")));

    [Route("POST /v2/group/{id}/kick", ReadsBody = false)]
    void Kick(Request request) => Remove(request, request.Part("id"), request.Queries("user_ids"), onlyApplicants: false);

    /// <param name="onlyApplicants">A refusal that comes after somebody else's yes must not throw the new member out.</param>
    void Remove(Request request, string clanId, IEnumerable<string> userIds, bool onlyApplicants)
    {
        var clan = RunBy(request, clanId, ClanRole.CoLeader);
        foreach (var userId in userIds)
        {
            // A co-leader may turn applicants away, but taking out a seated member asks RunBy
            // again for a leader. The leader matches no branch and so can't be removed here.
            var role = RoleOf(userId, clanId);
            if (role is ClanRole.Applicant)
                DropRequest(new(clanId, userId, ClanRole.Applicant));
            else if (onlyApplicants)
                throw ApiError.NotFound("Join request not found.");
            else if (role is ClanRole.CoLeader or ClanRole.Member)
            {
                Unseat(RunBy(request, clan.id, ClanRole.Leader), Accounts[userId], ChannelMessage.Kicked);
                clan.removed.Add(userId);
                Save(clan);
            }
        }
    }

    [Call("leave_group_with_succession")]
    void Leave(Request request) => Leave(request.Account, request.Text("groupId"));

    [Route("POST /v2/group/{id}/leave", ReadsBody = false)]
    void LeaveBuiltIn(Request request) => Leave(request.Account, request.Part("id"));

    /// <summary>Lets a member go. Whoever is out already has got what they wanted, as after an answer that was lost.</summary>
    void Leave(Account account, string clanId)
    {
        if (RoleOf(account.Id, clanId) is not { } role)
            return;
        var clan = Find(clanId)!;
        if (role == ClanRole.Applicant)
            DropRequest(new(clanId, account.Id, role));
        else
            Unseat(clan, account, ChannelMessage.Left);

        // Read after the departure, or the leaving leader would still head the list. The order is
        // by role, then by entry: with a co-leader who has number 5 and members with 2 and 3,
        // number 5 inherits. If nobody is seated, the clan ends.
        if (MembersOf(clanId) is not [var senior, ..])
            End(clan);
        else if (role == ClanRole.Leader)
            ChangeRole(clan, senior.UserId, senior.Role, ClanRole.Leader);
    }

    /// <summary>The channel's word about it is the last that they hear there.</summary>
    void Unseat(Clan clan, Account member, int code)
    {
        // Raised while the membership row still exists. Donations answers it by closing the
        // member's active requests, which pays out what was given.
        Raise(new ClanMemberLeaving(clan, member));
        Channels.Post(clan.Channel(), member.Id, code: code);
        Channels.Evict(clan.Channel(), member.Id);
        Db.Run($"DELETE FROM clan_members WHERE clan_id = {clan.id} AND user_id = {member.Id}");
        Notices.Withdraw(member.Id, RequestNotice);
        member.Player.clan_name = "";
        member.Player.clan_avatar = "";
        member.Player.memberStatus = PlayerRecord.NoClan;
    }
}
