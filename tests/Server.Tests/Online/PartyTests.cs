/*
 * Plays parties from founding to match through the messages and named calls of a client, and
 * checks both the answers and the state inside the server, which World.Do reads. The world and its
 * players come from the base class. Most tests build on a chain of helpers: Create founds a party,
 * Apply sends a join request and picks up the presence shown to the leader, and Admit has the
 * leader accept that presence. Invitations need a friendship first, which FriendOf sets up, and
 * Invite then sends the notice that InvitationsOf finds again.
 */
namespace Brelta.Server.Tests;

public sealed class PartyTests : BareTable
{
    const string Mode = "Online4Player";

    /// <summary>
    /// With max_size at 4, the leader and three admitted members fill the party, which the tests on
    /// full parties count on.
    /// </summary>
    static string Create(BareClient leader) => (string)leader.Ask("party_create", new { max_size = 4 })["party"]!["party_id"]!;

    static string? ErrorOf(JsonObject answer) => (string?)answer["error"]?["message"];

    /// <summary>Gives the presence by which the leader knows the applicant.</summary>
    static JsonNode Apply(BareClient applicant, BareClient leader, string partyId)
    {
        // The answer is ignored here, because the request shows itself in the message that reaches
        // the leader. Of the requests taken, the last one belongs to this applicant.
        applicant.Ask("party_join", new { party_id = partyId });
        return leader.Take("party_join_request")[^1]["presences"]![0]!;
    }

    /// <summary>
    /// Apply runs while the argument is being built, so the request exists before the accept is
    /// sent. The answer is not checked: a refused member is returned just like an admitted one.
    /// </summary>
    BareClient Admit(BareClient leader, string partyId)
    {
        var member = NewPlayer();
        leader.Ask("party_accept", new { party_id = partyId, presence = Apply(member, leader, partyId) });
        return member;
    }

    /// <summary>
    /// The party_member_ids are a false claim on purpose of the tests: the ticket has to list the
    /// members the server knows, not these.
    /// </summary>
    static JsonObject Queue(BareClient client, string partyId) =>
        client.Ask("party_matchmaker_add", new { party_id = partyId, string_properties = new { game_type = Mode, party_member_ids = "somebody,else" } });

    /// <summary>
    /// The friendship is made directly on the server, without a request. The default level is just
    /// enough for an invitation to the two-versus-two mode; a lower one brings LEVEL_TOO_LOW.
    /// </summary>
    BareClient FriendOf(BareClient leader, int level = GameModeDifficultyRules.TwoVsTwoFromLevel)
    {
        var friend = NewPlayer(me => me.Player.level = level);
        World.Do(server => server.Get<Friendships>().Join(leader.UserId, friend.UserId));
        return friend;
    }

    /// <summary>
    /// The sender_id wrongly names the receiver. The kept notice must still carry the id of whoever
    /// made the call. Gives null when the invitation went out.
    /// </summary>
    static string? Invite(BareClient sender, BareClient receiver, string partyId) => (string?)sender.Call("send_party_invitation_notification",
        new { receiver_id = receiver.UserId, sender_id = receiver.UserId, content = new { message = partyId, game_mode = Mode } })["error"];

    /// <summary>
    /// Reads what the server keeps rather than what the client has received, so an invitation that
    /// is withdrawn also vanishes from this list.
    /// </summary>
    List<Notices.Kept> InvitationsOf(BareClient client) => World.Do(server => server.Notices.Of(client.UserId)).FindAll(notice => notice.Code == 104);

    [Fact]
    public void WhoFoundsPartiesWithoutEndLeavesTheOldest()
    {
        var leader = NewPlayer();
        string[] ids = [.. Enumerable.Range(0, 20).Select(_ => Create(leader))];
        // Of twenty parties the last eight remain, ids[12] to ids[19], and in the order in which
        // they were founded.
        Assert.Equal(ids[^8..], World.Do(server => server.Get<Parties>().All.Select(party => party.Id)));
    }

    [Fact]
    public void OnlyTheLeaderDecidesAndOutsidersAreKeptOut()
    {
        BareClient leader = NewPlayer(), outsider = NewPlayer();
        var id = Create(leader);
        var member = Admit(leader, id);
        // This request stays unanswered through the whole test. It makes the outsider's second
        // party_join a duplicate, and it is the one the leader tries to accept once the party is
        // full.
        var applicant = Apply(outsider, leader, id);

        // The calls run in the order of the array and are matched by position with the texts above
        // them. The refused ones must change nothing, since the steps below go on with the same
        // party and the same open request.
        Assert.Equal(
        [
            "Error joining party: party join request duplicate",
            "Error sending party data: party member not found",
            "Error accepting party join request: party leader only",
            "Error adding party to matchmaker: party leader only",
            "Error closing party: party leader only",
            "Invalid party ID",
        ], new[]
        {
            outsider.Ask("party_join", new { party_id = id }),
            outsider.Ask("party_data_send", new { party_id = id, op_code = "5" }),
            member.Ask("party_accept", new { party_id = id, presence = applicant }),
            Queue(member, id),
            member.Ask("party_close", new { party_id = id }),
            Queue(leader, ""),
        }.Select(ErrorOf));

        // Leader, first member and these two make four. From then on neither an old request can be
        // accepted nor a new one made.
        Admit(leader, id);
        Admit(leader, id);
        Assert.Equal("Error accepting party join request: party full", ErrorOf(leader.Ask("party_accept", new { party_id = id, presence = applicant })));
        Assert.Equal("Error joining party: party full", ErrorOf(NewPlayer().Ask("party_join", new { party_id = id })));
    }

    [Fact]
    public void ATicketHoldsTheRealMembersUntilSomebodyComesOrGoes()
    {
        var leader = NewPlayer();
        var id = Create(leader);
        var member = Admit(leader, id);
        // Fetched once and looked at after every step, so this has to be the matchmaker's live
        // collection and not a copy.
        var tickets = World.Server.Get<Matchmaker>().Tickets;

        Queue(leader, id);
        leader.Call("party_remove_from_queue", new { party_id = id });
        // The ticket outlives party_remove_from_queue, and it names the two real members, leader
        // first, instead of the claimed ones.
        Assert.Equal([leader.UserId, member.UserId], Assert.Single(tickets).Members.Select(socket => socket.UserId));
        Admit(leader, id);
        Assert.Empty(tickets);

        Queue(leader, id);
        // Empties the member's list, so that the check at the end sees just what follows the
        // leader's disconnection.
        member.Take("party_presence_event");
        leader.Disconnect();
        // Gives the server time to notice the lost line. The ticket then goes, and the remaining
        // member is told of being the new leader.
        World.Play(0.1);
        Assert.Empty(tickets);
        Assert.Equal(member.UserId, (string?)Assert.Single(member.Take("party_leader"))["presence"]!["user_id"]);
        Assert.Contains(member.Take("party_presence_event"), change => (string?)change["leaves"]?[0]!["user_id"] == leader.UserId);
    }

    [Fact]
    public void AMatchIsMadeOnlyByTheLeaderForTheFourMembers()
    {
        var leader = NewPlayer();
        var id = Create(leader);
        // The elements are evaluated from left to right, so the leader is at index 0 and index 1
        // is a member without the right to start a match.
        BareClient[] four = [leader, Admit(leader, id), Admit(leader, id), Admit(leader, id)];
        string? Make(BareClient caller, BareClient[] players) =>
            (string?)caller.Call("create_authoritative_match", new { party_id = id, game_mode = Mode, player_ids = players.Select(player => player.UserId) })["error"];

        Assert.Equal("NOT_PARTY_LEADER", Make(four[1], four));
        // Three members and a stranger: the number is right, but the people are not.
        Assert.Equal("NOT_THE_FOUR_MEMBERS", Make(leader, [.. four[..3], NewPlayer()]));
        Assert.Null(Make(leader, four));
        Assert.Equal("ALREADY_IN_MATCH", Make(leader, four));
    }

    [Fact]
    public void AMemberOnANewLineTakesTheirOwnPlaceAlsoInAFullParty()
    {
        var leader = NewPlayer();
        var id = Create(leader);
        BareClient[] members = [Admit(leader, id), Admit(leader, id), Admit(leader, id)];
        var former = members[0];
        // The same name logs in to the same account, so this is a second line of a member and not
        // a fifth person. That is why it gets in although all four places are taken.
        var back = new BareClient(World, former.Name).LogIn().Connect();
        members[1].Take("party_presence_event");

        leader.Ask("party_accept", new { party_id = id, presence = Apply(back, leader, id) });

        Assert.Single(former.Take("party_close"));
        var news = members[1].Take("party_presence_event");
        // The others hear the new line join before the old one leaves, in that order.
        Assert.Equal(["joins", "leaves"], news.Select(change => change["joins"] is null ? "leaves" : "joins"));
        // The late end of the replaced line must not take the member out of the party. The match
        // below proves it, as it needs all four; their order does not matter, since the leader is
        // named last.
        former.Disconnect();
        Assert.Null((string?)leader.Call("create_authoritative_match",
            new { party_id = id, game_mode = Mode, player_ids = members.Append(leader).Select(player => player.UserId) })["error"]);
    }

    [Fact]
    public void InvitationsGoFromTheLeaderToFriendsAndNobodyElseCanSendAnybodyAway()
    {
        var leader = NewPlayer();
        var id = Create(leader);
        var friend = FriendOf(leader);

        Assert.Equal("NOT_FRIENDS", Invite(leader, NewPlayer(), id));
        Assert.Equal("LEVEL_TOO_LOW", Invite(leader, FriendOf(leader, level: 2), id));
        Assert.Equal("NOT_PARTY_LEADER", Invite(friend, leader, id));
        // The friend was never an applicant, so there is no request that could be rejected.
        Assert.Equal("NO_SUCH_REQUEST", (string?)leader.Call("send_party_join_rejected_notification", new { receiver_id = friend.UserId })["error"]);
        // Two equal invitations leave one kept notice, sent by the leader whatever sender_id
        // claimed.
        Invite(leader, friend, id);
        Invite(leader, friend, id);
        Assert.Equal(leader.UserId, Assert.Single(InvitationsOf(friend)).SenderId);
        // The ban does not run out during the test, so the very invitation that has just worked is
        // now refused.
        World.Change(leader.UserId, me => (me.Player.banned, me.Player.bannedUntil) = (true, long.MaxValue));
        Assert.Equal("PLAYER_BANNED", Invite(leader, friend, id));
    }

    [Fact]
    public void OnlyAnOpenInvitationCanBeDeclined()
    {
        var leader = NewPlayer();
        var invited = FriendOf(leader);
        var other = FriendOf(leader);
        Invite(leader, invited, Create(leader));
        // Three declines, of which one counts: the first friend has no invitation, the second has
        // one, and the last call finds it already used up.
        foreach (var friend in new[] { other, invited, invited })
            friend.Call("decline_game_invitation_notification", new { receiver_id = leader.UserId });
        Assert.Single(leader.TakeNotices(), notice => (int?)notice["code"] == 103);
    }

    [Fact]
    public void AStartOfAnotherDeviceSparesWhatTheFirstHasSent()
    {
        var leader = NewPlayer();
        var friend = FriendOf(leader);
        Invite(leader, friend, Create(leader));
        // A second line of the same account. Its dismissal leaves the invitation alone, which
        // belongs to the line that sent it; the same call from the first line then removes it.
        var other = new BareClient(World, leader.Name).LogIn().Connect();
        other.Call("dismiss_party_invitations");
        Assert.Single(InvitationsOf(friend));
        leader.Call("dismiss_party_invitations");
        Assert.Empty(InvitationsOf(friend));
    }

    [Theory]
    [InlineData("dismissed")]
    [InlineData("closed")]
    [InlineData("lost")]
    [InlineData("restarted")]
    [InlineData("restarted beside a spoilt advert")]
    public void InvitationAndAdvertEndWithTheirParty(string how)
    {
        var leader = NewPlayer();
        var id = Create(leader);
        var friend = FriendOf(leader);
        Invite(leader, friend, id);
        var channel = (string?)leader.Ask("channel_join", new { target = friend.UserId, type = 2 })["channel"]!["id"];
        var messageId = (string?)leader.Ask("channel_message_send", new { channel_id = channel, content = "{}" })["channel_message_ack"]!["message_id"];
        // Turns the plain message into an advert for this party, with a PartyCount of 1 that the
        // end of the party has to replace.
        World.Do(server => server.Get<Channels>().Rewrite(server.Get<Channels>().Find(messageId)!, new { isPartyMessage = true, Content = id, PartyCount = 1 }));
        var advert = new { party_id = id, group_invite = new { message_id = messageId } };
        // The message was sent by the leader, so the friend may not register it as an advert, even
        // with the same payload.
        Assert.False((bool)friend.Call("save_party_invitation", advert)["success"]!);
        Assert.True((bool)leader.Call("save_party_invitation", advert)["success"]!);

        if (how.EndsWith("advert"))
        {
            // Tidied before the others, as its sender's id comes first.
            World.Do(server => server.Db.Run($"INSERT INTO party_adverts SELECT {"spoilt"}, {""}, {id}"));
            // Copies the message under the id of the spoilt advert, with content that is not JSON.
            // Tidying it fails, which must cost one recorded fault and not stop the real advert
            // from being tidied after it.
            World.Do(server => server.Db.Run($"INSERT INTO channel_messages SELECT NULL, {"spoilt"}, channel, code, sender_id, username, {"no message"}, created, updated, 0, 0 FROM channel_messages"));
        }

        // The last arm serves both restart cases. Adding the two delegates gives one action that
        // stops the server and then starts it.
        Action end = how switch
        {
            "dismissed" => () => leader.Call("dismiss_party_invitations"),
            "closed" => () => leader.Ask("party_close", new { party_id = id }),
            "lost" => leader.Disconnect,
            _ => (Action)World.StopServer + World.StartServer,
        };
        end();
        World.Play(0.1);

        Assert.Empty(InvitationsOf(friend));
        // The advert is not deleted but rewritten, so it can still be found, with its count
        // changed from 1 to 100.
        Assert.Equal("100", World.Do(server => server.Get<Channels>().Find(messageId))!.Read().TextOf("partyCount"));
        Assert.Equal(how.EndsWith("advert") ? 1 : 0, World.TakeFaults().Count);
    }
}
