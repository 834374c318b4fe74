namespace Brelta.Server;

/// <summary>
/// Follows the system's clock forward, also after sleep, but never back: then it runs on at its own pace. Else everything
/// that waits would stand still for as long as the clock was set back.
/// </summary>
/// <param name="date">The system's clock.</param>
/// <param name="running">How long the machine has been awake since some moment.</param>
sealed class SteadyClock(Func<DateTimeOffset> date, Func<TimeSpan> running)
{
    DateTimeOffset latest = date();
    TimeSpan readAt = running();

    public DateTimeOffset Now
    {
        get
        {
            var shown = date();
            var read = running();
            var own = latest + (read - readAt);
            readAt = read;
            return latest = shown > own ? shown : own;
        }
    }
}
