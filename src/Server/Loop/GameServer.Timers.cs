namespace Brelta.Server;

// Timers live in memory. What has to outlast a restart is stored as a date, and set again at ServerStarted.
public sealed partial class GameServer
{
    readonly PriorityQueue<ServerTimer, (DateTimeOffset Due, long Order)> timers = new();
    long timersSet;

    /// <summary>Until then a door may rest.</summary>
    public DateTimeOffset? NextDue
    {
        get
        {
            while (timers.TryPeek(out var timer, out _) && !timer.IsPending)
                timers.Dequeue();
            return timers.Count > 0 ? timers.Peek().Due : null;
        }
    }

    public ServerTimer At(DateTimeOffset due, Action call)
    {
        var timer = new ServerTimer(this, due, call);
        timers.Enqueue(timer, (due, timersSet++));
        OnRollback(timer.Cancel);
        return timer;
    }

    public void RunDueTimers()
    {
        while (NextDue <= Now)
        {
            var timer = timers.Dequeue();
            timer.Cancel();
            Guard("A timer", timer.Call);
        }
    }
}
