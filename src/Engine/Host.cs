namespace Brelta.Engine;

/// <summary>
/// A running game: its clocks, its scene and everything that lives as long as it does. A host belongs to the thread
/// that made it, so several games can run side by side, each on a thread of its own; that is why nothing in the game
/// is kept in mutable static fields, but here (<see cref="Own{T}"/>).
/// </summary>
public abstract partial class Host : IDisposable
{
    [ThreadStatic] static Host? current;

    readonly Dictionary<Type, object> owned = [];
    readonly SynchronizationContext? contextBefore;
    readonly MainThreadQueue queue = new();
    readonly Schedule gameTimers = new();
    readonly Schedule realTimers = new();
    readonly List<Task> lastWork = [];
    List<Wait> frameStart = [];
    List<Wait> frameEnd = [];

    protected Host(int? seed = null)
    {
        current = this;
        contextBefore = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(queue);
        queue.Added += Wake;
        Seed = seed ?? System.Random.Shared.Next();
        Random = new Random(Seed);
        Tweens = new Tweens(Clock);
        Input = new Input(this);
        Root = new Node { Name = "Root" };
        Root.BecomeRoot();
        Scenes = new Scenes(this);
    }

    /// <summary>The game that runs on this thread.</summary>
    public static Host Current => current ?? throw new InvalidOperationException("No game runs on this thread.");

    public static Host? CurrentOrNull => current;

    public Clock Clock { get; } = new();

    public Node Root { get; }

    public Scenes Scenes { get; }

    public Tweens Tweens { get; }

    /// <summary>Every chance in the game is drawn from here.</summary>
    public Random Random { get; set; }

    /// <summary>Where <see cref="Random"/> began; a failed random test prints it.</summary>
    public int Seed { get; }

    /// <summary>Receives every log line.</summary>
    public Action<LogLine> Logger { get; set; } = Log.ToConsole;

    internal FrameHooks Frames { get; } = new();

    /// <summary>The one object of this class that belongs to the running game (its singleton), made when first asked for.</summary>
    public T Own<T>() where T : class, new()
    {
        if (!owned.TryGetValue(typeof(T), out var value))
            owned[typeof(T)] = value = new T();
        return (T)value;
    }

    /// <summary>Puts a given object in the place from which <see cref="Own{T}"/> takes it.</summary>
    public T Own<T>(T value) where T : class
    {
        owned[typeof(T)] = value;
        return value;
    }

    /// <summary>Runs work on the main thread, in this frame or the next. May be called from any thread.</summary>
    public void Post(Action work) => queue.Post(static state => ((Action)state!)(), work);

    /// <summary>Starts work that nobody awaits. It runs at once up to its first wait; a failure is logged.</summary>
    public static void Run(Func<Task> work)
    {
        CurrentOrNull?.TakeThread();
        // Not "async void": a test runner would wait for its end, and much of what a game starts never ends.
        _ = Follow(work);
    }

    static async Task Follow(Func<Task> work)
    {
        try
        {
            await work();
        }
        catch (OperationCanceledException)
        {
            // Whoever waited is gone.
        }
        catch (Exception error)
        {
            Log.Error(work.Method.DeclaringType?.Name ?? "Task", error);
        }
    }

    public Timer After(double seconds, Action call, ClockKind clock = ClockKind.Game, Node? owner = null) =>
        TimersOf(clock).Add(call, Clock[clock], seconds, owner: owner);

    public Timer Every(double seconds, Action call, ClockKind clock = ClockKind.Game, Node? owner = null) =>
        TimersOf(clock).Add(call, Clock[clock], seconds, every: seconds, owner);

    Schedule TimersOf(ClockKind clock) => clock == ClockKind.Game ? gameTimers : realTimers;

    internal void WaitFor(Wait wait, FrameMoment moment) => (moment == FrameMoment.Start ? frameStart : frameEnd).Add(wait);

    /// <summary>
    /// One frame. <paramref name="real"/> is the time since the last one; <paramref name="game"/> is less when the
    /// program was held up, so that motion does not jump.
    /// </summary>
    protected void Tick(double real, double game)
    {
        TakeThread();
        Clock.Advance(real, game);
        ReadInput();
        queue.Drain();
        if (IsHidden)
            SetPaused(!IsAwaited());
        Resume(ref frameStart);
        realTimers.Run(Clock.Real);
        gameTimers.Run(Clock.Game);
        Frames.RunFrame();
        Tweens.Advance();
        Frames.RunLate();
        Resume(ref frameEnd);
        queue.Drain();
    }

    /// <summary>
    /// Makes this the game that runs on this thread, where several take turns. Others too, such as test runners, put their
    /// own way of coming back from an await onto it.
    /// </summary>
    public void TakeThread()
    {
        current = this;
        if (SynchronizationContext.Current != queue)
            SynchronizationContext.SetSynchronizationContext(queue);
    }

    static void Resume(ref List<Wait> waits)
    {
        if (waits.Count == 0)
            return;
        var due = waits;
        waits = [];
        foreach (var wait in due)
        {
            if (wait.IsCompleted)
                continue;
            if (wait.Condition is { } condition && !Holds(condition, wait))
                waits.Add(wait);
            else
                wait.Complete();
        }
    }

    static bool Holds(Func<bool> condition, Wait wait)
    {
        try
        {
            return condition();
        }
        catch (Exception error)
        {
            Log.Error("Wait", error);
            wait.Cancel();
            return false;
        }
    }

    /// <summary>Another thread has work for a loop that may be resting.</summary>
    protected virtual void Wake() { }

    /// <summary>Asked when the player closes the window. Whoever says no has put a question to the player, and quits by the answer.</summary>
    public Func<bool> MayClose { get; set; } = () => true;

    /// <summary>What the window's cross does. A game that can't ask is closed all the same.</summary>
    public void CloseWindow()
    {
        var mayClose = true;
        Log.Guard(nameof(CloseWindow), () => mayClose = MayClose());
        if (mayClose)
            Quit();
    }

    public bool IsQuitting { get; private set; }

    public void Quit()
    {
        if (IsQuitting)
            return;
        IsQuitting = true;
        Root.Announce(AppEvent.Quitting);
    }

    /// <summary>Work that was begun on quitting, such as a goodbye to a server. The program waits a moment for it.</summary>
    public void FinishBeforeEnd(Task work)
    {
        if (IsQuitting)
            lastWork.Add(work);
    }

    /// <summary>Lets that work go on, without another frame. True once all of it has ended.</summary>
    protected bool ContinueLastWork()
    {
        queue.Drain();
        return lastWork.TrueForAll(work => work.IsCompleted);
    }

    public virtual void Dispose()
    {
        Root.Destroy();
        foreach (var value in owned.Values.OfType<IDisposable>().ToArray())
            value.Dispose();
        SynchronizationContext.SetSynchronizationContext(contextBefore);
        if (current == this)
            current = null;
        GC.SuppressFinalize(this);
    }
}
