namespace Brelta.Engine;

/// <summary>The scenes by name. One is shown at a time; loading another replaces it at the start of the next frame.</summary>
public sealed class Scenes
{
    readonly Host host;
    readonly Dictionary<string, Func<Node>> makers = [];
    readonly Node current = new() { Name = "Scene" };
    readonly Node lasting = new() { Name = "Lasting" };
    Node? scene;

    internal Scenes(Host host)
    {
        this.host = host;
        host.Root.Add(current, lasting);
    }

    /// <summary>The name of the scene that is shown, or an empty text before the first.</summary>
    public string Active { get; private set; } = "";

    /// <summary>The top node of the scene that is shown.</summary>
    public Node? Root => scene.Live();

    /// <summary>Raised when a scene is gone and the next one is not there yet.</summary>
    public event Action? Left;

    public event Action<string>? Loaded;

    public void Register(string name, Func<Node> make) => makers[name] = make;

    /// <summary>Loads a scene; the task ends when its nodes are in the tree. If it can't be made, the task fails and the old scene stays.</summary>
    public Task Load(string name)
    {
        if (!makers.TryGetValue(name, out var make))
            throw new ArgumentException($"There is no scene \"{name}\".", nameof(name));
        var done = new TaskCompletionSource();
        host.Post(() =>
        {
            Node next;
            try
            {
                next = make();
            }
            catch (Exception error)
            {
                done.SetException(error);
                return;
            }

            if (scene is not null)
            {
                scene.Destroy();
                host.Display?.ForgetScene();
            }

            Log.Guard(nameof(Scenes), () => Left?.Invoke());
            Active = name;
            // Known before it comes to life, since its nodes look for each other then.
            scene = next;
            current.Add(next);
            Log.Guard(nameof(Scenes), () => Loaded?.Invoke(name));
            done.SetResult();
        });
        return done.Task;
    }

    /// <summary>Takes a node out of its scene, so that it outlives the next load.</summary>
    public void Keep(Node node) => lasting.Add(node);
}
