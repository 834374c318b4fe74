/*
 * Brings players into clans, with members and applicants as rows of one table, told apart by their
 * role. Join seats the player at once where the clan is open to them, and otherwise stores an
 * applicant's row and notifies the moderators. Add takes applicants in through Accept, which ends
 * in the same Seat. Seat itself checks nothing, so its callers run CheckMayJoin and CheckRoom
 * first where those matter.
 */
namespace Brelta.Server;

// The way in: at once into an open clan, by a request into a closed one.
public sealed partial class Clans
{
    const int AddedNotice = -4, RequestNotice = -5, DeclinedNotice = 112, LookAgainNotice = 1003, PaidUnasked = 107;

    public bool HasRoom(Clan clan) => MembersOf(clan.id).Count < clan.maxCount;

    /// <summary>Puts a player into a clan, without any check. Their requests to other clans are dropped.</summary>
    public void Seat(Clan clan, Account account, ClanRole role = ClanRole.Member)
    {
        // This has to come before the insert: DropRequest deletes by clan and user whatever the
        // role, so afterwards it would delete the new membership too. It also clears the request
        // to this very clan.
        EntriesOf(account.Id).ForEach(DropRequest);
        Db.Run($"INSERT INTO clan_members VALUES (NULL, {clan.id}, {account.Id}, {(int)role})");
        ShowInRecord(account, clan, role);
    }

    /// <summary>Lets in somebody who has asked, and tells them.</summary>
    public void Accept(Clan clan, Account applicant, string byId)
    {
        CheckRoom(clan);
        // Being accepted ends the mark of having been thrown out, so the player can later return
        // through an open door without asking.
        if (clan.removed.Remove(applicant.Id))
            Save(clan);
        Seat(clan, applicant);
        Channels.Post(clan.Channel(), applicant.Id, code: ChannelMessage.Added);
        Notices.Send(applicant.Id, AddedNotice, $"You've been added to group {clan.name}", new { group_id = clan.id, clan.name }, byId);
    }

    [Route("POST /v2/group/{id}/join", ReadsBody = false)]
    void Join(Request request)
    {
        var clan = Find(request.Part("id")) ?? throw ApiError.NotFound("Group not found.");
        var account = request.Account;
        var isOpen = clan.IsOpenTo(account.Id);
        // Members, and applicants who still have to wait, get a quiet success. An applicant goes
        // on if the clan has opened since: the role is Applicant and isOpen is true, so Seat
        // replaces the request with a membership.
        if (RoleOf(account.Id, clan.id) is { } role && (role != ClanRole.Applicant || !isOpen))
            return;
        CheckMayJoin(account);
        // Holds for requests too: a full clan takes no new applicants.
        CheckRoom(clan);
        if (isOpen)
        {
            Seat(clan, account);
            Channels.Post(clan.Channel(), account.Id, code: ChannelMessage.Joined);
            return;
        }

        // Requests to other clans stay, so a player may wait at several until one of them seats
        // them.
        Db.Run($"INSERT INTO clan_members VALUES (NULL, {clan.id}, {account.Id}, {(int)ClanRole.Applicant})");
        var username = account.Player.username;
        // The applicant is the sender of each notice, which is how DropRequest finds it again to
        // withdraw it.
        foreach (var moderator in ModeratorsOf(clan.id))
            Notices.Send(moderator.UserId, RequestNotice, $"User {username} wants to join your group", new { group_id = clan.id, username }, account.Id);
        Raise(new ClanJoinRequested(clan, account.Id));
    }

    /// <summary>Nobody is put into a clan without having asked.</summary>
    [Route("POST /v2/group/{id}/add", ReadsBody = false)]
    void Add(Request request)
    {
        var clan = RunBy(request, request.Part("id"), ClanRole.CoLeader);
        // The filter runs lazily, one id at a time, so an id given twice is accepted once: by its
        // second turn the player is a member.
        foreach (var userId in request.Queries("user_ids").Where(userId => !IsMember(userId, clan.id)))
            Accept(clan, RoleOf(userId, clan.id) is ClanRole.Applicant ? Accounts[userId] : throw ApiError.NotFound("Join request not found."), request.UserId);
    }

    /// <summary>The server words the notice itself, so nobody can refuse in another clan's name.</summary>
    [Call("decline_clan_request_notification")]
    void TellDeclined(Request request)
    {
        var applicant = request.Text("receiver_id");
        // Roles count downwards in rank, Leader being 0 and CoLeader 1, so <= means at least
        // co-leader. The request must still stand, so this call has to come before the one that
        // removes it.
        if (MembershipOf(request.UserId) is not { Role: <= ClanRole.CoLeader } caller || RoleOf(applicant, caller.ClanId) != ClanRole.Applicant)
            throw new Refusal("NOT_ALLOWED");
        var clan = Find(caller.ClanId)!;
        Notices.Send(applicant, DeclinedNotice, "Decline Clan Join Request", new { clanName = clan.name, clanAvatar = clan.avatar, clanId = clan.id }, request.UserId);
    }

    [Call("send_group_join_request_superadmin_notification")]
    void TellLeader(Request request)
    {
        // The receiver must lead a clan in which the caller has some role, and an applicant's is
        // enough.
        if (MembershipOf(request.Text("receiver_id")) is not { Role: ClanRole.Leader } leader || RoleOf(request.UserId, leader.ClanId) is null)
            throw new Refusal("NOT_ALLOWED");
        Notices.Send(leader.UserId, LookAgainNotice, "Group Join Request Refresh", new { superadmin_id = leader.UserId }, request.UserId);
    }

    IEnumerable<ClanMember> ModeratorsOf(string clanId) => MembersOf(clanId).Where(member => member.Role <= ClanRole.CoLeader);

    void DropRequest(ClanMember applicant)
    {
        Db.Run($"DELETE FROM clan_members WHERE clan_id = {applicant.ClanId} AND user_id = {applicant.UserId}");
        foreach (var moderator in ModeratorsOf(applicant.ClanId))
            Notices.Withdraw(moderator.UserId, RequestNotice, applicant.UserId);
    }

    /// <summary>
    /// Names the first obstacle only: a banned player of too low a level hears PLAYER_BANNED. Open
    /// requests elsewhere are no obstacle, only a membership is.
    /// </summary>
    void CheckMayJoin(Account account)
    {
        var obstacle = account.IsBanned ? "PLAYER_BANNED"
            : account.Player.level < ClanRules.FromLevel ? "LEVEL_TOO_LOW"
            : MembershipOf(account.Id) is not null ? "ALREADY_IN_CLAN"
            : null;
        if (obstacle is not null)
            throw ApiError.Invalid(obstacle);
    }

    void CheckRoom(Clan clan)
    {
        if (!HasRoom(clan))
            throw ApiError.Invalid("Group is full.");
    }

    /// <summary>
    /// The player's record holds copies of the clan's name and avatar, so Edit calls this again for
    /// the members after a change. Applicants get no such entry when they ask.
    /// </summary>
    static void ShowInRecord(Account account, Clan clan, ClanRole role)
    {
        account.Player.clan_name = clan.name;
        account.Player.clan_avatar = clan.avatar;
        account.Player.memberStatus = (int)role;
    }
}
