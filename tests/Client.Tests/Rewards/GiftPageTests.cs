/*
 * Plays through the page of free gifts: the films that pay coins or gems, the one-time gifts, gift
 * codes, the wheel and the boosters a code can bring. The helpers open the page or the wheel from
 * wherever the device stands, and the tests then follow a gift from the press through film or spin
 * to the chest and the account. The clock and the ad setting belong to the shared `World`, so they
 * are set before the device that should see them starts.
 */
namespace Brelta.Client.Tests.Rewards;

public sealed class GiftPageTests : RewardFixture
{
    /// <summary>
    /// Worked out anew at each use from the world's current time, so it has to be read again after
    /// a jump.
    /// </summary>
    TimeSpan UntilMidnight => Server.Tehran.StartOf(Server.Tehran.DayOf(World.Now).AddDays(1)) - World.Now;

    /// <summary>
    /// Takes the page that is already open, or else goes there from home, since some gifts leave
    /// the page standing and others close it.
    /// </summary>
    static FreeGiftPopup OpenPage(Device game) => game.Find<FreeGiftPopup>() ?? OpenFromHome<FreeGiftPopup>(game, home => home.FreeGiftButton);

    /// <summary>
    /// The card shows one of two buttons. Once the one for spinning again is active it has to be
    /// pressed, so the same helper serves for the first spin and for later ones.
    /// </summary>
    static WheelPopup OpenWheel(Device game)
    {
        var card = OpenPage(game).Find<FreeGiftCard_Wheel>()!;
        game.Press(card.reWheelButton.Active ? card.reWheelButton : card.button);
        return Arrived<WheelPopup>(game);
    }

    static void WatchFilm(Device game)
    {
        Arrived<AdFilm>(game);
        game.Play(10);
        Press(game, "ad.take_gift");
    }

    void UseNetwork(float adStatus) => World.Server.Content.Edit("game-info", info => info["adStatus"] = adStatus);

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void ANewPlayerTakesEveryGiftWhichStaysTakenUntilTheDayTurns(float adStatus)
    {
        UseNetwork(adStatus);
        var game = World.AtHome();
        var page = OpenPage(game);
        game.Press(page.Find<FreeGiftCard_Coin>()!.button);
        // While one card's film is being fetched the other card is locked, so two films cannot be
        // started together.
        Assert.False(page.Find<FreeGiftCard_Gem>()!.button.Interactable);
        WatchFilm(game);
        Assert.Equal(RewardItem.Coin, EmptyChest(game)[0].item);
        PressTwice(game, OpenPage(game).Find<FreeGiftCard_Gem>()!.button);
        WatchFilm(game);
        EmptyChest(game);
        PressTwice(game, OpenPage(game).Find<OneTimeGiftCardTelegram>()!);
        EmptyChest(game);
        game.Press(OpenPage(game).Find<OneTimeGiftCard_GiftCode>()!);
        Enter(game, Arrived<InsertCodePopup>(game), "salam");
        EmptyChest(game);
        // A new player begins with 1000 coins and 30 gems, so the four gifts so far have added 600
        // and 15. This is checked before the wheel, whose prize varies.
        Assert.Equal(1600, game.Account.Player.coin);
        Assert.Equal(45, game.Account.Player.gem);

        // Each spin is opened afresh, and the tickets left on the account must be 1 after the
        // first and 0 after the second.
        foreach (var ticketsLeft in new[] { 1, 0 })
        {
            PressTwice(game, OpenWheel(game).spinButton);
            EmptyChest(game);
            Assert.Equal(ticketsLeft, game.Account.Player.ticketInventory.rewheel);
        }
        Assert.Empty(game.Errors);
        Assert.Empty(game.Browsed);

        // A restart drops what the page kept in memory, so the gifts can stay taken only because
        // the account says so. The next day the cards open again.
        game = game.StartAgain().PlayUntilHome();
        page = OpenPage(game);
        Assert.DoesNotContain(page.FindAll<FreeGiftCard>(), card => card.FindAll<Button>().Any(button => button.Active));
        Assert.True(page.Find<OneTimeGiftCardTelegram>()!.IsReceived);
        game.Close();
        World.Jump(TimeSpan.FromDays(1));
        Assert.All(OpenPage(game.StartAgain().PlayUntilHome()).FindAll<FreeGiftCard>(), card => Assert.True(card.button.Active));
    }

    [Theory]
    [InlineData(0, HouseAds.Mood.HasNoFilm)]
    [InlineData(0, HouseAds.Mood.CannotShow)]
    [InlineData(1, HouseAds.Mood.CannotShow)]
    [InlineData(1, HouseAds.Mood.Silent)]
    public void ANetworkThatFailsLeavesBothCardsOpenAndShowsNoFilmLater(float adStatus, HouseAds.Mood mood)
    {
        UseNetwork(adStatus);
        var game = World.AtHome();
        var network = new HouseAds { Behaviour = mood };
        // Both managers get the same failing network, so whichever of them the setting selects
        // meets the chosen mood.
        game.Scenes.Root!.Add(new AdiveryManager(network), new TapsellManager(network));
        var page = OpenPage(game);
        game.Press(page.Find<FreeGiftCard_Gem>()!.button);
        // Long enough for a network that gives no sign at all to be given up. Afterwards it turns
        // friendly, and a film arriving then must not start, because the player is no longer
        // waiting for one.
        game.Play(35);
        network.Behaviour = HouseAds.Mood.Friendly;
        game.Play(10);

        Assert.All(page.FindAll<FreeGiftCard>(), card => Assert.True(card.button is { ActiveInTree: true, Interactable: true }));
        Assert.False(ShowsLoading || game.Find<AdFilm>() is not null);
        Assert.Empty(game.Line.Sent("secure_claim_free_gift"));
    }

    [Theory]
    [InlineData(typeof(FreeGiftCard_Coin), false)]
    [InlineData(typeof(FreeGiftCard_Gem), true)]
    public void AFilmThatIsLeftEarlyBringsNothing(Type card, bool closesPage)
    {
        UseNetwork(0);
        var game = World.AtHome();
        var page = OpenPage(game);
        game.Press(page.FindAll<FreeGiftCard>().Single(card.IsInstanceOfType).button);
        // Closes the film before its gift can be taken. No claim may be sent for either card; only
        // for the gem card is the page expected to be gone afterwards.
        Arrived<AdFilm>(game).ClosePopup();
        game.Play(1);
        Assert.Equal(closesPage, page.IsDestroyed);
        Assert.Empty(game.Line.Sent("secure_claim_free_gift"));
    }

    [Fact]
    public void ThePageCountsToMidnightInTehranAndOpensAnew()
    {
        var game = World.AtHome();
        World.Jump(UntilMidnight - TimeSpan.FromSeconds(50));
        var page = OpenPage(game.StartAgain().PlayUntilHome());
        Assert.Matches(@"^0:00:\d\d$", page.Find<FreeGiftCard>()!.timeText1.GetText());
        // `StartAgain` put a new device in place and its result was not kept, so it is fetched
        // from the world here.
        game = World.Devices[0];
        game.Press(page.Find<OneTimeGiftCard_GiftCode>()!);
        var code = Arrived<InsertCodePopup>(game);
        // Midnight passes, 55 seconds against the 50 left, while the code window lies over the
        // page. The page must wait, or the player would lose what is being typed; it is replaced
        // once that window closes.
        World.Play(55);
        Assert.False(page.IsDestroyed);
        game.Press(code.closeButton!);
        World.PlayUntil(() => page.IsDestroyed, atMost: 5);
        Assert.StartsWith("23:59:", Arrived<FreeGiftPopup>(World.Devices[0]).Find<FreeGiftCard>()!.timeText1.GetText());
    }

    [Fact]
    public void APageThatStaysOpenHasTheNextDaysGiftsAlsoByAClockThatIsALittleFast()
    {
        World.Jump(UntilMidnight - TimeSpan.FromSeconds(40));
        var game = World.NewDevice();
        game.Clock.StartedAt += TimeSpan.FromSeconds(2);
        game.AtHome();
        // Books today's coin gift directly, without a film, so that its button is gone and its
        // return can only come from the new day.
        game.Wait(() => game.Get<AllData>().UpdateFreeGift(FreeGiftType.Coin_Ad));
        var page = OpenPage(game);
        Assert.False(page.Find<FreeGiftCard_Coin>()!.button.Active);
        game.PlayUntil(() => page.IsDestroyed, atMost: 50);
        Assert.True(Arrived<FreeGiftPopup>(game).Find<FreeGiftCard_Coin>()!.button.Active);
    }

    [Fact]
    public void WhyAClaimFailedIsToldInTheServersWordsOrInThoseOfTheGame()
    {
        const string Spin = "spin_wheel", Words = "The wheel is being oiled.";
        var game = World.AtHome(region: "en");
        var wheel = OpenWheel(game);
        string? answer = null;
        // The script reads `answer` at each call, so the loop changes the reply without setting a
        // new script. Null becomes an internal error.
        World.Script(Spin, _ => answer ?? throw Server.ApiError.Internal());
        // A failure without a readable reply gets the wheel's own message, as does text that is
        // not JSON. An error that looks like a code, `spin_failed`, becomes the general refusal,
        // and a whole sentence from the server is shown word for word.
        foreach (var (reply, told) in new[]
        {
            (null, LocalizationManager.Get("wheel.wheel_didn_t_spin")),
            ("rubbish", LocalizationManager.Get("wheel.wheel_didn_t_spin")),
            ("""{"success":false,"error":"spin_failed"}""", LocalizationManager.Get("error.server_rejected")),
            ($$"""{"success":false,"error":"{{Words}}"}""", Words),
        })
        {
            answer = reply;
            game.Press(wheel.spinButton);
            game.Play(1);
            Assert.Equal(told, TextCautionNotif.instance!.Find<Label>()!.Text);
        }
    }

    [Theory]
    [InlineData("fa")]
    [InlineData("en")]
    public void ALineCutWhileTheWheelTurnsLosesNoPrizeAndTheSliceUnderThePointerIsPaidOnce(string region)
    {
        var game = World.AtHome(region: region);
        var wheel = OpenWheel(game);
        game.Press(wheel.spinButton);
        game.Play(1);
        game.Press(Key.Back);
        // Back must not leave the wheel while it turns, for the result is still to come.
        Assert.False(wheel.closeButton!.Active || wheel.IsDestroyed);
        game.Line.Cut();
        game.PlayUntil(() => wheel.closeButton.Active, atMost: 30);
        Assert.True(wheel.spinButton.Interactable && TextCautionNotif.instance!.Find<Label>()!.Text != "");
        // Remembers the slice drawn before the line broke. The account is still untouched at this
        // point, and the later spin must end on the same slice and pay it.
        var drawn = wheel.wheelSpinner.Chosen!.SiblingIndex;
        Assert.Equal(1000, game.Account.Player.coin);
        Assert.Equal(30, game.Account.Player.gem);

        game.Line.Mend();
        game.Play(5);
        wheel = game.Find<WheelPopup>() ?? OpenWheel(game);
        var slices = game.Wait(game.Get<AllData>().GetWheelRewards);
        game.Play(1);
        game.Press(Key.Space);
        game.Play(5.5);
        // Y grows downwards, so the smallest one belongs to the slice at the top, under the
        // pointer. This compares what the player sees with what was drawn, not just two indices.
        Assert.Equal(drawn, wheel.FindAll<WheelDataHolder>().MinBy(holder => holder.Find<RewardPicture>()!.ScreenRect.Center.Y)!.SiblingIndex);
        var prize = Assert.Single(EmptyChest(game));
        Assert.Equal(slices[drawn].item, prize.item);
        Assert.Equal(slices[drawn].content, prize.value);
        Assert.True(wheel.IsDestroyed && game.Find<FreeGiftPopup>() is null);
    }

    /// <summary>
    /// Four ways to find the slice, in order. Slot 1 exists and wins over the rest. Slot 3 lies
    /// outside the three slices, so the reward decides: 75 coins is slice 2, not the 75 gems in
    /// slice 1. With no slot and no slice of 9 coins, the submitted choice 1 is used. If that is
    /// out of range too, as 3 is, the wheel stops at 0.
    /// </summary>
    [Theory]
    [InlineData(1, 50, 2, 1)]
    [InlineData(3, 75, 0, 2)]
    [InlineData(-1, 9, 1, 1)]
    [InlineData(-1, 9, 3, 0)]
    public void TheWheelStopsWhereTheReplySaysItBest(int slotIndex, int coins, int chosen, int stop) => Assert.Equal(stop, WheelPopup.StopSliceOf(
        new() { slotIndex = slotIndex, reward = new() { content = coins }, chosenSubmittedArrayIndex = chosen },
        [new() { content = 50 }, new() { item = RewardItem.Gem, content = 75 }, new() { content = 75 }]));

    [Fact]
    public void ACodeThatIsWrongOrUsedUpSaysSoAndOpensNoChest()
    {
        var game = World.AtHome();
        // Uses the code up in capitals and without the popup; typed in small letters below it must
        // still count as claimed.
        game.Wait(() => game.Get<AllData>().GetFreeGiftReward("SALAM"));
        var popup = game.Open<InsertCodePopup_GiftCode>();
        foreach (var (code, answer) in new[] { ("SALUT", "gift.no_reward_exists_this_code"), ("salam", "gift.ve_already_claimed_this_reward") })
        {
            Enter(game, popup, code);
            game.Play(3);
            Assert.Equal((LocalizationManager.Get(answer), 1), (popup.errorText.GetText(), popup.errorText.Alpha));
            Assert.Null(game.Find<RewardPopup>());
        }

        // It was used somewhere else, which has changed the purse.
        game.Play(2);
        Assert.Equal(game.Account.Player.coin, game.Get<AllData>().thisPlayer!.coin);

        // With no answer coming, the text can only be empty because sending a new code clears the
        // former error at once.
        game.Line.LoseAnswerTo("claimfreereward");
        Enter(game, popup, "TURBO");
        Assert.Equal("", popup.errorText.GetText());
    }

    [Fact]
    public void ABoosterFromACodeIsAnnouncedAfterTheChestCountsDownAndEnds()
    {
        var game = World.AtHome();
        Enter(game, game.Open<InsertCodePopup_GiftCode>(), "TURBO");
        // The announcement has to wait until the chest is emptied, or the two windows would cover
        // each other.
        Assert.Null(game.Find<BoosterActivatedPopup>());
        EmptyChest(game);
        game.Press(game.Find<BoosterActivatedPopup>()!.closeButton!);
        game.Close();

        // A minute short of two hours, so that the booster is in its last minute: the time left
        // reads `0:00:` and some seconds.
        World.Jump(TimeSpan.FromMinutes(119));
        game = game.StartAgain().PlayUntilHome();
        var running = OpenFromHome<BoosterPopup>(game, home => home.boosterButton);
        Assert.Matches(@"^0:00:\d\d$", running.remainingTimeText.GetText());
        game.PlayUntil(() => running.IsDestroyed, atMost: 60);
        // When the time runs out, the window of the running booster gives way to a new one that
        // shows three entries.
        Assert.Equal(3, Arrived<BoosterPopup>(game).FindAll<BoosterEntryUI>().Count(entry => entry.ActiveInTree));
    }
}
