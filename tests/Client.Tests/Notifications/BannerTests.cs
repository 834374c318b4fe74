/*
 * Follows notification banners from their appearance to their end: movement, reading time, place
 * on the screen, and where a tap leads. Banners come either from a direct ShowNotif call or from a
 * notice that the simulated server sends. The tests then play the game on by set spans and look at
 * the cards, so the numbers in them are tied to the card's own timing.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Notifications;

public sealed class BannerTests : InboxFixture
{
    [Fact]
    public void ACardBouncesOpenOnRealTimeAndLetsPressesThroughWhenItLeadsNowhere()
    {
        var game = Player();
        // With the game's clock standing still, the card can only move if it runs on real time.
        game.Clock.Scale = 0;
        game.Wait(() => NotificationSerives.ShowNotif("first"));
        var first = Assert.Single(Banners(game));
        Assert.InRange(first.Scale.X, 0, 0.3);
        game.Play(0.24);
        // The card overshoots its full size on the way, reaching about 1.1 after 0.24 seconds.
        Assert.Equal(1.1, first.Scale.X, 0.02);
        game.Play(0.8);
        // The press is aimed at a home button while the card is still up; that the offline popup
        // opens shows that the card did not take it.
        game.Press(game.Find<HomePanel>()!.offlineGameButton);
        game.Play(0.8);
        Assert.NotNull(game.Find<OfflineGamePopup>());
        game.Play(0.3);
        Assert.Empty(Banners(game));
    }

    [Theory]
    [InlineData(12, false, 1.6)]
    [InlineData(12, true, 3.6)]
    [InlineData(38, true, 4.9)]
    [InlineData(400, true, 8)]
    public void ACardStaysUntilItCanBeReadAndPressedAndThenFades(int letters, bool leadsOn, double stay)
    {
        // For 12 letters without an action the fade starts at 0.45 + 1.6 = 2.05 seconds. The first
        // look, at 1.95, still finds full alpha. The second, at 2.35, is 0.3 into a fade of 0.5,
        // so an even fade has about 0.4 left, which is inside the range.
        const double Opening = 0.45, Fade = 0.5;
        var game = Player();
        var presses = 0;
        game.Wait(() => NotificationSerives.ShowNotif(new string('a', letters), leadsOn ? Count : null));
        var card = Assert.Single(Banners(game));
        game.Play(Opening + stay - 0.1);
        Assert.Equal(1, card.Alpha);
        game.Play(0.4);
        Assert.InRange(card.Alpha, 0.35, 0.6);
        // The finger goes up when the card would have gone.
        game.Receive(new PointerDown(0, card.ScreenRect.Center));
        game.Play(Fade);
        game.Receive(new PointerUp(0, card.ScreenRect.Center));
        game.Play(0.1);
        Assert.Equal(leadsOn ? 1 : 0, presses);
        Assert.Null(game.Find<DynamicNotificationPopup>());

        Task Count()
        {
            presses++;
            return Task.CompletedTask;
        }
    }

    [Fact]
    public void EachCardHasItsOwnTimeAndPlaceAndANewOneComesWhereThereIsRoom()
    {
        var game = Player();
        var first = Show("first");
        game.Play(0.5);
        var second = Show("A second one, which takes much longer to read");
        // The place is kept to show that the second card does not move up when the first one goes.
        // The third is shorter and then takes the room that became free above it.
        var place = second.ScreenRect;
        Assert.True(place.Y > first.ScreenRect.Bottom);
        game.PlayUntil(() => first.IsDestroyed, atMost: 3);
        game.Play(0.3);
        Assert.Equal(place, second.ScreenRect);
        var third = Show("third");
        Assert.True(third.ScreenRect.Bottom < place.Y);
        game.PlayUntil(() => second.IsDestroyed && third.IsDestroyed, atMost: 4);
        Assert.Null(game.Find<DynamicNotificationPopup>());

        DynamicNotifCard Show(string text)
        {
            game.Wait(() => NotificationSerives.ShowNotif(text));
            game.Play(0.5);
            return Banners(game).Single(card => card.notifTitle.GetText() == text);
        }
    }

    /// <summary>
    /// Three long banners are up before the screen opens, and all three must still be there when
    /// its cross is compared with them. Without that count the last check could pass on an empty
    /// list.
    /// </summary>
    [Theory]
    [InlineData(typeof(ShopPanel))]
    [InlineData(typeof(FriendPanel))]
    [InlineData(typeof(SettingPopup))]
    [InlineData(typeof(NotificationPopup))]
    public void AScreenThatOpensUnderBannersHasItsCrossBesideThem(Type type)
    {
        var game = Player();
        for (var count = 0; count < 3; count++)
            game.Wait(() => NotificationSerives.ShowNotif("It is so long that it stays while a screen opens under it"));
        Screen? screen = type.IsAssignableTo(typeof(Panel))
            ? game.Wait(() => ClientCoordinator.Instance!.OpenPanel(type))
            : game.Wait(() => ClientCoordinator.Instance!.OpenPopup(type));
        game.Play(1);
        Assert.Equal(3, Banners(game).Count);
        Assert.DoesNotContain(Banners(game), card => card.ScreenRect.Meets(screen!.closeButton!.ScreenRect));
    }

    [Fact]
    public void OverTheLobbyOnlyABannerWithoutAnActionShows()
    {
        var ann = Player();
        var ben = Player();
        Choose(ben, GameMode.Online4Player);
        // The request comes first and would lead somewhere if tapped, so it gets no banner in the
        // lobby. The clan notice that follows has no action and does, and the badge must be set as
        // well.
        Ask(ann, ben);
        World.Do(server => server.Notices.Send(ben.UserId, 112, "", new { clanName = "" }));
        Banner(ben, "notif.didn_t_accept_clan_membership");
        Assert.True(HasBadge(ben));
    }

    /// <summary>
    /// A null means that the tap opens none of the three popups looked for. The ban lasts until
    /// tomorrow, so it holds throughout the test.
    /// </summary>
    [Theory]
    [InlineData(-2, null)]
    [InlineData(104, null)]
    [InlineData(110, typeof(InviteRewardPopup))]
    [InlineData(201, typeof(NotificationPopup))]
    [InlineData(300, typeof(TournamentNewsPopup))]
    public void ABanStopsEveryRedirectButThoseToPrizes(int code, Type? screen)
    {
        var game = World.AtHome(me => (me.Player.banned, me.Player.bannedUntil) = (true, World.Now.AddDays(1).ToUnixTimeSeconds()));
        var sender = World.NewAccount();
        World.Do(server => server.Notices.Send(game.UserId, code, "", new { message = "text" }, sender));
        game.Play(1);
        Tap(game, Assert.Single(Banners(game)));
        Assert.Equal(screen, game.Root.FindAll<Popup>().SingleOrDefault(popup => popup is InviteRewardPopup or NotificationPopup or TournamentNewsPopup)?.GetType());
    }

    [Theory]
    [InlineData(-2, NotificationPopupType.Friend)]
    [InlineData(104, NotificationPopupType.GameInvite)]
    [InlineData(200, NotificationPopupType.News)]
    public void ABannerLeadsToTheTabThatItToldOfAndTheButtonToWhatIsNewElseToAnything(int code, NotificationPopupType tab)
    {
        var game = Player();
        var other = Player();
        // The banner is left to pass untouched, so it is the button that has to find the tab. The
        // second look has nothing new to go by and must still land on a tab with items.
        Send();
        game.Play(10);
        LookAt(tab);
        LookAt(tab);

        // Now two things are new. The tap on the banner must open the tab of its own notice and
        // leave the friend request unseen, so that the button leads there next.
        Ask(other, game);
        game.Play(10);
        Send();
        game.PlayUntil(() => Banners(game).Count > 0, atMost: 3);
        game.Play(0.6);
        Tap(game, Assert.Single(Banners(game)));
        AssertShown(tab);
        LookAt(NotificationPopupType.Friend);
        Send();
        game.Play(10);
        LookAt(tab);

        void Send() => World.Do(server => server.Notices.Send(game.UserId, code, "", new { message = "party", leaderboard_type = "weekly", rank = 1 }, World.NewAccount()));

        void LookAt(NotificationPopupType expected)
        {
            Tap(game, game.Find<HomePanel>()!.notificationButton);
            AssertShown(expected);
        }

        // Closing the inbox belongs to the check: the next tap is aimed at the home screen beneath
        // it.
        void AssertShown(NotificationPopupType expected)
        {
            var inbox = game.Find<NotificationPopup>()!;
            Assert.Equal((int)expected, inbox.Find<Segments>()!.Selected);
            Assert.NotEmpty(inbox.Items);
            Tap(game, inbox.closeButton!);
        }
    }

    [Fact]
    public void ANameIsNeverMarkup()
    {
        var game = Player();
        // The name holds both a tag and a format placeholder, so it would do harm if it were taken
        // as markup or as a pattern. The escaped tag has to appear in the banner and in the inbox
        // row.
        var rogue = World.NewAccount(other => other.Player.playerName = "<b>{0}</b>");
        World.Do(server => server.Get<Friendships>().Ask(server.Accounts[rogue], server.Accounts[game.UserId]));
        game.Play(1);
        Assert.Contains(RichText.Escape("<b>"), Assert.Single(Banners(game)).notifTitle.Text);
        Assert.Contains(RichText.Escape("<b>"), Row<FriendInviteNotificationItem>(game).text_holder.Text);
    }
}
