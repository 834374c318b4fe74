/*
 * Plays a simulated game against a test server and checks what its inbox and news popups make of
 * prizes, letters, notices and news. A test plants something on the server through World.Do, or
 * replaces an answer with World.Script, then lets time run with Play or PlayUntil and looks at
 * rows, popups and coins. The played pauses give requests and redraws time to finish, so they
 * belong to the tests. Some tests start the game again; from then on the Device returned by
 * StartAgain must be used, because rows and popups found earlier belong to the former run.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Notifications;

public sealed class NewsTabTests : InboxFixture
{
    const NotificationPopupType Tab = NotificationPopupType.News;

    /// <summary>
    /// The 500 coins are what the claim tests expect on top of Purse, so both have to change
    /// together.
    /// </summary>
    void Award(Device game) => World.Do(server => server.Get<SeasonPrizes>().Award(game.UserId, SeasonBoard.Weekly, "1", 1, Goods.Coins(500)));

    void Write(Device game, PersonalMessage message) => World.Do(server => server.Get<PersonalMessages>().Send(game.UserId, message));

    /// <summary>
    /// The first claim goes out on a silent line that is then cut, so the row has to stay and be
    /// pressable. After the retry the same prize is claimed by two presses in a row, which may pay
    /// 500 coins only once.
    /// </summary>
    [Fact]
    public void APrizeSurvivesACutLineAndADoubleClickPaysOnce()
    {
        var game = Player();
        Award(game);
        game.Play(1);
        var row = Row<RewardNotificationItem>(game, Tab);
        game.Line.IsSilent = true;
        game.Press(row.receiveButton);
        game.Play(0.5);
        game.Line.Cut();
        game.PlayUntil(() => ShowsHomeError, atMost: 6);
        Assert.True(row.IsAlive() && row.receiveButton.Interactable);
        game.Line.Mend();
        PressRetry(game);
        game.Play(3);

        // Looked up anew, so that the rest doesn't depend on the former row outliving the retry.
        row = Row<RewardNotificationItem>(game, Tab);
        // A point on the screen instead of the button: the second press hits whatever stands there
        // by then, as a player's double click would.
        var place = row.receiveButton.ScreenRect.Center;
        game.Press(place);
        game.Press(place);
        game.Play(2);
        Assert.Single(game.Root.FindAll<RewardPopup>());
        // The purse is checked twice, in the account and in the copy that the game keeps in
        // AllData. One could be right while the other is stale or counted double.
        Assert.Equal(Purse + 500, game.Account.Player.coin);
        Assert.Equal(Purse + 500, game.Get<AllData>().thisPlayer!.coin);
        Assert.True(row.IsDestroyed);
        Assert.Empty(Kept(game));
    }

    /// <summary>
    /// The spaces around already_claimed belong to the case: the refusal must still find its own
    /// text and not the general one.
    /// </summary>
    [Theory]
    [InlineData(" already_claimed ", "notif.this_reward_has_already_been")]
    [InlineData("null_response", "common.connection_error_please_try_again")]
    [InlineData("", "notif.couldn_t_claim_leaderboard_reward")]
    public void ARefusedClaimSaysWhyAndKeepsItsRow(string error, string key)
    {
        var game = Player();
        Award(game);
        game.Play(1);
        var row = Row<RewardNotificationItem>(game, Tab);
        World.Script("claim_leaderboard_reward", _ => new { success = false, error });
        game.Press(row.receiveButton);
        game.PlayUntil(() => Shows(game, key), atMost: 5);
        Assert.True(row.IsAlive() && row.receiveButton.Interactable);
    }

    /// <summary>
    /// The server does pay here, only its answer gets lost. The game first reports that, and has to
    /// find out by itself within the next 5 seconds that the 500 coins are there and the row must
    /// go.
    /// </summary>
    [Fact]
    public void APrizeWhoseAnswerWasLostIsNotOfferedAgain()
    {
        var game = Player();
        Award(game);
        game.Play(1);
        var row = Row<RewardNotificationItem>(game, Tab);
        game.Line.LoseAnswerTo("claim_leaderboard_reward");
        game.Press(row.receiveButton);
        game.PlayUntil(() => Shows(game, "error.no_answer"), atMost: 12);
        game.Play(5);
        Assert.Equal(Purse + 500, game.Get<AllData>().thisPlayer!.coin);

        Assert.True(row.IsDestroyed);
        Assert.Empty(OpenInbox(game, Tab).Items.OfType<RewardNotificationItem>());
    }

    /// <summary>
    /// Expects the newest row on top. The news dated 2090 comes first, then the letter, the
    /// tournament notice and the prize in the reverse order of their sending, and the undated news
    /// last.
    /// </summary>
    [Fact]
    public void FourKindsAreMergedByTimeAndNoRowStandsTwice()
    {
        var game = Player();
        Award(game);
        game.Play(2);
        World.Do(server => server.Notices.Send(game.UserId, 300, "", new { message = "won" }));
        // Its content is a list where the other notice has an object. It must neither get a row
        // nor keep the others from theirs, which is why five rows are expected and not six.
        World.Do(server => server.Notices.Send(game.UserId, 200, "", "[\"broken\"]", push: false));
        game.Play(2);
        Write(game, new("Hello"));
        World.Script("get_messages", _ => new { messages = new { a = new { id = 1, text = "undated" }, b = new { id = 2, text = "later", sentDate = "2090-01-01" } } });
        game.Close();
        game = game.StartAgain().PlayUntilHome();
        game.Wait(game.Get<AllData>().GetNews);

        var inbox = OpenInbox(game);
        // With slow answers the three tab changes overlap, so rows of the first visit may still be
        // arriving when the tab is opened for the second time. Without the delay a doubled row
        // could go unnoticed.
        game.Line.Delay = 0.2;
        foreach (var tab in new[] { Tab, NotificationPopupType.GameInvite, Tab })
            inbox.TabOf(tab).Pressed!();
        game.Play(3);
        Assert.Equal(
            [typeof(NewsNotification), typeof(PlayerPersonalNotificationItem), typeof(TournamentNotification), typeof(RewardNotificationItem), typeof(NewsNotification)],
            inbox.Items.Select(row => row.GetType()));
    }

    /// <summary>
    /// The letter is opened twice from the same row. OK only closes it, and 1002 stays among what
    /// is kept; the remove button takes away both the row and the kept entry, after which the tab
    /// says that it is empty.
    /// </summary>
    [Fact]
    public void ANewcomersWelcomeStaysAfterOkAndGoesWhenRemoved()
    {
        var game = World.NewDevice("en").Start().PlayUntilHome();
        ClientCoordinator.Instance!.CloseAllPopups();
        Assert.True(HasBadge(game));
        var row = Assert.Single(OpenInbox(game, Tab).Items);
        Tap(game, row);
        var letter = game.Find<PlayerPersonalNotificationPopup>()!;
        Assert.Equal("Welcome to the table!", letter.titleText.GetText());
        Assert.NotNull(letter.image.Picture);
        Tap(game, letter.okButton);
        Assert.Equal([1002], Kept(game));

        Tap(game, row);
        Tap(game, game.Find<PlayerPersonalNotificationPopup>()!.removeButton);
        Assert.True(row.IsDestroyed && Shows(game, "chat.no_messages_yet"));
        Assert.Empty(Kept(game));
    }

    /// <summary>
    /// The picture's address leads to nothing, so the letter must open without a picture and
    /// without a loading sign that stays. OK must not hand an address with the file scheme to the
    /// browser, so Browsed stays empty.
    /// </summary>
    [Fact]
    public void ADeadPictureAndAFileAddressHarmNothing()
    {
        var game = Player();
        Write(game, new("Hello", image_url: $"{World.Address}web/none.png", redirect_url: "file:///etc/passwd"));
        Tap(game, Row<PlayerPersonalNotificationItem>(game, Tab));
        var letter = game.Find<PlayerPersonalNotificationPopup>()!;
        Assert.False(letter.image.Active || ShowsLoading);
        Tap(game, letter.okButton);
        Assert.Empty(game.Browsed);
    }

    /// <summary>
    /// Three seconds at home bring a newcomer no news. SetReturnedFromGame has to come before the
    /// home panel is opened again, as that opening is what shows them. The final wait is itself the
    /// check, and it also asks for a loaded picture.
    /// </summary>
    [Fact]
    public void ANewcomerIsSparedTheNewsUntilAfterTheFirstMatch()
    {
        var game = World.NewDevice().Start().PlayUntilHome();
        game.Play(3);
        Assert.Null(game.Find<NewsPopup>());
        ClientCoordinator.Instance!.CloseAllPopups();
        game.Get<ConnectionService>().SetReturnedFromGame();
        game.Wait(() => ClientCoordinator.Instance!.ReOpenPanel<HomePanel>());
        game.PlayUntil(() => game.Find<NewsPopup>() is { newsImage.Picture: not null }, atMost: 20);
    }

    /// <summary>
    /// A popup that was closed while it waited behind another doesn't count as seen, so no news6
    /// mark may be written. Then two marks are deleted and the game is started three times: it
    /// finds 2, 1 and 0 unseen news, as each Back closes one of them.
    /// </summary>
    [Fact]
    public void OnlyNewsThatWereSeenStayAwayOnceTheyAreClosed()
    {
        var game = Player();
        game.Open<ComebackRewardPopup>();
        // It waits for its turn, and a match or an error closes both.
        game.Open<NewsPopup>().SetNews([new Message { id = 6 }]);
        ClientCoordinator.Instance!.CloseAllPopups();
        Assert.False(Preferences.Current.Has("news6"));

        Preferences.Current.Delete("news4");
        Preferences.Current.Delete("news5");
        foreach (var left in new[] { 2, 1, 0 })
        {
            game.Close();
            game = game.StartAgain().PlayUntilHome();
            game.Play(2);
            // Counted while the popup is still open: the news on show is among those left until
            // Back closes it.
            Assert.Equal(left, game.Wait(game.Get<AllData>().CheckForNewNews).Count);
            Assert.Equal(left > 0, game.Find<NewsPopup>() is not null);
            game.Press(Key.Back);
        }
    }

    /// <summary>
    /// The first news holds its OK button back until its picture is there. The next two get no
    /// picture in time, so after 2.5 seconds the button comes without one, and a late picture may
    /// appear only if its own news is still on show.
    /// </summary>
    [Fact]
    public void NewsComeWithTheirPictureOrGetItLater()
    {
        var game = Player();
        // An address the test server can answer with a real picture. The number added as a query
        // tells the three requests apart, as in ?2, and is the key in Asked.
        var address = game.Wait(game.Get<AllData>().GetNews)[^1].url;
        var web = new SlowWeb();
        game.Own(new WebPictures(web) { InBackground = false });
        var news = game.Open<NewsPopup>();
        news.SetNews([.. new[] { 1, 2, 3 }.Select(id => new Message { id = id, text = $"News {id}", url = $"{address}?{id}" })]);
        game.Play(1);
        Assert.False(news.okButton.ActiveInTree);
        Answer(1);
        Assert.True(news.okButton.ActiveInTree && news.newsImage.ActiveInTree);

        // Each tap closes the news before: with id 2 it closes news 1 and shows news 2, with id 3
        // it closes news 2. News 3 is thus on show after the loop, while the requests for 2 and 3
        // are both open.
        for (var id = 2; id <= 3; id++)
        {
            game.Play(1);
            Tap(game, news.okButton);
            Assert.False(news.okButton.ActiveInTree);
            game.Play(2.5);
            Assert.True(news.okButton.ActiveInTree && !news.newsImage.ActiveInTree && !ShowsLoading);
        }

        // News 2 is closed by now, so its picture must not turn up in news 3.
        Answer(2);
        Assert.False(news.newsImage.ActiveInTree);
        Answer(3);
        Assert.True(news.newsImage.ActiveInTree);

        // Completes the open request for one news and plays a moment so that the popup can react.
        // The picture must have been asked for before, else the lookup in Asked throws.
        void Answer(int id)
        {
            var picture = World.Server.Answer(new WebCall("GET", new(address!), null, [])).Body;
            var turns = SynchronizationContext.Current;
            // Else what waits for it would go on in another thread.
            SynchronizationContext.SetSynchronizationContext(null);
            web.Asked[$"?{id}"].SetResult(new() { Content = new ByteArrayContent(picture) });
            SynchronizationContext.SetSynchronizationContext(turns);
            game.Play(0.1);
        }
    }

    /// <summary>Answers when the test does.</summary>
    sealed class SlowWeb : HttpMessageHandler
    {
        /// <summary>
        /// Open requests by their query, such as ?1. A repeated request replaces the former entry,
        /// so only the latest one can be answered.
        /// </summary>
        public Dictionary<string, TaskCompletionSource<HttpResponseMessage>> Asked { get; } = [];

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) =>
            (Asked[request.RequestUri!.Query] = new()).Task;
    }

    /// <summary>
    /// Two unseen news are shown one after the other in the same popup. The first can be closed
    /// only by its OK button, the second by an icon as well. After another start neither returns,
    /// yet both kinds of rows can still be read in the tab.
    /// </summary>
    [Fact]
    public void NewsPopUpInTurnAndNeverAgain()
    {
        var game = Player();
        Preferences.Current.Delete("news4");
        Preferences.Current.Delete("news5");
        Restart();
        var news = game.Find<NewsPopup>()!;
        Assert.True(news.newsImage.Picture is not null && news.closeButton == news.okButton);
        game.Press(Key.Back);
        game.Play(1);
        Assert.True(news.closeButton is IconButton { ActiveInTree: true });
        Tap(game, news.closeButton);
        Restart();
        Assert.Null(game.Find<NewsPopup>());

        var rows = OpenInbox(game, Tab).Items;
        // Only the first two of the five rows can be pressed; the others have no action at all.
        Assert.Equal([true, true, false, false, false], rows.Select(row => row.Pressed is not null));
        Tap(game, rows[0]);
        Tap(game, game.Find<NewsPopup>()!.okButton);
        Assert.EndsWith("leaderboards.html", Assert.Single(game.Browsed).AbsoluteUri);

        // Replaces the captured game, so what was found in the former run must not be used after
        // it.
        void Restart()
        {
            game.Close();
            game = game.StartAgain().PlayUntilHome();
            game.Play(2);
        }
    }
}
