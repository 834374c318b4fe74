/*
 * When game info is asked for, writes the configured pushes into it, turning each weekly rule into
 * one concrete date reckoned from the current time. Pushes without such a rule keep their own
 * fields, and a null list adds nothing.
 */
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
        if (Get<GameConfiguration>().Switches.scheduled_push_notifications is { } pushes)
            asked.Info[nameof(GameInfoFile.scheduled_push_notifications)] = new JsonArray([.. pushes.Select(ToWire)]);
    }

    JsonObject ToWire(GameInfoFile.Push push)
    {
        var told = ServerJson.Tree(push);
        if (push.weekly is not { } weekly)
            return told;
        told.Remove(nameof(push.weekly));
        var time = Next(weekly.day, weekly.at);
        // 2026-03-21 goes out as 1405/01/01 in the Persian form; the invariant culture keeps
        // server locale out of it.
        told[nameof(push.fire_at)] = weekly.calendar == "persian"
            ? FormattableString.Invariant($"{persian.GetYear(time)}/{persian.GetMonth(time):00}/{persian.GetDayOfMonth(time):00} {time:HH:mm}")
            : FormattableString.Invariant($"{time:yyyy-MM-dd HH:mm}");
        return told;
    }

    /// <summary>The next such moment on the clocks of Tehran.</summary>
    DateTime Next(DayOfWeek day, TimeOnly at)
    {
        var latest = Tehran.FirstOfWeek(Today, day).ToDateTime(at);
        // The comparison is strict, so a moment equal to now already moves a week on.
        return new DateTimeOffset(latest, Tehran.Offset) > Now ? latest : latest.AddDays(7);
    }
}
