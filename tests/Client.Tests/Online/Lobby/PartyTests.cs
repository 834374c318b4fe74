/*
 * Plays parties of friends from the invitation to a shared match, or back to the home screen when
 * something goes wrong. Most tests build a party with Party, or with Friends, Choose, Invite and
 * Join, and then let games[0] start as its leader. Trouble comes from delayed, silent or cut
 * lines, from accounts changed on the server and from events pushed to the devices. The outcome is
 * read on the screens as well as in the server's parties, tickets and matches, so a test notices
 * when the two disagree.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Online;

public class PartyTests : LobbyFixture
{
    [Fact]
    public void OfThreeInvitedOneDeclinesOneComesTooLateAndOneBecomesThePartner()
    {
        var games = Friends(4);
        var leader = games[0];
        var partner = games[1];
        var decliner = games[2];
        var late = games[3];
        var leaderId = leader.UserId;
        Choose(leader, GameMode.Online2Vs2);
        // The leader hears of everything a little late, so answers and chat lines cross on their
        // way.
        leader.Line.Delay = 0.1;
        var partyId = Invite(leader, partner.UserId, decliner.UserId, late.UserId);

        decliner.Wait(() => decliner.Get<ServerHandler>().DeclineGameInviteNotification(null, leaderId));
        Join(partner, leader, partyId, GameMode.Online2Vs2);
        // Of three invited, one has declined and one has joined, which leaves only the late one
        // pending.
        Assert.Equal([late.UserId], PartyOf(leader).PendingList);
        Assert.Equal([leaderId, partner.UserId], Seated(leader));
        Assert.Equal([leaderId, partner.UserId], Seated(partner));
        Assert.False(LobbyOf(partner)!.startGameButton.Active);

        partner.Press(LobbyOf(partner)!.chatButton);
        partner.Play(0.5);
        // A known word goes first, to prove that the order is kept, and the longest texts follow.
        // Both panels must end up with the same lines.
        string[] lines = ["ready", .. LongestTexts.All];
        foreach (var line in lines)
        {
            partner.Type(line);
            partner.Press(Key.Enter);
            partner.Play(0.5);
        }

        var said = LongestTexts.In(LobbyOf(partner)!.chatPanel);
        Assert.Equal(lines.Length, said.Length);
        Assert.Equal("ready", said[0]);
        Assert.Equal(said, LongestTexts.In(LobbyOf(leader)!.chatPanel));

        Start(leader);
        leader.Play(0.5);
        // The late friend is still pending, so the start raises a question that has to be answered
        // before the search begins.
        Press(leader, "common.yes");
        // The result isn't checked here; what counts is that the late friend reads why and stays
        // at home with all their coins.
        Join(late, leader, partyId, GameMode.Online2Vs2);
        Assert.True(Shows(late, "common.time_join_this_game_has"));
        AssertHomeUnharmed(late);

        var match = PlayUntilSeatedTogether(leader, partner);
        Assert.Equal(match.SeatOf(leaderId)!.Side, match.SeatOf(partner.UserId)!.Side);
        AssertServerHoldsNothing(games);
    }

    /// <summary>
    /// The guest's request goes out but its answer is lost, so the guest counts the join as failed.
    /// The leader must not go on showing a guest who isn't there, and a second invitation has to
    /// work.
    /// </summary>
    [Fact]
    public void AFriendWhoseJoinWasAnsweredUnheardIsInNoLobby()
    {
        var games = Friends(2);
        var leader = games[0];
        var guest = games[1];
        Choose(leader, GameMode.Online4Player);
        var partyId = Invite(leader, guest.UserId);
        guest.Line.LoseAnswerTo("party_join");
        Assert.Equal(GetInPartyResult.Failed, Join(guest, leader, partyId));
        Assert.Equal([leader.UserId], Seated(leader));

        Invite(leader, guest.UserId);
        // Uses the id from the first invitation, so the party must have outlived the failed join.
        Assert.Equal(GetInPartyResult.Joined, Join(guest, leader, partyId));
        Assert.Equal([leader.UserId, guest.UserId], Seated(leader));
    }

    /// <summary>
    /// With the leader's line delayed by a second, the guest has joined but isn't a member yet, and
    /// the server refuses the chat message. That refusal must neither show an error nor stop the
    /// guest from being let in afterwards.
    /// </summary>
    [Fact]
    public void AWordBeforeTheLeaderHasAnsweredKeepsTheLine()
    {
        var games = Friends(2);
        var leader = games[0];
        var guest = games[1];
        Choose(leader, GameMode.Online4Player);
        var partyId = Invite(leader, guest.UserId);
        leader.Line.Delay = 1;
        Join(guest, leader, partyId);

        PartyOf(guest).SendChat("hello", "Guest", guest.UserId);
        guest.Play(0.5);
        Assert.Contains(World.Traffic, packet => packet.Text.Contains("party member not found"));
        Assert.False(ShowsHomeError);
        guest.PlayUntil(() => Seated(guest).Count == 2, atMost: 15);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.2)]
    public void FourFriendsStartWithoutASearch(double delay)
    {
        var games = Party(4);
        Array.ForEach(games, game => game.Line.Delay = delay);
        // No seat is left for whoever hasn't answered.
        PartyOf(games[0]).PendingList.Add(World.NewAccount());
        // A friend is still pending, yet no question is answered here: a full party has to start
        // without asking.
        Start(games[0]);
        World.PlayUntil(() => games.All(game => Shows(game, "matchmaking.party_full")), atMost: 3);

        PlayUntilSeatedTogether(games);
        // Four friends fill the table, so their match is made without any matchmaking ticket.
        Assert.Empty(games[0].Line.Sent("party_matchmaker_add"));
        AssertServerHoldsNothing(games);
    }

    /// <summary>
    /// A positive step lets games[n] join and a negative one lets it leave. In "1 2 -1" the party
    /// grows from 0 to 0 1 and 0 1 2, then shrinks to 0 2, so friend 2 moves up beside the leader.
    /// </summary>
    [Theory]
    [InlineData("1")]
    [InlineData("1 2 3")]
    [InlineData("1 2 -1")]
    [InlineData("1 2 3 -1 1")]
    [InlineData("2 1 3 -3 -2 3 2")]
    public void TwoAgainstTwoAllDevicesShowPartnersSideBySide(string comingAndGoing)
    {
        var games = Friends(4);
        Choose(games[0], GameMode.Online2Vs2);
        // Only friend 1 gets an invitation; the others come with the id alone. Each case therefore
        // has to let friend 1 join, or the start below would stop at the question about pending
        // friends.
        var partyId = Invite(games[0], games[1].UserId);
        List<Device> party = [games[0]];
        foreach (var step in comingAndGoing.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse))
        {
            var guest = games[Math.Abs(step)];
            if (step > 0)
            {
                Join(guest, games[0], partyId, GameMode.Online2Vs2);
                party.Add(guest);
            }
            else
            {
                Leave(guest, isAsked: true);
                party.Remove(guest);
                Assert.All(party, game => Assert.True(ReadsOfLeaving(game, guest)));
            }

            // The local list is the expected order: newcomers go last and whoever returns loses
            // the former place. Unlike in the mode for four single players, all devices show the
            // same order.
            Assert.All(party, game => Assert.Equal(party.Select(member => member.UserId), Seated(game)));
        }

        Start(games[0]);
        World.PlayUntil(() => party.All(game => Seated(game).Count == 4), atMost: 40);
        // Copied while the lobby is still there, to be compared with the real seats once the match
        // exists.
        string?[][] shown = [.. party.Select(game => Seated(game).ToArray())];
        var match = PlayUntilSeatedTogether([.. party]);
        Assert.All(shown, cards =>
        {
            Assert.Equal(party.Select(member => member.UserId), cards[..party.Count]);
            // The first two cards must be on one side and the last two on the other. With a party
            // of three, the third friend therefore plays against the leader.
            Assert.Equal([true, true, false, false], cards.Select(userId => match.SeatOf(userId!)!.Side == match.SeatOf(cards[0]!)!.Side));
        });
    }

    [Fact]
    public void AMatchThatCannotBeMadeEndsThePartyWithAnError()
    {
        var games = Party(4, GameMode.Online2Vs2);
        // The level changes on the server after everyone has joined, so only the start can run
        // into it. All four must then be led home unpaid, not just the one concerned.
        World.Change(games[3].UserId, me => me.Player.level = 8);
        Start(games[0]);
        World.Play(1);

        Assert.True(Shows(games[0], "matchmaking.match_not_made"));
        Assert.All(games, AssertHomeUnharmed);
        AssertServerHoldsNothing(games);
    }

    /// <summary>
    /// Two friends have to search and are refused there, while four go straight to a match that
    /// isn't made, hence the two texts. The guest holds 99 coins, one less than the fee.
    /// </summary>
    [Theory]
    [InlineData(2, "matchmaking.search_refused")]
    [InlineData(4, "matchmaking.match_not_made")]
    public void WhoHasSpentTheFeeElsewhereLearnsWhyThereIsNoMatch(int count, string toldToLeader)
    {
        var games = Party(count);
        World.Change(games[1].UserId, me => me.Player.coin = Fee - 1);
        World.Traffic.Clear();
        Start(games[0]);
        World.Play(1);

        Assert.True(Shows(games[0], toldToLeader));
        // Only the guest who is short reads about coins; the leader gets the general message.
        Assert.Equal([games[1]], games.Where(game => Shows(game, "error.not_enough_coins")));
        // Traffic was cleared before the start, so this counts the account requests since then:
        // the guest's device asks once for its changed account.
        Assert.Single(games[1].Line.Sent("GET /v2/account"));
    }

    [Theory]
    [InlineData(2)]
    [InlineData(4)]
    public void AGuestBecauseOfWhoseBanThereIsNoMatchReadsWhy(int count)
    {
        var games = Party(count);
        // The guest is both banned and without coins, so that the test shows which reason wins:
        // the ban is shown, and nobody reads about coins. The ban ends five hours from the world's
        // own clock, in Unix seconds.
        World.Change(games[1].UserId, me => (me.Player.coin, me.Player.banned, me.Player.bannedUntil, me.Player.banReason) =
            (0, true, World.Now.AddHours(5).ToUnixTimeSeconds(), "Rude"));
        Start(games[0]);
        World.Play(2);

        Assert.Equal("Rude", games[1].Find<BanPopup>()?.banBodyText.GetText());
        Assert.All(games, game => Assert.False(Shows(game, "error.not_enough_coins")));
    }

    [Fact]
    public void ALeaderWhoRunsShortComesBackFromTheStoreToTheParty()
    {
        var games = Party(2);
        World.Change(games[0].UserId, me => me.Player.coin = Fee - 1);
        // The server's change doesn't reach the leader's device by itself. Its own copy has to
        // fall short too, so that the start opens the store.
        games[0].Get<AllData>().thisPlayer!.coin = Fee - 1;
        Start(games[0]);
        World.Play(1);
        games[0].Press(games[0].Find<StorePopup>()!.closeButton!);
        World.Play(1);
        // Closing the store must lead back to the same lobby, with both friends seated and the
        // start button in view.
        Assert.All(games, game => Assert.Equal(2, Seated(game).Count));
        Assert.True(LobbyOf(games[0])!.startGameButton.ActiveInTree);
    }

    [Fact]
    public void WhenAMemberLeavesTheSearchTheRestIsQueuedAnew()
    {
        var games = Party(3);
        Start(games[0]);
        World.Play(2);
        Leave(games[2], isAsked: true);

        Assert.All(games[..2], game => Assert.True(ReadsOfLeaving(game, games[2])));
        // A single ticket with two members shows that the ticket for three is gone and a new one
        // has taken its place.
        Assert.Equal(2, Assert.Single(Matchmaker.Tickets).Members.Count);
        Assert.DoesNotContain(LobbyOf(games[1])!.lobbyPlayers, slot => slot.addButton.Active);
        Assert.Null(PlayUntilSeatedTogether(games[0], games[1]).SeatOf(games[2].UserId));
        AssertHomeUnharmed(games[2]);
    }

    /// <summary>
    /// The leader's line is delayed by 0.3 seconds, so with 0 the friend is cut off before the
    /// start has arrived, and with 2 in the middle of the search. Left alone, the leader must not
    /// go on searching with strangers.
    /// </summary>
    [Theory]
    [InlineData(0)] // The start is still on its way.
    [InlineData(2)]
    public void WhoseOnlyFriendDropsOutOfTheSearchIsLedHomeAndPaysNothing(double after)
    {
        var games = Party(2);
        games[0].Line.Delay = 0.3;
        Start(games[0]);
        World.Play(after);
        games[1].Line.Cut();
        World.Play(15);

        Assert.True(Shows(games[0], "matchmaking.match_not_made"));
        AssertHomeUnharmed(games[0]);
        AssertServerHoldsNothing(games);
    }

    /// <summary>
    /// A member is present as long as one session is left. The guest's first session gives way to
    /// the second, the second to the third during the search, and only the end of the third empties
    /// the seat.
    /// </summary>
    [Fact]
    public void WhoHasComeBackOnANewLineStaysWhenTheOldOneEnds()
    {
        var games = Party(3);
        var guestId = games[1].UserId;
        var party = Assert.Single(World.Server.Get<Parties>().All);
        // The real server keeps a lost line for a while, and its member in the party twice.
        void Tell(object? joins = null, object? leaves = null)
        {
            // The events go to the other two devices only; the guest's own is told nothing.
            World.Push(games[0].UserId, "party_presence_event", new { party_id = party.Id, joins, leaves });
            World.Push(games[2].UserId, "party_presence_event", new { party_id = party.Id, joins, leaves });
            World.Play(2);
        }

        object[] Line(string sessionId) => [new { user_id = guestId, session_id = sessionId, username = "guest" }];

        Tell(joins: Line("second"));
        // Members stand in the order of joining, so index 1 is the guest's first session.
        Tell(leaves: Line(party.Members[1].SessionId));
        Start(games[0]);
        World.Play(1);
        Tell(joins: Line("third"), leaves: Line("second"));
        Assert.All([games[0], games[2]], game => Assert.Contains(guestId, Seated(game)));
        Assert.All([games[0], games[2]], game => Assert.False(ReadsOfLeaving(game, games[1])));
        // One request comes from the start and one from the change of session during the search.
        Assert.Equal(2, games[0].Line.Sent("party_matchmaker_add").Count);

        Tell(leaves: Line("third"));
        Assert.All([games[0], games[2]], game => Assert.DoesNotContain(guestId, Seated(game)));
        Assert.DoesNotContain(guestId, PartyOf(games[0]).GetOrderedPartyMemberIds());
    }

    /// <summary>
    /// The second client logs in with the guest's account and is turned away with notice 105, the
    /// code of a rejected join. Neither the seat nor the ticket of the first device may suffer from
    /// it.
    /// </summary>
    [Fact]
    public void WhoAsksAgainFromAnotherDeviceDuringTheSearchStaysInIt()
    {
        var games = Party(2);
        Start(games[0]);
        World.Play(1);
        var other = new BareClient(World, games[1].Name).LogIn().Connect();
        other.Ask("party_join", new { party_id = games[1].Get<NakamaConnection>().GetPartyId() });
        World.Play(2);

        Assert.Contains(other.TakeNotices(), notice => (int?)notice["code"] == 105);
        Assert.True(LobbyOf(games[1])!.IsSearching);
        Assert.Equal(2, Assert.Single(Matchmaker.Tickets).Members.Count);
    }

    [Fact]
    public void NobodyFollowsTheirOwnAdvertIntoThePartyOfAnotherDevice()
    {
        var leader = Player();
        var id = leader.UserId;
        // The real server says yes at once, and asks the leader, who may be on a line that is dead.
        World.Script("party_join", _ => null);
        // The player is named as the leader of a party that they don't lead on this device, so
        // joining must fail without opening a lobby.
        Assert.Equal(GetInPartyResult.Failed, leader.Wait(() => PartyOf(leader).GetInParty($"{Guid.NewGuid()}.nakama", id, GameMode.Online4Player)));
        AssertHomeUnharmed(leader);
    }

    /// <summary>
    /// The leader goes by choice, by pausing or without a word, and the members must read the same
    /// message and get home in each case.
    /// </summary>
    [Theory]
    [InlineData("leaves")]
    [InlineData("is paused")]
    [InlineData("is killed")]
    public void WithoutItsLeaderThePartyIsOver(string how)
    {
        var games = Party(3);
        if (how == "leaves")
            Leave(games[0], isAsked: true);
        else if (how == "is paused")
            Pause(games[0]);
        else
            games[0].Kill();
        World.Play(1);

        Assert.All(games[1..], member =>
        {
            Assert.True(Shows(member, "game.game_was_disbanded_by_its"));
            Press(member, "home.ok");
            member.Play(1);
            AssertHomeUnharmed(member);
        });
        AssertServerHoldsNothing(games[1..]);

        static void Pause(Device game)
        {
            game.TakeThread();
            game.SetPaused(true);
            // Checked before any time is played: pausing closes the leader's lobby at once.
            Assert.Null(LobbyOf(game));
        }
    }

    [Fact]
    public void MinimisedWindowsStayInThePartyAndComeIntoItsMatch()
    {
        var games = Party(3);
        foreach (var game in games)
            game.IsHidden = true;
        World.Play(60);
        Assert.All(games, game => Assert.Equal(3, Seated(game).Count));

        // Only the leader's window comes back; the guests have to enter the match while still
        // minimised.
        games[0].IsHidden = false;
        games[0].Play(0.5);
        Start(games[0]);
        PlayUntilSeatedTogether(games);
    }

    [Fact]
    public void AGuestWhomTheLeaderNeverLetsInGivesUp()
    {
        var games = Friends(2);
        Choose(games[0], GameMode.Online4Player);
        var partyId = Invite(games[0], games[1].UserId);
        games[0].Line.IsSilent = true;
        Join(games[1], games[0], partyId);

        // Join has already played one second, so the guest gives up about 12 seconds after
        // joining, not 11.
        Assert.InRange(SecondsUntil(games[1], () => Shows(games[1], "matchmaking.leader_is_gone")), 10.8, 11.2);
        AssertHomeUnharmed(games[1]);
    }

    /// <summary>
    /// The third member sends raw party data past the game's own controls: a start, a match id and
    /// a chat line under the leader's id. The other guest must neither begin a search nor join that
    /// match.
    /// </summary>
    [Fact]
    public void OnlyTheLeaderIsObeyedAndNobodySpeaksForAnother()
    {
        var games = Party(3);
        var leaderId = games[0].UserId;
        var forgerId = games[2].UserId;
        var line = games[2].Get<NakamaConnection>();
        games[2].Wait(async () =>
        {
            await line.Socket!.SendPartyDataAsync(line.GetPartyId(), PartyOpcodes.startFindingGame, "");
            await line.Socket.SendPartyDataAsync(line.GetPartyId(), PartyOpcodes.matchId, MatchDataJson.PartyMatchId("other.match", [forgerId]));
            await line.Socket.SendPartyDataAsync(line.GetPartyId(), PartyOpcodes.chatMessage, MatchDataJson.PartyChatData("The host", "go away", leaderId));
        });
        World.Play(1);

        Assert.False(LobbyOf(games[1])!.IsMatchmakingActive);
        Assert.Empty(games[1].Line.Sent("match_join"));
        Assert.DoesNotContain(LobbyOf(games[1])!.chatPanel.FindAll<TextPrefab>(), label => label.GetText() == "The host");
        // The forged line does appear, once, but not under the name it claims.
        Assert.Single(LobbyOf(games[1])!.chatPanel.FindAll<ChatMessage>());
    }

    [Fact]
    public void ALeaderIsAskedBeforeLeavingOnlyWhileSomebodyIsInvited()
    {
        var games = Friends(2);
        var leaderId = games[0].UserId;
        Choose(games[0], GameMode.Online4Player);
        var partyId = Invite(games[0], games[1].UserId);
        // The invitation is still unanswered, so going back asks first, and staying keeps the
        // lobby open. Once the friend has declined, the same way out asks nothing.
        games[0].Press(Key.Back);
        Press(games[0], "matchmaking.stay");

        games[1].Wait(() => games[1].Get<ServerHandler>().DeclineGameInviteNotification(null, leaderId));
        World.Play(1);
        Leave(games[0], isAsked: false);

        // The party ended with its leader, so the old id leads nowhere.
        Assert.Equal(GetInPartyResult.Failed, Join(games[1], games[0], partyId));
        Assert.All(games, AssertHomeUnharmed);
        AssertServerHoldsNothing(games);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ALeaderIsAskedBeforeStartingUntilTheInvitedHaveAnswered(bool joins)
    {
        const string Question = "matchmaking.start_without_friends";
        var games = Friends(2);
        var leader = games[0];
        var leaderId = leader.UserId;
        Choose(leader, GameMode.Online4Player);
        var partyId = Invite(leader, games[1].UserId);
        Start(leader);
        leader.Play(0.5);
        Press(leader, "common.no");
        leader.Play(0.5);
        // Saying no settles nothing: the next press must ask again. This second question is left
        // open for the friend's answer to close.
        Start(leader);
        leader.Play(0.5);
        Assert.True(Shows(leader, Question));
        Assert.False(LobbyOf(leader)!.IsMatchmakingActive);

        if (joins)
            Join(games[1], leader, partyId);
        else
            games[1].Wait(() => games[1].Get<ServerHandler>().DeclineGameInviteNotification(null, leaderId));
        leader.Play(1);
        // The answer, whether yes or no, takes the open question away, and the start after it goes
        // straight into the search.
        Assert.False(Shows(leader, Question));
        Start(leader);
        leader.Play(0.5);
        Assert.True(LobbyOf(leader)!.IsMatchmakingActive);
    }

    /// <summary>
    /// The host leads one party and then follows an invitation into another. The first party must
    /// end, with its remaining guest led home unharmed, and only the second may be left on the
    /// server.
    /// </summary>
    [Fact]
    public void WhoFollowsAnotherInvitationLeavesTheFormerParty()
    {
        var games = Party(2);
        var host = games[0];
        var former = games[1];
        var other = Player();
        Befriend(other.UserId, host.UserId);
        Choose(other, GameMode.Online4Player);
        var hostId = host.UserId;
        Assert.True(other.Wait(() => PartyOf(other).SendPartyInvite(hostId)));

        // The new leader is slow to let the host in, which leaves time for the late rejection to
        // arrive while the host is waiting. It comes from the wrong sender and must not end that
        // wait.
        other.Line.Delay = 0.8;
        Join(host, other, other.Get<NakamaConnection>().GetPartyId());
        // The word of another leader, whom the player has asked before, comes late.
        World.Do(server => server.Notices.Send(hostId, 105, "Party Join Rejected", senderId: former.UserId));
        host.PlayUntil(() => Seated(host).Count == 2, atMost: 8);

        Assert.Equal([hostId, other.UserId], Seated(host));
        Assert.Single(World.Server.Get<Parties>().All);
        AssertHomeUnharmed(former);
    }

    [Fact]
    public void WhoIsLetInJustBeforeTheStartSeesTheLeaderAtTheTable()
    {
        var games = Friends(2);
        var leader = games[0];
        var guest = games[1];
        Choose(leader, GameMode.Online4Player);
        var partyId = Invite(leader, guest.UserId);
        var leaderId = leader.UserId;
        leader.Line.Delay = 0.3;
        guest.TakeThread();
        // Not awaited, because the leader has to act while the join is still under way.
        _ = PartyOf(guest).GetInParty(partyId, leaderId, GameMode.Online4Player);
        // The start follows as soon as the acceptance is sent, so on the delayed line both travel
        // close together. The guest must still seat the leader.
        World.PlayUntil(() => leader.Line.Sent("party_accept").Any(), atMost: 5);
        Start(leader);
        World.Play(2);
        Assert.Equal([guest.UserId, leaderId], Seated(guest));
    }

    [Fact]
    public void FriendsWhoseMatchIsNotMadeAreToldAndLedHomeTogether()
    {
        var games = Party(3);
        Start(games[0]);
        games[2].Line.Delay = 1;
        // The third friend is cut off the moment the match exists on the server, with a delay of a
        // second on the line, so the match has to fail for the others after it was found.
        World.PlayUntil(() => World.Server.Get<Matches>().All.Any(), atMost: 40);
        games[2].Line.Cut();
        World.PlayUntil(() => games[..2].All(game => Shows(game, "matchmaking.match_not_made")), atMost: 40);
        World.Play(1);
        Assert.All(games[..2], AssertHomeUnharmed);
        AssertServerHoldsNothing(games[..2]);
    }

    /// <summary>
    /// The friend's name is part of the text, so the message has to name the one who left and not
    /// just anybody.
    /// </summary>
    static bool ReadsOfLeaving(Device game, Device friend) => Shows(game, "matchmaking.friend_gone", RichText.Name(friend.Account.Player.playerName!));
}
