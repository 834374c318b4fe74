namespace Brelta.Client;

/// <summary>A text that counts down to zero, once a second of game time.</summary>
public sealed class CountdownTimer : TextPrefab
{
    static readonly TimeSpan second = TimeSpan.FromSeconds(1);

    Timer? ticks;
    TimeSpan remainingTime;

    public event Action? OnTimerFinished;

    /// <summary>After each second, with what is left.</summary>
    public event Action<TimeSpan>? OnTick;

    /// <summary>Whether days are a field of their own; else they are counted as hours.</summary>
    public bool showDays = true;

    /// <summary>Another way to write what is left.</summary>
    public Func<TimeSpan, string>? Format { get; set; }

    /// <summary>Holds from the next second on.</summary>
    public void SetIncludeDaysInDisplay(bool includeDays) => showDays = includeDays;

    public void StartTimer(TimeSpan duration)
    {
        StopTimer();
        remainingTime = duration > TimeSpan.Zero ? duration : TimeSpan.Zero;
        Display();
        if (remainingTime > TimeSpan.Zero)
            ticks = Every(1, Tick);
        else
            OnTimerFinished?.Invoke();
    }

    /// <summary>What it shows stays.</summary>
    public void StopTimer() => ticks?.Cancel();

    void Tick()
    {
        remainingTime = remainingTime > second ? remainingTime - second : TimeSpan.Zero;
        var finished = remainingTime == TimeSpan.Zero;
        if (finished)
            StopTimer();
        Display();
        OnTick?.Invoke(remainingTime);
        if (finished)
            OnTimerFinished?.Invoke();
    }

    void Display()
    {
        var time = remainingTime;
        SetText(Format is not null ? Format(time) : showDays
            ? $"{(int)time.TotalDays:00} : {time.Hours:00} : {time.Minutes:00} : {time.Seconds:00}"
            : $"{(int)time.TotalHours:00} : {time.Minutes:00} : {time.Seconds:00}");
    }
}
