/*
 * Starts the client on a headless host and checks what the player meets first: the home screen, a
 * return to the home scene, the end of the day, and the seats of a match opened by itself. The
 * host stands for the running game, so nothing happens until a test plays frames or seconds on it.
 * Services are read back through static lookups, which is why each test gets a new host and
 * disposes of it afterwards.
 */
namespace Brelta.Client.Tests.App;

public sealed class StartTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1);

    public void Dispose() => host.Dispose();

    T? Open<T>() where T : Panel => ClientCoordinator.Shown<T>();

    [Fact]
    public void TheFirstFrameHoldsTheOfflineHomeScreen()
    {
        // The stored choice must be set before the start, which reads it and removes it again, as
        // the last check on the key shows.
        Preferences.Current.Set(Assigner.UserChoseOfflinePrefsKey, 1);
        ClientApp.Start(host);
        host.PlayFrame();

        Assert.NotNull(Open<HomePanel_Offline>());
        Assert.Equal(ConnectionState.Offline, ServiceLocator.Get<AllData>().connectionState);
        Assert.False(Preferences.Current.Has(Assigner.UserChoseOfflinePrefsKey));
        Assert.Equal(LocalizationManager.Get("home.logo"), host.Title);
        Assert.DoesNotContain(host.Lines, line => line.Level != LogLevel.Info);
    }

    [Fact]
    public void WhoCannotGoOnlineStaysOnTheSameScreen()
    {
        ClientApp.Start(host);
        host.Play(2);
        var home = Open<HomePanel_Offline>()!;
        host.Press(home.FindAll<Button>().Single(button => button.Label.GetText() == LocalizationManager.Get("home.go_online")));
        Assert.Same(home, Open<HomePanel_Offline>());
        // Single throws unless exactly one label of the notice is active, so a hidden or doubled
        // notice fails too.
        Assert.NotNull(TextCautionNotif.instance!.FindAll<Label>().Single(label => label.ActiveInTree));
    }

    [Fact]
    public void AReturnToTheHomeSceneKeepsTheServicesAndShowsAHomeScreen()
    {
        ClientApp.Start(host);
        host.PlayFrame();
        var root = Assigner.Instance;
        var data = ServiceLocator.Get<AllData>();
        ServiceLocator.Get<ConnectionService>().PrepareForOfflineMode();

        host.Scenes.Load("Home");
        host.PlayFrame();

        Assert.Same(root, Assigner.Instance);
        Assert.Same(data, ServiceLocator.Get<AllData>());
        Assert.NotNull(Open<HomePanel_Offline>());
        // Loading the scene a second time must not leave a second root in the tree.
        Assert.Single(host.Root.FindAll<Assigner>());
    }

    /// <summary>
    /// Tehran is at UTC+03:30, so 20:30Z is 00:00 there. One minute earlier the answer is one
    /// minute away; at midnight itself the new day has begun and the answer is 24 hours away.
    /// </summary>
    [Theory]
    [InlineData("2026-03-20T20:29:00Z", "2026-03-20T20:30:00Z")]
    [InlineData("2026-03-20T20:30:00Z", "2026-03-21T20:30:00Z")]
    public void TheDayEndsAtMidnightInTehran(string now, string next)
    {
        host.Clock.StartedAt = DateTimeOffset.Parse(now);
        Assert.Equal(DateTimeOffset.Parse(next), AllData.GetNextTehranNoon());
    }

    [Theory]
    [InlineData(GameMode.OfflineBot)]
    [InlineData(GameMode.FakeOnline2Vs2Player)]
    [InlineData(GameMode.OfflineTutorial)]
    public void AMatchSceneByItselfSeatsThePlayerAgainstThreeBots(GameMode mode)
    {
        host.Own<GameState>().gameMode = mode;
        var root = host.Root.Add(new GameMockAssigner());
        Host.Run(() => root.SetMockData(skipNetworkConnect: true));

        var seats = ServiceLocator.Get<AllData>().gameConfigs;
        Assert.Equal([false, true, true, true], seats.Select(seat => seat.isBot));
        var colors = seats.Select(seat => seat.playerColorType).ToArray();
        // With two teams the colours alternate, so seats 0 and 2 share one; in the other modes all
        // four differ.
        if (mode == GameMode.FakeOnline2Vs2Player)
            Assert.Equal([PlayerColorType.Blue, PlayerColorType.Red, PlayerColorType.Blue, PlayerColorType.Red], colors);
        else
            Assert.Equal(4, colors.Distinct().Count());
    }
}
