using System.Runtime.CompilerServices;

namespace Brelta.Engine;

/// <summary>
/// Awaitable waits that end with their owner: when it is gone, the awaiting method stops quietly at its await
/// (an <see cref="OperationCanceledException"/> that <see cref="Host.Run"/> swallows). Code before the first wait runs at once.
/// </summary>
public class Waits
{
    readonly List<Wait> pending = [];

    public bool IsOver { get; private set; }

    /// <summary>Waits in game time, which stops while the game is frozen.</summary>
    public Wait Seconds(double seconds) => Begin(new Wait()).In(seconds, ClockKind.Game);

    /// <summary>Waits in real time.</summary>
    public Wait RealSeconds(double seconds) => Begin(new Wait()).In(seconds, ClockKind.Real);

    /// <summary>Goes on in the next frame, before the frame hooks.</summary>
    public Wait NextFrame() => Begin(new Wait()).At(FrameMoment.Start, null);

    /// <summary>Goes on after the hooks and tweens of this frame.</summary>
    public Wait EndOfFrame() => Begin(new Wait()).At(FrameMoment.End, null);

    /// <summary>Goes on as soon as the condition holds: at once, or tested once a frame.</summary>
    public Wait Until(Func<bool> condition) => condition() ? Begin(new Wait()).Done() : Begin(new Wait()).At(FrameMoment.Start, condition);

    /// <summary>Goes on when somebody else's work has ended, however that went. The work itself is never stopped.</summary>
    public Wait EndOf(Task work) => work.IsCompleted ? Begin(new Wait()).Done() : Begin(new Wait()).After(work);

    Wait Begin(Wait wait)
    {
        if (IsOver)
            return wait.Cancelled();
        pending.RemoveAll(static old => old.IsCompleted);
        pending.Add(wait);
        return wait;
    }

    /// <summary>Cancels every wait, now and from now on.</summary>
    internal void End()
    {
        IsOver = true;
        foreach (var wait in pending.ToArray())
            wait.Cancel();
        pending.Clear();
    }
}

enum FrameMoment { Start, End }

/// <summary>One wait, to be awaited once.</summary>
public sealed class Wait : ICriticalNotifyCompletion
{
    Action? continuation;
    Timer? timer;
    bool cancelled;

    public bool IsCompleted { get; private set; }

    public Wait GetAwaiter() => this;

    public void GetResult()
    {
        if (cancelled)
            throw new OperationCanceledException();
    }

    public void OnCompleted(Action goOn) => continuation = goOn;
    public void UnsafeOnCompleted(Action goOn) => continuation = goOn;

    internal Func<bool>? Condition { get; private set; }

    internal Wait In(double seconds, ClockKind clock)
    {
        timer = Host.Current.After(seconds, Complete, clock);
        return this;
    }

    internal Wait At(FrameMoment moment, Func<bool>? condition)
    {
        Condition = condition;
        Host.Current.WaitFor(this, moment);
        return this;
    }

    internal Wait After(Task work)
    {
        work.GetAwaiter().OnCompleted(Complete);
        return this;
    }

    internal Wait Done()
    {
        IsCompleted = true;
        return this;
    }

    internal Wait Cancelled()
    {
        cancelled = IsCompleted = true;
        return this;
    }

    internal void Cancel()
    {
        if (IsCompleted)
            return;
        cancelled = true;
        timer?.Cancel();
        Complete();
    }

    internal void Complete()
    {
        if (IsCompleted)
            return;
        IsCompleted = true;
        var goOn = continuation;
        continuation = null;
        goOn?.Invoke();
    }
}
