/*
 * Puts a host into an offline match with bots: sets the mode, then registers and loads the scene.
 */
namespace Brelta.Bench;

static class Stage
{
    public static void StartMatch(HeadlessHost host, bool hasPerson)
    {
        host.Own<GameState>().gameMode = GameMode.OfflineBot;
        host.Scenes.Register(ClientCoordinator.GameSceneName, () => new GameScene(hasPerson));
        host.Scenes.Load(ClientCoordinator.GameSceneName);
    }
}
