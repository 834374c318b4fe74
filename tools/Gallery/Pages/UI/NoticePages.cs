/*
 * Shows the popups that bring news or ask for something, each over the home screen by way of
 * DialogPages.OverHome. Most pages set up a popup and return it at once, while the guides fill
 * theirs a moment later through the host's clock. RulesOnline returns nothing and works on a
 * running game instead. RulesText also serves the privacy panel in ScenePanelPages.
 */
namespace Brelta.Gallery;

static class NoticePages
{
    static ChangeVersionPopup Update(bool forced, string storePage = "")
    {
        // The config is global and not handed to the popup, so it is set before the popup is made.
        StackwellRuntime.SetConfigForEditor(new BuildConfig { StoreListingUrl = storePage });
        var popup = new ChangeVersionPopup();
        popup.SetText(
            Say.In("مزایده‌ها تندتر شدن، دو تا تاس جدید داریم و پیام‌ها دیگه گم نمی‌شن.", "Faster auctions, two new dice, and messages that no longer get lost."), "2.14.0");
        popup.SetForcedMode(forced);
        return popup;
    }

    [Page]
    static Node UpdateOptional() => DialogPages.OverHome(Update(forced: false, "https://store.example/game"));

    [Page]
    static Node UpdateForced() => DialogPages.OverHome(Update(forced: true));

    [Page]
    static Node RateUs() => DialogPages.OverHome(new RateUsPopup());

    [Page]
    static Node RateUsChosen()
    {
        var popup = new RateUsPopup();
        popup.SetStar(4);
        return DialogPages.OverHome(popup);
    }

    static Node Guide(TutorialTypes type)
    {
        var popup = new InformationPopup();
        // Setup runs 0.01 seconds in, when the popup already stands in the tree. The seconds of
        // each page count on this: at 0.36 the steps are still on their way, at 1.5 they have
        // arrived.
        Host.Current.After(0.01, () => popup.Setup(type));
        return DialogPages.OverHome(popup);
    }

    [Page(seconds: 1.5)]
    static Node GuidePuzzle() => Guide(TutorialTypes.Puzzle);

    [Page(seconds: 1.5)]
    static Node GuideClan() => Guide(TutorialTypes.Clan);

    /// <summary>While its steps fly in.</summary>
    [Page(seconds: 0.36)]
    static Node GuideArriving() => Guide(TutorialTypes.BuyCitiesTutorial);

    [Page]
    static Node GoToShop() => DialogPages.OverHome(new GoToShopPopup());

    /// <summary>
    /// Put together at each read, so it follows the language of the moment; a stored text would
    /// keep the first one.
    /// </summary>
    internal static string RulesText => string.Join("\n\n", Enumerable.Range(1, 12).Select(number => Say.In(
        $"{number}. با هم مهربون باشین. کسی که فحش بده یا تقلب کنه، اول یه روز و بعد برای همیشه از بازی می‌ره بیرون.",
        $"{number}. Be kind to each other. Whoever swears or cheats leaves the game, for a day at first and then for good.")));

    [Page]
    static void RulesOnline(Device game) => game.AtHome().Open<PrivacyPopup>();
}
