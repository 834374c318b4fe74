namespace Brelta.Client.Tests;

/// <summary>A running game with an empty home scene and an empty match scene, in the one that a test asks for.</summary>
public abstract class ScreenFixture : IDisposable
{
    protected HeadlessHost Game { get; } = new(seed: 1);

    protected ScreenFixture(string scene)
    {
        OfflineServices.Start().connectionState = ConnectionState.Offline;
        Game.Scenes.Register("Home", () => new SceneUI());
        Game.Scenes.Register("Game", () => new SceneUI());
        GoTo(scene);
    }

    protected static ClientCoordinator Coordinator => ClientCoordinator.Instance!;

    protected void GoTo(string scene)
    {
        Game.Scenes.Load(scene);
        Game.PlayUntil(() => Game.Scenes.Active == scene && ClientCoordinator.Instance is not null);
    }

    /// <summary>Makes the next screens of a class wait until the returned task source is completed.</summary>
    protected TaskCompletionSource HoldBack<T>() where T : Node, new()
    {
        var gate = new TaskCompletionSource();
        Game.Own<ScreenTemplates>().Register(typeof(T).Name, async () =>
        {
            await gate.Task;
            return new T();
        });
        return gate;
    }

    protected T Finish<T>(Task<T> task)
    {
        Game.PlayUntil(() => task.IsCompleted, atMost: 1);
        return task.Result;
    }

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }
}
