using System.Globalization;

namespace Brelta.Client;

/// <summary>Reads and writes the dates of messages: the server's, and times on the clocks of Tehran in either calendar.</summary>
public static class NotificationSentDateUtility
{
    /// <summary>Gregorian years of this size were typed in the Persian calendar, whose years run some 600 behind.</summary>
    const int FirstGregorianYear = 1700;

    internal static readonly TimeSpan TehranOffset = new(3, 30, 0);
    static readonly PersianCalendar persian = new();
    static readonly string[] gregorianForms = ["yyyy-MM-dd HH:mm:ss", "yyyy-MM-dd HH:mm", "yyyy/MM/dd HH:mm:ss", "yyyy/MM/dd HH:mm"];

    public static string FormatFromNakamaCreateTime(string? createTime) => Loader.TryParseCreateTimeToUtc(createTime)?.UtcDateTime.ToString() ?? "";

    [Spare]
    public static DateTime GetSortUtcFromNakamaCreateTime(string? createTime) => Loader.TryParseCreateTimeToUtc(createTime)?.UtcDateTime ?? DateTime.MinValue;

    public static DateTime? TryParseSentDateToUtc(string? sentDate) => Loader.TryParseCreateTimeToUtc(sentDate)?.UtcDateTime;

    public static DateTime GetSortUtcFromSentDate(string? sentDate) => TryParseSentDateToUtc(sentDate) ?? DateTime.MinValue;

    /// <summary>Messages without a readable date stand in the order of their numbers, before all others.</summary>
    public static DateTime GetSortUtcFromMessageSentDate(string? sentDate, int messageId) =>
        TryParseSentDateToUtc(sentDate) ?? (messageId < 1 ? DateTime.MinValue : DateTime.UnixEpoch.AddSeconds(messageId));

    /// <summary>The moment at which the clocks in Tehran show this date and time, by the clock of this device.</summary>
    public static bool TryParseTehranDateTimeToLocal(string? text, out DateTime local)
    {
        local = DateTime.MinValue;
        var plain = (text ?? "").Trim().Replace('T', ' ');
        if ((ReadGregorian(plain) ?? ReadPersian(plain)) is not { } time)
            return false;
        var wholeSeconds = new DateTime(time.Ticks - time.Ticks % TimeSpan.TicksPerSecond);
        local = Host.Current.Clock.ToLocal(new DateTimeOffset(wholeSeconds, TehranOffset));
        return true;
    }

    static DateTime? ReadGregorian(string text)
    {
        var isRead = DateTime.TryParseExact(text, gregorianForms, CultureInfo.InvariantCulture, DateTimeStyles.None, out var time)
            || DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.NoCurrentDateDefault | DateTimeStyles.AdjustToUniversal, out time);
        if (!isRead || time.Year < FirstGregorianYear || time.Year == DateTime.MaxValue.Year)
            return null;
        // A text that names its zone has been turned into UTC.
        return time.Kind == DateTimeKind.Utc ? time + TehranOffset : time;
    }

    static DateTime? ReadPersian(string text)
    {
        var parts = text.Split(' ', 2, StringSplitOptions.RemoveEmptyEntries);
        var date = parts.Length == 0 ? [] : parts[0].Split('/', '-', '.');
        var time = parts.Length < 2 ? ["0", "0"] : parts[1].Split(':');
        if (date.Length != 3 || time.Length < 2
            || !int.TryParse(date[0], out var year) || !int.TryParse(date[1], out var month) || !int.TryParse(date[2], out var day)
            || !int.TryParse(time[0], out var hour) || !int.TryParse(time[1], out var minute))
        {
            return null;
        }

        var second = time.Length > 2 && int.TryParse(time[2], out var given) ? given : 0;
        try
        {
            return persian.ToDateTime(year, month, day, hour, minute, second, 0);
        }
        catch (ArgumentOutOfRangeException)
        {
            return null;
        }
    }

    /// <summary>Day, month and year of the Persian calendar, then the time in Tehran. Empty for a date that was unreadable.</summary>
    [Spare]
    public static string FormatUtcAsTehranDisplay(DateTime utc)
    {
        if (utc < persian.MinSupportedDateTime || utc > persian.MaxSupportedDateTime - TehranOffset)
            return "";
        var time = DateTime.SpecifyKind(utc, DateTimeKind.Unspecified) + TehranOffset;
        return $"{persian.GetDayOfMonth(time):D2}/{persian.GetMonth(time):D2}/{persian.GetYear(time)} - {time.Hour:D2}:{time.Minute:D2}";
    }
}
