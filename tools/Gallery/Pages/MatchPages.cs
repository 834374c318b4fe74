/*
 * Runs matches of bots for 180 seconds by registering a GameScene without a person and loading it
 * by name.
 */
namespace Brelta.Gallery;

static class MatchPages
{
    /// <summary>Bots have played for three minutes.</summary>
    [Page(seconds: 180)]
    static Node Match() => Play(GameMode.FakeOnline4Player);

    [Page(seconds: 180)]
    static Node MatchTeams() => Play(GameMode.FakeOnline2Vs2Player);

    static Node Play(GameMode mode)
    {
        var host = Host.Current;
        // The mode is set and the scene registered before Load, which looks the scene up by name.
        // The returned node stays empty.
        host.Own<GameState>().gameMode = mode;
        host.Scenes.Register(ClientCoordinator.GameSceneName, () => new GameScene(hasPerson: false));
        host.Scenes.Load(ClientCoordinator.GameSceneName);
        return new Node();
    }
}
