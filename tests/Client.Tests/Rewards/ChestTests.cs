/*
 * Checks how rewards become cards and how the chest deals them out. `RewardHolder.For` turns
 * reward lines and the player's former holdings into cards with a start and an end value,
 * `RewardPopup` deals them tap by tap through `RewardPopupAnimator`, and `RewardUI` draws one card
 * and runs its counter. Tests of the whole flow use a device at the home screen; those of a single
 * card's layout or title need only a `HeadlessHost` with the offline services started.
 */
namespace Brelta.Client.Tests.Rewards;

public sealed class ChestTests : RewardFixture
{
    [Fact]
    public void EachTapDoesOneThingAndADoubleClickShowsNoCardTwice()
    {
        var game = World.AtHome();
        List<string> calls = [];
        // The third argument is what the player held before the reward: coins count from 700 to
        // 800 and gems from 20 to 25. The avatar has no amount, so its counter stays empty.
        game.Wait(() => RewardPopup.Show(new() { coinCount = 100, gemCount = 5, avatarId = 5 }, "other", new() { coin = 700, gem = 20 }, () => calls.Add("filled"), () => calls.Add("closed")));
        var chest = Arrived<RewardPopup>(game);
        var stage = chest.Find<RewardPopupAnimator>()!;
        void Tap(double seconds)
        {
            game.Press(chest.openChestButton);
            game.Play(seconds);
        }

        // Back must neither open nor close a chest that still holds its cards. By now the filled
        // callback has run; the closed one waits for the end.
        game.Press(Key.Back);
        Assert.Equal("3", chest.CardsLeft);
        Assert.Equal("filled", Assert.Single(calls));
        // Two taps without a pause in between must bring out one card only, still face down, so a
        // double click cannot skip a reward.
        Tap(0);
        Tap(0.5);
        Assert.Equal("2", chest.CardsLeft);
        Assert.Equal(RewardItem.Coin, stage.Card!.Kind);
        Assert.False(stage.Card.IsFaceUp);
        // A tap on a card that lies face down turns it at once and deals no other. The counter
        // stands at its first step, 705, since 100 coins are counted in twenty steps of 5.
        Tap(0);
        Assert.Equal("2", chest.CardsLeft);
        Assert.True(stage.Card.IsFaceUp);
        Assert.Equal("705", stage.Card.CounterText);
        Tap(3);
        Assert.Equal("1", chest.CardsLeft);
        Assert.Equal("25", stage.Card.CounterText);
        Tap(3);
        Assert.Equal("0", chest.CardsLeft);
        Assert.Equal("", stage.Card.CounterText);
        Assert.NotEqual(LocalizationManager.Get("reward.avatar"), stage.Card.Title);

        // After the last card two quick taps lead to the row of all three cards; the second must
        // not close the chest before the row has been seen. Only the next tap closes it.
        Tap(0.2);
        Tap(2);
        Assert.Equal(3, chest.FindAll<RewardUI>().Count());
        Tap(1);
        Assert.True(chest.IsDestroyed);
        Assert.Equal(["filled", "closed"], calls);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void AChestThatIsStillClosedWaitsWhileTheLineIsMended()
    {
        var game = World.AtHome();
        game.Get<AllData>().SetHasEnteredGameAtLeastOnce();
        game.Close();
        World.Jump(TimeSpan.FromDays(1));
        game = game.StartAgain().PlayUntilHome();
        game.Press(Arrived<DailyRewardPopup>(game).receiveButton);
        Arrived<RewardPopup>(game);
        // The line breaks before the first tap, and 15 seconds after it is mended the same cards
        // must still be there to empty.
        game.Line.Cut();
        game.Play(3);
        game.Line.Mend();
        game.Play(15);
        EmptyChest(game);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void TheRaysStayBehindTheClosedSafeInEveryWindow()
    {
        var game = World.AtHome();
        game.Wait(() => RewardPopup.Show(new() { coinCount = 100 }, "other", new() { coin = 700 }));
        var chest = Arrived<RewardPopup>(game);
        // Changes the window to a tall, narrow shape while the chest is open; a picture placed
        // once and not laid out anew would drift away from the other.
        game.Resize(game.CanvasFor(420, 960));
        game.Play(0.1);
        Assert.InRange(System.Numerics.Vector2.Distance(chest.Find<Safe>()!.ScreenRect.Center, chest.Find<Rays>()!.ScreenRect.Center), 0, 1);
    }

    [Fact]
    public void AnOpenChestTakesTheNextRewardInFrontOfWhatHasComeMeanwhile()
    {
        var game = World.AtHome();
        game.Wait(() => RewardPopup.Show(new() { coinCount = 100 }, "other", new() { coin = 700 }));
        var calendar = game.Open<DailyRewardPopup>();
        // The calendar opened after the chest and so lies over it. A further reward has to bring
        // the chest to a higher sibling index, or the player could not see or tap it.
        game.Wait(() => RewardPopup.Show(new() { coinCount = 50 }, "daily", new() { coin = 800 }));
        Assert.True(Arrived<RewardPopup>(game).SiblingIndex > calendar.SiblingIndex);
    }

    [Theory]
    [InlineData(150)]
    [InlineData(220)]
    public void APictureOverOneLineDoesNotStickToTheCardsUpperEdge(float width)
    {
        using var game = new HeadlessHost();
        OfflineServices.Start();
        var card = game.Root.Add(new Row { Children = [new RewardUI(width)] }).Find<RewardUI>()!;
        card.Initialize(ServiceLocator.Get<AllData>(), RewardItem.Coin, 200);
        card.ShowTitle();
        var picture = card.Find<RewardPicture>()!.ScreenRect;
        var words = card.FindAll<TextPrefab>().Single(text => text.GetText() == card.Title).ScreenRect;
        // The gap above the picture must be at least half the gap below the title, and no larger
        // than the picture is high. With 40 free below the words, the picture has to start 20 or
        // more below the card's edge.
        Assert.InRange(picture.Y - card.ScreenRect.Y, (card.ScreenRect.Bottom - words.Bottom) / 2, picture.Height);
    }

    [Fact]
    public void SideGamesAddTheirCardsAndCheckpointsGetAChestOfTheirOwn()
    {
        var game = World.AtHome();
        game.Wait(() => RewardPopup.Show(new()
        {
            puzzle_piece_id = "a",
            puzzle_piece_ids = ["a", "b"],
            irantourism_granted_stamp_count = 2,
            irantourism_granted_city_tile_id = " 7 ",
            puzzle_safepoint_rewards = [new() { reward = new() { coinCount = 20, avatarId = 5 } }, new()],
        }, "other", null));

        // Piece `a` is named twice but gets one card, and the city's id is read as 7 despite its
        // spaces. These cards have to be emptied first, because the checkpoint's chest follows
        // them.
        Assert.Equal([(RewardItem.PuzzlePiece, 0), (RewardItem.PuzzlePiece, 0), (RewardItem.IranTourismTicket, 7)], EmptyChest(game).Select(card => (card.item, card.value)));
        // Of the checkpoints only the 20 coins make a card, counting from 1000 to 1020; neither
        // the avatar beside them nor the empty second entry adds one.
        Assert.Equal([(1000, 1020)], game.Find<RewardPopup>()!.Holders.Select(card => (card.fromValue, card.toValue)));
    }

    [Fact]
    public void MoneyCountsOnFromCardToCardAndTicketsFromWhatWasHeld()
    {
        // For coins `content` is the amount; for a throwing gift it is the gift's id and `count`
        // the amount. So 200 goes to 250 and on to 280, and gift 4 goes from the 1 held to 4. The
        // dice gets -1 for both ends, which stands for no counter.
        RewardDto[] lines = [new() { content = 50 }, new() { content = 30 }, new() { item = RewardItem.RealTimeGift, content = 4, count = 3 }, new() { item = RewardItem.Dice, content = 9 }];
        var cards = RewardHolder.For(lines, new() { coin = 200, ticketInventory = new() { realTimeGifts = { [4] = 1 } } }, default);
        Assert.Equal([(200, 250), (250, 280), (1, 4), (-1, -1)], cards.Select(card => (card.fromValue, card.toValue)));
    }

    [Fact]
    public void EveryThingToThrowComesAsItselfWhenItIsAGift()
    {
        using var game = new HeadlessHost();
        Assert.All(SocialContent.ThrowingItems, item => Assert.Equal(game.Content.Picture(item.sprite), RewardItem.RealTimeGift.Picture(item.id)));
        // Compares ids and their order, so a throwing item added to one list and not to the other
        // fails here.
        Assert.Equal(SocialContent.ThrowingItems.Select(item => item.id), RewardKinds.GetItemNames().Keys);
    }

    /// <summary>
    /// The number that decides between singular and plural is `value` for gems, tickets and cards,
    /// but `count` for throwing gifts, whose `value` is the id: gift 2 once is "Heart throw", gift
    /// 1 five times is "Slipper throws".
    /// </summary>
    [Theory]
    [InlineData(RewardItem.Gem, 1, 0, "Gem")]
    [InlineData(RewardItem.Gem, 3, 0, "Gems")]
    [InlineData(RewardItem.RedrawTicket, 1, 0, "Redraw ticket")]
    [InlineData(RewardItem.RedrawTicket, 3, 0, "Redraw tickets")]
    [InlineData(RewardItem.EscapeCard, 2, 0, "Escape cards")]
    [InlineData(RewardItem.RealTimeGift, 2, 1, "Heart throw")]
    [InlineData(RewardItem.RealTimeGift, 1, 5, "Slipper throws")]
    [InlineData(RewardItem.Avatar, 44, 0, "Avatar")]
    public void ACardNamesOneOrSeveralAndWithoutTheShopsListOnlyTheKind(RewardItem kind, int value, int count, string name)
    {
        using var game = new HeadlessHost();
        LocalizationManager.SyncAccountRegionFromPlayerMeta("en");
        OfflineServices.Start();
        var card = new RewardUI();
        card.Initialize(ServiceLocator.Get<AllData>(), kind, value, count);
        game.Play(0.1);
        Assert.Equal(name, card.Title);
    }

    /// <summary>
    /// The rows fit whole steps of about a twentieth of the distance, and at least 1. From 100 to
    /// 40 that is 3 down each time, 20 numbers. From 0 to 41 it is 2, and since twenty steps reach
    /// only 40, a 21st number ends exactly on 41. Equal ends still give one number.
    /// </summary>
    [Theory]
    [InlineData(1000, 1500, 1025, 20, 0.02)]
    [InlineData(10, 15, 11, 5, 0.05)]
    [InlineData(100, 40, 97, 20, 0.05)]
    [InlineData(0, 41, 2, 21, 0.05)]
    [InlineData(7, 7, 7, 1, 0.05)]
    public void ACounterTakesAboutTwentyStepsAndNeverPassesItsEnd(int from, int to, int first, int steps, double seconds)
    {
        var run = RewardUI.CounterSteps(from, to);
        Assert.Equal(first, run.Numbers[0]);
        Assert.Equal(to, run.Numbers[^1]);
        Assert.Equal(steps, run.Numbers.Count);
        Assert.Equal(seconds, run.Seconds);
    }

    [Fact]
    public void TheStarOfANewLevelFliesToTheExperienceBar()
    {
        var game = World.AtHome();
        var popup = game.Open<LevelupPopup>();
        popup.CloseAfterShowingTrail();
        // The trail is the last child of the popup's parent just after it is launched; it is
        // picked up here because it outlives the popup by a moment.
        var trail = popup.Parent!.Children[^1];
        game.PlayUntil(() => popup.IsDestroyed, atMost: 0.9);
        Assert.True(game.Find<XPHolder>()!.ScreenRect.Contains(trail.ScreenRect.Center));
        game.Play(0.2);
        Assert.True(trail.IsDestroyed);
    }

    [Fact]
    public void UnattendedEveryCardComesOutInTurnAndThenTheRow()
    {
        var game = World.AtHome();
        // The animator runs on its own, without the popup that would pass taps on to it. The
        // checks at 1.5, 3 and 5.2 seconds find the coins, the gems and then the finished row, so
        // changed timings in the animator have to be carried over here.
        var animator = PopupUICanves.instance!.Add(new RewardPopupAnimator());
        animator.Initialize(game.Get<AllData>(), RewardHolder.For(RewardLines.Of(new() { coinCount = 5, gemCount = 2 }), null, default));
        var isOver = false;
        animator.AnimateSequentialRewards(() => isOver = true);
        game.Play(1.5);
        Assert.Equal(RewardItem.Coin, animator.Card!.Kind);
        game.Play(1.5);
        Assert.Equal(RewardItem.Gem, animator.Card!.Kind);
        Assert.False(isOver);
        game.Play(2.2);
        Assert.True(isOver);
        Assert.Equal(2, animator.FindAll<RewardUI>().Count());
    }
}
