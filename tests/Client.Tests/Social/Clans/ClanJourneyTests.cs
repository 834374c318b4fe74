/*
 * Plays whole stories of clan life with several devices, each a running game, joined to one
 * server. ClansFixture brings players, seats them in clans and opens screens; the tests press and
 * type as players do and compare what the devices show with what the server holds. World.Script
 * replaces an answer of the server until Unscript, World.Do acts on the server directly, and Line
 * delays, cuts or loses answers for one device. Static members such as LocalizationManager are
 * read for one device at a time, so TakeThread comes before reading them for a device that did not
 * act last.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Social;

public sealed class ClanJourneyTests : ClansFixture
{
    [Fact]
    public void AClosedClanIsFoundedFoundAndAnswersItsRequests()
    {
        var ava = NewPlayer("Ava").AtHome();
        var ben = NewPlayer("Ben", "en").AtHome();
        var cy = NewPlayer("Cy").AtHome();
        ClanOf("Taken", open: true, NewPlayer("Other"));
        Press(ava, Open<AllGroupsPopup>(ava).createGroupButton);
        var form = ava.Find<CreateGroupPopop>()!;
        AssertRefused(ava, form.createClanButton, "clan.clan_name_can_t_be");
        // Names are compared without regard to case, so this one collides with the clan Taken.
        Fill(ava, form.groupNameInputField, "taken");
        AssertRefused(ava, form.createClanButton, "clan.that_name_already_taken");
        // The tag in the name has to be kept as text, here and in the later banners, while the
        // blank at the end is cut off.
        Fill(ava, form.groupNameInputField, "<b>Lions 7 ");
        // Tab moves from the name to the description, where the next text lands.
        ava.Press(Key.Tab);
        ava.Type("We roar");
        Press(ava, form.clanType.FindAll<TextPrefab>().Last());
        Press(ava, form.nextAvatarButton);
        Press(ava, form.cityTagChooser);
        var cities = ava.Root.Find<ScrollList<string>>()!;
        cities.JumpTo(0);
        Press(ava, cities.NodeOf(1)!);
        Press(ava, form.createClanButton);
        var clan = ava.Get<AllData>().GetCurrentGroup!;
        Assert.Equal(("<b>Lions 7", "We roar"), (clan.Name, clan.Description));
        Assert.False(clan.Open);
        Assert.Equal("1", clan.AvatarUrl);
        Assert.Equal("Tehran", clan.LangTag);
        // Founding costs 1000 of the 1500 coins a new player has.
        Assert.Equal(500, ava.Account.Player.coin);
        ava.Play(1);
        Press(ava, ava.Find<ChatGroupPopup>()!.closeButton!);

        Array.ForEach([ben, cy], asker => Press(asker, Visit(asker, "<b>lions 7").requestButton));
        GroupProfilePopup_NonMemberView[] pages = [Visit(ben, "<b>"), Visit(cy, "<b>")];
        Assert.All(pages, page => Assert.True(page.inCheckButton.ActiveInTree));
        ava.Close();
        ava = ava.StartAgain().PlayUntilHome();
        // Nobody has written anything, so it is the two requests that count as new.
        Assert.True(ava.Get<AllData>().GroupHaveNewMessage);

        // A refused decline must leave the request's card in place, as the next step accepts it.
        World.Script("kick_or_deny", _ => new { success = false });
        var profile = OpenOwnClan(ava);
        AssertRefused(ava, profile.Find<GroupMemberCard_Request>()!.declineButton, "clan.decline_failed");
        World.Unscript("kick_or_deny");
        Press(ava, profile.Find<GroupMemberCard_Request>()!.acceptButton);
        AssertBanner(ben, "notif.joined_group");
        Press(ava, OpenOwnClan(ava).Find<GroupMemberCard_Request>()!.declineButton);
        AssertBanner(cy, "notif.didn_t_accept_clan_membership");
        // Ben's open page loses both buttons once he is in; Cy's offers the request again.
        Assert.Equal([(false, false), (true, false)], pages.Select(page => (page.requestButton.ActiveInTree, page.inCheckButton.ActiveInTree)));
        Assert.Equal(2, ben.Account.Player.memberStatus);
        Assert.Equal(3, cy.Account.Player.memberStatus);
        Assert.False(ava.Find<ChatGroupPopup>()!.infoHeader.newMembeNotification.Active);
        Assert.Empty(ava.Errors);

        static void AssertBanner(Device game, string key)
        {
            // The key is put into words by static members, so the device whose screen is read has
            // to be the current one: Ben plays with en and Cy does not.
            game.TakeThread();
            Assert.Contains(game.Root.FindAll<TextPrefab>(), label => label.ActiveInTree && label.GetText() == LocalizationManager.GetFormatted(key, RichText.Name("<b>Lions 7")));
        }
    }

    /// <summary>
    /// The server carries out the call but its answer is lost, so the client has to find out by
    /// itself where the player is. With isLetInElsewhere the answer arrives, but the player has
    /// meanwhile been put into Lions: no Owls are founded and the 1500 coins stay.
    /// </summary>
    [Theory]
    [InlineData("create_group_with_spend", false)]
    [InlineData("create_group_with_spend", true)]
    [InlineData("/join", false)]
    [InlineData("leave_group_with_succession", false)]
    public void WhereThePlayerIsShowsAlsoWhenTheAnswerWasLost(string call, bool isLetInElsewhere)
    {
        var clanId = ClanOf("Lions", open: true, NewPlayer("Ava"));
        var ben = NewPlayer("Ben");
        // Leaving needs a clan to leave, so Ben is seated before his game starts.
        if (call.StartsWith("leave"))
            World.Do(server => server.Get<Clans>().Seat(server.Get<Clans>().Find(clanId)!, server.Accounts[ben.UserId]));
        ben.AtHome();
        Node button;
        if (call.StartsWith("create"))
        {
            Press(ben, Open<AllGroupsPopup>(ben).createGroupButton);
            Fill(ben, ben.Find<CreateGroupPopop>()!.groupNameInputField, "Owls");
            button = ben.Find<CreateGroupPopop>()!.createClanButton;
        }
        else if (call == "/join")
        {
            button = Visit(ben, "Li").requestButton;
        }
        else
        {
            Press(ben, OpenOwnClan(ben).leaveButton);
            button = ben.Find<ConfirmationPopup>()!.FindAll<Button>().First();
        }

        if (isLetInElsewhere)
            World.Do(server => server.Get<Clans>().Seat(server.Get<Clans>().Find(clanId)!, server.Accounts[ben.UserId]));
        else
            ben.Line.LoseAnswerTo(call);
        ben.Press(button);
        // Long enough for the call to be given up and the player's place to be asked for again.
        ben.Play(20);
        Assert.Equal(call.StartsWith("leave") ? null : call == "/join" || isLetInElsewhere ? "Lions" : "Owls", ben.Find<ChatGroupPopup>()?.FindAll<TextPrefab>().Select(label => label.GetText()).First(text => text is "Lions" or "Owls"));
        Assert.Equal(call.StartsWith("create") && !isLetInElsewhere ? 500 : 1500, ben.Account.Player.coin);
        Assert.Null(ben.Find<AllGroupsPopup>());
    }

    [Fact]
    public void AFullClanSaysSoAndTooFewCoinsLeadToTheStore()
    {
        var clanId = ClanOf("Lions", open: true, NewPlayer("Ava"));
        var ben = NewPlayer("Ben");
        // Ava already fills the one seat. Below, 999 coins are one short of the price.
        World.Do(server => server.Get<Clans>().Save(new Clan { id = clanId, name = "Lions", open = true, maxCount = 1 }));
        World.Change(ben.UserId, me => me.Player.coin = 999);
        var profile = Visit(ben.AtHome(), "Li");
        AssertRefused(ben, profile.requestButton, "clan.group_full");
        Press(ben, profile.closeButton!);

        Press(ben, ben.Find<AllGroupsPopup>()!.createGroupButton);
        Fill(ben, ben.Find<CreateGroupPopop>()!.groupNameInputField, "Owls");
        Press(ben, ben.Find<CreateGroupPopop>()!.createClanButton);
        Press(ben, ben.Find<StorePopup>()!.closeButton!);
        // The form stays open beneath the store with its text, so the player can go on from there.
        Assert.Equal("Owls", ben.Find<CreateGroupPopop>()!.groupNameInputField.GetText());
    }

    [Fact]
    public void EachLookAtTheClansAsksTheServerAndKeepsWhatWasKnownWithoutAnAnswer()
    {
        ClanOf("Lions", open: true, NewPlayer("Ava"));
        var ben = NewPlayer("Ben").AtHome();
        Assert.Equal("Lions", Look());
        ClanOf("Owls", open: true, NewPlayer("Cy"));
        Assert.Equal("Lions Owls", Look());
        // A failed request leaves the list from the look before, not an empty one.
        World.Script("GET /v2/group", _ => throw ApiError.Invalid("no"));
        Assert.Equal("Lions Owls", Look());

        string Look()
        {
            var list = Open<AllGroupsPopup>(ben);
            // Sorted, so that the order in which the clans come does not matter.
            var names = string.Join(' ', list.content.Items.Select(clan => clan.Name).Order());
            Press(ben, list.closeButton!);
            ben.Play(1);
            return names;
        }
    }

    /// <summary>
    /// Each obstacle arises after Ben has opened the profile, so his screen still offers to join
    /// and the refusal comes from the server. With a cut line nobody has refused, and join_failed
    /// must not be shown.
    /// </summary>
    [Theory]
    [InlineData("full", true)]
    [InlineData("full", false)]
    [InlineData("gone", true)]
    [InlineData("cut line", true)]
    public void AClanThatTakesNobodyAnyMoreSaysSo(string obstacle, bool isOpen)
    {
        var ava = NewPlayer("Ava");
        var clanId = ClanOf("Lions", isOpen, ava);
        var ben = NewPlayer("Ben").AtHome();
        var profile = Visit(ben, "Li");
        if (obstacle == "full")
            World.Do(server => server.Get<Clans>().Save(new Clan { id = clanId, name = "Lions", open = isOpen, maxCount = 1 }));
        else if (obstacle == "gone")
            ava.AtHome().Wait(ava.Get<AllData>().DeleteGroupAsSuperAdmin);
        else
            ben.Line.Cut();
        // Where the clan is deleted, Ava's device was the last to act; TextCautionNotif.instance
        // must be Ben's.
        ben.TakeThread();
        ben.Press(profile.requestButton);
        ben.Play(2);
        // Labels hold the text in its form for display, so the expected words go through the same
        // step.
        var words = LocalizationManager.NormalizeForDisplay(LocalizationManager.Get("clan.join_failed"));
        Assert.Equal(obstacle != "cut line", TextCautionNotif.instance!.FindAll<Label>().Any(label => label.Text == words));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void JoiningOpensTheChatOnlyIfTheClanIsStillOpen(bool staysOpen)
    {
        var clanId = ClanOf("Lions", open: true, NewPlayer("Ava"));
        var ben = NewPlayer("Ben").AtHome();
        var profile = Visit(ben, "Li");
        // Ben's page shows an open clan, but the server decides: if it has closed since, the press
        // brings no membership and the chat stays shut.
        World.Do(server => server.Get<Clans>().Save(new Clan { id = clanId, name = "Lions", open = staysOpen }));
        Press(ben, profile.requestButton);
        Assert.Equal(staysOpen, ben.Find<ChatGroupPopup>() is not null);
        Assert.Equal(staysOpen, ben.Get<AllData>().GetCurrentGroup is not null);
        Assert.False(LoadingPopup.Instance!.IsVisible);
    }

    [Fact]
    public void TheHistoryPagesBackAfterARestartAndAJoinHidesNoUnreadText()
    {
        var ava = NewPlayer("Ava");
        var ben = NewPlayer("Ben", "en");
        var cy = NewPlayer("Cy");
        var clanId = ClanOf("Lions", open: true, ava, ben);
        Array.ForEach([ava, ben], game => Open<ChatGroupPopup>(game.AtHome()));
        // The last two texts are alike, though two messages, and both have to show.
        string[] texts = [.. Enumerable.Range(0, 39).Select(number => $"line {number}"), "line 38"];
        foreach (var (number, text) in texts[..^1].Index())
            Write(number % 3 == 0 ? ava : ben, text);
        Press(ava, ava.Find<ChatGroupPopup>()!.closeButton!);
        ava.Close();
        Write(ben, texts[^1]);
        // Cy's join is now the newest message, while Ben's unread text lies beneath it and must
        // still count.
        cy.AtHome().Wait(() => cy.Get<AllData>().RequestGroupJoin(clanId, keepLoading: false));
        // From here on the history has to come from what the server has stored.
        World.StopServer();
        World.StartServer();

        ava = ava.StartAgain().PlayUntilHome();
        Assert.True(ava.Get<AllData>().GroupHaveNewMessage);
        var chat = Open<ChatGroupPopup>(ava);
        // More is hidden at the beginning of the history, which ends the loop; 40 texts take more
        // than one page.
        while (chat.Find<Button>("More") is { ActiveInTree: true } more)
        {
            more.FindAbove<ScrollView>()!.JumpTo(0);
            Press(ava, more);
        }
        Assert.Equal(texts, Contents(chat));
        ava.Close();
        Assert.False(ava.StartAgain().PlayUntilHome().Get<AllData>().GroupHaveNewMessage);
    }

    [Fact]
    public void AHistoryThatDoesNotComeMarksNothingReadAndCanBeAskedForAgain()
    {
        const string History = "GET /v2/channel/{id}";
        var ava = NewPlayer("Ava");
        var ben = NewPlayer("Ben");
        ClanOf("Lions", open: true, ava, ben);
        Open<ChatGroupPopup>(ben.AtHome());
        foreach (var number in Enumerable.Range(0, 20))
            Write(ben, $"line {number}");
        ava.AtHome();
        // The chat opens without its history. It must not claim to be empty, nor count as read
        // when it is closed, before or after a restart.
        World.Script(History, _ => throw ApiError.Invalid("no"));
        ava.Press(ava.Find<HomePanel>()!.groupsButton);
        AssertToast(ava, "common.connection_error_please_try_again");
        ava.Play(1);
        var chat = ava.Find<ChatGroupPopup>()!;
        Assert.DoesNotContain(chat.FindAll<EmptyState>(), notice => notice.ActiveInTree);
        Press(ava, chat.closeButton!);
        Assert.True(ava.Get<AllData>().GroupHaveNewMessage);
        World.Unscript(History);
        ava = ava.StartAgain().PlayUntilHome();
        Assert.True(ava.Get<AllData>().GroupHaveNewMessage);

        chat = Open<ChatGroupPopup>(ava);
        // Now an older page fails: 15 of the 20 lines are there, and More must work again to bring
        // the other five.
        World.Script(History, _ => throw ApiError.Invalid("no"));
        var more = chat.Find<Button>("More")!;
        more.FindAbove<ScrollView>()!.JumpTo(0);
        Press(ava, more);
        World.Unscript(History);
        Press(ava, more);
        Assert.Equal(20, Contents(chat).Count());
    }

    [Fact]
    public void AStickerAndTheLongestTextArriveAndStayInTheHistory()
    {
        var ava = NewPlayer("Ava");
        var ben = NewPlayer("Ben", "en");
        ClanOf("Lions", open: true, ava, ben);
        var chat = Open<ChatGroupPopup>(ava.AtHome());
        var other = Open<ChatGroupPopup>(ben.AtHome());
        Press(ava, chat.Find<IconButton>("Stickers")!);
        Press(ava, chat.Find<ChatStickerPopup>()!.Find<Sticker>()!);
        foreach (var text in LongestTexts.All)
            Write(ava, text);
        // Each of these texts is 500 characters long in the chat, so a cut would lower the count.
        Assert.Equal(LongestTexts.All.Count(), Contents(chat).Count(content => content.Length == 500));
        ChatObjectKind[] kinds = [ChatObjectKind.StickerLeft, .. LongestTexts.All.Select(_ => ChatObjectKind.Left)];
        Assert.Equal(kinds, other.Bubbles.Select(bubble => bubble.Kind!.Value));
        Press(ben, other.closeButton!);
        // Opened anew, the chat is filled from the history and not by live messages, and the order
        // must be the same.
        Assert.Equal(kinds, Open<ChatGroupPopup>(ben).Bubbles.Select(bubble => bubble.Kind!.Value));
    }

    [Fact]
    public void OfABlockedMemberOnlyTheRequestsForTicketsAreRead()
    {
        var ava = NewPlayer("Ava");
        var ben = NewPlayer("Ben");
        var clanId = ClanOf("Lions", open: true, ava, ben);
        Open<ChatGroupPopup>(ben.AtHome());
        Write(ben, "early");
        var chat = Open<ChatGroupPopup>(ava.AtHome());
        var blocks = ava.Get<AllData>().Friends;
        Assert.Equal(["early"], Contents(chat));
        // Blocking also removes bubbles that are shown, so early goes as well and late doesn't
        // come.
        ava.Wait(() => blocks.BlockPlayer(ben.UserId));
        Write(ben, "late");
        Assert.Empty(chat.Bubbles);
        // A donation request passes the block, but a text doesn't, nor does it set the unread
        // mark.
        ben.Wait(() => ben.Get<AllData>().CreateDonationRequest(clanId, DonationAssetType.Redraw));
        ava.Play(1);
        Assert.Equal([ChatObjectKind.Donation], chat.Bubbles.Select(bubble => bubble.Kind!.Value));

        Press(ava, chat.closeButton!);
        Write(ben, "later");
        Assert.False(ava.Get<AllData>().GroupHaveNewMessage);
        ava = ava.StartAgain().PlayUntilHome();
        Assert.False(ava.Get<AllData>().GroupHaveNewMessage);
        chat = Open<ChatGroupPopup>(ava);
        Assert.Equal([ChatObjectKind.Donation], chat.Bubbles.Select(bubble => bubble.Kind!.Value));
        ava.Wait(() => ava.Get<AllData>().Friends.UnblockPlayer(ben.UserId));
        ava.Play(1);
        // Early, late, the request and later: what was hidden had been kept, and unblocking shows
        // it without opening the chat anew.
        Assert.Equal(4, chat.Bubbles.Count);
    }

    [Fact]
    public void OnTheWayToTheClanNoOtherButtonCanBePressed()
    {
        var ava = NewPlayer("Ava");
        ClanOf("Lions", open: false, ava);
        var home = ava.AtHome().Find<HomePanel>()!;
        // The slow line keeps the game waiting at 0.3 seconds, with home still in sight; Press
        // throws for a button that can't be reached.
        ava.Line.Delay = 0.5;
        ava.Press(home.groupsButton);
        ava.Play(0.3);
        Assert.Throws<InvalidOperationException>(() => ava.Press(home.settingButton));
        ava.PlayUntil(() => ava.Find<ChatGroupPopup>() is not null, atMost: 10);

        // The chat slides in over the home screen, which is deaf already.
        var chat = ava.Find<ChatGroupPopup>()!;
        while (Math.Abs(chat.Offset.X) > 1)
        {
            Assert.False(home.IsDestroyed);
            Assert.Throws<InvalidOperationException>(() => ava.Press(home.settingButton));
            ava.PlayFrame();
        }
        ava.Play(0.2);
        Assert.True(home.IsDestroyed);
    }

    /// <summary>
    /// With a clan the way leads to the chat, without one to the list of clans. Going back during
    /// the change must leave one home screen and no popup counted as open.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoTurnsBackOnTheWayToTheClanIsAtHome(bool hasClan)
    {
        var ava = NewPlayer("Ava");
        if (hasClan)
            ClanOf("Lions", open: false, ava);
        ava.AtHome().Press(ava.Find<HomePanel>()!.groupsButton);
        ava.PlayUntil(() => ClientCoordinator.Instance!.OpenAddressablePopupCount > 0, atMost: 10);
        // The first press that counts falls into the moment in which both screens are open.
        for (var press = 0; press < 20 && ClientCoordinator.Instance!.OpenAddressablePopupCount > 0; press++)
            ava.Press(Key.Back);
        ava.Play(3);
        Assert.Single(ava.Root.FindAll<HomePanel>());
        Assert.Equal(0, ClientCoordinator.Instance!.OpenAddressablePopupCount);
        Assert.Empty(ava.Errors);
    }

    [Fact]
    public void ALeaderEditsEnlargesAndLeavesAndIsToldOfEachRefusal()
    {
        var ava = NewPlayer("Ava", "en");
        var ben = NewPlayer("Ben");
        ClanOf("Lions", open: true, ava, ben);
        ClanOf("Owls", open: true, NewPlayer("Other"));
        Press(ava, OpenOwnClan(ava.AtHome()).editButton);
        var form = ava.Find<EditGroupPopup>()!;
        // Save is refused while nothing differs from the clan as it is, and again once the name is
        // typed back.
        Assert.True(form.createClanButton.Refused);
        Assert.False(form.cityTagChooser.ActiveInTree);
        Fill(ava, form.groupNameInputField, "Owls");
        AssertRefused(ava, form.createClanButton, "clan.edit_failed");
        Fill(ava, form.groupNameInputField, "Lions");
        Assert.True(form.createClanButton.Refused);
        Press(ava, form.clanType.FindAll<TextPrefab>().Last());
        Press(ava, form.createClanButton);
        Assert.False(ava.Get<AllData>().GetCurrentGroup!.Open);

        Press(ava, ava.Find<GroupProfilePopup_MemberView>()!.editButton);
        // The scripted refusal has to leave the form open for the second attempt, which raises the
        // seats to 40.
        World.Script("upgrade_group_max_count_with_spend", _ => new { success = false });
        AssertRefused(ava, ava.Find<EditGroupPopup>()!.upgradePriceButton, "clan.upgrade_failed");
        World.Unscript("upgrade_group_max_count_with_spend");
        Press(ava, ava.Find<EditGroupPopup>()!.upgradePriceButton);
        Assert.Equal("2/40", ava.Find<GroupProfilePopup_MemberView>()!.groupMemberCount.GetText());
        Assert.Equal(10, ava.Get<AllData>().thisPlayer!.gem);

        World.Script("leave_group_with_succession", _ => new { success = false });
        Press(ava, ava.Find<GroupProfilePopup_MemberView>()!.leaveButton);
        AssertRefused(ava, ButtonOf(ava.Find<ConfirmationPopup>()!, "clan.leave"), "clan.leave_failed");
        World.Unscript("leave_group_with_succession");
        Press(ava, ava.Find<GroupProfilePopup_MemberView>()!.leaveButton);
        Press(ava, ButtonOf(ava.Find<ConfirmationPopup>()!, "clan.leave"));
        // Status 0 is the leader's: Ben, the one member left, takes over the clan.
        Assert.Equal(0, ben.Account.Player.memberStatus);
        Assert.Equal(0, ClientCoordinator.Instance!.OpenAddressablePopupCount);
        Assert.NotNull(Open<AllGroupsPopup>(ava));
    }

    /// <summary>
    /// The slice takes Ava alone or Ava and Ben, since the question depends on whether somebody
    /// stays behind.
    /// </summary>
    [Theory]
    [InlineData(1, "clan.sure_want_leave_group_last")]
    [InlineData(2, "clan.sure_want_leave_group_won")]
    public void ALeaderWhoLeavesReadsWhatBecomesOfTheClan(int members, string question)
    {
        var ava = NewPlayer("Ava");
        ClanOf("Lions", open: true, new[] { ava, NewPlayer("Ben") }[..members]);
        Press(ava, OpenOwnClan(ava.AtHome()).leaveButton);
        AssertShows(ava, ava.Find<ConfirmationPopup>(), question);
    }

    [Fact]
    public void WhoIsRemovedWithTheChatOpenLandsAtHomeAndStartsInTheNextClan()
    {
        var ava = NewPlayer("Ava");
        var ben = NewPlayer("Ben", "en");
        ClanOf("Lions", open: true, ava, ben);
        var owls = ClanOf("Owls", open: true, NewPlayer("Other"));
        var leaders = Open<ChatGroupPopup>(ava.AtHome());
        var removed = OpenOwnClan(ben.AtHome());
        // The profile was drawn for a plain member, so the promotion closes it, and the chat
        // beneath takes on the new status.
        ava.Wait(() => ava.Get<AllData>().PromoteGroupMemberToAdmin(ben.UserId, "Ben"));
        ben.Play(1);
        Assert.True(removed.IsDestroyed);
        Assert.Equal(MemberStatus.Admin, ben.Find<ChatGroupPopup>()!.GetViewerGroupMemberStatus());

        ava.Wait(() => ava.Get<AllData>().RemoveGroupMember(ben.UserId));
        ben.Play(2);
        Assert.Equal([ChatObjectKind.AdminPromote, ChatObjectKind.SomeOneKicked], leaders.Bubbles.Select(bubble => bubble.Kind!.Value));
        Assert.True(ben.Find<ChatGroupPopup>() is null && ben.Find<HomePanel>() is not null);
        ben.Close();
        // Ben enters Owls with his game closed, so what it remembers belongs to Lions. That must
        // not make the new clan's chat look read.
        World.Do(server => server.Get<Clans>().Seat(server.Get<Clans>().Find(owls)!, server.Accounts[ben.UserId]));
        ben = ben.StartAgain().PlayUntilHome();
        Assert.True(ben.Get<AllData>().GroupHaveNewMessage);
        Assert.Equal(owls, Open<ChatGroupPopup>(ben).GetClanId);
    }

    [Fact]
    public void AChatThatWasOpenWhenTheServerStoppedLeavesAWayHomeAndWorksAgain()
    {
        var ava = NewPlayer("Ava");
        ClanOf("Lions", open: true, ava);
        Open<ChatGroupPopup>(ava.AtHome());
        Write(ava, "before");
        World.StopServer();
        // Sending fails, and the text has to be in the field afterwards instead of being lost.
        Write(ava, "lost");
        ava.Play(6);
        World.StartServer();
        Press(ava, ButtonOf(ErrorPopup_Connection.Instance!, "home.retry"));
        ava.Play(4);
        var chat = ava.Find<ChatGroupPopup>()!;
        Assert.Equal("lost", chat.Find<SubmitField>()!.Text);
        Fill(ava, chat.Find<SubmitField>()!, "again");
        // The field is filled already, so Write adds nothing and just sends it.
        Write(ava, "");
        Assert.Equal(["before", "again"], Contents(chat));
        ava.Press(Key.Back);
        ava.Play(1);
        Assert.True(chat.IsDestroyed && ava.Find<HomePanel>() is not null);
    }

    [Fact]
    public void MemberRowsFollowPresence()
    {
        var ava = NewPlayer("Ava");
        var ben = NewPlayer("Ben");
        var cy = NewPlayer("Cy");
        ClanOf("Lions", open: true, ava, ben, cy);
        // With Ben and Cy both away, Ben stands ahead with his 5 cups; being online lifts Cy above
        // him.
        World.Do(server => server.Get<ClanCups>().Add(ben.UserId, 5));
        var profile = OpenOwnClan(ava.AtHome());
        Assert.Equal("AvaBenCy", Order());
        cy.AtHome().Play(1);
        Assert.Equal("AvaCyBen", Order());

        // Whom the player was about to press has just made way for somebody else.
        ava.Arrange();
        // The position is read right after a layout, so it is the middle of the second row, Cy's
        // for now.
        var place = profile.MemberCards.ElementAt(1).ScreenRect.Center;
        cy.Close();
        // Stops at the swap itself. A press in that moment is ignored, since it was meant for Cy;
        // a second later the same place opens a profile.
        ava.PlayUntil(() => Order() == "AvaBenCy", atMost: 2);
        ava.TakeThread();
        ava.Press(place);
        ava.Play(1);
        Assert.Null(ava.Find<OthersProfilePopup>());
        ava.Press(place);
        ava.Play(1);
        Assert.NotNull(ava.Find<OthersProfilePopup>());

        string Order() => string.Concat(profile.MemberCards.Select(card => card.GetPlayerInfo()!.playerName));
    }

    [Fact]
    public void WhoChangedClansWhileTheLineWasDownComesBackIntoTheNewOne()
    {
        var ava = NewPlayer("Ava");
        var ben = NewPlayer("Ben");
        var cy = NewPlayer("Cy");
        ClanOf("Lions", open: true, ava, ben);
        var owls = ClanOf("Owls", open: true, cy);
        Press(ben, Open<ChatGroupPopup>(ben.AtHome()).closeButton!);
        // Removal and new seat both happen while the line is cut, so Ben gets no word of either
        // and has to learn his clan on coming back.
        ben.Line.Cut();
        ava.AtHome().Wait(() => ava.Get<AllData>().RemoveGroupMember(ben.UserId));
        World.Do(server => server.Get<Clans>().Seat(server.Get<Clans>().Find(owls)!, server.Accounts[ben.UserId]));
        ComeBack(ben);
        Assert.Equal(owls, Open<ChatGroupPopup>(ben).GetClanId);

        Press(ben, ben.Find<ChatGroupPopup>()!.closeButton!);
        // A break without a change must keep the chat read and also join the channel again, or
        // Cy's message would not reach the home screen.
        ben.Line.Cut();
        ComeBack(ben);
        Open<ChatGroupPopup>(cy.AtHome());
        Assert.False(ben.Get<AllData>().GroupHaveNewMessage);
        Write(cy, "welcome back");
        Assert.True(ben.Get<AllData>().GroupHaveNewMessage);

        Press(ben, Open<ChatGroupPopup>(ben).closeButton!);
        // The next line is written during the break and has to be found on return rather than
        // arrive live.
        ben.Line.Cut();
        Write(cy, "and again");
        ComeBack(ben);
        Assert.True(ben.Get<AllData>().GroupHaveNewMessage);
    }

    [Fact]
    public void TwoLeadersUndoNothingOfEachOther()
    {
        var ava = NewPlayer("Ava");
        var ben = NewPlayer("Ben", "en");
        var cy = NewPlayer("Cy");
        var clanId = ClanOf("Lions", open: false, ava, ben);
        ava.AtHome().Wait(() => ava.Get<AllData>().PromoteGroupMemberToAdmin(ben.UserId, "Ben"));
        cy.AtHome().Wait(() => cy.Get<AllData>().RequestGroupJoin(clanId, keepLoading: false));
        // Ben's profile is from before Ava's decline, so his press concerns a request that is
        // gone; the profile closes.
        var profile = OpenOwnClan(ben.AtHome());
        ava.Wait(() => ava.Get<AllData>().DeclineGroupRequest(cy.UserId));
        Press(ben, profile.Find<GroupMemberCard_Request>()!.declineButton);
        Assert.True(profile.IsDestroyed);

        Press(ben, OpenOwnClan(ben).editButton);
        // Ben's form still holds the old name, description and openness. He changes the picture
        // alone, and if saving wrote the rest back too, Ava's changes would be undone.
        Assert.True(ava.Wait(() => ava.Get<AllData>().EditGroup("Tigers", "We roar", 0, isPublic: true, "en")));
        Press(ben, ben.Find<EditGroupPopup>()!.nextAvatarButton);
        Press(ben, ben.Find<EditGroupPopup>()!.createClanButton);
        var clan = World.Do(server => server.Get<Clans>().Find(clanId))!;
        Assert.Equal("Tigers", clan.name);
        Assert.Equal("We roar", clan.description);
        Assert.Equal("1", clan.avatar);
        Assert.True(clan.open);
    }

    /// <summary>
    /// Against the clan's name, the first text has Arabic forms of two letters and a Persian 3, the
    /// second a blank for the zero-width non-joiner and another at the end, the third no non-joiner
    /// and no digit.
    /// </summary>
    [Theory]
    [InlineData("\u0643\u064Aان\u200cها <۳")]
    [InlineData("کیان ها <3 ")]
    [InlineData("کیانها<")]
    public void AClanIsFoundWithTheLettersDigitsAndBlanksOfAnyKeyboard(string typed)
    {
        ClanOf("کیان\u200cها <3", open: true, NewPlayer("Ava"));
        Assert.NotNull(Visit(NewPlayer("Ben").AtHome(), typed));
    }

    [Fact]
    public void OnlyAnAnsweredSearchSaysThatThereIsNoSuchClan()
    {
        ClanOf("Lions", open: true, NewPlayer("Ava"));
        var ben = NewPlayer("Ben").AtHome();
        var list = Open<AllGroupsPopup>(ben);
        Assert.Equal((false, 1), Shown());
        Search("Owls");
        Assert.Equal((true, 0), Shown());

        // The answer is lost, so neither the notice nor an old card may be shown; whether the clan
        // exists is not known.
        ben.Line.LoseAnswerTo("/v2/group");
        Search("Lions");
        ben.Play(20);
        Assert.Equal((false, 0), Shown());
        Search("Lions");
        Assert.Equal((false, 1), Shown());

        void Search(string name)
        {
            Fill(ben, list.searchInputField, name);
            Press(ben, list.searchButton);
        }

        (bool SaysNone, int Clans) Shown() =>
            (list.FindAll<EmptyState>().Any(notice => notice.ActiveInTree), list.FindAll<GroupInfoCard>().Count(card => card.ActiveInTree));
    }

    [Fact]
    public void TheNewerOfTwoSearchesFillsTheList()
    {
        ClanOf("Lions", open: true, NewPlayer("Ava"));
        ClanOf("Owls", open: true, NewPlayer("Ben"));
        var cy = NewPlayer("Cy").AtHome();
        var list = Open<AllGroupsPopup>(cy);
        cy.Line.LoseAnswerTo("/v2/group");
        Fill(cy, list.searchInputField, "Li");
        cy.Press(Key.Enter);
        // The second search starts while the first is still waiting for its lost answer. Whatever
        // the first comes to, it must not replace the list of the second, which holds Owls.
        list.searchInputField.Write("Ow");
        cy.Press(Key.Enter);
        cy.Play(15);
        Assert.Equal("Owls", Assert.Single(list.content.Items).Name);
    }
}
