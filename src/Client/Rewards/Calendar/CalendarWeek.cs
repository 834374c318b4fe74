namespace Brelta.Client;

/// <summary>Where a running day number stands in the calendar's round of four weeks.</summary>
public readonly record struct CalendarWeek(int CurrentDay)
{
    public const int DailyRewardCycleLength = 28, DaysInWeek = 7;

    /// <summary>The days of the rounds that are over.</summary>
    public int Offset => (Math.Max(CurrentDay, 1) - 1) / DailyRewardCycleLength * DailyRewardCycleLength;

    /// <summary>From 1 to 28.</summary>
    public int CycleDay => Math.Max(CurrentDay, 1) - Offset;

    /// <summary>The seven days of the round that are shown.</summary>
    public IEnumerable<int> CycleDays => Enumerable.Range((CycleDay - 1) / DaysInWeek * DaysInWeek + 1, DaysInWeek);
}
