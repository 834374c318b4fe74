namespace Brelta.Server;

// Timers live in memory. What has to outlast a restart is stored as a date, and set again at ServerStarted.
public sealed partial class GameServer
{
    readonly PriorityQueue<ServerTimer, (DateTimeOffset Due, long Order)> waits = new(), dates = new();
    long timersSet;

    /// <summary>For so long a door may rest.</summary>
    public TimeSpan? UntilNextDue
    {
        get
        {
            var wait = Next(waits)?.Due - SteadyNow;
            var date = Next(dates)?.Due - Now;
            return wait is null || date < wait ? date : wait;
        }
    }

    /// <summary>Calls at a date, such as the end of a season.</summary>
    public ServerTimer At(DateTimeOffset date, Action call) => Set(dates, date, call);

    /// <summary>Calls when a wait is over, such as a turn's.</summary>
    /// <param name="due">By <see cref="SteadyNow"/>.</param>
    public ServerTimer AtSteady(DateTimeOffset due, Action call) => Set(waits, due, call);

    ServerTimer Set(PriorityQueue<ServerTimer, (DateTimeOffset, long)> timers, DateTimeOffset due, Action call)
    {
        var timer = new ServerTimer(this, due, call);
        timers.Enqueue(timer, (due, timersSet++));
        OnRollback(timer.Cancel);
        return timer;
    }

    static ServerTimer? Next(PriorityQueue<ServerTimer, (DateTimeOffset, long)> timers)
    {
        while (timers.TryPeek(out var timer, out _))
        {
            if (timer.IsPending)
                return timer;
            timers.Dequeue();
        }

        return null;
    }

    public void RunDueTimers()
    {
        while (NextDue() is { } timer)
        {
            timer.Cancel();
            Guard("A timer", timer.Call);
        }
    }

    ServerTimer? NextDue()
    {
        if (Next(waits) is { } wait && wait.Due <= SteadyNow)
            return wait;
        return Next(dates) is { } date && date.Due <= Now ? date : null;
    }
}
