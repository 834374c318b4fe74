namespace Brelta.Client;

/// <summary>A text that counts down to zero, once a second. It goes by the date, so it is right again after the window was away.</summary>
public sealed class CountdownTimer : TextPrefab
{
    Timer? ticks;
    (DateTimeOffset At, TimeSpan Duration) started;
    TimeSpan remainingTime;

    public event Action? OnTimerFinished;

    /// <summary>After each second, with what is left.</summary>
    public event Action<TimeSpan>? OnTick;

    /// <summary>Whether days are a field of their own; else they are counted as hours.</summary>
    public bool showDays = true;

    /// <summary>What goes when the time is over, such as the frame around it. Without that, zeros stay.</summary>
    public Node? HidesAtTheEnd { get; set; }

    /// <summary>Another way to write what is left.</summary>
    public Func<TimeSpan, string>? Format { get; set; }

    /// <summary>Holds from the next second on.</summary>
    [Spare]
    public void SetIncludeDaysInDisplay(bool includeDays) => showDays = includeDays;

    public void StartTimer(TimeSpan duration)
    {
        StopTimer();
        remainingTime = duration > TimeSpan.Zero ? duration : TimeSpan.Zero;
        started = (Host.Clock.Now, remainingTime);
        Display();
        if (remainingTime > TimeSpan.Zero)
            ticks = Every(1, Tick);
        else
            Finish();
    }

    /// <summary>What it shows stays.</summary>
    public void StopTimer() => ticks?.Cancel();

    void Tick()
    {
        // Only whole seconds count, or it would ring early once the window was away. The hair is for a clock that is one short of them.
        var passed = TimeSpan.FromSeconds(Math.Floor((Host.Clock.Now - started.At).TotalSeconds + 0.01));
        remainingTime = started.Duration > passed ? started.Duration - passed : TimeSpan.Zero;
        var finished = remainingTime == TimeSpan.Zero;
        if (finished)
            StopTimer();
        Display();
        OnTick?.Invoke(remainingTime);
        if (finished)
            Finish();
    }

    void Finish()
    {
        HidesAtTheEnd?.Active = false;
        OnTimerFinished?.Invoke();
    }

    void Display()
    {
        var time = remainingTime;
        SetText(Format is not null ? Format(time)
            : showDays ? $"{(int)time.TotalDays:00} : {time.Hours:00} : {time.Minutes:00} : {time.Seconds:00}"
            : $"{(int)time.TotalHours:00} : {time.Minutes:00} : {time.Seconds:00}");
    }
}
