namespace Brelta.Client;

// The day by which gifts are renewed.
public sealed partial class AllData
{
    /// <summary>The daily gift of the current day in Tehran. False when it can't be had.</summary>
    public Task<bool> GetDailyGiftData() => Task.FromResult(false);

    /// <summary>Fetches the daily gift anew. False when that failed.</summary>
    public Task<bool> ForceGetDailyGiftData() => Task.FromResult(false);

    /// <summary>When the next day begins in Tehran, which is when daily gifts are renewed everywhere.</summary>
    public static DateTimeOffset GetNextTehranNoon()
    {
        var today = Host.Current.Clock.Now.ToOffset(NotificationSentDateUtility.TehranOffset);
        return new DateTimeOffset(today.Date, today.Offset).AddDays(1);
    }
}
