namespace Brelta.Client;

/// <summary>The game as a whole: <c>ClientApp.Start(host)</c> and it plays.</summary>
public static class ClientApp
{
    public static void Start(Host host)
    {
        LocalizationManager.Bootstrap();
        _ = new AnalyticsManager(host.Own<AnalyticsJournal>());
        host.Scenes.Register(ClientCoordinator.HomeSceneName, () => new HomeScene());
        host.Scenes.Load(ClientCoordinator.HomeSceneName);
    }
}
