using System.Collections.Concurrent;
using System.Diagnostics;

namespace Brelta.Server;

/// <summary>The one thread on which a real server's logic runs. It rests until there is work or a timer is due.</summary>
sealed class ServerThread : IDisposable
{
    /// <summary>A wait doesn't count the time in which the machine sleeps, so the date is looked at again now and then.</summary>
    const double MaxRestMs = 60_000;

    readonly BlockingCollection<Action> queue = [];
    readonly TaskCompletionSource started = new(TaskCreationOptions.RunContinuationsAsynchronously);
    readonly Thread thread;
    GameServer server = null!;

    public ServerThread(ServerSettings settings, string databaseFile)
    {
        thread = new Thread(() => Loop(settings, databaseFile)) { Name = "Server", IsBackground = true };
        thread.Start();
    }

    public Task Started => started.Task;

    /// <summary>May be called from any thread, also before the server has started.</summary>
    public Task<T> Ask<T>(Func<GameServer, T> work)
    {
        var result = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        queue.Add(() =>
        {
            try
            {
                result.SetResult(work(server));
            }
            catch (Exception error)
            {
                server.Settings.Report(error.ToString());
                result.SetException(error);
            }
        });
        return result.Task;
    }

    public Task Do(Action<GameServer> work) => Ask(running =>
    {
        work(running);
        return true;
    });

    void Loop(ServerSettings settings, string databaseFile)
    {
        Database? db = null;
        try
        {
            var running = Stopwatch.StartNew();
            server = new GameServer(settings, db = new Database(databaseFile), () => DateTimeOffset.UtcNow, () => running.Elapsed, new SecureRandom());
        }
        catch (Exception error)
        {
            db?.Dispose();
            started.SetException(error);
            return;
        }

        started.SetResult();
        while (!queue.IsCompleted)
        {
            server.RunDueTimers();
            var rest = Math.Clamp(server.UntilNextDue?.TotalMilliseconds ?? MaxRestMs, 0, MaxRestMs);
            if (queue.TryTake(out var work, (int)Math.Ceiling(rest)))
                work();
        }

        db.Dispose();
    }

    /// <summary>Ends the thread, after all work that was handed in before.</summary>
    public void Dispose()
    {
        queue.CompleteAdding();
        thread.Join();
    }
}
