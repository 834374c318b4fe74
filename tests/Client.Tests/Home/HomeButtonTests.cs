/*
 * Plays the home screen of a connected game and checks what its buttons, badges, padlocks and
 * toasts do. Each test starts a device, changes the server's account, its content or a clock, then
 * presses or plays time forward and reads the nodes of the panel on display. World.Change touches
 * the server's record alone, so a test that wants the client to know at once has to fetch the
 * player itself. Home looks the panel up at each use, which matters because a ban or another
 * screen can replace it; where the old panel is meant, a test keeps it in a local.
 */
using System.Text.RegularExpressions;

namespace Brelta.Client.Tests.Home;

public sealed class HomeButtonTests : HomeFixture
{
    /// <summary>
    /// Pairs each button with the type of screen it has to open. The nodes are read from the panel
    /// passed in, so the list has to be built again when another home panel takes its place. The
    /// discount entry needs at least one package button on the screen, as a missing one would put
    /// null in the list.
    /// </summary>
    static (Node Button, Type Screen)[] Ways(HomePanel home) =>
    [
        (home.storeDiscountButton, typeof(StorePopup)),
        (home.topBarElements.xp, typeof(GamePassPopup)),
        (home.gameTutorialButton, typeof(TutorialChoosePopup)),
        (home.notificationButton, typeof(NotificationPopup)),
        (home.settingButton, typeof(SettingPopup)),
        (home.FreeGiftButton, typeof(FreeGiftPopup)),
        (home.dailyGiftButton, typeof(DailyRewardPopup)),
        (home.gamePassButtonHandler, typeof(GamePassPopup)),
        (home.inviteRewardButtonHandler, typeof(InviteRewardPopup)),
        (home.boosterButton, typeof(BoosterPopup)),
        (home.topBarElements.coin, typeof(StorePopup)),
        (home.Find<DiscountPackageButton>()!, typeof(PackageDiscountPopup)),
        (home.profileHolderButton, typeof(ThisPlayerProfilePopup)),
        (home.leaderboardButton, typeof(LeaderboardPopup)),
        (home.shopButton, typeof(ShopPanel)),
        (home.friendButton, typeof(FriendPanel)),
        (home.groupsButton, typeof(AllGroupsPopup)),
        (home.onlineGameButton, typeof(LeaguePopup)),
        (home.offlineGameButton, typeof(OfflineGamePopup)),
    ];

    [Theory]
    [InlineData("fa", 9)]
    [InlineData("en", ClanRules.FromLevel)]
    public void EveryButtonOpensOneScreenFromWhichTheBackKeyLeadsHome(string region, int level)
    {
        // The level has to be high enough for every entry in Ways, since a locked button answers
        // with a toast and opens nothing.
        var game = Returning(level, region);
        game.Line.Delay = 0.05;
        // Ways is asked again in each round, because coming back from a full panel such as
        // ShopPanel may leave a different home panel on display.
        for (var way = 0; way < Ways(Home).Length; way++)
        {
            var (button, screen) = Ways(Home)[way];
            // Taken before the first press, so that the second one lands on the same spot even if
            // something already covers the button or it has stopped answering. Together the two
            // imitate a hasty double tap.
            var place = button.ScreenRect.Center;
            game.Press(button);
            game.Press(place);
            game.Play(2);
            // Fails on none as well as on two, which is how a double tap that opened the screen
            // twice would be noticed.
            var opened = Assert.Single(game.Root.FindAll<Screen>(), screen.IsInstanceOfType);
            game.Press(Key.Back);
            game.Play(2);
            // One way back has to undo everything: the screen is gone, home has loaded, the play
            // button answers and no loading overlay remains. The type's name is the failure
            // message, since the loop alone would not tell which button it was.
            Assert.True(opened.IsDestroyed && Home.InitialLoadComplete && Home.onlineGameButton.Interactable && !ShowsLoading, screen.Name);
        }

        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(typeof(PrivacyPopup))]
    [InlineData(typeof(SearchPeoplePopup))]
    [InlineData(typeof(FriendGiftPopup))]
    public void APopupThatTheServerFillsArrivesWithWhatItShows(Type type)
    {
        var game = Returning();
        // A slow line leaves time for a half-filled popup to be seen, if it were put up before its
        // data had come.
        game.Line.Delay = 0.2;
        game.Wait(() => ClientCoordinator.Instance!.OpenPopup(type));
        // Collects the distinct heights of the sheet over 200 frames. A popup that appeared empty
        // and grew once filled would leave two entries; one that did not appear at all would leave
        // none, and that fails too.
        HashSet<float> heights = [];
        for (var frame = 0; frame < 200; frame++)
        {
            game.PlayFrame();
            game.Arrange();
            if (game.Find<Sheet>() is { } sheet)
                heights.Add(sheet.Size.Y);
        }

        Assert.Single(heights);
    }

    [Theory]
    [InlineData(typeof(PrivacyPopup), "get_game_config_blob")]
    [InlineData(typeof(SearchPeoplePopup), "custom_leaderboard_get_random")]
    [InlineData(typeof(FriendGiftPopup), "get_friend_gift_packages")]
    public void APopupDoesNotStayAwayWithAnAnswerThatIsLost(Type type, string call)
    {
        var game = Returning();
        // Has to be set before the popup opens, as the question goes out during the opening.
        game.Line.LoseAnswerTo(call);
        // The wait must end with a popup although the answer is lost, and the close button then
        // has to work on it.
        var popup = game.Wait(() => ClientCoordinator.Instance!.OpenPopup(type))!;
        game.Play(1.6);
        game.Press(popup.closeButton!);
        Assert.True(popup.IsDestroyed);
    }

    [Fact]
    public void ALevelReachedOnAnotherDeviceCountsAfterOneRefusal()
    {
        var game = Returning(level: 1);
        // Only the server learns of the new level. The client still holds level 1, so the first
        // press is refused; that refusal and the time played inside AssertToasts have to be enough
        // for the second press to get in.
        World.Change(game.UserId, me => me.Player.level = ClanRules.FromLevel);
        AssertToasts(game, Home.groupsButton, "level.reach_to_enter", ClanRules.FromLevel);
        game.Press(Home.groupsButton);
        game.Play(2);
        Assert.NotNull(game.Find<AllGroupsPopup>());
    }

    [Fact]
    public void WhatIsLockedOrSwitchedOffSaysWhy()
    {
        var game = Returning(level: 1);
        // The padlocks carry the level at which they open, and the toasts further down must name
        // the same numbers.
        Assert.Equal(ClanRules.FromLevel, Home.groupsButton.markers.padlock.OpensAt);
        Assert.Equal(2, Home.offlineMarkers.padlock.OpensAt);
        Assert.Equal(5, Home.buildingMinigameButton.markers.padlock.OpensAt);
        AssertToasts(game, Home.offlineGameButton, "level.reach_to_enter", 2);

        // Without the coins for an online match nothing else is left to play.
        World.Change(game.UserId, me => me.Player.coin = 99);
        // The forced fetch brings the 99 coins to the client. The level is still 1, so it is the
        // empty purse alone that takes the padlock off the offline game.
        game.Wait(() => game.Get<AllData>().GetThisPlayerData(forceFetch: true));
        game.Play(2);
        Assert.Null(Home.offlineMarkers.padlock.OpensAt);
        game.Press(Home.offlineGameButton);
        game.Play(1);
        // AssertToasts demands that no popup is open, so this one has to go before the next check.
        game.Find<OfflineGamePopup>()!.ClosePopup();
        AssertToasts(game, Home.groupsButton, "level.reach_to_enter", ClanRules.FromLevel);

        // The keys must be spelled just as the content has them, odd spelling included, or the
        // edit would set something that nobody reads.
        World.Server.Content.Edit("game-info", info => (info["myket"]!["server_is_updatinig"], info["chat_available"]) = (true, false));
        AssertToasts(game, Home.onlineGameButton, "home.server_updating_hang_bit");
        // A refused press must not leave the button disabled.
        Assert.True(Home.onlineGameButton.Interactable);
        // The level is still too low here, yet the toast now speaks of the clans being switched
        // off: that reason goes before the level.
        AssertToasts(game, Home.groupsButton, "home.clans_disabled_right_now");
        // The server gives the same reason when asked directly, so the refusal does not rest on
        // the client alone.
        Assert.Equal("SERVER_UPDATING", World.Do(server => server.Get<Server.Matches>().Obstacle(server.Accounts[game.UserId], GameMode.Online4Player)));
    }

    [Fact]
    public void ABanIsExplainedCountsDownAndEndsByItself()
    {
        var game = Banned(seconds: 20);
        var popup = game.Find<BanPopup>()!;
        // Kept because Home will find the new panel once the ban has ended, and the old one has to
        // be checked as destroyed.
        var home = Home;
        // The reason was stored with a space on either side, so this also checks that it is
        // trimmed.
        Assert.Equal("Rude", popup.banBodyText.GetText());
        // Matches 10 to 19 seconds left, which allows for the time the start of the game takes out
        // of the twenty.
        Assert.StartsWith("00 : 00 : 1", popup.banCountdownTimer.GetText());
        // One second more than the whole ban. Nothing is pressed, so the popup has to go and home
        // has to be rebuilt by the countdown alone.
        game.Play(21);
        Assert.True(popup.IsDestroyed && home.IsDestroyed && Home.InitialLoadComplete);
        Assert.False(game.Get<AllData>().TryNotifyBanBlockedIfNeeded());
    }

    [Fact]
    public void ABanOutlivesARestartOfTheServer()
    {
        var game = Banned(seconds: 3600);
        // The ban must be read back from what the server has stored, as nothing sets it again
        // after the restart.
        World.StopServer();
        World.StartServer();
        game = game.StartAgain();
        game.PlayUntil(() => game.Find<BanPopup>() is not null, atMost: 20);
        Assert.Equal("Rude", game.Find<BanPopup>()!.banBodyText.GetText());
    }

    [Fact]
    public void ABannedPlayerIsRefusedWithoutACall()
    {
        var game = Banned(seconds: 51.5 * 3600);
        // 51.5 hours are 51 hours and 30 minutes, and a moment has passed since, so the minutes
        // already stand at 29.
        Assert.StartsWith("51 : 29", game.Find<BanPopup>()!.banCountdownTimer.GetText());
        Press(game, "home.ok");
        // The popup has been dismissed but the ban still runs, so the reopened home must refuse
        // from what the client knows.
        Reopen(game);
        game.Play(1);
        // Cleared after the reopening has settled, so that what is counted below comes from the
        // three presses.
        World.Traffic.Clear();
        // The toast speaks in whole days: 51.5 hours divided by 24 is a little over 2, hence the
        // 2.
        foreach (var button in new Node[] { Home.friendButton, Home.groupsButton, Home.onlineGameButton })
            AssertToasts(game, button, "server.re_banned_another", LocalizationManager.GetFormatted("server.days", 2));
        // Pings and pongs keep the connection alive and pass at any time, so they do not count as
        // calls.
        Assert.DoesNotContain(World.Traffic, packet => !packet.Is("ping") && !packet.Is("pong"));
        Assert.True(Home.onlineGameButton.Interactable);
    }

    [Fact]
    public void ANewcomerIsAskedAboutTheTutorialAndMayThinkAgain()
    {
        var game = World.AtHome();
        // Without this key the game takes the player for somebody who has not yet been asked. It
        // is deleted once home is up and before the press that reads it.
        Preferences.Current.Delete(new StaticData().UserFirstEncounterKey);
        game.Press(Home.onlineGameButton);
        game.Play(1);
        // The button rests while the question is open. Closing the question without an answer must
        // wake it, or the second press below would do nothing.
        Assert.False(Home.onlineGameButton.Interactable);
        game.Find<FullConfirmationPopup>()!.ClosePopup();

        // With this switch on, the second press has to lead into the tutorial without any further
        // answer.
        World.Server.Content.Edit("game-info", info => info["forceTutorial"] = true);
        game.Play(1);
        game.Press(Home.onlineGameButton);
        game.PlayUntil(() => GameManager.Instance is { isTutorial: true, gameStarted: true }, atMost: 20);
    }

    [Fact]
    public void ANewcomerWhoSkipsTheTutorialIsInAMatchAfterTwoPressesForThePriceThatWasNamed()
    {
        // A price set for this test, before the device starts, so that the question, the match and
        // the purse can be compared on one number, 70.
        World.Server.Content.Edit("statics", statics => statics["gameEntry"]!["Online4Player"] = 70);
        var game = World.AtHome();
        Preferences.Current.Delete(new StaticData().UserFirstEncounterKey);
        // Read from the server's account before anything is paid, as the last check compares
        // against it.
        var coins = game.Account.Player.coin;
        game.Press(Home.onlineGameButton);
        game.Play(1);
        Assert.Contains(game.Find<FullConfirmationPopup>()!.FindAll<Label>(), line => line.Text == LocalizationManager.GetFormatted("home.want_try_game_tutorial", 70));
        Press(game, "common.no");
        game.PlayUntil(() => GameManager.Instance is { gameStarted: true }, atMost: 90);
        game.Play(1);
        // Exactly one entry fee is gone, which would also reveal a match that was charged twice.
        Assert.Equal(coins - 70, game.Account.Player.coin);
        Assert.True(game.Get<TutorialState>().TutorialSkipped);
    }

    [Fact]
    public void BadgesAndMarkersFollowTheDataWhileThePlayerLooksOn()
    {
        var game = Returning(level: 2);
        var data = game.Get<AllData>();
        // At level 2 the pass has a reward that is still unclaimed, so its badge is the only one
        // lit among all the types.
        Assert.Equal([HomeNotificationType.Pass], Enum.GetValues<HomeNotificationType>().Where(type => Home.BadgeOf(type).Active));
        Assert.True(Home.FreeGiftButton.IsLit);

        World.Change(game.UserId, me => me.Player.numberOfPlayersInvited = 1);
        // The invitation was changed on the server, so the client has to fetch it before the
        // invite button is refreshed.
        game.Wait(() => data.GetThisPlayerData(forceFetch: true));
        Home.UpdateInviteButton(forceFetch: true);
        data.SetHomeNotif(HomeNotificationType.Friend, true);
        data.ApplyPassLevelThresholdUnlockHints(2);
        game.Play(1);
        Assert.True(Home.BadgeOf(HomeNotificationType.InviteReward).Active && Home.BadgeOf(HomeNotificationType.Friend).Active);
        // The hint for level 2 marks the offline game, which opens at that level, and leaves the
        // groups alone, which open at ClanRules.FromLevel.
        Assert.True(Home.offlineMarkers.news.Active && !Home.groupsButton.markers.news.Active);
    }

    [Fact]
    public void ALevelThatIsBookedLateReachesTheFaceAndThePassWithTheCoins()
    {
        // With the level 2 reward claimed, the pass badge starts dark, so its light at the end can
        // only come from level 3.
        var game = Returning(level: 2, prepare: me => me.Player.claimedLevelRewards = new() { ["2"] = true });
        Assert.False(Home.BadgeOf(HomeNotificationType.Pass).Active);
        World.Change(game.UserId, me => (me.Player.level, me.Player.coin) = (3, 770));
        // One reread has to carry level and coins together to three places: the counter, the
        // avatar and the pass badge. The four seconds after it leave time for movement on the way.
        game.Get<AllData>().RereadPlayer();
        game.Play(4);
        Assert.Equal("770", Home.topBarElements.CoinCounterText.GetText());
        Assert.Equal(3, Home.profileHolder.Find<AvatarHolder>()!.Level);
        Assert.True(Home.BadgeOf(HomeNotificationType.Pass).Active);
    }

    [Theory]
    [InlineData("fa", true, "Tournament Puzzle Challenges Building IranTourism")]
    [InlineData("en", true, "Challenges Building")]
    [InlineData("fa", false, "")]
    public void TheEventsOfAPlayerLeadToTheirScreens(string region, bool hasPlayed, string names)
    {
        // A newcomer without a first match must see none of the tiles, hence the empty list in the
        // third case.
        var game = hasPlayed ? Returning(region: region) : World.AtHome(region: region);
        HomeTile[] all = [Home.tournomentButton, Home.puzzleMinigameButton, Home.challengesMinigameButton, Home.buildingMinigameButton, Home.iranTourismMinigameButton];
        List<string> opened = [];
        // The filter runs lazily, so each tile is asked whether it is active only when its turn
        // comes, after the popup before it has closed.
        foreach (var tile in all.Where(tile => tile.Active))
        {
            game.Press(tile);
            game.Play(2);
            // Scene dialogs and the loading popup may be around as well and are left out; exactly
            // one other popup has to remain.
            var popup = game.Root.FindAll<Popup>().Single(popup => popup is not (SceneDialog or LoadingPopup));
            // Drops the ending that depends on the state of the event, so that BuildingJoinPopup
            // and BuildingFinishedPopup would both count as Building.
            opened.Add(Regex.Replace(popup.Name, "(Join|NotStarted|Finished)Popup", ""));
            popup.ClosePopup();
            game.Play(0.5);
        }

        Assert.Equal(names, string.Join(' ', opened));
        if (!hasPlayed)
            AssertToasts(game, Home.moneyBasedTournamentButton, "home.there_s_no_active_tournament");
    }

    /// <summary>
    /// While the event runs, even 1 is shown. Once it is over with 19 floors built, the badge needs
    /// 800: 799 shows nothing. With 20 floors nothing is shown, however much is left.
    /// </summary>
    [Theory]
    [InlineData(1, 19, false, "1")]
    [InlineData(799, 19, true, null)]
    [InlineData(800, 19, true, "800")]
    [InlineData(5000, 20, false, null)]
    public void BuildingHasABadgeOnlyForWhatStillBuysSomething(int tessiks, int floors, bool isOver, string? shown)
    {
        // The client's own row is changed in place, and the refresh reads it from there, so no
        // server call is needed between the two.
        var row = Returning().Get<AllData>().BuildingMinigameRowsForUi[0];
        row.has_entered = true;
        row.is_finished = isOver;
        row.is_active = !isOver;
        row.tessik_inventory = tessiks;
        row.built_floor_count = floors;
        Home.RefreshBuildingBadge();
        var badge = Home.buildingMinigameButton.markers.badge;
        Assert.Equal(shown, badge.Active ? badge.Find<TextPrefab>()!.GetText() : null);
    }

    [Fact]
    public void TheGiftAlsoLightsUpByAClockThatIsALittleFast()
    {
        // Moves the world to thirty seconds before the next midnight in Tehran: the start of
        // tomorrow, less now, less the half minute.
        World.Jump(Server.Tehran.StartOf(Server.Tehran.DayOf(World.Now).AddDays(1)) - World.Now - TimeSpan.FromSeconds(30));
        var game = World.NewDevice("en");
        // Puts the device three seconds ahead, so it sees midnight while the server is still on
        // the old day. A single question at that moment would get yesterday's answer, and the gift
        // has to light up all the same.
        game.Clock.StartedAt += TimeSpan.FromSeconds(3);
        game.AtHome();
        // The order counts: the rewards are fetched first, then the wheel is spun with them, and
        // only then is the prize granted and applied. In this region the spin is enough to put the
        // light out.
        game.Wait(async () => await game.Get<AllData>().SpinWheelAsync(useRewheelTicket: false, await game.Get<AllData>().GetWheelRewards()));
        game.Wait(async () => game.Get<AllData>().ApplyWheelSpinResult(await game.Get<AllData>().GrantWheelRewardAsync()));
        game.Wait(Home.UpdateFreeGifts);
        Assert.False(Home.FreeGiftButton.IsLit);
        game.PlayUntil(() => Home.FreeGiftButton.IsLit, atMost: 120);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheGiftLightsUpWhenTheDayChanges(bool wasFast)
    {
        // The server reports everything as used up, so the button starts dark whatever the account
        // says.
        World.Script("get_all_reward_status", _ => new { freeGiftUpdatedToday = true, adUpdatedToday = true, wheelUpdatedToday = true });
        var game = World.AtHome();
        Assert.False(Home.FreeGiftButton.IsLit);
        if (wasFast)
        {
            // The clock runs two days ahead for a while and is then put back. A day remembered
            // from that time must not keep the real change of day from being noticed.
            game.Clock.StartedAt += TimeSpan.FromDays(2);
            game.Play(31);
            game.Clock.StartedAt -= TimeSpan.FromDays(2);
            game.Play(31);
        }

        // The true answer has to be back before the day changes, or the question asked then would
        // still hear that everything is used up.
        World.Unscript("get_all_reward_status");
        // The test relies on these thirteen hours crossing into another day.
        World.Jump(TimeSpan.FromHours(13));
        game.Play(2);
        Assert.True(Home.FreeGiftButton.IsLit);
    }

    /// <summary>
    /// A returning player whose account is banned before home opens. The end is stored in whole
    /// seconds, so a fraction is cut off, and the reason carries spaces on purpose for the check
    /// that it is trimmed.
    /// </summary>
    Device Banned(double seconds) =>
        Returning(prepare: me => (me.Player.banned, me.Player.bannedUntil, me.Player.banReason) = (true, World.Now.AddSeconds(seconds).ToUnixTimeSeconds(), " Rude "));
}
