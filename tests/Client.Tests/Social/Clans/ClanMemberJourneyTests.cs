/*
 * Follows simulated players from a clan's member list, a chat line, the leaderboards or a seat in
 * a match to another member's profile. The tests set up players and clans on the server through
 * the fixture, open the screens by pressing, and then look at which popup came up. A leader's
 * right to manage someone shows as an OthersProfilePopup_GroupAdminView whose RemoveMember is in
 * the active tree. Several tests change the membership after a chat or game is already open, so
 * the order of opening, joining and leaving is what they test.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Social;

/// <summary>The ways that lead from a clan to the profile of one of its members.</summary>
public sealed class ClanMemberJourneyTests : ClansFixture
{
    /// <summary>
    /// Matches by user id, and Single throws if the member has no card or two, so a lookup also
    /// proves that the list shows them exactly once.
    /// </summary>
    static GroupMemberCard CardOf(GroupProfilePopup clan, Device member) => clan.MemberCards.Single(card => card.GetPlayerInfo()!.UserId == member.UserId);

    /// <summary>
    /// Expects the admin view to be open already. The first press has to bring up the
    /// ConfirmationPopup in which the second looks for its answer, named by its text key, such as
    /// "clan.demote".
    /// </summary>
    static void Decide(Device leader, Func<OthersProfilePopup_GroupAdminView, Button> button, string answer)
    {
        Press(leader, button(leader.Find<OthersProfilePopup_GroupAdminView>()!));
        Press(leader, ButtonOf(leader.Find<ConfirmationPopup>()!, answer));
    }

    [Fact]
    public void TheLeaderPromotesFromTheListAndDemotesFromTheChat()
    {
        var ava = NewPlayer("Ava");
        var ben = NewPlayer("Ben", "en");
        // The first player given becomes the leader, so Ava must stand before Ben.
        ClanOf("Lions", open: true, ava, ben);
        ben.AtHome();
        Press(ava, CardOf(OpenOwnClan(ava.AtHome()), ben));
        Decide(ava, view => view.promoteToAdminButton, "common.yes");
        AssertShows(ben, ben.Root, "notif.ve_been_promoted_co_leader");
        // Ben goes on to his chat once the notice card has left his screen, or after 30 seconds at
        // the latest.
        ben.PlayUntil(() => ben.Find<DynamicNotifCard>() is null, atMost: 30);

        Open<ChatGroupPopup>(ben);
        Write(ben, "thanks");
        ava.Play(1);
        // OpenOwnClan reached the clan's page through the chat, so Ava has a chat to find here
        // without opening one.
        var chat = ava.Find<ChatGroupPopup>()!;
        Press(ava, chat.Bubbles[^1].contentHolder);
        Press(ava, ButtonOf(ava.Find<ChatOptionPopup>()!, "chat.show_profile"));
        Decide(ava, view => view.demoteFromAdminButton, "clan.demote");
        // The promotion, Ben's "thanks" and the demotion leave one bubble each, in this order.
        // Ben's line is the one of kind Left.
        Assert.Equal([ChatObjectKind.AdminPromote, ChatObjectKind.Left, ChatObjectKind.ClanRoleNotice], chat.Bubbles.Select(bubble => bubble.Kind!.Value));
        Assert.Equal(MemberStatus.Member, chat.FindGroupMember(ben.UserId)!.memberStatus);
        // The page, the profiles, the options and the confirmations must not pile up: a single
        // popup may be left at the end.
        Assert.Equal(1, ClientCoordinator.Instance!.OpenAddressablePopupCount);
        Assert.Empty(ava.Errors.Concat(ben.Errors));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheLeaderManagesTheWriterOfALineOnlyAsLongAsTheyAreInTheClan(bool isMember)
    {
        var ava = NewPlayer("Ava");
        var ben = NewPlayer("Ben");
        var lions = isMember ? ClanOf("Lions", open: true, ava, ben) : ClanOf("Lions", open: true, ava);
        // Seats Ben in a clan under another leader, so that his own record names a clan other than
        // the one whose chat Ava reads.
        if (!isMember)
            ClanOf("Bears", open: true, NewPlayer("Cy"), ben);
        // Posts on the server itself, which lets Ben have a line in the Lions' chat even in the
        // case where he is not one of them.
        World.Do(server => server.Get<Channels>().Post(ChatChannel.OfGroup(lions), ben.UserId, new { Content = "hello", IsGroupMessage = true }));
        // Without the members, only the writer's record can tell.
        World.Script("GET /v2/group/{id}/user", _ => throw ApiError.Invalid("no"));
        var chat = Open<ChatGroupPopup>(ava.AtHome());
        Press(ava, chat.Bubbles[0].contentHolder);
        Press(ava, ButtonOf(ava.Find<ChatOptionPopup>()!, "chat.show_profile"));
        // The pattern holds when the admin view is open and its remove button can be seen, so one
        // value covers both conditions.
        Assert.Equal(isMember, ava.Find<OthersProfilePopup>() is OthersProfilePopup_GroupAdminView { RemoveMember.ActiveInTree: true });
    }

    [Fact]
    public void WhoLeavesWhileTheLeaderReadsTheChatIsNotManagedAnyMore()
    {
        var ava = NewPlayer("Ava");
        var ben = NewPlayer("Ben");
        var lions = ClanOf("Lions", open: true, ava, ben);
        World.Do(server => server.Get<Channels>().Post(ChatChannel.OfGroup(lions), ben.UserId, new { Content = "hello", IsGroupMessage = true }));
        ben.AtHome();
        var chat = Open<ChatGroupPopup>(ava.AtHome());
        // Ben leaves after Ava's chat has opened, so what her game learned of the members while
        // opening it is out of date by now.
        Assert.True(ben.Wait(() => ben.Get<AllData>().LeaveGroup(MemberStatus.Member, members: null)));
        Press(ava, chat.Bubbles[0].contentHolder);
        Press(ava, ButtonOf(ava.Find<ChatOptionPopup>()!, "chat.show_profile"));
        // A profile must have opened, but not the kind a leader gets for members; a missing popup
        // fails as well.
        Assert.True(ava.Find<OthersProfilePopup>() is not (null or OthersProfilePopup_GroupAdminView));
    }

    [Fact]
    public void WhoJoinsWhileTheLeaderReadsTheChatIsManagedFromTheirFirstLine()
    {
        var ava = NewPlayer("Ava");
        var ben = NewPlayer("Ben");
        ClanOf("Lions", open: true, ava);
        // Opened while Ava is still alone in the clan, so Ben cannot be among the members known at
        // that moment.
        var chat = Open<ChatGroupPopup>(ava.AtHome());
        // The clan is open, so this press makes Ben a member at once and he can write on the next
        // line.
        Press(ben, Visit(ben.AtHome(), "Lions").requestButton);
        Write(ben, "hello");
        ava.Play(1);
        Assert.NotNull(chat.Bubbles[0].Find<GameAvatarHolder>());
        Press(ava, chat.Bubbles[0].contentHolder);
        Press(ava, ButtonOf(ava.Find<ChatOptionPopup>()!, "chat.show_profile"));
        Assert.True(ava.Find<OthersProfilePopup>() is OthersProfilePopup_GroupAdminView { RemoveMember.ActiveInTree: true });
    }

    [Fact]
    public void AfterALostAnswerTheNextLineOfANewcomerShowsTheirFace()
    {
        var ava = NewPlayer("Ava");
        var ben = NewPlayer("Ben");
        var lions = ClanOf("Lions", open: true, ava);
        var chat = Open<ChatGroupPopup>(ava.AtHome());
        Press(ben, Visit(ben.AtHome(), "Lions").requestButton);
        // Set after the chat has opened, so the answer that gets lost is a later one about the
        // members, not one the opening needed.
        ava.Line.LoseAnswerTo($"/v2/group/{lions}/user");
        Write(ben, "hello");
        ava.Play(15);
        Assert.Null(chat.Bubbles[0].Find<GameAvatarHolder>());
        Write(ben, "anybody there?");
        ava.Play(1);
        // Covers the first line too: what the second line fetches must also give the earlier
        // bubble the face it lacked.
        Assert.All(chat.Bubbles, bubble => Assert.NotNull(bubble.Find<GameAvatarHolder>()));
    }

    [Fact]
    public void WhoFollowsTheLeaderRemovesAMemberWithoutARestart()
    {
        var ava = NewPlayer("Ava");
        var ben = NewPlayer("Ben");
        var cy = NewPlayer("Cy", "en");
        ClanOf("Lions", open: true, ava, ben, cy);
        ben.AtHome();
        // With Ava gone, Ben takes over the lead. His game has been running since before that, so
        // the new role has to reach it while it runs.
        ava.AtHome().Wait(() => ava.Get<AllData>().LeaveGroup(MemberStatus.SuperAdmin, members: null));
        Press(cy, CardOf(OpenOwnClan(cy.AtHome()), ben));
        // Cy gets the same type of view for Ben, so it is the hidden button, not the popup's type,
        // that marks the missing right.
        Assert.False(cy.Find<OthersProfilePopup_GroupAdminView>()!.RemoveMember.ActiveInTree);

        Press(ben, CardOf(OpenOwnClan(ben), cy));
        Decide(ben, view => view.RemoveMember, "clan.remove");
        // Ava left and Cy was removed, which leaves Ben's card alone.
        Assert.Single(OpenOwnClan(ben).MemberCards);
        // Cy had the chat, the clan's page and a profile open; the removal has to bring that game
        // back home without a press.
        Assert.True(cy.Find<ChatGroupPopup>() is null && cy.Find<HomePanel>() is not null);
    }

    [Fact]
    public void AVisitorFromTheBoardsSeesWhoIsOnlineAndIsNotAskedToJoinTwice()
    {
        var ava = NewPlayer("Ava");
        var ben = NewPlayer("Ben");
        ClanOf("Lions", open: true, ava);
        ava.AtHome();
        var boards = ben.AtHome().Open<LeaderboardPopup>();
        // Picks the last visible label among the main tabs, which leads to the tab that has the
        // button for joining a clan.
        Press(ben, boards.mainTabs.FindAll<TextPrefab>().Last(name => name.ActiveInTree));
        Press(ben, boards.joinClanButton);
        // The list of clans is already open from the boards, so Visit searches in it; "Li" is
        // enough to find the Lions.
        var clan = Visit(ben, "Li");
        Assert.True(CardOf(clan, ava).GetPlayerInfo()!.online);
        Press(ben, clan.requestButton);
        Press(ben, ben.Find<ChatGroupPopup>()!.closeButton!);
        // Joining led into the chat. Closing that must not bring back the boards, where the player
        // was invited to join.
        Assert.Null(ben.Find<LeaderboardPopup>());
    }

    [Fact]
    public void InAMatchASeatLeadsToItsClanAndOnToAMemberAllInTheTopLayer()
    {
        var games = OnlineMatch.People(World, 4);
        var mate = NewPlayer("Mate");
        // Seats the clan before the match begins. The leader is in the match, while Mate stays
        // outside it and can be reached through the clan's page alone.
        ClanOf("Lions", open: true, games[1], mate);
        _ = new OnlineMatch(GameMode.Online4Player, games);
        var game = games[0];
        game.Play(5);
        game.Wait(() => GameAvatarHolder.ShowProfile(new() { UserId = games[1].UserId }));
        game.Play(1);
        Press(game, game.Find<GameOthersProfilePopup>()!.groupData.clanDetailsButton);
        var clan = game.Find<GameGroupProfilePopup_NonMemberView>()!;
        // The clan is open and the viewer is not in it, yet joining is not offered during a match.
        Assert.False(clan.requestButton.ActiveInTree);
        Press(game, CardOf(clan, mate));
        Press(game, game.Find<OthersProfilePopup>()!.ReportButton);
        Press(game, game.Find<GameReportPopup>()!.form.ReportButton);
        // Looks on the server for the report, which must be about Mate and not about the player
        // whose seat the path began with.
        Assert.Single(World.Do(server => server.Get<Reports>().About(mate.UserId)));
        Assert.Empty(game.Errors);
    }
}
