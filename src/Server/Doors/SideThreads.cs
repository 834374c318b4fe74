using System.Collections.Concurrent;

namespace Brelta.Server;

/// <summary>
/// Do what takes too long for the server's thread, on no more than half of the cores, so that everybody else is still served.
/// The newest comes first: behind a flood of tries, whoever logs in would give up before their turn.
/// </summary>
sealed class SideThreads
{
    readonly SemaphoreSlim free = new(Math.Max(1, Environment.ProcessorCount / 2));
    readonly ConcurrentStack<Task> waiting = [];

    public Task Do(Action work)
    {
        var task = new Task(work);
        waiting.Push(task);
        _ = DoNewest();
        return task;
    }

    async Task DoNewest()
    {
        await free.WaitAsync();
        if (waiting.TryPop(out var newest))
            await Task.Run(newest.RunSynchronously);
        free.Release();
    }
}
