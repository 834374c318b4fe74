using System.Collections.Concurrent;

namespace Brelta.Testbed;

public sealed partial class World
{
    readonly DateTimeOffset start;
    readonly PriorityQueue<Action, (double Due, long Order)> underWay = new();
    readonly List<MemoryLine> lines = [];
    readonly Turns turns = new();
    long sent;

    /// <summary>Since the world began.</summary>
    public double Seconds { get; private set; }

    public DateTimeOffset Now => start.AddSeconds(Seconds) + ClockError;

    /// <summary>By how much the clock of the server's machine is wrong. Whoever changes it sets that clock.</summary>
    public TimeSpan ClockError { get; set; }

    /// <summary>Every message that has arrived, in order.</summary>
    public List<Packet> Traffic { get; } = [];

    public void Play(double seconds)
    {
        for (var end = Seconds + seconds - HeadlessHost.FrameTime / 2; Seconds < end;)
            Frame();
    }

    /// <summary>Fails when the condition doesn't hold within so many seconds. What has no delay arrives without time passing.</summary>
    public void PlayUntil(Func<bool> condition, double atMost = 600)
    {
        Deliver();
        for (var end = Seconds + atMost; !condition(); Frame())
        {
            if (Seconds > end)
                throw new TimeoutException($"It did not happen within {atMost} s (seed {Seed}).");
        }
    }

    /// <summary>All this time passes in one frame. Every timer that falls into it runs once, at its end.</summary>
    public void Jump(TimeSpan time)
    {
        Frame();
        Frame(time.TotalSeconds);
    }

    /// <summary>One frame as on slow machines, in which everything moves on by this time.</summary>
    internal void SlowFrame(double seconds) => Frame(seconds, seconds);

    internal void Frame(double seconds = HeadlessHost.FrameTime, double step = HeadlessHost.FrameTime)
    {
        var addressed = Host.CurrentOrNull;
        Seconds += seconds;
        running?.RunDueTimers();
        Deliver();
        foreach (var device in devices.ToArray())
            device.TakeTurn(seconds, step);
        Deliver();
        addressed?.TakeThread();
    }

    /// <summary>Plays until work of a client without a game has ended, and gives its result or throws its failure.</summary>
    public T Wait<T>(Func<Task<T>> work)
    {
        Task<T>? task = null;
        Wait(() => (Task)(task = work()));
        return task!.Result;
    }

    public void Wait(Func<Task> work)
    {
        Task? task = null;
        Post(() => task = work());
        PlayUntil(() => task!.IsCompleted, atMost: 60);
        task!.GetAwaiter().GetResult();
    }

    /// <summary>Hands over everything that is due, and all that follows from it at once.</summary>
    internal void Deliver()
    {
        var context = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(turns);
        try
        {
            while (turns.Waiting.TryDequeue(out var work) || (underWay.TryPeek(out _, out var rank) && rank.Due <= Seconds && underWay.TryDequeue(out work, out _)))
                work();
        }
        finally
        {
            SynchronizationContext.SetSynchronizationContext(context);
        }
    }

    internal void Post(Action work) => turns.Waiting.Enqueue(work);

    internal void At(double due, Action arrive) => underWay.Enqueue(arrive, (due, sent++));

    internal MemoryLine NewLine(string name, Action<Action> post)
    {
        lines.Add(new MemoryLine(this, name, post));
        return lines[^1];
    }

    /// <summary>Keeps the awaits of clients without a game on the world's thread.</summary>
    sealed class Turns : SynchronizationContext
    {
        public ConcurrentQueue<Action> Waiting { get; } = new();

        public override void Post(SendOrPostCallback call, object? state) => Waiting.Enqueue(() => call(state));
    }
}
