using System.Globalization;

namespace Brelta.Server;

/// <summary>
/// One week of an event, from midnight in Tehran: five days running, one finished, and one on which the next round is announced.
/// It follows from the clock alone, so nothing has to happen for a round to begin or end.
/// </summary>
/// <param name="Now">The moment for which it was worked out.</param>
public sealed record Round(string Id, DateTimeOffset Start, DateTimeOffset Now)
{
    /// <summary>When the running days are over, and the finished day begins.</summary>
    public DateTimeOffset Deadline => Start.AddDays(5);

    /// <summary>When the finished day is over too, and the next round is announced.</summary>
    public DateTimeOffset End => Start.AddDays(6);

    public bool IsUpcoming => Now < Start;

    public bool IsFinished => Now >= Deadline;

    public bool IsRunning => !IsUpcoming && !IsFinished;

    public static Round At(DateTimeOffset now, string name, DayOfWeek startsOn)
    {
        var first = Tehran.FirstOfWeek(Tehran.DayOf(now).AddDays(1), startsOn);
        return new Round($"{name}-{first.ToString("O", CultureInfo.InvariantCulture)}", Tehran.StartOf(first), now);
    }

    /// <summary>The moment as text by the clocks of Tehran: "2026-12-26T00:00:00+03:30".</summary>
    public static string InTehran(DateTimeOffset time) => time.ToOffset(Tehran.Offset).ToString("yyyy-MM-dd'T'HH:mm:sszzz", CultureInfo.InvariantCulture);
}
