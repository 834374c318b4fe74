namespace Brelta.Client;

// After a blink of the line, home leads back to the page that one of its buttons had opened.
public sealed partial class HomePanel
{
    /// <summary>What a younger page has asked for may be what ends the line, and the player would never get home.</summary>
    const double ShortestStay = 3;

    /// <summary>Where the last press on a button of home has led. It outlives the panel.</summary>
    sealed class OpenedPage
    {
        public int route;
        public string playerId = "";
        public Screen? screen;
        public double openedAt = Host.Clock.Real;

        /// <summary>The line was lost over it, and nobody has pressed to get it back.</summary>
        public bool isAwaited;

        public double Age => Host.Clock.Real - openedAt;
    }

    static OpenedPage Page => Host.Own<OpenedPage>();

    static string PlayerId => ServiceLocator.Get<NakamaConnection>().GetUserId;

    static async Task Take(int route, Func<Task> flow)
    {
        var page = Host.Own(new OpenedPage { route = route, playerId = PlayerId });
        await flow();
        page.screen = ClientCoordinator.Instance is { TopPanel: HomePanel, TopPopup: var popup } ? popup : ClientCoordinator.Instance?.TopPanel;
        page.openedAt = Host.Clock.Real;
    }

    public static void ForgetPage() => Host.Own(new OpenedPage());

    /// <summary>A line that has fallen silent counts as lost only some seconds later.</summary>
    public static void NoteLostAnswer()
    {
        if (Page.Age < GuardedSocket.RequestSeconds + ShortestStay)
            ForgetPage();
    }

    /// <summary>Not called when the line breaks again on the way back.</summary>
    public static void NoteBreak() => Page.isAwaited = Page.screen.IsAlive() && Page.Age >= ShortestStay;

    /// <summary>Ends when the page is open, so that what greets the player comes over it.</summary>
    public static async Task LeadBack()
    {
        if (!Page.isAwaited || Page.playerId != PlayerId || ClientCoordinator.Shown<HomePanel>() is not { } home)
            return;
        await home.Until(() => home.InitialLoadComplete);
        if (!home.isWhole || LevelUpChecker.Instance is { IsChecking: true } || ClientCoordinator.Instance is not { OpenAddressablePopupCount: 0 })
            return;
        await Take(Page.route, home.Routes[Page.route].Flow);
    }
}
