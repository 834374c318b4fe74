using Brelta.Server;

namespace Brelta.Client.Tests;

public sealed class BannerTests : InboxFixture
{
    [Fact]
    public void ACardBouncesOpenOnRealTimeAndALaterOneGoesWithTheFirst()
    {
        var game = Player();
        game.Clock.Scale = 0;
        game.Wait(() => NotificationSerives.ShowNotif("first"));
        var first = Assert.Single(Banners(game));
        Assert.InRange(first.Scale.X, 0, 0.3);
        game.Play(0.24);
        Assert.Equal(1.1, first.Scale.X, 0.02);
        game.Play(1.2);
        game.Wait(() => NotificationSerives.ShowNotif("second"));
        game.Press(game.Find<HomePanel>()!.offlineGameButton);
        game.Play(0.8);
        Assert.Equal(2, Banners(game).Count);
        Assert.NotNull(game.Find<OfflineGamePopup>());
        game.Play(0.3);
        Assert.True(first.IsDestroyed && Banners(game).Count == 1);
        game.Play(0.55);
        Assert.Empty(Banners(game));
    }

    [Fact]
    public void OverTheLobbyOnlyABannerWithoutAnActionShows()
    {
        var ann = Player();
        var ben = Player();
        Choose(ben, GameMode.Online4Player);
        Ask(ann, ben);
        World.Do(server => server.Notices.Send(ben.UserId, 112, "", new { clanName = "" }));
        Banner(ben, "notif.didn_t_accept_clan_membership");
        Assert.True(HasBadge(ben));
    }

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
        Send();
        game.Play(4);
        LookAt(tab);
        LookAt(tab);

        Ask(other, game);
        game.Play(4);
        Send();
        game.PlayUntil(() => Banners(game).Count > 0, atMost: 3);
        game.Play(0.6);
        Tap(game, Assert.Single(Banners(game)));
        AssertShown(tab);
        LookAt(NotificationPopupType.Friend);
        Send();
        game.Play(4);
        LookAt(tab);

        void Send() => World.Do(server => server.Notices.Send(game.UserId, code, "", new { message = "party", leaderboard_type = "weekly", rank = 1 }, World.NewAccount()));

        void LookAt(NotificationPopupType expected)
        {
            Tap(game, game.Find<HomePanel>()!.notificationButton);
            AssertShown(expected);
        }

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
        var rogue = World.NewAccount(other => other.Player.playerName = "<b>{0}</b>");
        World.Do(server => server.Get<Friendships>().Ask(server.Accounts[rogue], server.Accounts[game.UserId]));
        game.Play(1);
        Assert.Contains(RichText.Escape("<b>"), Assert.Single(Banners(game)).notifTitle.Text);
        Assert.Contains(RichText.Escape("<b>"), Row<FriendInviteNotificationItem>(game).text_holder.Text);
    }
}
