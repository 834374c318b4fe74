namespace Brelta.Engine;

public partial class Node
{
    Waits? waits;
    List<Routine>? routines;

    Waits LifeWaits
    {
        get
        {
            waits ??= new Waits();
            if (IsDestroyed && !waits.IsOver)
                waits.End();
            return waits;
        }
    }

    /// <summary>Awaits game time; ends quietly with this node.</summary>
    protected internal Wait Seconds(double seconds) => LifeWaits.Seconds(seconds);

    /// <summary>Awaits real time, which goes on while the game is frozen.</summary>
    protected internal Wait RealSeconds(double seconds) => LifeWaits.RealSeconds(seconds);

    protected internal Wait NextFrame() => LifeWaits.NextFrame();

    protected internal Wait EndOfFrame() => LifeWaits.EndOfFrame();

    /// <summary>Awaits a condition that is tested at once and then once a frame.</summary>
    protected internal Wait Until(Func<bool> condition) => LifeWaits.Until(condition);

    /// <summary>Awaits work that goes on without this node, such as a call to a server. A late result no longer reaches a node that is gone.</summary>
    protected internal async Task Await(Task work)
    {
        await LifeWaits.EndOf(work);
        await work;
    }

    protected internal async Task<T> Await<T>(Task<T> work)
    {
        await LifeWaits.EndOf(work);
        return await work;
    }

    /// <summary>Calls once after a delay, unless the node is destroyed before.</summary>
    protected internal Timer After(double seconds, Action call, ClockKind clock = ClockKind.Game) => Host.After(seconds, call, clock, owner: this);

    /// <summary>Calls again and again, until cancelled or destroyed.</summary>
    protected internal Timer Every(double seconds, Action call, ClockKind clock = ClockKind.Game) => Host.Every(seconds, call, clock, owner: this);

    /// <summary>Starts an asynchronous method that nobody awaits: failures are logged, the end of this node ends it quietly.</summary>
    protected internal static void Run(Func<Task> work) => Host.Run(work);

    /// <summary>Starts a process that can be stopped, and that stops when the node is destroyed.</summary>
    protected internal Routine Run(Func<Routine, Task> steps)
    {
        var routine = new Routine();
        if (IsDestroyed)
            routine.Stop();
        (routines ??= []).RemoveAll(static old => !old.IsRunning);
        routines.Add(routine);
        Host.Run(() => routine.Follow(steps));
        return routine;
    }

    void EndLife()
    {
        Host.Tweens.Kill(this);
        waits?.End();
        if (routines is null)
            return;
        foreach (var routine in routines.ToArray())
            routine.Stop();
    }
}
