/*
 * Checks the popups that tell or ask the player something: an update, a rating, a level gained, a
 * guide, the privacy rules and the way to the shop. Open brings a popup up and plays half a second
 * before a test presses anything. What follows is read from outside the popup, such as the pages
 * the game has browsed to, the toast, the stored rating, the analytics journal or the panel now
 * open. Several tests set the store page first, because what is offered depends on it.
 */
namespace Brelta.Client.Tests.UI;

public sealed class NoticePopupTests() : ScreenFixture("Home")
{
    T Open<T>() where T : Popup
    {
        var popup = Finish(Coordinator.OpenPopup<T>())!;
        Game.Play(0.5);
        return popup;
    }

    static string Toast => TextCautionNotif.instance!.Find<Label>()!.Text;

    /// <summary>
    /// Becomes 1 once the player has given a high rating, and keeps the question from coming back.
    /// </summary>
    int Rated => Preferences.Current.GetInt("PLAYER_RATED");

    /// <summary>
    /// The second number is both how many buttons are left and how many pages are opened by
    /// pressing them. Without a store page a forced update offers no button at all.
    /// </summary>
    [Theory]
    [InlineData("https://store.example/game", 1)]
    [InlineData("", 0)]
    public void AForcedUpdateLeadsToTheStoreOnly(string page, int ways)
    {
        StackwellRuntime.SetConfigForEditor(new BuildConfig { StoreListingUrl = page });
        var update = Open<ChangeVersionPopup>();
        update.SetForcedMode(true);
        update.SetText(" ", "2.0");
        // The blank first text gives way to the localized title, and the version is put into the
        // second line.
        Assert.Equal([LocalizationManager.Get("home.new_version_out"), LocalizationManager.GetFormatted("home.new_version", "2.0")],
            update.FindAll<TextPrefab>().Take(2).Select(text => text.GetText()));

        Game.Press(Key.Back);
        // Neither the back key, the close button nor Enter may get round a forced update. Pressing
        // the close button throws because it cannot be pressed in this mode.
        Assert.Throws<InvalidOperationException>(() => Game.Press(update.closeButton!));
        Game.Press(Key.Enter);
        var buttons = update.FindAll<Button>().Where(button => button.ActiveInTree).ToArray();
        Assert.Equal(ways, buttons.Length);
        Array.ForEach(buttons, Game.Press);
        Assert.False(update.IsDestroyed || update.WaitUntilClosedAsync().IsCompleted);
        Assert.Equal(ways, Game.Browsed.Count);
    }

    [Fact]
    public void TheStartGoesOnWhenAnUpdateIsPutOff()
    {
        var update = Open<ChangeVersionPopup>();
        update.SetForcedMode(false);
        // No page is set to which another one could lead.
        Assert.Equal([update.closeButton!], update.FindAll<Button>().Where(button => button.ActiveInTree));
        // The task is taken before the press, as the start of the game would hold it, and must be
        // complete as soon as the popup is closed.
        var closed = update.WaitUntilClosedAsync();
        Game.Press(update.closeButton!);
        Assert.True(closed.IsCompletedSuccessfully);
    }

    [Fact]
    public void HappyPlayersAreLedToTheStoreAndNotAskedAgain()
    {
        StackwellRuntime.SetConfigForEditor(new BuildConfig { StoreListingUrl = "https://store.example/game" });
        ServiceLocator.Register(new StaticData());
        // The button with a label is pressed before a star is chosen, so the popup asks for stars
        // and stays open.
        Game.Press(Open<RateUsPopup>().FindAll<Button>().Last(button => button.Label.Active));
        Assert.Equal(LocalizationManager.Get("home.please_tap_stars_rate_us"), Toast);

        var stars = ClientCoordinator.Shown<RateUsPopup>()!.FindAll<RateStar>().ToArray();
        Game.Press(stars[3]);
        Assert.Equal(LocalizationManager.Get("home.thanks_support"), Toast);
        // Also for who closes it before the store opens.
        Assert.Equal(1, Rated);
        Game.Play(0.2);
        // The fourth star has already decided, so another one pressed in the meantime must not
        // open a second page. The store opens between 0.2 and 0.5 seconds after the first star.
        Game.Press(stars[4]);
        Assert.Empty(Game.Browsed);
        Game.Play(0.3);
        Assert.Single(Game.Browsed);
        Assert.Equal(1, Rated);
        Assert.Equal(0, Coordinator.OpenAddressablePopupCount);

        // Closing the level popup is what can bring up the rating question. With the rating
        // stored, no popup may follow.
        Open<LevelupPopup>().ClosePopup();
        Assert.Equal(0, Coordinator.OpenAddressablePopupCount);
    }

    [Fact]
    public void OthersAreThankedAndAskedAgainAfterTheNextLevelIfThereIsAPageForTheStars()
    {
        StackwellRuntime.SetConfigForEditor(new BuildConfig { StoreListingUrl = "https://store.example/game" });
        ServiceLocator.Register(new StaticData());
        // The second star counts as a low rating. The player is thanked, nothing is stored and the
        // popup closes at once.
        Game.Press(Open<RateUsPopup>().FindAll<RateStar>().ElementAt(1));
        Assert.Equal(LocalizationManager.Get("home.thanks_feedback"), Toast);
        Assert.Equal(0, Rated);
        Assert.Equal(0, Coordinator.OpenAddressablePopupCount);

        Open<LevelupPopup>().ClosePopup();
        Assert.True(Coordinator.IsOpenPopup<RateUsPopup>().IsOpen);

        Coordinator.CloseAllPopups();
        // With the store page taken away, the same closing of the level popup must not ask for a
        // rating.
        StackwellRuntime.SetConfigForEditor(new BuildConfig());
        Open<LevelupPopup>().ClosePopup();
        Assert.Equal(0, Coordinator.OpenAddressablePopupCount);
    }

    [Fact]
    public void TheStepsOfAGuideFlyInOneAfterTheOther()
    {
        var guide = Open<InformationPopup>();
        guide.Setup(TutorialTypes.Puzzle);
        var rows = guide.FindAll<InformationItems>().ToArray();
        // A row starts every 0.2 seconds and the checks fall in the middle, at 0.1, 0.3, 0.5 and
        // so on. Each row that has begun to show must have played one swipe.
        for (var shown = 1; shown <= rows.Length; shown++)
        {
            Game.Play(0.1);
            Assert.Equal(shown, rows.Count(row => row.Alpha > 0));
            Assert.Equal(shown, Game.Audio.Played.Count(sound => sound == "Swipe"));
            Game.Play(0.1);
        }

        Game.Play(0.2);
        Assert.All(rows, row => Assert.Equal(default, row.Offset));

        // A press on a row is part of reading and keeps the guide open, while one near the corner
        // of the screen lies outside and closes it.
        Game.Press(rows[0]);
        Assert.False(guide.IsDestroyed);
        Game.Press(new System.Numerics.Vector2(20, 20));
        Assert.True(guide.IsDestroyed);
    }

    [Fact]
    public void ThereIsAGuideToEverythingThatHasOne()
    {
        // Comparing whole sequences demands exactly one guide for each value, in the order of the
        // enum.
        Assert.Equal(Enum.GetValues<TutorialTypes>(), BaseTutorialScriptableObject.All.Select(guide => guide.tutorialType));
        Assert.All(BaseTutorialScriptableObject.All.SelectMany(guide => guide.steps), step => Assert.True(Game.Content.HasPicture(step.icon), step.icon));
    }

    [Fact]
    public void ClosingTheRulesIsToldToWhoeverWaitsForIt()
    {
        var journal = new AnalyticsJournal();
        // Creating the manager is enough for the popup's reports to reach this journal, so the
        // instance itself is not kept.
        _ = new AnalyticsManager(journal);
        var closed = 0;
        var rules = Open<PrivacyPopup>();
        rules.SetOnComplete(() => closed++);
        rules.ClosePopup();
        Assert.Equal(1, closed);
        Assert.Equal(
            ["onboarding:dropoff:privacy_rules_offline:first_session", "onboarding:5:privacy_close:first_session", "retention:milestone:privacy_accepted:day_0"],
            journal.Lines);
    }

    [Fact]
    public void TheWayToTheShopLeadsBackHome()
    {
        var offer = Open<GoToShopPopup>();
        offer.Initialize(isProfileItem: true, CosmeticItemKind.frames);
        Game.Press(offer.FindAll<Button>().First());
        Assert.True(Coordinator.IsOpenPanel<ShopPanel>().IsOpen);
        Assert.Equal(0, Coordinator.OpenAddressablePopupCount);
        // Closing the shop has to bring the home panel back, since the popup that led there is
        // already gone.
        Coordinator.ClosePanel<ShopPanel>();
        Assert.True(Coordinator.IsOpenPanel<HomePanel_Offline>().IsOpen && !Coordinator.IsOpenPanel<ShopPanel>().IsOpen);
    }
}
