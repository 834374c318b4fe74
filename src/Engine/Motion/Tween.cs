using System.Runtime.CompilerServices;

namespace Brelta.Engine;

public enum Loop
{
    /// <summary>Each round begins where the first did.</summary>
    Restart,

    /// <summary>Back and forth.</summary>
    Yoyo,

    /// <summary>Each round begins where the last one ended.</summary>
    Incremental,
}

/// <summary>
/// A value on its way, begun the moment it is made and written as a sentence:
/// <code>card.MoveTo(place, 0.3f, Ease.OutBack).After(0.1f).Then(card.Shine);</code>
/// It ends with its node. Await it to go on when it has arrived; the result is false when it was killed on the way.
/// </summary>
public class Tween
{
    /// <summary>For <see cref="Repeat"/>: until killed.</summary>
    public const int Endless = -1;

    readonly Func<Action<float>> begin;
    Action<float>? apply;
    List<Action>? arrived;
    List<Action>? ended;
    Ease ease = Ease.OutQuad;
    Loop loop;
    int rounds = 1;
    double delay;
    double lastClock;

    /// <param name="owner">The node with which the tween ends, and by which it can be found.</param>
    /// <param name="seconds">How long one round takes.</param>
    /// <param name="begin">Called at the first step: notes where the value stands and returns what writes it for a progress of 0 to 1.</param>
    public Tween(Node? owner, double seconds, Func<Action<float>> begin)
    {
        Owner = owner;
        Duration = seconds;
        this.begin = begin;
        Host.Current.Tweens.Add(this);
        lastClock = Host.Current.Clock[Clock];
    }

    public static Tween Value(Node? owner, float from, float to, double seconds, Action<float> write, Ease? ease = null) =>
        new Tween(owner, seconds, () => progress => write(from + (to - from) * progress)).With(ease ?? Ease.OutQuad);

    public Node? Owner { get; }
    public object? Id { get; private set; }
    public ClockKind Clock { get; private set; }
    public bool IsPaused { get; private set; }

    /// <summary>False once it has arrived or was killed.</summary>
    public bool IsRunning { get; private set; } = true;

    /// <summary>One round, without the delay.</summary>
    public double Duration { get; protected set; }

    /// <summary>Everything, delay and rounds included; infinite for an endless one.</summary>
    internal double Length => delay + (rounds == Endless ? double.PositiveInfinity : Duration * rounds);

    /// <summary>
    /// Motion in the background: it goes on and on, as a waiting pawn bounces, or so slowly that a step can't be seen,
    /// as a ring that fills within the time of a turn. Half as many frames do for it.
    /// </summary>
    internal bool IsCalm => rounds == Endless || Duration > 4;

    internal double Time { get; private set; }

    public Tween With(Ease newEase)
    {
        ease = newEase;
        return this;
    }

    /// <summary>Waits before it begins.</summary>
    public Tween After(double seconds)
    {
        delay = seconds;
        return this;
    }

    public Tween Repeat(int times = Endless, Loop how = Loop.Restart)
    {
        rounds = times;
        loop = how;
        return this;
    }

    /// <summary>Follows real time and so goes on while the game is frozen.</summary>
    public Tween OnRealTime()
    {
        Clock = ClockKind.Real;
        lastClock = Host.Current.Clock[Clock];
        return this;
    }

    /// <summary>A name by which it can be stopped without being held: <see cref="Tweens.Kill(object)"/>.</summary>
    public Tween Named(object id)
    {
        Id = id;
        return this;
    }

    /// <summary>Runs when it has arrived, not when it was killed.</summary>
    public Tween Then(Action call)
    {
        (arrived ??= []).Add(call);
        return this;
    }

    /// <summary>Runs when it has arrived or was killed, whichever comes.</summary>
    public Tween Finally(Action call)
    {
        (ended ??= []).Add(call);
        return this;
    }

    public void Pause() => IsPaused = true;

    public void Resume() => IsPaused = false;

    /// <summary>Stops where it is.</summary>
    public void Kill() => End(hasArrived: false);

    /// <summary>Jumps to its end.</summary>
    public void Complete()
    {
        if (!IsRunning)
            return;
        if (double.IsFinite(Length))
            Seek(Length);
        End(hasArrived: true);
    }

    internal void Advance(Clock clock)
    {
        var now = clock[Clock];
        var passed = now - lastClock;
        lastClock = now;
        if (IsPaused || !IsRunning)
            return;
        Seek(Time + passed);
        if (IsRunning && Time >= Length)
            End(hasArrived: true);
    }

    internal void Seek(double time)
    {
        Time = Math.Min(time, Length);
        if (Time < delay && apply is null)
            return;
        try
        {
            Show(Math.Max(0, Time - delay));
        }
        catch (Exception error)
        {
            Log.Error("Tween", error);
            Kill();
        }
    }

    void Show(double time)
    {
        apply ??= begin();
        var round = Duration > 0 ? (int)Math.Min(time / Duration, int.MaxValue) : rounds;
        if (rounds != Endless && round >= rounds)
            round = Math.Max(0, rounds - 1);
        var part = Duration > 0 ? (float)Math.Clamp((time - round * Duration) / Duration, 0, 1) : 1;
        ShowRound(round, IsBackwards(round) ? 1 - part : part);
    }

    private protected bool IsBackwards(int round) => loop == Loop.Yoyo && round % 2 == 1;

    /// <summary>Writes the value for a moment of a round; a sequence plays its parts here instead.</summary>
    internal virtual void ShowRound(int round, float part) => apply!(ease.At(part) + (loop == Loop.Incremental ? round : 0));

    /// <summary>Back to where it began, because the sequence that it belongs to begins anew.</summary>
    internal virtual void Rewind()
    {
        if (apply is not null && !IsKilled)
            ShowRound(0, 0);
    }

    internal void End(bool hasArrived)
    {
        if (!IsRunning)
            return;
        IsRunning = false;
        HasArrived = hasArrived;
        Call(hasArrived ? arrived : null);
        Call(ended);
        EndParts();
    }

    internal bool HasBegun => apply is not null;

    internal bool HasArrived { get; private set; }

    internal bool IsKilled => !IsRunning && !HasArrived;

    /// <summary>Ends what belongs to it.</summary>
    internal virtual void EndParts() { }

    static void Call(List<Action>? calls)
    {
        foreach (var call in calls?.ToArray() ?? [])
            Log.Guard("Tween", call);
    }

    public Awaiter GetAwaiter() => new(this);

    public readonly struct Awaiter(Tween tween) : INotifyCompletion
    {
        public bool IsCompleted => !tween.IsRunning;

        public void OnCompleted(Action goOn) => tween.Finally(goOn);

        public bool GetResult() => tween.Owner is { IsDestroyed: true } && !tween.HasArrived ? throw new OperationCanceledException() : tween.HasArrived;
    }
}
