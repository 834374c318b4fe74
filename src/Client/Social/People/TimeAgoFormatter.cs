namespace Brelta.Client;

/// <summary>How long ago something was, in words.</summary>
public static class TimeAgoFormatter
{
    /// <summary>From here on a Unix time counts milliseconds.</summary>
    const long FirstInMilliseconds = 1_000_000_000_000;

    public static string GetTimeAgoText(DateTimeOffset time) => TextOf((Host.Current.Clock.Now - time).TotalSeconds);

    public static string GetTimeAgoTextFromUnixTimestamp(long time) => time <= 0
        ? LocalizationManager.Get("chat.long_time_ago")
        : TextOf(Host.Current.Clock.Now.ToUnixTimeSeconds() - (time >= FirstInMilliseconds ? time / 1000 : time));

    /// <summary>Null for somebody who is there. Where the server knows no time, their last message stands in.</summary>
    public static string? GetLastOnlineTimeText(PlayerInfo? player) => player switch
    {
        null or { online: true } or { inGame: true } => null,
        { lastOnlineTime: >= 0 } => GetTimeAgoTextFromUnixTimestamp(player.lastOnlineTime),
        { lastMessageTimestamp: > 0 } => GetTimeAgoTextFromUnixTimestamp(player.lastMessageTimestamp),
        _ => LocalizationManager.Get("common.long_time_ago"),
    };

    /// <summary>Shows the label with that text, or hides it.</summary>
    public static void ShowLastOnline(this TextPrefab label, PlayerInfo? player)
    {
        var text = GetLastOnlineTimeText(player);
        label.SetText(text);
        label.Active = text is not null;
    }

    static string TextOf(double seconds) => (long)(seconds / 60) switch
    {
        < 1 => LocalizationManager.Get("chat.moments_ago"),
        < 60 and var minutes => LocalizationManager.GetFormatted("chat.minutes_ago", minutes),
        < 24 * 60 and var minutes => LocalizationManager.GetFormatted("chat.hours_ago", minutes / 60),
        < 30 * 24 * 60 and var minutes => LocalizationManager.GetFormatted("chat.days_ago", minutes / (24 * 60)),
        _ => LocalizationManager.Get("chat.over_month_ago"),
    };
}
