/*
 * Plays a clan's life between two devices, its leader and a member, and checks what each is told
 * and what closes or changes on their screens. The constructor leaves a join request pending, and
 * a test either answers it itself or calls Admit to start from a settled membership. Lead carries
 * out the leader's deeds and insists that they succeed; the notices then reach the member while
 * time is played.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Notifications;

public sealed class ClanNoticeTests : InboxFixture
{
    readonly Device leader, member;
    readonly string clanId, memberId;

    public ClanNoticeTests()
    {
        // The clan is founded on the server before the leader's game starts, so that game comes
        // home already leading it. The clan is not open, so joining only files a request.
        var founder = World.NewDevice().Prepare(me => me.Player.level = 9);
        clanId = World.Do(server => server.Get<Clans>().Found(server.Accounts[founder.UserId], new Clan { name = "Lions", open = false }).id);
        leader = founder.AtHome();
        member = Player();
        memberId = member.UserId;
        Assert.True(member.Wait(() => member.Get<AllData>().RequestGroupJoin(clanId, keepLoading: false)));
    }

    static bool HasClanBadge(Device game) => game.Get<AllData>().GroupHaveNewMessage;

    void Lead(Func<AllData, Task<bool>> deed) => Assert.True(leader.Wait(() => deed(leader.Get<AllData>())));

    /// <summary>
    /// Eight seconds let the banner about the admission pass, and the badge is cleared by hand, so
    /// that what a test sees afterwards comes from its own steps.
    /// </summary>
    void Admit()
    {
        Lead(data => data.AcceptGroupRequest(memberId));
        member.Play(8);
        member.Get<AllData>().SetHomeNotif(HomeNotificationType.Group, false);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AJoinRequestAndItsAnswerLeadBothIntoTheChatWhichAKickOrTheClansEndCloses(bool ends)
    {
        Tap(leader, Banner(leader, "notif.wants_join_clan", member));
        Assert.NotNull(leader.Find<ChatGroupPopup>());
        Lead(data => data.AcceptGroupRequest(memberId));
        member.Play(1);
        Tap(member, Assert.Single(Banners(member)));
        Assert.NotNull(member.Find<ChatGroupPopup>());

        // The member is inside the chat when the clan is lost. The popup has to close and the
        // group be forgotten, with one home panel left and no banner over it.
        Lead(data => ends ? data.DeleteGroupAsSuperAdmin() : data.RemoveGroupMember(memberId));
        member.Play(2);
        Assert.True(member.Find<ChatGroupPopup>() is null && member.Get<AllData>().GetCurrentGroup is null);
        Assert.Single(member.Root.FindAll<HomePanel>());
        Assert.Empty(Banners(member));
        Assert.Empty(member.Errors);
    }

    [Fact]
    public void AnOpenProfileKnowsWhenTheSharedClanHasEnded()
    {
        Admit();
        var leaderId = leader.UserId;
        // The profile is opened while both are in the clan, so the change of its text can only
        // come from the popup following the news.
        member.Wait(async () => await OthersProfilePopup.Show((await member.Get<AllData>().GetPlayerInfo(leaderId))!));
        member.Play(2);
        Assert.True(Reads("Lions"));
        Lead(data => data.DeleteGroupAsSuperAdmin());
        member.Play(4);
        Assert.True(Reads(LocalizationManager.Get("clan.not_member_any_clan")));

        bool Reads(string text) => member.Find<OthersProfilePopup>()!.groupData.FindAll<TextPrefab>().Any(line => line.ActiveInTree && line.GetText() == text);
    }

    /// <summary>
    /// With answers half a second late, the follow-up work is spread over the 30 looks, which cover
    /// three seconds. At each look the topmost node at the button's centre must be the button
    /// itself, so not even a brief cover may lie over it.
    /// </summary>
    [Fact]
    public void WhatOthersDoTakesNoPressFromTheHomeScreen()
    {
        member.Line.Delay = 0.5;
        Lead(data => data.AcceptGroupRequest(memberId));
        member.TakeThread();
        var button = member.Find<HomePanel>()!.offlineGameButton;
        for (var look = 0; look < 30; look++)
        {
            member.Play(0.1);
            Assert.Same(button, member.Input.NodeAt(button.ScreenRect.Center));
        }
    }

    [Fact]
    public void RolesAndAKickAreToldToTheirSubjectAlone()
    {
        Admit();
        Told(data => data.PromoteGroupMemberToAdmin(memberId, "Ben"), "notif.ve_been_promoted_co_leader");
        Assert.True(HasClanBadge(member));
        Told(data => data.DemoteGroupMemberFromAdmin(memberId, "Ben"), "notif.ve_been_demoted_from_co");
        Told(data => data.RemoveGroupMember(memberId), "notif.ve_been_kicked_from_clan");

        // Each deed must reach the member and leave the leader without a banner. The wait at the
        // end clears the card away before the next deed is looked for.
        void Told(Func<AllData, Task<bool>> deed, string key)
        {
            Lead(deed);
            Banner(member, key);
            Assert.Empty(Banners(leader));
            member.Play(8);
        }
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void WhoLosesTheClanHasWhatTheirRequestHadBrought(bool isInAMatch, bool theClanEnds)
    {
        Admit();
        // The leader fills the member's donation request while the member is still in the clan.
        // The member has not collected it when the clan is lost.
        World.Do(server =>
        {
            var donations = server.Get<Donations>();
            donations.Give(server.Accounts[leader.UserId], donations.Open(server.Accounts[memberId], clanId, donations.Rules.types[0]), withGems: true);
        });
        if (isInAMatch)
            EnterMatch(member, GameMode.Online4Player);
        Lead(data => theClanEnds ? data.DeleteGroupAsSuperAdmin() : data.RemoveGroupMember(memberId));
        member.Play(2);

        // The ticket has to arrive on the server's account and in the game's own copy, also when
        // the member is in a match at that time.
        Assert.Equal(1, member.Account.Player.ticketInventory.reroll);
        Assert.Equal(1, member.Get<AllData>().thisPlayer!.ticketInventory.reroll);
    }

    [Fact]
    public void AnothersLineAndHelpWithTheOwnRequestSetTheBadge()
    {
        Admit();
        // Neither the member's own line nor help with the leader's request may set the badge or
        // show a banner. This must be checked before the leader speaks, since nothing here clears
        // the badge again.
        Say(member);
        Donation(leader.UserId);
        Assert.False(HasClanBadge(member) || Banners(member).Count > 0);
        Say(leader);
        Assert.True(HasClanBadge(member));

        Donation(memberId);
        Tap(member, Banner(member, "donation.notif_filled"));
        Assert.NotNull(member.Find<ChatGroupPopup>());
        Assert.Empty(member.Errors);

        void Say(Device game)
        {
            var line = new ChatMessageDto { Content = "hi", SenderId = game.UserId, IsGroupMessage = true };
            game.Wait(() => game.Get<AllData>().SendGroupChatMessageAsync(line));
            game.Play(1);
        }

        // Only the notice is sent and no donation is made; whose request it was is told by
        // requesterId alone.
        void Donation(string requesterId)
        {
            World.Do(server => server.Notices.Send(memberId, 117, clanId, new { requesterId, filled = true }));
            member.Play(0.5);
        }
    }
}
