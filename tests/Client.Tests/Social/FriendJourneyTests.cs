/*
 * Follows players by taps from the friends' screens into gifts, profiles, reports and the inbox,
 * on devices that share one test server. Most of the journeys begin at the home panel and end with
 * a look at both the screen and the server's state. Changes that no tap can cause, such as a gift
 * or the passing of a week, are made through World. Several tests also require that the device has
 * logged no errors.
 */
using Brelta.Rules;
using Brelta.Server;

namespace Brelta.Client.Tests.Social;

/// <summary>Ways that lead from the friends' screens through those of other areas.</summary>
public sealed class FriendJourneyTests : InboxFixture
{
    /// <summary>
    /// Needs a device that shows the home panel and has a friend, and opens the first friend's
    /// chat. A missing step fails at once on the null.
    /// </summary>
    static ChatFriendPopup OpenChat(Device game)
    {
        Tap(game, game.Find<HomePanel>()!.friendButton);
        Tap(game, game.Find<FriendCard>()!);
        return game.Find<ChatFriendPopup>()!;
    }

    [Fact]
    public void APlayerAloneGetsFromASuggestionToAGift()
    {
        World.Settings.HasMadeUpPlayers = true;
        var game = Player();
        Tap(game, game.Find<HomePanel>()!.friendButton);
        Tap(game, game.Find<FriendPanel>()!.Find<Button>("Search")!);
        var suggestion = game.Find<SearchPeopleUserCard>()!;
        // Puts the suggested player two days into the past. The card can say "moments ago" later
        // only if the time was renewed when the friendship began.
        World.Change(suggestion.GetPlayerInfo()!.UserId!, other => other.Player.lastOnlineTime -= 2 * 24 * 3600);
        Tap(game, suggestion);
        Tap(game, game.Find<OthersProfilePopup>()!.friendRequest);
        Assert.False(suggestion.IsAlive());

        game.PlayUntil(() => Banners(game).Count == 2, atMost: 6);
        game.Play(0.6);
        Assert.True(game.Find<FriendCard>()!.Find<Badge>()!.Active);
        Assert.Contains(game.Find<FriendCard>()!.FindAll<TextPrefab>(), text => text.GetText() == LocalizationManager.Get("chat.moments_ago"));
        // Formatting with an empty name leaves the fixed part of the text, which picks the gift's
        // banner out of the two whoever the friend is.
        Tap(game, Banners(game).Single(card => card.notifTitle.GetText().Contains(LocalizationManager.GetFormatted("notif.have_gift_from", ""), StringComparison.Ordinal)));
        game.Play(3);
        Assert.Equal(suggestion.GetPlayerInfo()!.UserId, game.Find<ChatFriendPopup>()!.ChatOwnerId);
        Tap(game, game.Find<ChatMessageFriendGift>()!.Find<Button>("Accept")!);

        Assert.NotNull(game.Find<RewardPopup>());
        Assert.Equal(Purse + 200, game.Account.Player.coin);
        Assert.False(game.Get<AllData>().FriendHaveNewMessage);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void ABubbleLeadsToAReportAndToTheProfileWhereItsWriterIsBlocked()
    {
        var games = Friends(2);
        var ann = games[0];
        var ben = games[1];
        var chat = OpenChat(ann);
        OpenChat(ben).OnSubmitChat("you idiot");
        ann.Play(1);

        Tap(ann, chat.Bubbles[0].contentHolder);
        Tap(ann, ann.Find<ChatOptionPopup>()!.Find<Button>("Report")!);
        ann.Type("an idiot himself");
        Tap(ann, ann.Find<ReportPopup>()!.form.ReportButton);
        var report = Assert.Single(World.Do(server => server.Get<Reports>().About(ben.UserId)));
        // The reason that ann typed is censored, while the reported message is kept word for word
        // as evidence.
        Assert.Equal(("an *** himself", """{"chatMessage":"you idiot"}"""), (report.Reason, report.Context));

        Tap(ann, chat.Bubbles[0].contentHolder);
        Tap(ann, ann.Find<ChatOptionPopup>()!.Find<Button>("Profile")!);
        Tap(ann, ann.Find<OthersProfilePopup>()!.removeFriend);
        Tap(ann, ann.Find<Toggle_Confirm>()!);
        Press(ann, "profile.remove_friend");
        Banner(ben, "notif.removed_from_their_friends_list", ann);

        // Blocking is one-sided: ann's side says Blocked, ben's merely that there is no
        // friendship. Chat and card must be gone on both devices.
        Assert.Equal(FriendStatus.Blocked, Status(ann, ben));
        Assert.Equal(FriendStatus.None, Status(ben, ann));
        Assert.All(games, game => Assert.True(game.Find<ChatFriendPopup>() is null && game.Find<FriendCard>() is null && !game.Errors.Any()));
    }

    [Fact]
    public void AChatFromAGiftsBannerKnowsThatTheFriendIsThereAndTheCardWhenTheyLeft()
    {
        var games = Friends(2);
        var ann = games[0];
        var ben = games[1];
        var friend = ben.Get<AllData>().Friends.KnownFriends[0];
        // Makes the known time hopelessly old. Online, and "moments ago" after ann has left, can
        // then come only from fresh news and not from this value.
        friend.lastOnlineTime = 1;
        World.Do(server => server.Get<FriendGifts>().Give(ann.UserId, ben.UserId, FriendGifts.ForNewFriends));
        Tap(ben, Banner(ben, "notif.have_gift_from", ann));
        Assert.Equal(OnlineStatusEnum.Online, ben.Find<UserInfoCard_Header>()!.Find<OnlineStatus>()!.Status);

        ann.Close();
        ben.Play(1);
        Assert.Equal(LocalizationManager.Get("chat.moments_ago"), TimeAgoFormatter.GetLastOnlineTimeText(friend));
        Assert.Single(ben.Find<UserInfoCard_Header>()!.FindAll<TextPrefab>(), text => text.ActiveInTree && text.GetText() == LocalizationManager.Get("chat.moments_ago"));
    }

    [Fact]
    public void TheEndOfAWeekBringsItsPrizeToTheInbox()
    {
        var game = Player();
        World.Do(server => server.Get<MatchRewards>().Book(server.Accounts[game.UserId], "match", GameMode.Online4Player, rank: 1, moneyLeft: 0));
        game.Close();
        // Lands 30 seconds before the weekly season ends. Play(10) uses up part of that, so the
        // end falls within the 30 seconds of waiting below. The match has to be booked before the
        // jump to count for this week.
        World.Jump(Season.Of(SeasonBoard.Weekly, Tehran.DayOf(World.Now)).End - World.Now - TimeSpan.FromSeconds(30));
        game = game.StartAgain().PlayUntilHome();
        game.Play(10);
        // Popups from the start would lie over the banner and take the tap.
        ClientCoordinator.Instance!.CloseAllPopups();

        game.PlayUntil(() => Banners(game).Count > 0, atMost: 30);
        game.Play(0.6);
        Tap(game, Assert.Single(Banners(game)));
        var coins = game.Account.Player.coin;
        Tap(game, Row<RewardNotificationItem>(game, NotificationPopupType.News).receiveButton);
        Assert.NotNull(game.Find<RewardPopup>());
        Assert.True(game.Account.Player.coin > coins);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void AServerThatFailsTheCallForAnUnknownCodeIsUnderstood()
    {
        var game = Player();
        // The call itself fails here instead of returning a refusal. The player must still read
        // the translated text and not "no such code".
        World.Script("sendfriendbycode", _ => throw ApiError.Invalid("no such code"));
        Assert.Equal(LocalizationManager.Get("user_id.invalid"), game.Wait(() => game.Get<AllData>().RequestFriendShip("nobody")).Message);
    }

    [Fact]
    public void AMessageThatTheServerRemovesLeavesNoEmptyBubble()
    {
        var ann = Veteran();
        var ben = World.NewClient();
        Befriend(ann.UserId, ben.UserId);
        var chat = OpenChat(ann.AtHome());
        // The anonymous objects below take their property name from this variable, so renaming it
        // would change the field that the server receives.
        var channel_id = ChatChannel.Between(ann.UserId, ben.UserId).Id;
        ben.Ask("channel_join", new { target = ann.UserId, type = 2 });
        ben.Ask("channel_message_send", new { channel_id, content = """{"Content":"soon gone"}""" });
        ann.Play(1);

        // The message is removed by a direct call from ben, who has no screens in this test. The
        // bubble must vanish altogether, with no placeholder.
        ben.Ask("channel_message_remove", new { channel_id, message_id = Assert.Single(chat.Bubbles).MessageId });
        ann.Play(1);
        Assert.Empty(chat.Bubbles);
    }
}
