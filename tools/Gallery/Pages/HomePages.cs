/*
 * Shows the home screen offline, online, at a first start, without a connection and with an update
 * on offer. The offline pages return a panel, while the others drive a Device.
 */
namespace Brelta.Gallery;

static class HomePages
{
    [Page(seconds: 3)]
    static Node HomeOffline()
    {
        var home = new HomePanel_Offline();
        home.OnOpen();
        return home;
    }

    /// <summary>While the town is being built up.</summary>
    [Page(seconds: 0.75)]
    static Node HomeArriving() => HomeOffline();

    [Page(seconds: 3)]
    static void HomeOnline(Device game) => game.AtHome();

    [Page]
    static void HomeFirstStart(Device game) => game.Start().PlayUntilHome();

    [Page]
    static void HomeLineLost(Device game) => game.AtHome().Line.Cut();

    [Page]
    static void HomeUpdateOffered(Device game)
    {
        // The content has to change before Start for the game to find the newer version.
        game.World.Server.Content.Edit("game-info", info => (info["myket"]!["version"], info["myket"]!["versionText"]) = (99, "1.1.0"));
        game.Start();
    }
}
