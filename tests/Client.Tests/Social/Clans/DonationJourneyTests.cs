/*
 * Plays the life of a ticket request among clan mates: one asks in the chat, another gives a
 * ticket or gems, and the asker collects it or takes the request back. Ask and Bubble work on a
 * chat that is already open, while some tests open or fulfil requests on the server to skip those
 * screens. Many tests press just as a popup or panel goes away, and then read the gems on the
 * server's account. There, 60 means that nothing was paid and 55 that a redraw ticket was bought
 * for the asker. The others follow the badge on the home screen, the pin above the lines and the
 * scrolling of the chat.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Social;

public sealed class DonationJourneyTests : ClansFixture
{
    readonly Device ava, ben, cy;
    readonly string clanId;

    /// <summary>
    /// xUnit creates the class anew for each case, so no test sees the players or the clan of
    /// another. Ava is given first and leads.
    /// </summary>
    public DonationJourneyTests()
    {
        ava = NewPlayer("Ava");
        ben = NewPlayer("Ben", "en");
        cy = NewPlayer("Cy", "en");
        clanId = ClanOf("Lions", open: true, ava, ben, cy);
    }

    /// <summary>
    /// Looks for the newest request at every call, so it can be used again after the chat has
    /// changed; it throws if there is none.
    /// </summary>
    static ChatMessageDonation Bubble(Device game) => game.Find<ChatGroupPopup>()!.Bubbles.OfType<ChatMessageDonation>().Last();

    /// <summary>
    /// The chat must be open. The type's number is used as the index of its row, so the rows must
    /// keep the order of DonationAssetType.
    /// </summary>
    static void Ask(Device game, DonationAssetType type)
    {
        var chat = game.Find<ChatGroupPopup>()!;
        Press(game, chat.donationButton);
        Press(game, chat.chatDonationPopup.typeRows[(int)type].requestButton);
    }

    /// <summary>The clan's badge also tells of players who ask to join, and then stays lit.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ALineThatWasReadAndThenRemovedLeavesNoBadgeAtTheNextStart(bool isLitForAnotherReason)
    {
        var chat = Open<ChatGroupPopup>(ben.AtHome());
        var reader = Open<ChatGroupPopup>(ava.AtHome());
        Array.ForEach(["hello", "rude"], line => Write(ben, line));
        World.Play(1);
        // Ava has read both lines before she closes the chat; the second is removed only after
        // that.
        Press(ava, reader.closeButton!);
        // Sets the badge by hand to the case under test. Lit or not, it must be off after the
        // restart, where nothing unread is left.
        ava.Get<AllData>().SetHomeNotif(HomeNotificationType.Group, isLitForAnotherReason);
        var rude = chat.Bubbles[^1].MessageId;
        ben.Wait(() => ben.Get<NakamaConnection>().Socket!.RemoveChatMessageAsync(ChatChannel.OfGroup(clanId).Id, rude));
        World.Play(1);
        Assert.False(ava.StartAgain().PlayUntilHome().Get<AllData>().GroupHaveNewMessage);
    }

    [Fact]
    public void GemsThatComeWhileTheChatStillLoadsStayInThePurse()
    {
        var home = ava.AtHome().Find<HomePanel>()!;
        // Slows Ava's line so that the chat is still loading when the gems arrive 3.5 seconds
        // after the press.
        ava.Line.Delay = 1;
        ava.Press(home.groupsButton);
        ava.Play(3.5);
        World.Change(ava.UserId, me => me.Player.gem += 20);
        ava.Get<AllData>().RereadPlayer();
        ava.Play(10);
        // 60 gems and 20 more make 80. A loading step that put back the player as read before the
        // change would end at 60.
        Assert.Equal(80, ava.Get<AllData>().thisPlayer!.gem);
    }

    /// <summary>
    /// Ava owns one reroll ticket and gives that, so she keeps 60 gems; she has no redraw ticket
    /// and pays 5, which leaves 55. Ben then has 1 + 1 = 2 rerolls or 0 + 1 = 1 redraw.
    /// </summary>
    [Theory]
    [InlineData(DonationAssetType.Reroll, 60, "2")]
    [InlineData(DonationAssetType.Redraw, 55, "1")]
    public void ATicketIsAskedForGivenAndCollected(DonationAssetType type, int gemsLeft, string collected)
    {
        // Puts Ava one point below the next level, so that the gift lifts her over it and the
        // level popup has to appear in the middle of giving.
        World.Change(ava.UserId, me => me.Player.xp = me.Player.levelUpThreshold - 1);
        var donor = Open<ChatGroupPopup>(ava.AtHome());
        var requester = Open<ChatGroupPopup>(ben.AtHome());
        var late = Open<ChatGroupPopup>(cy.AtHome());
        Ask(ben, type);
        Assert.False(requester.chatDonationPopup.Active);
        Assert.Equal(DonationOffer.Cancel, Bubble(ben).Offer);
        Assert.True(donor.donationBadge.Active);

        // Cy presses first, but the slower line lets Ava's gift reach the server before Cy's. The
        // loser of this race must not pay or earn anything.
        cy.Line.Delay = 0.3;
        cy.TakeThread();
        cy.Press(Bubble(cy).donateButton);
        Press(ava, Bubble(ava).donateButton);
        Assert.NotEmpty(donor.FindAll<Image>("FlyReward"));
        ava.PlayUntil(() => ava.Find<LevelupPopup>() is not null, atMost: 3);
        var giver = ava.Get<AllData>().thisPlayer!;
        Assert.Equal(ClanRules.FromLevel + 1, giver.level);
        Assert.Equal(2, giver.xp);
        Assert.Equal(gemsLeft, giver.gem);
        Assert.Equal(60, cy.Account.Player.gem);
        Assert.Equal(0, cy.Account.Player.xp);
        Assert.Equal(DonationOffer.Waiting, Bubble(cy).Offer);
        // For Cy nothing is left to give, so the pin goes; Ben keeps it because his ticket still
        // waits to be collected.
        Assert.False(late.donationPinButton.ActiveInTree);
        Assert.True(requester.donationPinButton.ActiveInTree);

        Press(ben, Bubble(ben).collectButton);
        ben.PlayUntil(() => !requester.donationTicketDropHolder.IsPlaying, atMost: 5);
        Assert.Equal(collected, requester.donationTicketDropHolder.amountText.GetText());
        Assert.Equal(DonationOffer.Completed, Bubble(ben).Offer);
        // Asking, giving and collecting change one and the same bubble and add no lines to the
        // chat.
        Assert.Single(donor.Bubbles);

        ava.PlayUntil(() => ava.Find<LevelupPopup>() is null, atMost: 15);
        // Once the level popup has gone, closing everything and waiting must not bring it up a
        // second time.
        ClientCoordinator.Instance!.CloseAllPopups();
        ava.Play(4);
        Assert.True(ava.Find<HomePanel>() is not null && ava.Find<LevelupPopup>() is null && !LevelUpChecker.HasPendingLevelUpPopup());
        Assert.Empty(ava.Errors.Concat(ben.Errors));
    }

    [Fact]
    public void AfterARequestTheChatStillFollowsNewLines()
    {
        Open<ChatGroupPopup>(ava.AtHome());
        var reader = Open<ChatGroupPopup>(ben.AtHome());
        // Writes enough lines to make the chat scroll, so that following new ones is something the
        // list has to do.
        for (var line = 0; line < 14; line++)
            Write(ava, $"line {line}");
        Ask(ben, DonationAssetType.Reroll);
        ben.Play(1);
        Write(ava, "here you are");
        ben.Play(1);
        // The button to the bottom is shown when the reader is away from the end; hidden, it tells
        // that the list followed the last line.
        Assert.False(reader.Find<IconButton>("GoToBottom")!.Active);
    }

    /// <summary>The bar that leads to the first one takes room above the lines.</summary>
    [Theory]
    [InlineData(500, true)]
    [InlineData(float.MaxValue, false)]
    public void ARequestPushesNoLineDown(float position, bool stays)
    {
        var asker = Open<ChatGroupPopup>(ava.AtHome());
        var chat = Open<ChatGroupPopup>(ben.AtHome());
        for (var line = 0; line < 30; line++)
            Write(ava, $"line {line}");
        ben.Play(1);
        var list = chat.Bubbles[0].FindAbove<ScrollView>()!;
        // 500 stops among the older lines, and float.MaxValue asks for the very end of the list.
        list.JumpTo(position);
        // Watches a line at least 200 below the list's upper edge, so it stays clear of where the
        // bar comes in.
        var read = chat.Bubbles.First(bubble => bubble.ScreenRect.Y > list.ScreenRect.Y + 200);
        var (before, last) = (read.ScreenRect.Y, read.ScreenRect.Y);
        Press(ava, asker.donationButton);
        // A bare press, so that Ben's frames can be watched from the start of the change.
        ava.Press(asker.chatDonationPopup.typeRows[0].requestButton);
        for (var frame = 0; frame < 60; frame++)
        {
            ben.Play(1 / 60.0);
            // Y grows downwards. From one frame to the next the line may rise by any amount but
            // sink by no more than 1, so a jump that is corrected a frame later fails too.
            Assert.InRange(read.ScreenRect.Y, float.MinValue, last + 1);
            last = read.ScreenRect.Y;
        }

        Assert.True(chat.donationPinButton.ActiveInTree);
        // Among older lines the watched one ends where it began; at the end of the list it moves
        // up, as the chat makes room for the request.
        Assert.Equal(stays, Math.Abs(last - before) < 1);
    }

    [Fact]
    public void WhoPressesToGiveATicketThatIsGonePaysNoGemsBeforeTheirPriceIsSeen()
    {
        Open<ChatGroupPopup>(ava.AtHome());
        Open<ChatGroupPopup>(ben.AtHome());
        Ask(ben, DonationAssetType.Reroll);
        // Takes the ticket away on the server without telling Ava's game, whose button still
        // offers to give it.
        World.Change(ava.UserId, me => me.Player.ticketInventory.reroll = 0);
        ava.TakeThread();
        ava.Line.Delay = 0.4;
        var button = Bubble(ava).donateButton;
        // Presses every 0.2 seconds against a delay of 0.4, so new presses land while an answer is
        // still on its way. It gives up after 50 presses, about 10 seconds.
        for (var press = 0; press < 50 && !ShowsPrice(); press++)
        {
            ava.Press(button.ScreenRect.Center);
            ava.Play(0.2);
        }

        Assert.True(ShowsPrice());
        // One more press, right after the price came up, when a fast finger cannot have read it
        // yet. It must not cost the 2 gems either.
        ava.Press(button.ScreenRect.Center);
        ava.Play(3);
        Assert.Equal(60, ava.Account.Player.gem);

        bool ShowsPrice() => button.Parent!.FindAll<TextPrefab>().Any(text => text.ActiveInTree && text.GetText() == LocalizationManager.GetFormatted("donation.pay_with_gems", 2));
    }

    /// <summary>
    /// A press at the moment a level popup or profile closes is ignored (60 left), but 0.25 seconds
    /// later it counts and buys the redraw for 5 (55 left). A DynamicNotificationPopup holds back
    /// no press, even at 0.
    /// </summary>
    [Theory]
    [InlineData(typeof(LevelupPopup), 0, 60)]
    [InlineData(typeof(LevelupPopup), 0.25, 55)]
    [InlineData(typeof(OthersProfilePopup_GroupAdminView), 0, 60)]
    [InlineData(typeof(DynamicNotificationPopup), 0, 55)]
    public void WhoPressesOnWhatClosesByItselfOverTheChatGivesNothing(Type popup, double after, int gemsLeft)
    {
        Open<ChatGroupPopup>(ava.AtHome());
        Open<ChatGroupPopup>(ben.AtHome());
        Ask(ava, DonationAssetType.Redraw);
        ben.TakeThread();
        Preferences.Current.Set(ServiceLocator.Get<StaticData>().PlayerRated, 1);
        var shown = ben.Wait(() => ClientCoordinator.Instance!.OpenPopup(popup))!;
        ben.Play(1);
        shown.ClosePopup();
        ben.Play(after);
        // Presses a place on the screen, not the button itself, so it meets whatever lies on top
        // there.
        ben.Press(Bubble(ben).donateButton.ScreenRect.Center);
        ben.Play(2);
        Assert.Equal(gemsLeft, ben.Account.Player.gem);
    }

    [Fact]
    public void WhoPressesOnTheClansPageAsOthersCloseItGivesNothing()
    {
        Open<ChatGroupPopup>(ava.AtHome());
        Open<ChatGroupPopup>(ben.AtHome());
        Ask(ava, DonationAssetType.Redraw);
        OpenOwnClan(ben);
        ben.Line.Delay = 0.2;
        // Removing Cy makes the clan's page close on Ben's screen without any press of his, and he
        // hits the button beneath it right then.
        ava.Wait(() => ava.Get<AllData>().RemoveGroupMember(cy.UserId));
        ben.PlayUntil(() => ben.Find<GroupProfilePopup_MemberView>() is null, atMost: 3);
        ben.Press(Bubble(ben).donateButton.ScreenRect.Center);
        ben.Play(2);
        Assert.Equal(60, ben.Account.Player.gem);
    }

    [Fact]
    public void WhoPressesOnAfterAskingForATicketGivesNone()
    {
        Open<ChatGroupPopup>(ava.AtHome());
        var chat = Open<ChatGroupPopup>(ben.AtHome());
        Ask(ava, DonationAssetType.Redraw);
        // Kept from before the panel opens, because its place is what Ben hits when the panel
        // closes.
        var offer = Bubble(ben).donateButton;
        Press(ben, chat.donationButton);
        ben.Line.Delay = 0.3;
        ben.Press(chat.chatDonationPopup.typeRows[0].requestButton);
        // The panel goes away by itself when the delayed answer is in. A second tap meant for it
        // would then land on Ava's request.
        ben.PlayUntil(() => !chat.chatDonationPopup.Active, atMost: 5);
        ben.Press(offer.ScreenRect.Center);
        ben.Play(2);
        Assert.Equal(60, ben.Account.Player.gem);
    }

    [Fact]
    public void WhoAnswersOneRequestAfterTheOtherGivesNothingWhenTheClansPageCloses()
    {
        // Closes the clan to the public, so that Dan has to ask and Ava gets a card with an accept
        // button.
        ava.AtHome().Wait(() => ava.Get<AllData>().EditGroup("Lions", "", 0, isPublic: false, "en"));
        var asker = NewPlayer("Dan");
        asker.AtHome().Wait(() => asker.Get<AllData>().RequestGroupJoin(clanId, keepLoading: false));
        Open<ChatGroupPopup>(ava);
        Open<ChatGroupPopup>(ben.AtHome());
        Ask(ben, DonationAssetType.Redraw);
        var page = OpenOwnClan(ava);
        ava.Press(page.Find<GroupMemberCard_Request>()!.acceptButton);
        // Accepting closes the page by itself, which uncovers Ben's request under Ava's finger.
        ava.PlayUntil(() => page.IsDestroyed, atMost: 5);
        ava.Press(Bubble(ava).donateButton.ScreenRect.Center);
        ava.Play(2);
        Assert.Equal(60, ava.Account.Player.gem);
    }

    [Fact]
    public void TheGreyButtonCancelsAndThePanelCountsTheCooldownDown()
    {
        // Shortens the cooldown before the chats open, so that the test can wait for its end.
        World.Server.Content.Edit("donations", rules => rules["requestCooldownSeconds"] = 20);
        var other = Open<ChatGroupPopup>(ava.AtHome());
        var chat = Open<ChatGroupPopup>(ben.AtHome());
        Ask(ben, DonationAssetType.Escape);
        // While nobody has given, the asker's collectButton takes the request back, after a
        // confirmation.
        Press(ben, Bubble(ben).collectButton);
        Press(ben, ButtonOf(ben.Find<ConfirmationPopup>()!, "donation.take_back"));
        Assert.Empty(chat.Bubbles);
        Assert.Empty(other.Bubbles);
        Assert.False(other.donationPinButton.ActiveInTree);

        Press(ben, chat.donationButton);
        var button = chat.chatDonationPopup.typeRows[0].requestButton;
        // Taking the request back does not end the cooldown: the next one is refused until the
        // panel's button opens up by itself.
        AssertRefused(ben, button, "donation.cooldown_recent");
        ben.PlayUntil(() => !button.Refused, atMost: 20);
        Press(ben, button);
        Assert.Single(other.Bubbles);
    }

    [Fact]
    public void ARequestThatIsTakenBackLeavesNoBadge()
    {
        Open<ChatGroupPopup>(ben.AtHome());
        Press(ava, Open<ChatGroupPopup>(ava.AtHome()).closeButton!);
        // Covers a request that was read before it is taken back and one that was not. Each round
        // has to end with the badge off, which the next one starts from.
        foreach (var isRead in new[] { true, false })
        {
            var request = World.Do(server => server.Get<Donations>().Open(server.Accounts[ben.UserId], clanId, server.Get<Donations>().Rules.types[0]));
            World.Play(1);
            Assert.True(ava.Get<AllData>().GroupHaveNewMessage);
            if (isRead)
                Press(ava, Open<ChatGroupPopup>(ava).closeButton!);
            ben.Wait(() => ben.Get<AllData>().CancelDonationRequest(clanId, request.requestId));
            World.Play(1);
            Assert.False(ava.Get<AllData>().GroupHaveNewMessage);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ATicketThatCameWhileItsAskerWasAwayLightsTheBadgeUntilItIsCollected(bool isInAMatch)
    {
        // Visits the chat once, so that nothing older can light the badge later.
        Press(ben, Open<ChatGroupPopup>(ben.AtHome()).closeButton!);
        if (isInAMatch)
            ben.Wait(() => ben.Get<NetworkGameManager>().HandleOfflineMode(GameMode.OfflineBot, 4));
        else
            ben.Close();
        World.Do(server =>
        {
            var donations = server.Get<Donations>();
            // Paying with gems makes the gift independent of the tickets Ava holds.
            donations.Give(server.Accounts[ava.UserId], donations.Open(server.Accounts[ben.UserId], clanId, donations.Rules.types[0]), withGems: true);
        });
        if (isInAMatch)
        {
            ben.Play(5);
            ben.Wait(GameExitConfirmation.QuitGameAsync);
        }

        var game = (isInAMatch ? ben : ben.StartAgain()).PlayUntilHome();
        game.Play(1);
        // The first visit just reads and the second collects. The check at the top of the second
        // round proves that reading alone leaves the badge lit.
        foreach (var isCollected in new[] { false, true })
        {
            Assert.True(game.Get<AllData>().GroupHaveNewMessage);
            var chat = Open<ChatGroupPopup>(game);
            if (isCollected)
                Press(game, Bubble(game).collectButton);
            Press(game, chat.closeButton!);
            game.Play(2);
        }
        Assert.False(game.Get<AllData>().GroupHaveNewMessage);
    }

    [Fact]
    public void ATicketThatWaitsKeepsTheBadgeLitWhenTheRequestOfAnotherIsTakenBack()
    {
        Press(ben, Open<ChatGroupPopup>(ben.AtHome()).closeButton!);
        ben.Play(2);
        var other = World.Do(server =>
        {
            var donations = server.Get<Donations>();
            donations.Give(server.Accounts[ava.UserId], donations.Open(server.Accounts[ben.UserId], clanId, donations.Rules.types[0]), withGems: true);
            // Opened after Ben's ticket was given. Taking this newer request back must not clear
            // the badge that the ticket keeps lit.
            return donations.Open(server.Accounts[ava.UserId], clanId, donations.Rules.types[0]);
        });
        ava.AtHome().Wait(() => ava.Get<AllData>().CancelDonationRequest(clanId, other.requestId));
        World.Play(2);
        Assert.True(ben.Get<AllData>().GroupHaveNewMessage);
    }

    [Fact]
    public void SwitchedOffDonationsOnlySaySo()
    {
        World.Server.Content.Edit("game-info", info => info["donationIsActive"] = false);
        var chat = Open<ChatGroupPopup>(ava.AtHome());
        AssertRefused(ava, chat.donationButton, "donation.inactive");
        Assert.False(chat.chatDonationPopup.Active);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ThePinWalksThroughTheRequestsAndLoadsWhatIsMissing(bool isFirstPageLost)
    {
        // After Ben's request come his 25 lines, Cy's request and 25 more, so 51 entries lie below
        // it and 25 below Cy's. The pin has to load older pages to reach them.
        foreach (var requester in new[] { ben.UserId, cy.UserId })
        {
            World.Do(server =>
            {
                server.Get<Donations>().Open(server.Accounts[requester], clanId, server.Get<Donations>().Rules.types[0]);
                for (var line = 0; line < 25; line++)
                    server.Get<Channels>().Post(ChatChannel.OfGroup(clanId), requester, new { Content = "Please!", SenderName = "Mate", IsGroupMessage = true });
            });
            World.Play(1);
        }

        ava.AtHome();
        // Fails the reading of the channel just while the chat opens, so the pin has to work from
        // a chat without its first page.
        if (isFirstPageLost)
            World.Script("GET /v2/channel/{id}", _ => throw ApiError.Invalid("no"));
        var chat = Open<ChatGroupPopup>(ava);
        World.Unscript("GET /v2/channel/{id}");
        // Starts at the newest request, Cy's at dot 0, goes on to Ben's at dot 1, and then round
        // to Cy's again.
        foreach (var (name, dot) in new[] { ("Cy", 0), ("Ben", 1), ("Cy", 0) })
        {
            Assert.Contains(name, chat.donationPinLabel.GetText());
            Assert.Equal(dot, chat.donationPinPager.ActiveIndex);
            Press(ava, chat.donationPinButton);
            var bubble = chat.Bubbles.OfType<ChatMessageDonation>().Single(request => request.Record!.donation!.requesterName == name);
            // Being loaded is not enough: the list must have scrolled until the button to give
            // lies inside its visible part.
            Assert.True(bubble.FindAbove<ScrollView>()!.ScreenRect.Contains(bubble.donateButton.ScreenRect.Center));
        }
    }
}
