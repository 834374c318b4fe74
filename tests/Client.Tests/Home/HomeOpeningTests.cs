/*
 * Opens the home screen under bad conditions and checks that it ends up complete: with the line
 * cut, answers lost or refused, the player gone elsewhere, or the day changing meanwhile. Most
 * tests start with a returning player, spoil something, open home again and then read its buttons
 * and overlays. What is to go wrong must be arranged before the panel opens, because its questions
 * go out during the opening. InitialLoadComplete says only that the opening has ended, even if it
 * failed or was abandoned, so the error and the loading overlay are checked separately.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Home;

public sealed class HomeOpeningTests : HomeFixture
{
    [Fact]
    public void ALineLostAtAnyStepEndsInARetryThatBringsTheWholeHome()
    {
        var game = Returning();
        game.Line.Delay = 0.05;
        // Cuts the line after 0, 0.1 and so on up to 0.5 seconds. With a delay of 0.05 each cut
        // falls at a different step of the opening.
        for (var seconds = 0.0; seconds < 0.6; seconds += 0.1)
        {
            // Forgetting the game info makes the opening depend on the server again; with it still
            // held, a cut could pass unnoticed.
            game.Get<AllData>().gameInfo = null;
            game.Wait(() => ClientCoordinator.Instance!.ReOpenPanel<HomePanel>());
            game.Play(seconds);
            game.Line.Cut();
            game.PlayUntil(() => ShowsHomeError, atMost: 6);
            // The opening must end even though it failed, and the message tells at which cut it
            // did not.
            Assert.True(Home.InitialLoadComplete, $"cut after {seconds} s");
            game.Line.Mend();
            PressRetry(game);
            // After the retry nothing may be missing, including the offers, which are not needed
            // for playing.
            game.Play(6);
            Assert.False(ShowsHomeError || ShowsLoading);
            Assert.True(Home.onlineGameButton is { Active: true, Interactable: true } && Home.boosterButton.Active && Home.adsPlayButton.Active);
            Assert.NotNull(Home.Find<DiscountPackageButton>());
        }

        Assert.Empty(game.Errors);
    }

    [Fact]
    public void WhatTheServerRefusesAtTheOpeningComesWithTheNextTry()
    {
        var game = Returning();
        // Two refusals of different weight: without the config there is no play button, while
        // without the reward status only the gift stays dark.
        foreach (var refused in new[] { "get_game_config_blob", "get_all_reward_status" })
            World.Script(refused, _ => throw ApiError.Internal());
        game.Get<AllData>().gameInfo = null;
        World.Jump(TimeSpan.FromDays(1));
        Reopen(game);
        Assert.True(ShowsHomeError && !Home.onlineGameButton.Active && !Home.FreeGiftButton.IsLit);

        // Only the config is given back, so the retry must clear the error and bring the play
        // buttons while the other call is still refused.
        World.Unscript("get_game_config_blob");
        Press(game, "home.retry");
        game.Play(2);
        Assert.False(ShowsHomeError || ShowsLoading);
        Assert.True(Home.onlineGameButton is { Active: true, Interactable: true } && Home.offlineGameButton.Active);

        World.Unscript("get_all_reward_status");
        // Coming back from a pause is enough to have the reward status asked again; nothing is
        // pressed and home is not reopened.
        game.SetPaused(true);
        game.SetPaused(false);
        game.Play(1);
        Assert.True(Home.FreeGiftButton.IsLit);
    }

    [Theory]
    [InlineData("/group", 1)]
    [InlineData("/group", 2)]
    [InlineData("get_game_config_blob", 1)]
    [InlineData("get_game_config_blob", 2)]
    public void OnlyWhatIsAskedForTwiceInVainCastsDoubtOnTheLine(string question, int lost)
    {
        var game = Returning();
        // Lets the questions of the first opening finish, so that they neither use up a lost
        // answer nor enter the count.
        game.Play(5);
        // Each call loses one more answer, so 2 covers the first question and its repetition.
        for (var answer = 0; answer < lost; answer++)
            game.Line.LoseAnswerTo(question);
        var asked = game.Line.Sent(question).Count;
        Reopen(game);
        Home.RefreshTournamentAndStoreDiscountButtons();
        // Stops at the first sign of doubt, as it may be over again by the end of the 22 seconds.
        for (var end = World.Seconds + 22; World.Seconds < end && !IsInDoubt();)
            game.Play(0.1);
        Assert.Equal(lost == 2, IsInDoubt());
        // Two in both cases: the question whose answer is lost and one repetition. With one loss
        // the repetition is answered; with two the line is doubted and no third question follows
        // within this time.
        Assert.Equal(2, game.Line.Sent(question).Count - asked);
        game.Play(8);
        Assert.False(ShowsHomeError || ShowsLoading);

        // Doubt shows either as the error on the home screen or as a socket that has been dropped.
        bool IsInDoubt() => ShowsHomeError || !game.Get<ConnectionService>().IsSocketConnected;
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnOpeningThatNobodyWantsAnyMoreStopsAndLeavesNoOverlay(bool goesOffline)
    {
        var game = Returning();
        game.Line.Delay = 0.5;
        // Kept in a local because the panel may be closed below, when Home would no longer find
        // it. It is handed over while its answers are still half a second or more away.
        var home = game.Wait(() => ClientCoordinator.Instance!.ReOpenPanel<HomePanel>())!;
        Assert.True(ShowsLoading);
        // Level and buttons are there although the loading overlay still stands, so they come from
        // data the client already had.
        Assert.Equal("9", home.topBarElements.xp.levelText.GetText());
        Assert.True(home.onlineGameButton.Active);
        Assert.True(home.boosterButton.Active);
        if (goesOffline)
            game.Get<AllData>().connectionState = ConnectionState.Offline;
        else
            home.ClosePanel();
        game.Play(2);
        // An abandoned opening must also count as ended, or whoever waits for it would wait on.
        Assert.True(home.InitialLoadComplete);
        Assert.False(ShowsLoading);
    }

    [Fact]
    public void WhatAMatchBroughtIsAnnouncedOneAfterTheOther()
    {
        var game = Returning();
        game.Wait(() => NotificationSerives.ShowNotif("None of it waits for this banner, which is so long that it is still there when all the rest has come"));
        List<string> seen = [];
        // Listening has to begin before home reopens, or the first popup would be missed.
        ClientCoordinator.Instance!.PopupOpened += popup => seen.Add(popup.Name);
        StackwellRuntime.Config!.StoreListingUrl = "https://store.example/game";
        LevelUpChecker.ScheduleLevelUpPopup(9);
        game.Get<AllData>().ApplyEndGameMinigameRewards(new GameRewards { puzzle_granted_count = 2 });
        // Set before the reopening, since it marks this opening as the way back from a match.
        game.Get<ConnectionService>().SetReturnedFromGame();
        Reopen(game);
        game.Play(4);
        // The next popup waits until this one is closed, whereas the level-up popup before it has
        // gone without a press.
        game.Find<RateUsPopup>()!.ClosePopup();
        game.Play(1);
        Assert.Equal(["LevelupPopup", "RateUsPopup", "MinigameGrantPopup"], seen);
        // The mark stays until the last announcement is dismissed, and is gone a second after
        // that.
        Assert.True(game.Get<ConnectionService>().IsReturnedFromGame);
        Press(game, "minigame.great");
        game.Play(1);
        Assert.False(game.Get<ConnectionService>().IsReturnedFromGame);
    }

    [Fact]
    public void ALevelThatAnotherScreenHasCelebratedIsNotCelebratedAgain()
    {
        var game = Returning(level: 8);
        World.Change(game.UserId, me => me.Player.level = 9);
        // The new level is fetched and acknowledged before home reopens. Home then shows the 9 but
        // has no rise left to celebrate, so the sound stays away.
        HomePanel.AcknowledgeXpProgressAlreadyShown(game.Wait(() => game.Get<AllData>().GetThisPlayerData(forceFetch: true, showLoading: false)));
        Reopen(game);
        game.Play(4);
        Assert.Equal("9", Home.topBarElements.xp.levelText.GetText());
        Assert.DoesNotContain("LevelUp", game.Audio.Played);
    }

    [Fact]
    public void OffersWaitForTheFirstMatchAndTheSaleShowsOnceARun()
    {
        World.AtHome();
        Assert.False(Home.storeDiscountButton.Active || Home.adsPlayButton.Active || Home.Find<DiscountPackageButton>() is not null);
        // Somebody who has played but in the other region: the first match is not enough for the
        // ad and the money tournament.
        Returning(region: "en");
        Assert.False(Home.adsPlayButton.Active || Home.moneyBasedTournamentButton.Active);

        var game = Returning();
        Assert.True(Home.storeDiscountButton.Active && Home.adsPlayButton.Active);
        var packages = game.Wait(() => game.Get<AllData>().FetchDiscountPackages());
        // Emptied and filled in place, because the list handed out is the one that home reads when
        // it opens again.
        packages.Clear();
        // Given out of order, with the inactive one first by its number. Home has to drop that one
        // and sort the rest, which leaves a, then b.
        packages.AddRange(new[] { ("b", 2, true), ("off", 0, false), ("a", 1, true) }.Select(one => new DiscountPackageDTO { name = one.Item1, order = one.Item2, isActive = one.Item3 }));
        Reopen(game);
        Home.RefreshTournamentAndStoreDiscountButtons();
        game.Play(1);
        Assert.False(Home.storeDiscountButton.Active);
        Assert.Equal(["a", "b"], Home.FindAll<DiscountPackageButton>().Select(button => button.Caption.GetText()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheOffersAreThoseOfTheDayAlsoInAGameThatStaysOpen(bool isElsewhereAtMidnight)
    {
        var game = Returning();
        List<int> counts = [];
        // Each round crosses one midnight, with the home screen open or with the shop in its
        // place.
        for (var day = 0; day < 7; day++)
        {
            if (isElsewhereAtMidnight)
                game.Wait(() => ClientCoordinator.Instance!.OpenPanel<ShopPanel>());
            World.Jump(TimeSpan.FromDays(1));
            World.Play(3);
            if (isElsewhereAtMidnight)
                game.Wait(() => ClientCoordinator.Instance!.OpenPanel<HomePanel>());
            // Home may be missing for a moment or still loading, so the pattern accepts neither.
            game.PlayUntil(() => ClientCoordinator.Shown<HomePanel>() is { InitialLoadComplete: true });
            counts.Add(Home.FindAll<DiscountPackageButton>().Count());
        }

        // From Sunday to Saturday, with the weekend's on Thursday and Friday.
        Assert.Equal([1, 1, 1, 1, 2, 2, 1], counts);
    }

    [Fact]
    public void TheAdLeadsToItsPageAndADeadBannerHasAWayOut()
    {
        var game = Returning();
        game.Press(Home.adsPlayButton);
        game.Play(1);
        var popup = game.Find<AdsPlayPopup>()!;
        Assert.NotNull(popup.bannerImage.Picture);
        game.Press(popup.redirectButton);
        // The page the button leads to is asked of the server directly, and must exist. Single
        // also makes sure that one press opened one page.
        Assert.Equal(200, World.Server.Answer(new Server.WebCall("GET", Assert.Single(game.Browsed), null, [])).Status);

        // A picture that does not exist. The retry fails in the same way, and the second message
        // is then dismissed, which must leave the popup alive with nothing on top of it.
        popup.Initialize(new AdsStorage { imageUrl = $"{World.Address}web/gone.png" });
        Press(game, "home.retry");
        Press(game, "home.ok");
        game.Play(1);
        Assert.True(popup.IsAlive() && !ErrorPopup.Instance!.IsShowing && !ShowsLoading);
    }

    /// <summary>
    /// The three flags say what has been used up today. The fourth row has gift and ad left and is
    /// still dark, so abroad only the wheel counts; elsewhere an ad or a spin that is left lights
    /// the button.
    /// </summary>
    [Theory]
    [InlineData(false, true, true, false, true)]
    [InlineData(false, true, true, true, false)]
    [InlineData(false, true, false, true, true)]
    [InlineData(true, false, false, true, false)]
    [InlineData(true, true, true, false, true)]
    public void TheGiftIsLitWhileSomethingIsLeft(bool abroad, bool gift, bool ad, bool wheel, bool lit) =>
        Assert.Equal(lit, HomePanel.IsGiftLeft(new() { freeGiftUpdatedToday = gift, adUpdatedToday = ad, wheelUpdatedToday = wheel }, abroad));

    [Fact]
    public void TheEndlessMotionsRestBehindAPopup()
    {
        var game = Returning();
        var popup = game.Open<SettingPopup>();
        // Two seconds let the popup's own entrance finish, as any tween still running would spoil
        // the check.
        game.Play(2);
        Assert.False(game.Tweens.AnyRunning);
        popup.ClosePopup();
        game.Play(2);
        // Shows that the motions were only paused and go on once the popup has closed.
        Assert.True(game.Tweens.AnyRunning);
    }

    [Fact]
    public void TheParticlesComeAndGoWithTheHomeScreen()
    {
        var game = Returning();
        // The node is kept across the changes of panel, since the same particles are switched on
        // and off and not built anew.
        var particles = game.Find<HomeParticleActivator>()!.homeParticles;
        game.Wait(() => ClientCoordinator.Instance!.OpenPanel<HomePanel>());
        Assert.True(particles.Active);
        game.Wait(() => ClientCoordinator.Instance!.OpenPanel<FriendPanel>());
        Assert.False(particles.Active);
    }
}
