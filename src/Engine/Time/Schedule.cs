namespace Brelta.Engine;

/// <summary>A delayed or repeated call. Keep it to cancel it; starting another does not stop the first.</summary>
public sealed class Timer
{
    internal Timer(Action call, double due, double? every, Node? owner)
    {
        Call = call;
        Due = due;
        Every = every;
        Owner = owner;
    }

    internal Action Call { get; }
    internal double Due { get; set; }
    internal double? Every { get; }
    internal Node? Owner { get; }

    /// <summary>False once it has run for the last time or was cancelled.</summary>
    public bool IsPending { get; internal set; } = true;

    public void Cancel() => IsPending = false;
}

/// <summary>The timers of one clock, in the order in which they are due.</summary>
sealed class Schedule
{
    readonly PriorityQueue<Timer, (double Due, long Order)> queue = new();
    long order;

    public Timer Add(Action call, double now, double delay, double? every = null, Node? owner = null)
    {
        var timer = new Timer(call, now + Math.Max(0, delay), every, owner);
        Enqueue(timer);
        return timer;
    }

    void Enqueue(Timer timer) => queue.Enqueue(timer, (timer.Due, order++));

    /// <summary>When the next timer is due, or null.</summary>
    public double? NextDue
    {
        get
        {
            while (queue.TryPeek(out var timer, out _))
            {
                if (IsLive(timer))
                    return timer.Due;
                queue.Dequeue();
            }

            return null;
        }
    }

    public void Run(double now)
    {
        // A timer that is set for "at once" by another one waits for the next frame.
        var last = order;
        while (queue.TryPeek(out var timer, out var rank) && rank.Due <= now && rank.Order < last)
        {
            queue.Dequeue();
            if (!IsLive(timer))
                continue;
            if (timer.Every is { } every)
            {
                timer.Due = Math.Max(timer.Due + every, now);
                Enqueue(timer);
            }
            else
            {
                timer.IsPending = false;
            }

            Log.Guard("Timer", timer.Call);
        }
    }

    static bool IsLive(Timer timer) => timer.IsPending && timer.Owner is not { IsDestroyed: true };
}
