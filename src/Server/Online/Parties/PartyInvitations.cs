namespace Brelta.Server;

/// <summary>
/// The invitations into a party: to friends by a notice, to the clan by an advert in its chat. Both outlive the party, which
/// is only in memory, so they are noted here and taken back when it ends. The sender is always the caller.
/// </summary>
public sealed class PartyInvitations : Feature
{
    const int FromLevel = 3;
    const int Began = 102, Declined = 103, Invited = 104, TurnedAway = 105;

    /// <summary>The count by which the games know a closed advert.</summary>
    const int ClosedCount = 100;

    public override Schema Tables => new("party_invitations", """
        CREATE TABLE party_invitations (sender_id TEXT NOT NULL, receiver_id TEXT NOT NULL, party_id TEXT NOT NULL, PRIMARY KEY (sender_id, receiver_id));
        CREATE TABLE party_adverts (message_id TEXT PRIMARY KEY, sender_id TEXT NOT NULL, party_id TEXT NOT NULL);
        """);

    [Call("send_party_invitation_notification")]
    void Invite(Request request)
    {
        var content = request.Object("content");
        var friend = Receiver(request);
        var party = Get<Parties>().LedBy(request.UserId, content.Text("message")) ?? throw new Refusal("NOT_PARTY_LEADER");
        var mode = Matchmaker.ModeNamed(content.Text("game_mode")) ?? throw new Refusal(Refusal.InvalidRequest);
        if (request.Account.IsBanned)
            throw new Refusal("PLAYER_BANNED");
        // A block ends the friendship.
        if (!Get<Friendships>().AreFriends(request.UserId, friend.Id))
            throw new Refusal("NOT_FRIENDS");
        if (request.Account.Player.level < FromLevel || friend.Player.level < FromLevel)
            throw new Refusal("LEVEL_TOO_LOW");

        Withdraw(request.UserId, friend.Id);
        Notices.Send(friend.Id, Invited, "Party Invitation", new { message = party.Id, game_mode = $"{mode}" }, request.UserId);
        Db.Run($"INSERT INTO party_invitations VALUES ({request.UserId}, {friend.Id}, {party.Id})");
    }

    /// <summary>The leader hears of it once, and only from somebody whose invitation is open.</summary>
    [Call("decline_game_invitation_notification")]
    void Decline(Request request)
    {
        var leader = Receiver(request);
        if (Withdraw(leader.Id, request.UserId))
            TellFriend(request, leader, Declined, "Decline Game Invitation");
    }

    /// <summary>Despite its name, the leader sends it: to a friend who hadn't answered when the party began.</summary>
    [Call("accept_game_invitation_notification")]
    void TellOfBeginning(Request request)
    {
        var friend = Receiver(request);
        Withdraw(request.UserId, friend.Id);
        TellFriend(request, friend, Began, "Accept Game Invitation");
    }

    /// <summary>
    /// Tells an applicant that they came too late. It closes their lobby, so only a leader who has really turned them away
    /// may send it.
    /// </summary>
    [Call("send_party_join_rejected_notification")]
    void TellOfRefusal(Request request)
    {
        var applicant = Receiver(request);
        if (!Get<Parties>().All.Any(party => party.Leader.UserId == request.UserId && party.Refused.Remove(applicant.Id)))
            throw new Refusal("NO_SUCH_REQUEST");
        Notices.Send(applicant.Id, TurnedAway, "Party Join Rejected", senderId: request.UserId);
    }

    [Call("save_party_invitation")]
    object SaveAdvert(Request request)
    {
        var partyId = request.Text("party_id");
        if (Get<Channels>().Find(request.Object("group_invite").Text("message_id")) is not { IsServers: false } advert
            || advert.SenderId != request.UserId || !advert.Read().Sets("isPartyMessage") || advert.Read().Text != partyId)
            throw new Refusal("ADVERT_NOT_FOUND");
        Db.Run($"INSERT OR REPLACE INTO party_adverts VALUES ({advert.Id}, {request.UserId}, {partyId})");
        if (Get<Parties>().LedBy(request.UserId, partyId) is null)
            Dismiss(request.UserId, partyId);
        return new { success = true, partyId, gameMode = request.TextOrNull("game_mode"), hasGroupInvite = true };
    }

    /// <summary>A game that starts names no party. What the player leads on another device at that time goes on.</summary>
    [Call("dismiss_party_invitations")]
    void DismissOwn(Request request)
    {
        List<string> parties = request.TextOrNull("party_id").OrNull() is { } named ? [named]
            : Db.List<string>($"SELECT party_id FROM party_invitations WHERE sender_id = {request.UserId} UNION SELECT party_id FROM party_adverts WHERE sender_id = {request.UserId}")
                .FindAll(id => Get<Parties>().LedBy(request.UserId, id) is not { } party || party.Leader == request.SocketOrNull);
        parties.ForEach(id => Dismiss(request.UserId, id));
    }

    // Two listeners, so that an advert that can't be closed keeps no invitation open.
    [On]
    void EndInvitations(PartyAbandoned party) => WithdrawAll(party.LeaderId, party.PartyId);

    [On]
    void EndAdvert(PartyAbandoned party) => CloseAdverts(party.LeaderId, party.PartyId);

    /// <summary>Takes all invitations back at a start: no party outlives the server.</summary>
    [On]
    void TidyUp(ServerStarted _)
    {
        var parties = Db.List($"SELECT sender_id, party_id FROM party_invitations UNION SELECT sender_id, party_id FROM party_adverts", row => new PartyAbandoned(row.Text(1), row.Text(0)));
        parties.ForEach(Server.Announce);
    }

    void Dismiss(string senderId, string partyId)
    {
        WithdrawAll(senderId, partyId);
        CloseAdverts(senderId, partyId);
    }

    void WithdrawAll(string senderId, string partyId)
    {
        foreach (var receiverId in Db.List<string>($"SELECT receiver_id FROM party_invitations WHERE sender_id = {senderId} AND party_id = {partyId}"))
        {
            Withdraw(senderId, receiverId);
            // Else the friend's inbox would stay lit, and be empty.
            Notices.Send(receiverId, Began, "Accept Game Invitation", senderId: senderId);
        }
    }

    void CloseAdverts(string senderId, string partyId)
    {
        foreach (var messageId in Db.List<string>($"DELETE FROM party_adverts WHERE sender_id = {senderId} AND party_id = {partyId} RETURNING message_id"))
        {
            if (Get<Channels>().Find(messageId) is { } advert && advert.Read() is var content && content.TextOf("partyCount") != $"{ClosedCount}")
                Get<Channels>().Rewrite(advert, content.With("partyCount", ClosedCount));
        }
    }

    /// <summary>False when there was none.</summary>
    bool Withdraw(string senderId, string receiverId)
    {
        Notices.Withdraw(receiverId, Invited, senderId);
        return Db.Run($"DELETE FROM party_invitations WHERE sender_id = {senderId} AND receiver_id = {receiverId}") > 0;
    }

    void TellFriend(Request request, Account receiver, int code, string subject)
    {
        if (Get<Friendships>().AreFriends(request.UserId, receiver.Id))
            Notices.Send(receiver.Id, code, subject, senderId: request.UserId);
    }

    Account Receiver(Request request) => Accounts.Find(request.Text("receiver_id")) ?? throw new Refusal("USER_NOT_FOUND");
}
