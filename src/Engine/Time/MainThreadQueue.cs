using System.Collections.Concurrent;

namespace Brelta.Engine;

/// <summary>
/// Work that other threads hand to the game. It runs by the next frame, in order, and brings every <c>await</c>
/// back to the main thread. What is added while it runs still runs in the same frame.
/// </summary>
sealed class MainThreadQueue : SynchronizationContext
{
    readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> queue = new();

    /// <summary>Raised on the adding thread, to wake a resting loop.</summary>
    public event Action? Added;

    public bool IsEmpty => queue.IsEmpty;

    public override void Post(SendOrPostCallback call, object? state)
    {
        queue.Enqueue((call, state));
        Added?.Invoke();
    }

    public override void Send(SendOrPostCallback call, object? state)
    {
        if (Current == this)
        {
            call(state);
            return;
        }

        using var done = new ManualResetEventSlim();
        Post(_ =>
        {
            try
            {
                call(state);
            }
            finally
            {
                done.Set();
            }
        }, null);
        done.Wait();
    }

    public override SynchronizationContext CreateCopy() => this;

    public void Drain()
    {
        while (queue.TryDequeue(out var work))
            Log.Guard("MainThread", () => work.Call(work.State));
    }
}
