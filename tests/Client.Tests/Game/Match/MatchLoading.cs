namespace Brelta.Client.Tests;

static class MatchLoading
{
    /// <summary>Begins a match without the screens that lead to it: four players sit down, and the first turn starts.</summary>
    /// <param name="hasPerson">False leaves the table to bots.</param>
    public static void LoadMatch(this HeadlessHost host, GameMode mode, bool hasPerson = true)
    {
        host.Own<GameState>().gameMode = mode;
        host.Scenes.Register(ClientCoordinator.HomeSceneName, () => new SceneUI());
        host.Scenes.Register(ClientCoordinator.GameSceneName, () => new GameScene(hasPerson));
        host.Scenes.Load(ClientCoordinator.GameSceneName);
        // From here on the match before this one is gone.
        host.PlayFrame();
        host.PlayUntil(() => GameManager.Instance is { gameStarted: true });
    }
}
