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
}
