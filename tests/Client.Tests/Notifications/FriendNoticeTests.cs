/*
 * Plays friend requests, declines, gifts, partings and match invitations between simulated devices
 * and a test server, and checks what each player gets to see: banner, badge, tab marker and inbox
 * row. A test usually sets up strangers with Player or friends with Friends, lets one side act,
 * plays time forward so that the other side hears of it, and then compares the screen with the
 * friend status or with the notices the server still keeps. Time moves only through calls such as
 * Play, PlayUntil, Wait and Tap, so their order and lengths decide what has arrived when an
 * assertion runs.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Notifications;

public sealed class FriendNoticeTests : InboxFixture
{
    /// <summary>
    /// Acceptance serves both to lose an answer and to count what was sent. Senders is the lookup
    /// that Spoil loses or scripts, so both must match the request the client really makes.
    /// </summary>
    const string Acceptance = "POST /v2/friend", Senders = "GET /v2/user";

    [Fact]
    public void ARequestsBannerLeadsToTheInboxWhereItIsAccepted()
    {
        var ann = Player();
        var ben = Player();
        Ask(ann, ben);
        var banner = Banner(ben, "notif.sent_friend_request_2", ann);
        // The badge is already lit while the banner is still up, before the inbox was opened.
        Assert.True(banner.avatarHolder.Active && HasBadge(ben));

        Tap(ben, banner);
        var inbox = ben.Find<NotificationPopup>()!;
        // The two nested assertions also prove that the request made exactly one row and that it
        // is of the invite type.
        ben.Press(Assert.IsType<FriendInviteNotificationItem>(Assert.Single(inbox.Items)).acceptButton);
        Tap(ann, Banner(ann, "notif.accepted_friend_request", ben));

        // The popup found before the press is checked again, so the row has to leave the open
        // inbox without a reload by the test.
        Assert.Empty(inbox.Items);
        Assert.False(HasBadge(ben));
        Assert.NotNull(ann.Find<FriendPanel>());
        Assert.Equal(FriendStatus.Friend, Status(ann, ben));
        Assert.Equal(FriendStatus.Friend, Status(ben, ann));
    }

    [Fact]
    public void ADeclineIsToldOncePerRequestAndItsOldRowEndsNeitherANewOneNorAFriendship()
    {
        var ann = Player();
        var ben = Player();
        // Two full rounds show that a second decline by the same player is announced again and is
        // not taken for a repeat of the first.
        for (var round = 0; round < 2; round++)
        {
            Ask(ann, ben);
            ben.Play(1);
            ben.Press(Row<FriendInviteNotificationItem>(ben).declineButton);
            // A null Pressed means that the banner leads nowhere when it is tapped.
            Assert.Null(Banner(ann, "notif.didn_t_accept_friend_request", ben).Pressed);
            Assert.Equal(FriendStatus.None, Status(ann, ben));
            Assert.Equal(FriendStatus.None, Status(ben, ann));
        }

        // A third request now waits while Ann still has one decline row from each round.
        // Confirming the first row must leave the request standing, and confirming the second,
        // after Ben accepted, must leave the friendship standing.
        Ask(ann, ben);
        var inbox = OpenInbox(ann);
        Tap(ann, ((FriendDeclineNotification)inbox.Items[0]).okButton);
        Assert.Equal(FriendStatus.Requested, Status(ann, ben));
        Tap(ben, Row<FriendInviteNotificationItem>(ben).acceptButton);
        // Index 0 is right again because the first row has gone by now. Two rows minus two
        // confirmations gives the empty list below.
        Tap(ann, ((FriendDeclineNotification)inbox.Items[0]).okButton);

        Assert.Empty(inbox.Items);
        // Asks the server itself, since a row that ended the friendship there could go unnoticed
        // on the devices.
        Assert.True(World.Do(server => server.Get<Friendships>().AreFriends(ann.UserId, ben.UserId)));
    }

    /// <summary>
    /// The open tab decides how the decline shows. With Friend open it becomes a row and sets no
    /// marker; with News open the list has no such row and the Friend tab is marked instead.
    /// </summary>
    [Theory]
    [InlineData(NotificationPopupType.Friend)]
    [InlineData(NotificationPopupType.News)]
    public void ADeclineShowsInTheOpenInboxAndMovesNobodyToAnotherTab(NotificationPopupType tab)
    {
        var ann = Player();
        var ben = Player();
        Ask(ann, ben);
        ben.Play(1);
        var inbox = OpenInbox(ann, tab);
        Tap(ben, Row<FriendInviteNotificationItem>(ben).declineButton);
        ann.Play(2);

        // The same instance proves that the popup was neither closed nor replaced by the arrival.
        Assert.Same(inbox, ann.Find<NotificationPopup>());
        Assert.Equal(tab == NotificationPopupType.Friend, inbox.Items.Exists(row => row is FriendDeclineNotification));
        Assert.Equal(tab != NotificationPopupType.Friend, inbox.MarkerOf(NotificationPopupType.Friend).Active);
    }

    /// <summary>
    /// Something arrives while News is open, and only the marker of its own tab may change. Once
    /// that tab is open, an invitation that is taken back must also vanish from it.
    /// </summary>
    [Theory]
    [InlineData(NotificationPopupType.Friend)]
    [InlineData(NotificationPopupType.GameInvite)]
    public void ARequestAndAnInvitationLeaveTheReaderOfTheNewsAndComeAndGoInTheirOpenTab(NotificationPopupType type)
    {
        var games = Friends(2);
        // The request has to come from a stranger, because Ann and Ben are friends already. The
        // invitation comes from Ann, who needs a lobby for it.
        var (ann, ben, stranger) = (games[0], games[1], Player());
        if (type == NotificationPopupType.GameInvite)
            Choose(ann, GameMode.Online4Player);
        var inbox = OpenInbox(ben, NotificationPopupType.News);
        Arrive();
        // The selected segment is compared with the numeric value of the tab, so the order of the
        // segments has to follow the enum.
        Assert.True(inbox.TabOf(NotificationPopupType.News).FindAbove<Segments>()!.Selected == (int)NotificationPopupType.News && inbox.MarkerOf(type).Active);

        Tap(ben, inbox.TabOf(type));
        Assert.Single(inbox.Items);
        if (type == NotificationPopupType.GameInvite)
        {
            // The host leaves, which withdraws the invitation. The list must empty and the badge
            // go out while the tab stays open.
            Leave(ann, isAsked: true);
            ben.Play(1);
            Assert.Empty(inbox.Items);
            Assert.False(HasBadge(ben));
        }

        Assert.Same(inbox, ben.Find<NotificationPopup>());

        void Arrive()
        {
            if (type == NotificationPopupType.Friend)
                Ask(stranger, ben);
            else
                Invite(ann, ben.UserId);
            ben.Play(2);
        }
    }

    /// <summary>
    /// Each row gives the state of Ben's window and whether the devices have to call for attention.
    /// Ben is called by the invitation, Ann afterwards by his joining.
    /// </summary>
    [Theory]
    [InlineData("in front", false)]
    [InlineData("behind another", true)]
    [InlineData("minimised", true)]
    [InlineData("minimised in the lobby", true)]
    public void AnInvitationToAMatchCallsWhoeverDoesNotSeeItsBannerAndThenTheHost(string window, bool calls)
    {
        var games = Friends(2);
        var (ann, ben) = (games[0], games[1]);
        Choose(ann, GameMode.Online4Player);
        if (window == "minimised in the lobby")
            Choose(ben, GameMode.Online4Player);
        ben.IsLeftAlone = window == "behind another";
        // The prefix covers both minimised cases, while the lobby case is also matched by its full
        // text above.
        ben.IsHidden = window.StartsWith("minimised", StringComparison.Ordinal);
        var partyId = Invite(ann, ben.UserId);
        // Ann is left alone only after she has sent the invitation, so that her one call can come
        // from Ben's joining.
        ann.IsLeftAlone = calls;
        Join(ben, ann, partyId);
        // One call on each device, not merely some: a repeated call for the same invitation would
        // fail here as well.
        Assert.All(games, game => Assert.Equal(calls ? 1 : 0, game.CallsForAttention));
    }

    /// <summary>
    /// A banner that ran while its window was behind another is shown a second time after the
    /// player returns. It is not repeated if it was seen, or if the invitation was withdrawn in the
    /// meantime.
    /// </summary>
    [Theory]
    [InlineData("in front", false)]
    [InlineData("behind another", true)]
    [InlineData("behind another, at the inbox", true)]
    [InlineData("behind another, and taken back", false)]
    public void ABannerBehindAnotherWindowComesOnceMore(string window, bool comesAgain)
    {
        var games = Friends(2);
        var (ann, ben) = (games[0], games[1]);
        Choose(ann, GameMode.Online4Player);
        // The inbox is opened before the invitation is sent, because OpenInbox waits until no
        // banner popup is left and would use up the banner under test.
        var inbox = window.EndsWith("inbox", StringComparison.Ordinal) ? OpenInbox(ben) : null;
        ben.IsLeftAlone = window != "in front";
        Invite(ann, ben.UserId);
        Banner(ben, "notif.have_game_request_from", ann);
        if (window.EndsWith("back", StringComparison.Ordinal))
            Leave(ann, isAsked: true);
        // The player returns while the first banner is still up, so there must be one card and not
        // the old one with its repeat.
        ben.IsLeftAlone = false;
        ben.Play(1.2);
        Assert.Single(Banners(ben));

        ben.PlayUntil(() => Banners(ben).Count == 0, atMost: 8);
        if (inbox is not null)
        {
            // An open inbox holds the repeat back. It may come only after the inbox has been
            // closed.
            ben.Play(3);
            Assert.Empty(Banners(ben));
            Tap(ben, inbox.closeButton!);
        }

        ben.Play(2);
        Assert.Equal(comesAgain ? 1 : 0, Banners(ben).Count);
        // The repeat goes as well and is not followed by a third showing.
        ben.Play(12);
        Assert.Empty(Banners(ben));
    }

    /// <summary>
    /// Both players lead a lobby of their own, so neither banner may carry them off: it tells of
    /// the invitation but has no press action.
    /// </summary>
    [Fact]
    public void FriendsWhoInviteEachOtherIntoDifferentMatchesBothReadOfItInTheirLobbies()
    {
        var games = Friends(2);
        var (ann, ben) = (games[0], games[1]);
        Choose(ann, GameMode.Online4Player);
        Choose(ben, GameMode.Online2Vs2);
        Invite(ann, ben.UserId);
        var banner = Banner(ben, "notif.have_game_request_from", ann);
        Assert.Null(banner.Pressed);
        // It lets presses through, so the way out must not lie behind it.
        Assert.False(banner.ScreenRect.Meets(LobbyOf(ben)!.closeButton!.ScreenRect));

        Invite(ben, ann.UserId);
        Banner(ann, "notif.have_game_request_from", ben);
    }

    /// <summary>
    /// The banner is made at home, where a tap may lead to the inbox. The screen changes while it
    /// is still up, and the tap must then no longer open anything.
    /// </summary>
    [Theory]
    [InlineData("in the lobby")]
    [InlineData("offline")]
    public void ABannerThatCameAtHomeLeadsNobodyAwayFromWhatCameAfterIt(string where)
    {
        var games = Friends(2);
        var (ann, ben) = (games[0], games[1]);
        Choose(ann, GameMode.Online4Player);
        Invite(ann, ben.UserId);
        var banner = Banner(ben, "notif.have_game_request_from", ann);
        if (where == "offline")
            ben.Wait(() => ClientCoordinator.Instance!.OpenPanel<HomePanel_Offline>());
        else
            ben.Wait(() => MatchmakingPopup.OpenAsLeader(GameMode.Online4Player));
        Tap(ben, banner);
        Assert.Null(ben.Find<NotificationPopup>());
    }

    /// <summary>
    /// Invitations that come while the player is hidden or in a match light the badge at once, but
    /// their banners wait. They follow when the player is back, unless they were withdrawn before.
    /// </summary>
    [Theory]
    [InlineData("minimised", true)]
    [InlineData("minimised in the lobby", true)]
    [InlineData("minimised, and an answer is lost", true)]
    [InlineData("in a match", true)]
    [InlineData("in a match that was just found", true)]
    [InlineData("in a match, then minimised", true)]
    [InlineData("in a match, taken back unheard", false)]
    public void TheBannerOfAnInvitationWaitsUntilThePlayerCanSeeIt(string where, bool comes)
    {
        var games = Friends(3);
        // Ben takes the first of three devices and the other two are the senders, so two banners
        // are expected at the end.
        var (ben, friends) = (games[0], games[1..]);
        var match = ben.Get<NetworkGameManager>();
        var isInMatch = where.StartsWith("in a match", StringComparison.Ordinal);
        if (where == "in a match that was just found")
        {
            Search(ben);
            // Stops as soon as the match is being entered, so that the invitations fall into the
            // time before play has begun.
            ben.PlayUntil(() => match.IsEnteringMatch, atMost: 60);
        }
        else if (isInMatch)
        {
            EnterMatch(ben, GameMode.OfflineBot);
        }
        else if (where == "minimised in the lobby")
        {
            Choose(ben, GameMode.Online4Player);
        }

        ben.IsHidden = !isInMatch;
        // The notices are sent straight from the server, so no lobby has to exist for them.
        foreach (var friend in friends)
            World.Do(server => server.Notices.Send(ben.UserId, 104, "", new { message = "party" }, friend.UserId));
        ben.Play(3.5);
        // A match that still waits for its player shows the text of the latest sender; in the
        // other states it must not appear.
        Assert.Equal(match.WaitsForPlayer, Shows(ben, "notif.have_game_request_from", RichText.Name(friends[^1].Account.Player.playerName!)));
        ben.Play(12);
        // Nothing is left on screen by now, so whatever is shown later comes from the waiting
        // invitations. The badge proves that they did arrive.
        Assert.Empty(Banners(ben));
        Assert.True(HasBadge(ben));

        if (!comes)
            World.Do(server => server.Notices.Withdraw(ben.UserId, 104));
        // The loss is set up only now, so that it hits the question asked on the return and not
        // the earlier ones.
        if (where == "minimised, and an answer is lost")
            ben.Line.LoseAnswerTo("GET /v2/notification");
        // Cleared here so that the count at the end covers only what is asked after this point.
        World.Traffic.Clear();
        if (isInMatch)
        {
            ben.IsHidden = where == "in a match, then minimised";
            ben.Wait(() => match.GoHome(() => match.QuitMatch(resetData: false)));
            ben.PlayUntilHome();
        }

        // Being home is not enough while the window is minimised: nothing may show until it is
        // visible again.
        if (ben.IsHidden)
        {
            ben.Play(3);
            Assert.Empty(Banners(ben));
            ben.IsHidden = false;
        }

        if (comes)
            ben.PlayUntil(() => Banners(ben).Count > 0, atMost: 15);
        else
            ben.Play(3);
        // Compares texts in the order of the senders, so a missing, doubled or swapped banner
        // fails. For the withdrawn case the expected list is empty.
        Assert.Equal(comes ? friends.Select(friend => LocalizationManager.GetFormatted("notif.have_game_request_from", RichText.Name(friend.Account.Player.playerName!))) : [],
            Banners(ben).Select(banner => banner.notifTitle.GetText()));
        // The banners can be pressed at home but not in a lobby, which the player would lose by
        // following them.
        Assert.All(Banners(ben), banner => Assert.Equal(LobbyOf(ben) is null, banner.Pressed is not null));
        // One question for all of them, which takes two pages. After a match the home screen asks for its badge, too.
        if (where is "minimised" or "minimised in the lobby")
            Assert.Equal(2, ben.Line.Sent("GET /v2/notification").Count);
    }

    /// <summary>
    /// The first answer about the request is lost on the way, so the open inbox has to ask again on
    /// its own to get the row.
    /// </summary>
    [Fact]
    public void TheOpenInboxGetsARequestAlsoWhenTheAnswerAboutItWasLost()
    {
        var ann = Player();
        var ben = Player();
        var inbox = OpenInbox(ben);
        ben.Line.LoseAnswerTo("/v2/notification");
        Ask(ann, ben);
        ben.PlayUntil(() => inbox.Items.Count > 0, atMost: 20);
        Assert.IsType<FriendInviteNotificationItem>(Assert.Single(inbox.Items));
    }

    /// <summary>
    /// An unanswered or refused lookup says nothing about the sender, so the request must stay.
    /// Only a successful answer without users proves that the sender is gone.
    /// </summary>
    [Theory]
    [InlineData("lost")]
    [InlineData("refused")]
    [InlineData("nobody")]
    public void OnlySendersWhoNoLongerExistTakeTheirRequestsAlong(string answer)
    {
        World.Script("get_messages", _ => new { messages = new { } });
        var ann = Player();
        var ben = Player();
        Ask(ann, ben);
        var inbox = OpenInbox(ben);
        Spoil();
        // This refresh was not asked for by the player, so a failure keeps the row and shows no
        // error popup.
        ClientCoordinator.Instance!.CatchUp();
        ben.Play(15);
        Assert.Equal(answer == "nobody" ? 0 : 1, inbox.Items.Count);
        Assert.False(ErrorPopup_Connection.Instance!.IsShowing);

        Tap(ben, inbox.closeButton!);
        Spoil();
        // Now the player opens the inbox by hand. The same failure has to be reported, and the
        // empty state may appear only when there is truly nothing, as with "nobody".
        ben.Press(ben.Find<HomePanel>()!.notificationButton);
        ben.Play(15);
        Assert.Equal(answer != "nobody", ErrorPopup_Connection.Instance!.IsShowing);
        Assert.Equal(answer == "nobody", ben.Find<NotificationPopup>()!.Find<EmptyState>()!.Active);

        // A start must reach the home screen with the lookup spoiled, too. PlayUntilHome is the
        // check here.
        Spoil();
        ben.Close();
        ben.StartAgain().PlayUntilHome();

        void Spoil()
        {
            if (answer == "lost")
                ben.Line.LoseAnswerTo(Senders);
            else
                World.Script(Senders, _ => answer == "nobody" ? new { users = Array.Empty<object>() } : throw ApiError.Invalid("no"));
        }
    }

    /// <summary>
    /// A second request arrives while the first is being accepted. The refresh it causes must not
    /// bring back or break the row that was pressed.
    /// </summary>
    [Fact]
    public void ARowWhosePressIsUnderWaySurvivesWhatComesMeanwhileAndGoesForGood()
    {
        var ann = Player();
        var ben = Player();
        var cid = Player();
        Ask(ann, ben);
        ben.Play(4);
        var row = Row<FriendInviteNotificationItem>(ben);
        // The delay keeps the acceptance on its way while the next request is made. Press is used
        // instead of Tap because Tap would play on before that request.
        ben.Line.Delay = 0.4;
        ben.Press(row.acceptButton);
        Ask(cid, ben);
        ben.Play(8);
        // The one row left is that of the second asker; the accepted one has not returned.
        Assert.Single(ben.Find<NotificationPopup>()!.Items);
        Assert.Equal(FriendStatus.Friend, Status(ben, ann));
    }

    /// <summary>
    /// Ben's row is out of date, either because Ann took her request back or because the two became
    /// friends elsewhere. Pressing accept then clears the row and its notice but sends no
    /// acceptance.
    /// </summary>
    [Theory]
    [InlineData("withdrawn", FriendStatus.None)]
    [InlineData("accepted elsewhere", FriendStatus.Friend)]
    public void ARequestThatWaitsNoLongerOnlyLosesItsRow(string whatHappened, FriendStatus link)
    {
        var ann = Player();
        var ben = Player();
        var annId = ann.UserId;
        var benId = ben.UserId;
        Ask(ann, ben);
        ben.Play(4);
        var row = Row<FriendInviteNotificationItem>(ben);
        if (whatHappened == "withdrawn")
            ann.Wait(() => ann.Get<ServerHandler>().DeclineFriend(benId));
        else
            World.Do(server => server.Get<Friendships>().Join(annId, benId));

        World.Traffic.Clear();
        // The server keeps its notice until it is deleted, so the row would come back.
        Assert.Contains(-2, Kept(ben));
        // The row is looked up again, since the inbox may have been rebuilt since the first
        // lookup.
        row = Row<FriendInviteNotificationItem>(ben);
        Tap(ben, row.acceptButton);

        Assert.True(row.IsDestroyed);
        Assert.DoesNotContain(-2, Kept(ben));
        Assert.Empty(ben.Line.Sent(Acceptance));
        Assert.Equal(link, Status(ben, ann));
    }

    [Fact]
    public void ARequestThatWasAcceptedUnheardHasGone()
    {
        var ann = Player();
        var ben = Player();
        Ask(ann, ben);
        ben.Play(4);
        // The server carries out the acceptance but the device never hears of it, so the row has
        // to go by what the device learns afterwards.
        ben.Line.LoseAnswerTo(Acceptance);
        Tap(ben, Row<FriendInviteNotificationItem>(ben).acceptButton);
        ben.Play(12);
        Assert.Empty(OpenInbox(ben).Items);
        Assert.Equal(FriendStatus.Friend, Status(ben, ann));
    }

    /// <summary>
    /// Asking someone who has already asked makes both friends at once. The older request must then
    /// leave the inbox, the server's notices and the badge.
    /// </summary>
    [Theory]
    [InlineData("by their code")]
    [InlineData("by their code, while the inbox is open")]
    [InlineData("at the same moment")]
    public void WhoeverAsksAnAskerHasNoRequestOfTheirsAnyMore(string how)
    {
        var ann = Player();
        var ben = Player();
        if (how == "at the same moment")
        {
            // This request is not awaited, so Ben's own follows before any time was played.
            AskUnawaited(ann, ben);
        }
        else
        {
            Ask(ann, ben);
            ben.Play(3);
            Assert.True(HasBadge(ben));
        }

        var inbox = how.EndsWith("open", StringComparison.Ordinal) ? OpenInbox(ben) : null;
        AskUnawaited(ben, ann);
        World.Play(3);
        Assert.Equal(FriendStatus.Friend, Status(ben, ann));
        Assert.Empty(inbox?.Items ?? []);
        Assert.DoesNotContain(-2, Kept(ben));
        Assert.All([ann, ben], game => Assert.False(HasBadge(game)));

        // The device knows the code in capitals, and would send the player to the inbox.
        static void AskUnawaited(Device asker, Device other)
        {
            var code = other.Account.Player.invite_code.ToLowerInvariant();
            var friends = asker.Get<AllData>().Friends;
            Host.Run(() => friends.RequestFriendShip(code));
        }
    }

    /// <summary>Here the other is still taken for a friend.</summary>
    [Fact]
    public void ANewRequestAfterAPartingOnAnotherDeviceStays()
    {
        var games = Friends(2);
        var (ann, ben) = (games[0], games[1]);
        var annId = ann.UserId;
        // Goes to the server past Ben's friend list, which therefore does not learn of the parting
        // as it would through Friends.RemoveFriend.
        ben.Wait(() => ben.Get<ServerHandler>().RemoveFriend(ben.UserId, annId, null));
        ann.Play(3);
        Ask(ann, ben);
        ben.Play(4);
        // The result is not needed: Row itself fails unless there is exactly one such row.
        Row<FriendInviteNotificationItem>(ben);
        Assert.Equal(FriendStatus.SentMeRequest, Status(ben, ann));
    }

    /// <summary>
    /// Follows the badge and the tab markers over several starts. Opening the inbox puts out the
    /// badge for now, but a tab that was not looked at lights it again at the next start.
    /// </summary>
    [Fact]
    public void WhatCameWhileThePlayerWasAwayIsMarkedUntilItsTabWasSeen()
    {
        var ann = Player();
        var ben = Player();
        ben.Close();
        Ask(ann, ben);
        World.Do(server => server.Get<PersonalMessages>().Send(ben.UserId, new("Hello")));
        ben = ben.StartAgain().PlayUntilHome();
        Assert.True(HasBadge(ben));
        Assert.Empty(Banners(ben));
        // The inbox opens on Friend, so the request counts as seen. The last flag stays set for
        // the message, until News is opened after the restart.
        Assert.Equal([false, false, true], Markers(OpenInbox(ben)));
        Assert.False(HasBadge(ben));

        Restart();
        Assert.True(HasBadge(ben));
        Assert.Equal([false, false, false], Markers(OpenInbox(ben, NotificationPopupType.News)));
        Restart();
        Assert.False(HasBadge(ben));
        // Seen does not mean settled: the badge is out, yet the request still has its row.
        Row<FriendInviteNotificationItem>(ben);

        Tap(ben, ben.Find<NotificationPopup>()!.closeButton!);
        // The message is sent while the line is down, so the device has to find it by itself after
        // reconnecting.
        ben.Line.Cut();
        World.Do(server => server.Get<PersonalMessages>().Send(ben.UserId, new("Hello again")));
        ben.Line.Mend();
        ben.Play(4);
        Assert.True(HasBadge(ben));

        // The server is restarted along with the device, so what was seen has to outlast both.
        void Restart()
        {
            ben.Close();
            World.StopServer();
            World.StartServer();
            ben = ben.StartAgain().PlayUntilHome();
        }

        // The flags come in the order of the enum values, which the expected lists above rely on.
        static IEnumerable<bool> Markers(NotificationPopup inbox) => Enum.GetValues<NotificationPopupType>().Select(tab => inbox.MarkerOf(tab).Active);
    }

    [Fact]
    public void DuringAMatchARequestOnlySetsTheBadge()
    {
        var ann = Player();
        var ben = Player();
        EnterMatch(ben, GameMode.Online4Player);
        Ask(ann, ben);
        ben.Play(1);
        Assert.Empty(Banners(ben));
        Assert.True(HasBadge(ben));
    }

    [Fact]
    public void AGiftsBannerOpensTheChatWhichClosesWhenTheFriendLeaves()
    {
        var games = Friends(2);
        var ann = games[0];
        var ben = games[1];
        var benId = games[1].UserId;
        World.Do(server => server.Get<FriendGifts>().Give(ann.UserId, benId, FriendGifts.ForCloseFriends));
        Tap(ben, Banner(ben, "notif.have_gift_from", ann));
        Assert.Equal(ann.UserId, ben.Find<ChatFriendPopup>()!.ChatOwnerId);
        // The panel is remembered before the friendship ends, to compare the instance afterwards.
        var list = ben.Find<FriendPanel>();

        ann.Wait(() => ann.Get<AllData>().Friends.RemoveFriend(benId));
        Banner(ben, "notif.removed_from_their_friends_list", ann);
        Assert.Null(ben.Find<ChatFriendPopup>());
        // It follows in its place: opened anew, it would take the presses until it was full.
        Assert.Same(list, ben.Find<FriendPanel>());
        Assert.Null(ben.Find<FriendCard>());
        Assert.Empty(ben.Errors);
    }

    /// <summary>
    /// Each of the two lookups fails in turn. The friend must vanish from the list and the banner
    /// still name them, without an error on the device.
    /// </summary>
    [Theory]
    [InlineData("GET /v2/friend")]
    [InlineData("GET /v2/user")]
    public void WhoEndsAFriendshipIsGoneAlsoWhenTheServerCannotTellWhoThatIs(string question)
    {
        var games = Friends(2);
        var ann = games[0];
        var ben = games[1];
        var benId = ben.UserId;
        World.Script(question, _ => throw ApiError.Invalid("no"));
        ann.Wait(() => ann.Get<AllData>().Friends.RemoveFriend(benId));
        Banner(ben, "notif.removed_from_their_friends_list", ann);
        Assert.Empty(ben.Get<AllData>().Friends.KnownFriends);
        Assert.Empty(ben.Errors);
    }

    /// <summary>
    /// Takes one invitation after another through its possible ends: declined, too dear, joined,
    /// and pressed after the host has left.
    /// </summary>
    [Fact]
    public void AnInvitationIsDeclinedJoinedTooDearOrTooLate()
    {
        var games = Friends(2);
        var ann = games[0];
        var ben = games[1];
        Choose(ann, GameMode.Online4Player);
        ben.Press(Invitation().declineButton);
        Banner(ann, "notif.didn_t_accept_friendly_game", ben);
        Assert.Empty(PartyOf(ann).PendingList);
        ann.Play(3);

        var row = Invitation();
        Assert.Equal(Fee, ((PriceButton)row.acceptButton).Price);
        var purse = ben.Get<AllData>().thisPlayer!;
        // Without coins the press opens the store and leaves the row, so that the same invitation
        // can still be accepted once the purse is full again.
        purse.coin = 0;
        Tap(ben, row.acceptButton);
        Assert.False(row.IsDestroyed);
        Tap(ben, ben.Find<StorePopup>()!.closeButton!);
        ben.Get<AllData>().thisPlayer!.coin = Purse;

        Tap(ben, Row<GameInviteNotificationItem>(ben, NotificationPopupType.GameInvite).acceptButton);
        ben.Play(1);
        // Joining seats both players, closes the inbox and removes the notice from the server.
        Assert.Equal(2, Seated(ben).Count);
        Assert.Null(ben.Find<NotificationPopup>());
        Assert.DoesNotContain(104, Kept(ben));
        Leave(ben, isAsked: true);

        // The news that it is gone comes too late.
        row = Invitation();
        // The delay keeps the host's leaving from reaching Ben before he presses, so the refusal
        // has to come as the answer to his press.
        ben.Line.Delay = 2;
        Leave(ann, isAsked: true);
        Tap(ben, row.acceptButton);
        ben.PlayUntil(() => Shows(ben, "common.time_join_this_game_has"), atMost: 20);
        Assert.True(row.IsDestroyed);

        GameInviteNotificationItem Invitation()
        {
            Invite(ann, ben.UserId);
            return Row<GameInviteNotificationItem>(ben, NotificationPopupType.GameInvite);
        }
    }

    /// <summary>
    /// The badge must go out in two ways: when the host withdraws while the guest is in a match,
    /// and when the guest blocks the host.
    /// </summary>
    [Fact]
    public void AnInvitationThatIsGoneLeavesNoBadge()
    {
        var games = Friends(2);
        var leader = games[0];
        var guest = games[1];
        EnterMatch(guest, GameMode.OfflineBot);
        InviteGuest();
        Leave(leader, isAsked: true);
        guest.Wait(() => guest.Get<NetworkGameManager>().QuitMatch(resetData: false));
        GameUIMatchServices.LeaveTo(ClientCoordinator.HomeSceneName);
        guest.PlayUntilHome();
        Assert.False(HasBadge(guest));

        InviteGuest();
        var leaderId = leader.UserId;
        Assert.True(guest.Wait(() => guest.Get<AllData>().RemoveFriend(leaderId, alsoBlock: true)));
        guest.Play(1);
        Assert.False(HasBadge(guest));

        void InviteGuest()
        {
            Choose(leader, GameMode.Online4Player);
            Invite(leader, guest.UserId);
            guest.Play(1);
            // Checked here so that the dark badge afterwards means it went out, not that it was
            // never lit.
            Assert.True(HasBadge(guest));
        }
    }
}
