namespace Brelta.Client;

/// <summary>The time until a member may ask again, in Unix seconds.</summary>
public static class DonationCooldown
{
    const long MinMilliseconds = 10_000_000_000, MaxDurationSeconds = 30 * 24 * 3600;

    /// <summary>Servers tell it in seconds, in milliseconds, or as the time that is left. 0 for none.</summary>
    public static long NormalizeCooldownEndsAt(long? told, long now) => told switch
    {
        null or <= 0 => 0,
        > MinMilliseconds => told.Value / 1000,
        < MaxDurationSeconds => now + told.Value,
        _ => told.Value,
    };

    public static string FormatRemaining(long endsAt, long now) => Math.Max(0, endsAt - now) switch
    {
        < 3600 and var left => $"{left / 60:00}:{left % 60:00}",
        var left => $"{left / 3600:00}:{left / 60 % 60:00}:{left % 60:00}",
    };
}
