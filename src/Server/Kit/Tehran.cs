using System.Globalization;

namespace Brelta.Server;

/// <summary>The game's days, weeks and months turn at midnight in Tehran, for all players.</summary>
public static class Tehran
{
    public static readonly TimeSpan Offset = new(3, 30, 0);

    static readonly PersianCalendar calendar = new();

    public static DateOnly DayOf(DateTimeOffset time) => DateOnly.FromDateTime(time.ToOffset(Offset).DateTime);

    public static DateTimeOffset StartOf(DateOnly day) => new(day, TimeOnly.MinValue, Offset);

    /// <summary>The first day of the week that a day belongs to. The Iranian week begins on Saturday.</summary>
    public static DateOnly FirstOfWeek(DateOnly day, DayOfWeek first = DayOfWeek.Saturday) => day.AddDays(-((day.DayOfWeek - first + 7) % 7));

    /// <summary>The first day of the Persian month that a day belongs to.</summary>
    public static DateOnly FirstOfMonth(DateOnly day) => day.AddDays(1 - calendar.GetDayOfMonth(day.ToDateTime(default)));

    public static DateOnly FirstOfNextMonth(DateOnly day) => FirstOfMonth(FirstOfMonth(day).AddDays(31));

    /// <summary>Names the Persian month that a day belongs to: "1405-10".</summary>
    public static string MonthKey(DateOnly day) => $"{calendar.GetYear(day.ToDateTime(default))}-{calendar.GetMonth(day.ToDateTime(default)):00}";
}
