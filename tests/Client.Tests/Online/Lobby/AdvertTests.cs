/*
 * Follows the advert with which a leader invites the whole clan to a party through the group chat.
 * The constructor seats leader and mate in one clan and puts the leader into a lobby for four; the
 * tests then call Advertise and let the mate join, leave or read the chat. The advert is one chat
 * message that is rewritten as the party changes, so most checks read its count from the server
 * again after a step.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Online;

public class AdvertTests : LobbyFixture
{
    readonly Device leader, mate;
    readonly Clan clan;

    /// <summary>
    /// The clan is there before either game goes home, and the leader's lobby opens last. The mate
    /// stays at home, where the chat can be opened.
    /// </summary>
    public AdvertTests()
    {
        leader = Veteran();
        mate = Veteran();
        var leaderId = leader.UserId;
        var mateId = mate.UserId;
        clan = World.Do(server => server.Get<Clans>().Found(server.Accounts[leaderId], new Clan { name = "Lions" }));
        World.Do(server => server.Get<Clans>().Seat(clan, server.Accounts[mateId]));
        mate.AtHome();
        Choose(leader.AtHome(), GameMode.Online4Player);
    }

    /// <summary>
    /// Read from the server at each use, so two reads can differ. It takes the newest message of
    /// the group, whatever that is, so it can't be used once something else was posted. The inner
    /// Content is the party's id, which Join needs.
    /// </summary>
    ChatMessageDto Advert => Wire.Read<ChatMessageDto>(World.Do(server => server.Get<Channels>().Newest(ChatChannel.OfGroup(clan.id)))!.Content)!;

    /// <summary>
    /// Leaves the leader in the lobby with the list closed. The second after the press lets the
    /// advert reach the server before a test reads it.
    /// </summary>
    void Advertise()
    {
        var list = OpenInvitations(leader);
        leader.Press(list.clanCard.SendGroupGamRequest.inviteButton);
        leader.Play(1);
        leader.Press(list.closeButton!);
        leader.Play(0.5);
    }

    /// <summary>
    /// The count goes from 1 to 2 and back as the mate comes and leaves, then to ClosedCount at the
    /// start. No pending termination may remain, else the next connect would have something left to
    /// close.
    /// </summary>
    [Fact]
    public void TheAdvertCountsThePartyAndClosesAtItsStart()
    {
        Advertise();
        Assert.Equal(GetInPartyResult.Joined, Join(mate, leader, Advert.Content!));
        Assert.Equal(2, Advert.partyCount);
        Leave(mate, isAsked: true);
        Assert.Equal(1, Advert.partyCount);

        Start(leader);
        leader.Play(1);
        Assert.Equal(PartyDataHandler.ClosedCount, Advert.partyCount);
        Assert.Null(PendingPartyTermination.LoadPendingTermination());
    }

    [Fact]
    public void ALeaderWhoseLineBreaksAdvertisesTheNewParty()
    {
        Advertise();
        // Kept before the break, because Advert would read the new party's id afterwards.
        var former = Advert.Content;
        leader.Line.Cut();
        leader.Line.Mend();
        World.Play(8);
        Assert.NotEqual(former, Advert.Content);
        Assert.Equal(1, Advert.partyCount);
        Assert.Equal(GetInPartyResult.Joined, Join(mate, leader, Advert.Content!));
        Assert.Equal(2, Seated(leader).Count);
    }

    /// <summary>
    /// The result of Join isn't what counts here. The advert must still count the leader alone, and
    /// the mate must not be left in a lobby.
    /// </summary>
    [Fact]
    public void WhomTheHostHasBlockedIsNotLetIn()
    {
        Advertise();
        leader.Wait(() => leader.Get<AllData>().Friends.BlockPlayer(mate.UserId));
        Join(mate, leader, Advert.Content!);
        mate.Play(2);
        Assert.Equal(1, Advert.partyCount);
        Assert.Null(mate.Find<MatchmakingPopup>());
    }

    /// <summary>
    /// The chat is open before the advert is sent, so the message has to appear in it live. Joining
    /// closes chat and home panel, and leaving the lobby brings the home panel back.
    /// </summary>
    [Fact]
    public void TheAdvertArrivesInTheOpenChatAndLeadsIntoTheLobby()
    {
        mate.Press(mate.Find<HomePanel>()!.groupsButton);
        Advertise();
        var join = mate.Find<ChatGroupPopup>()!.Find<ChatMessagePartyGame>()!.Find<PriceButton>()!;
        Assert.Equal(Fee, join.Price);
        mate.Press(join);
        mate.Play(3);
        Assert.Equal(2, Advert.partyCount);
        Assert.NotNull(mate.Find<MatchmakingPopup>());
        Assert.Null(mate.Find<ChatGroupPopup>());
        Assert.Null(mate.Find<HomePanel>());
        Leave(mate, isAsked: true);
        Assert.NotNull(mate.Find<HomePanel>());

        mate.Press(mate.Find<HomePanel>()!.groupsButton);
        Assert.False(Shows(mate, "common.time_join_this_game_has"));
        // The mate's chat stays open meanwhile: the advert on show has to change to expired by
        // itself.
        Leave(leader, isAsked: false);
        Assert.True(Shows(mate, "common.time_join_this_game_has"));
    }

    /// <summary>
    /// The clan has two members and the card says 1, so the leader isn't counted. Once the mate is
    /// in a game nobody is left.
    /// </summary>
    [Fact]
    public void TheCardCountsWhoElseIsFreeAndRemembersTheAdvert()
    {
        Advertise();
        Assert.True(OpenInvitations(leader).clanCard.SendGroupGamRequest.IsSent);
        Assert.True(Shows(leader, "matchmaking.online", 1));

        mate.Wait(mate.Get<ServerHandler>().SetPresenceIngameAsync);
        World.Play(1);
        Assert.True(Shows(leader, "matchmaking.no_one_s_online"));
    }

    [Fact]
    public void AKilledProgramClosesItsAdvertAtTheNextConnect()
    {
        // As with a server that doesn't close it by itself.
        World.Script("save_party_invitation", _ => new { success = true });
        Advertise();
        leader.Kill();
        World.Play(1);
        // Still open after the kill, which shows that it is the new start that closes it.
        Assert.Equal(1, Advert.partyCount);

        leader.StartAgain().PlayUntilHome();
        Assert.Equal(PartyDataHandler.ClosedCount, Advert.partyCount);
        Assert.Null(PendingPartyTermination.LoadPendingTermination());
    }

    /// <summary>
    /// A rewritten advert must not light the group's badge, and a real message must not be
    /// overlooked because an older advert was rewritten after it.
    /// </summary>
    [Fact]
    public void AnAdvertThatChangesIsNoNewsAndHidesNone()
    {
        Advertise();
        mate.Press(mate.Find<HomePanel>()!.groupsButton);
        mate.Play(2);
        mate.Press(mate.Find<ChatGroupPopup>()!.closeButton!);
        mate.Play(1);
        var game = mate.StartAgain().PlayUntilHome();
        Start(leader);
        game.Play(1);
        Assert.False(game.Get<AllData>().GroupHaveNewMessage);

        World.Do(server =>
        {
            var chats = server.Get<Channels>();
            var channel = ChatChannel.OfGroup(clan.id);
            // Fetched before the post, since hello is the newest message from then on. The rewrite
            // comes last on purpose, so that the latest change isn't the latest message.
            var advert = chats.Newest(channel)!;
            chats.Post(channel, leader.UserId, new { Content = "hello", IsGroupMessage = true });
            chats.Rewrite(advert, new { Content = advert.Read().Text, isPartyMessage = true, partyCount = 3 });
        });
        game.Play(1);
        game.Wait(game.Get<AllData>().RefreshGroupHomeNotifAsync);
        Assert.True(game.Get<AllData>().GroupHaveNewMessage);
    }
}
