/*
 * Checks the clan rules through the calls a game client makes: founding, upgrading, roles, chat,
 * applications, succession, cups and made-up clans. Each test starts from the fixture's clan,
 * sends HTTP, RPC or socket calls as one of its players, and then reads accounts, notices or
 * server state to see what really changed. A refused HTTP call shows up as an
 * ApiResponseException, a refused RPC as an answer whose success is false, so the two need
 * different assertions.
 */
using Nakama;

namespace Brelta.Server.Tests;

public sealed class ClanTests : ClanFixture
{
    /// <summary>
    /// Without a target, user_ids stays empty, which suits verbs such as join and leave where the
    /// caller acts for themselves.
    /// </summary>
    void Post(BareClient caller, string verb, BareClient? target = null) => caller.Http($"POST /v2/group/{clanId}/{verb}?user_ids={target?.UserId}");

    /// <summary>
    /// Takes the notices as it reads them, so a second call for the same player sees just what
    /// arrived in between.
    /// </summary>
    static int[] Codes(BareClient player) => [.. player.TakeNotices().Select(notice => (int)notice["code"]!)];

    /// <summary>
    /// Each row breaks one rule: a name taken but for its case, a blank name, an overlong name, a
    /// level one too low, and a purse one coin short. Both the RPC and the plain HTTP route must
    /// refuse, and the coins must be untouched after both attempts.
    /// </summary>
    [Theory]
    [InlineData("LIONS", 4, 1000)]
    [InlineData("  ", 4, 1000)]
    [InlineData("A name that is far too long", 4, 1000)]
    [InlineData("Owls", 3, 1000)]
    [InlineData("Owls", 4, 999)]
    public void ARefusedFoundingCostsNothing(string name, int level, int coins)
    {
        var founder = world.NewClient(me => (me.Player.level, me.Player.coin) = (level, coins));
        Assert.False(Succeeds(founder.Call("create_group_with_spend", new { name })));
        Assert.Throws<ApiResponseException>(() => founder.Http("POST /v2/group", new { name }));
        Assert.Equal(coins, founder.Account.Player.coin);
        Assert.Equal(PlayerRecord.NoClan, founder.Account.Player.memberStatus);
    }

    /// <summary>
    /// Founding over plain HTTP takes the 1000 coins just as the RPC with spend would, and the
    /// upgrade without spend in its name still takes 50 gems, 60 - 50 = 10. The jump to 60 seats is
    /// refused first, and asking again for the 40 already reached is refused without a second
    /// payment.
    /// </summary>
    [Fact]
    public void TheTwinsOfAPaidCallCostTheSame()
    {
        var clan = stranger.Http("POST /v2/group", new { name = "Owls", max_count = 100 });
        var upgrade = new { groupId = (string)clan["id"]!, maxCount = 40 };
        Assert.False(Succeeds(stranger.Call("upgrade_group_max_count", upgrade with { maxCount = 60 })));
        Assert.True(Succeeds(stranger.Call("upgrade_group_max_count", upgrade)));
        Assert.False(Succeeds(stranger.Call("upgrade_group_max_count_with_spend", upgrade)));
        // This reads the answer given at founding, so it shows that the requested 100 seats were
        // ignored in favour of 30; the later upgrade to 40 isn't in it.
        Assert.Equal(30, (int)clan["max_count"]!);
        Assert.Equal(0, stranger.Account.Player.coin);
        Assert.Equal(10, stranger.Account.Player.gem);
    }

    [Fact]
    public void NobodyActsBeyondTheirRole()
    {
        // The stranger applies first, so that the forged calls to add them concern a real
        // application and fail because of the caller's role. The member list is read after this,
        // so the application itself can't show up as a difference at the end.
        Post(stranger, "join");
        var before = leader.Http($"GET /v2/group/{clanId}/user").ToJsonString();
        Action[] forged =
        [
            () => Post(member, "kick", coLeader), () => Post(member, "add", stranger), () => Post(stranger, "add", stranger),
            () => Post(coLeader, "kick", member), () => Post(coLeader, "promote", member), () => Post(coLeader, "demote", coLeader),
            () => coLeader.Http($"DELETE /v2/group/{clanId}"), () => member.Http($"PUT /v2/group/{clanId}", new { name = "Mine" }),
            () => stranger.Http($"GET /v2/channel/{Channel}?limit=5"),
        ];
        // Each forged call must throw by itself; the three RPCs below report their refusal in the
        // answer instead. Comparing the whole member list afterwards catches a call that was
        // refused but still changed a seat.
        Assert.All(forged, call => Assert.Throws<ApiResponseException>(call));
        Assert.False(Succeeds(coLeader.Call("kick_or_deny", new { group_id = clanId, user_ids = new[] { member.UserId }, is_deny = true })));
        Assert.False(Succeeds(member.Call("upgrade_group_max_count", new { groupId = clanId, maxCount = 40 })));
        Assert.False(Succeeds(member.Call("decline_clan_request_notification", new { receiver_id = stranger.UserId })));
        Assert.Equal(before, leader.Http($"GET /v2/group/{clanId}/user").ToJsonString());
    }

    /// <summary>
    /// Kick and donation claims are refused even from the leader, whatever the case of the key and
    /// even with values such as 0 or "false". A promotion message passes, but from the leader
    /// alone: in the last row the co-leader still gets an error.
    /// </summary>
    [Theory]
    [InlineData("""{"kickedMessage":true}""", false)]
    [InlineData("""{"Donation":{"requestId":"x"}}""", false)]
    [InlineData("""{"donationRequestId":"false"}""", false)]
    [InlineData("""{"DonationRequestId":0}""", false)]
    [InlineData("""{"promoteMessage":true}""", true)]
    public void TheChannelRefusesFalseClaims(string content, bool leaderMay)
    {
        Assert.NotNull(JoinChat(stranger)["error"]);
        Assert.All([coLeader, leader], writer =>
        {
            JoinChat(writer);
            // A missing error means that the message was accepted, so the expected value is true
            // just for the leader in a row with leaderMay.
            Assert.Equal(writer == leader && leaderMay, writer.Ask("channel_message_send", new { channel_id = Channel, content })["error"] is null);
        });
    }

    [Fact]
    public void ARequestReachesTheLeadersAndItsAnswerEndsTheOthers()
    {
        // A second clan is needed to show that being accepted by one ends the application to the
        // other.
        var other = (string)NewPlayer().Call("create_group_with_spend", new { name = "Owls of the old barn" })["groupId"]!;
        stranger.Http($"POST /v2/group/{other}/join");
        Post(stranger, "join");
        Assert.Equal([[-5], [-5], []], new[] { leader, coLeader, member }.Select(Codes));

        Post(coLeader, "add", stranger);
        Assert.Equal([-4], Codes(stranger));
        // Before the acceptance the stranger had applied to two clans; one entry left means that
        // the application to the other is gone.
        Assert.Single(stranger.Http($"GET /v2/user/{stranger.UserId}/group")["user_groups"]!.AsArray());
        Assert.Equal("Lions", stranger.Account.Player.clan_name);
        Assert.Equal(2, stranger.Account.Player.memberStatus);
        Assert.Throws<ApiResponseException>(() => stranger.Http($"POST /v2/group/{other}/join"));
    }

    [Fact]
    public void AFullClanRefusesJoinsAndAccepts()
    {
        // The application has to be in before the limit shrinks. With maxCount 3 and three players
        // seated the clan is exactly full, so both accepting the waiting applicant and a
        // newcomer's join must fail.
        Post(stranger, "join");
        world.Do(server => server.Get<Clans>().Save(new Clan { id = clanId, name = "Lions", maxCount = 3 }));
        Assert.Equal("Group is full.", Assert.Throws<ApiResponseException>(() => Post(leader, "add", stranger)).Message);
        Assert.Throws<ApiResponseException>(() => Post(NewPlayer(), "join"));
    }

    [Fact]
    public void WhoIsRemovedHearsItAndNothingMore()
    {
        // The member has to be in the channel before the kick, or there would be nothing to hear.
        // The demotion comes after it, so anything it posts would reach the member as a second
        // message and break the Single below.
        JoinChat(member);
        Post(leader, "kick", member);
        Post(leader, "demote", coLeader);
        var heard = Assert.Single(member.Take("channel_message"));
        Assert.Equal(6, (int)heard["code"]!);
        Assert.Equal(member.UserId, (string)heard["sender_id"]!);
        Assert.Equal("", member.Account.Player.clan_name);
    }

    /// <summary>
    /// A kick from an open clan turns joining into applying for that player alone, and asking twice
    /// doesn't wear it down. Being let in by the leader lifts this for good: after leaving of their
    /// own accord, the player joins directly as a member.
    /// </summary>
    [Fact]
    public void WhoWasRemovedFromAnOpenClanHasToAskUntilTheyAreLetIn()
    {
        leader.Http($"PUT /v2/group/{clanId}", new { open = true });
        Post(leader, "kick", member);
        ClanRole? Joined()
        {
            Post(member, "join");
            return world.Do(server => server.Get<Clans>().RoleOf(member.UserId, clanId));
        }

        // The %25 is an encoded percent sign, so the filter is the prefix li%, which finds Lions
        // whatever the case. The open flag is worked out for the player who asks.
        bool IsOpenTo(BareClient player) => (bool)player.Http("GET /v2/group?name=li%25")["groups"]![0]!["open"]!;

        Assert.Equal((false, true), (IsOpenTo(member), IsOpenTo(stranger)));
        Assert.Equal(ClanRole.Applicant, Joined());
        Assert.Equal(ClanRole.Applicant, Joined());
        Post(leader, "add", member);
        Assert.True(IsOpenTo(member));
        Post(member, "leave");
        Assert.Equal(ClanRole.Member, Joined());
    }

    [Fact]
    public void ACoLeaderFollowsTheLeaderAndTheLastOneEndsTheClan()
    {
        // The order of the pairs matters, since each round changes who leads. First the co-leader
        // goes ahead of the plain member, then the member inherits as the last one left. Status 0
        // is the leader and 3 is no clan.
        foreach (var (leaving, next) in new[] { (leader, coLeader), (coLeader, member) })
        {
            leaving.Call("leave_group_with_succession", new { groupId = clanId });
            Assert.Equal(3, leaving.Account.Player.memberStatus);
            Assert.Equal(0, next.Account.Player.memberStatus);
        }
        Post(member, "leave");
        // With nobody left the search finds no clan, and the answer then has no groups at all
        // instead of an empty list.
        Assert.Null(stranger.Http("GET /v2/group?limit=10&name=li%25")["groups"]);
    }

    [Fact]
    public void CupsCountByMemberAndMonth()
    {
        // Four wins of 10 cups are rewarded, but the stranger's belong to no clan, so the clan has
        // 30, of which the member who won twice has 20.
        world.Do(server => Array.ForEach([leader, member, member, stranger], winner =>
            server.Raise(new MatchRewarded(server.Accounts[winner.UserId], "match", GameMode.Online4Player, 1, Cups: 10, []))));
        var month = stranger.Call("get_clan_cups_of_month", new { clan_id = clanId });
        Assert.Equal(30, (int)month["clan_total_cups_this_month"]!);
        Assert.Equal(20, (int)month["contributors"]![member.UserId]!);

        // No month is longer than 31 days, so this jump lands in a later month from any date. The
        // monthly ranking is then empty while the ranking over all time keeps its 30 cups.
        world.Jump(TimeSpan.FromDays(31));
        Assert.Equal((0, 30), world.Do(server => (server.Get<ClanCups>().Ranking(server.Get<ClanCups>().ThisMonth).Count, server.Get<ClanCups>().Ranking(null)[0].Cups)));
    }

    [Fact]
    public void MadeUpClansLetALonePlayerInAndDonateAlsoAcrossARestart()
    {
        // The fixture used the server before this setting was changed, so it is started anew with
        // it on.
        world.Settings.HasMadeUpPlayers = true;
        world.StopServer();
        world.StartServer();
        var player = NewPlayer();
        var clans = player.Http("GET /v2/group?limit=100")["groups"]!.AsArray().Where(clan => (string)clan!["id"]! != clanId).ToList();
        Assert.Equal(24, clans.Count);
        Assert.Equal(7, clans.Count(clan => !(bool)clan!["open"]!));
        Assert.Equal(1, clans.Count(clan => (int)clan!["edge_count"]! == 30));
        world.Do(server =>
        {
            var writers = clans.SelectMany(clan => server.Get<Clans>().MembersOf((string)clan!["id"]!))
                .Where(member => server.Get<Channels>().WrittenBy(member.UserId, ChatChannel.OfGroup(member.ClanId), after: 0).Count > 0);
            // Someone who has written in the clan chat must not look as if they had been away
            // since, so their last visit may be at most 60 seconds old. The upper bound is left
            // open.
            Assert.All(writers, writer => Assert.InRange(server.Accounts[writer.UserId].Player.lastOnlineTime, world.Now.ToUnixTimeSeconds() - 60, long.MaxValue));
        });

        var closed = (string)clans.First(clan => !(bool)clan!["open"]!)!["id"]!;
        // A closed clan takes an application first, and world time has to pass before a made-up
        // leader accepts it; only a member can then ask for a donation.
        player.Http($"POST /v2/group/{closed}/join");
        world.Play(21);
        var asked = (string)player.Call("donation_create_request", new { clanId = closed, type = "escape", clientActionId = "a" })["request"]!["requestId"]!;
        // Stopping between the request and its donation shows that the pending help survives a
        // restart.
        world.StopServer();
        world.StartServer();
        world.Play(61);
        Assert.Equal(DonationRequest.Filled, world.Do(server => server.Get<Donations>().Find(asked)!.status));
    }
}
