namespace Brelta.Client;

/// <summary>The game as a whole: <c>ClientApp.Start(host)</c> and it plays.</summary>
public static class ClientApp
{
    /// <summary>In place of a scene: home, as for a player who has chosen to play offline.</summary>
    public const string OfflineHome = "OfflineHome";

    /// <param name="scene">The scene to begin with; home when nothing is said.</param>
    /// <param name="mode">How a match is played that is started without the home screen; an online one is searched for from there.</param>
    public static void Start(Host host, string? scene = null, GameMode? mode = null)
    {
        LocalizationManager.LanguageChanged += _ => host.Title = LocalizationManager.Get("home.logo");
        LocalizationManager.Bootstrap();
        var analytics = host.Own(new AnalyticsManager(host.Own<AnalyticsJournal>(), RemoteConfigsFile.Load())
        {
            RELEASEMODE = StackwellRuntime.Config is not { DeveloperMode: true },
        });
        analytics.KeepEarlyErrors(host);
        host.Scenes.Register(ClientCoordinator.HomeSceneName, () => new HomeScene());
        host.Scenes.Register(ClientCoordinator.GameSceneName, () => new GameScene());
        if (mode is { IsOnline: true } wanted && scene != ClientCoordinator.GameSceneName)
            Host.Run(() => SearchAtStart.Run(wanted));
        else if (mode is { } chosen)
            host.Own<GameState>().gameMode = chosen;
        Host.Run(() => scene == OfflineHome ? BeginOffline(host) : host.Scenes.Load(scene ?? ClientCoordinator.HomeSceneName));
        // The player sees the first screen before this takes its time.
        host.After(1, () =>
        {
            host.UseIcon(host.Content.Picture((StackwellRuntime.Config ?? new()).AppIconFor(StackwellRuntime.ActiveMarket)));
            analytics.LogAbDiag("after_Initialize");
            analytics.StartCrashReports(GlitchTipRuntimeConfig.Load());
        }, ClockKind.Real);
    }

    /// <summary>For a second start whose first window hangs: nothing else would be seen of it.</summary>
    public static void TellOfSilentWindow(string dataFolder)
    {
        // Texts belong to a running game, which knows its player's language.
        using var host = new HeadlessHost();
        host.Clock.TimeZone = TimeZoneInfo.Local;
        host.Own(new Preferences(Path.Combine(dataFolder, "preferences.json")));
        LocalizationManager.Bootstrap();
        WindowHost.ShowMessage(LocalizationManager.Get("home.logo"), LocalizationManager.Get("app.window_doesn_t_answer"));
    }

    static async Task BeginOffline(Host host)
    {
        await host.Scenes.Load(ClientCoordinator.HomeSceneName);
        var connection = ServiceLocator.Get<ConnectionService>();
        connection.PrepareForOfflineMode();
        await connection.Connect();
    }
}
