/*
 * Gives tests of server calls a headless game, a ScriptedServer and a ServerHandler that talks to
 * it. A test scripts the server, starts a call on Handler and passes the task to Finish, which
 * plays the game's time until the task is done.
 */
namespace Brelta.Client.Tests;

/// <summary>The calls of one game, on a server whose replies are scripted.</summary>
public abstract class CallFixture : IDisposable
{
    protected CallFixture()
    {
        // Game and Server are set by their initializers, which run before this body, so both exist
        // when the handler is built.
        OfflineServices.Start();
        Handler = new ServerHandler(Server, new StaticData());
    }

    protected HeadlessHost Game { get; } = new(seed: 1);

    protected ScriptedServer Server { get; } = new();

    protected ServerHandler Handler { get; }

    protected AllData NewStore() => new(new Loader(new StaticData()), Handler, new PartyNetworkGameManager());

    protected IEnumerable<string> Warnings => Game.Lines.Where(line => line.Level == LogLevel.Warning).Select(line => line.Text);

    protected T Finish<T>(Task<T> task)
    {
        Game.PlayUntil(() => task.IsCompleted, atMost: 60);
        return task.Result;
    }

    /// <summary>
    /// A failed task throws its own exception here, while Result in the overload above wraps it in
    /// an AggregateException.
    /// </summary>
    protected void Finish(Task task)
    {
        Game.PlayUntil(() => task.IsCompleted, atMost: 60);
        task.GetAwaiter().GetResult();
    }

    /// <summary>JSON that is written with single quotes.</summary>
    protected static string Json(string text) => text.Replace('\'', '"');

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }
}
