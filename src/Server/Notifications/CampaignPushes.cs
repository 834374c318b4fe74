using System.Globalization;
using System.Text.Json.Nodes;

namespace Brelta.Server;

/// <summary>Dates the weekly reminders of the game's configuration, so that they always lie ahead.</summary>
sealed class CampaignPushes : Feature
{
    static readonly PersianCalendar persian = new();

    [On]
    void Date(GameInfoAsked asked)
    {
        foreach (var push in asked.Info["scheduled_push_notifications"]?.AsArray().OfType<JsonObject>() ?? [])
        {
            if (!push.Remove("weekly", out var weekly))
                continue;
            var time = Next(Enum.Parse<DayOfWeek>((string)weekly!["day"]!), TimeOnly.Parse((string)weekly["at"]!, CultureInfo.InvariantCulture));
            push["fire_at"] = (string?)weekly["calendar"] == "persian"
                ? FormattableString.Invariant($"{persian.GetYear(time)}/{persian.GetMonth(time):00}/{persian.GetDayOfMonth(time):00} {time:HH:mm}")
                : FormattableString.Invariant($"{time:yyyy-MM-dd HH:mm}");
        }
    }

    /// <summary>The next such moment on the clocks of Tehran.</summary>
    DateTime Next(DayOfWeek day, TimeOnly at)
    {
        var latest = Tehran.FirstOfWeek(Today, day).ToDateTime(at);
        return new DateTimeOffset(latest, Tehran.Offset) > Now ? latest : latest.AddDays(7);
    }
}
