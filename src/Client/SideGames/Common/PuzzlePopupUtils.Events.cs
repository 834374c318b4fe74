using System.Globalization;

namespace Brelta.Client;

// The times and pictures of all five events.
public static partial class PuzzlePopupUtils
{
    const long MaxSeconds = 1_000_000_000_000;

    public static long UnixNow => Host.Current.Clock.Now.ToUnixTimeSeconds();

    /// <summary>Servers have sent both seconds and milliseconds.</summary>
    public static long ToSeconds(long timestamp) => timestamp > MaxSeconds ? timestamp / 1000 : Math.Max(0, timestamp);

    public static long GetStartSeconds(string? iso, string? isoTehran, long timestamp) =>
        (ReadTime(iso) ?? ReadTime(isoTehran))?.ToUnixTimeSeconds() ?? ToSeconds(timestamp);

    /// <summary>A text that names no zone is meant by the clock of the device.</summary>
    static DateTimeOffset? ReadTime(string? text)
    {
        // In the calendar's first and last year a zone could lead out of it.
        if (!DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal, out var time) || time.Year is 1 or 9999)
            return null;
        return time.Kind == DateTimeKind.Utc ? time : Host.Current.Clock.FromLocal(time);
    }

    public static TimeSpan TimeUntil(long unixSeconds) => TimeSpan.FromSeconds(Math.Clamp(unixSeconds - UnixNow, 0, int.MaxValue));

    public static string GetLogoUrl(ITimedEvent record) => record.LocalizedLogoUrl is { Length: > 0 } logo ? logo : record.LocalizedImageUrl;

    public static string GetBannerUrl(ITimedEvent record) => record.LocalizedImageUrl is { Length: > 0 } banner ? banner : record.LocalizedLogoUrl;

    /// <param name="fallbackKey">Of the picture for an event that names none.</param>
    public static async Task LoadLogoAsync(ITimedEvent record, Image slot, string fallbackKey)
    {
        if (GetLogoUrl(record) is { Length: > 0 } url)
            await LoadImageAsync(url, slot);
        else
            ApplyFallbackLogo(slot, fallbackKey);
    }

    public static void ApplyFallbackLogo(Image slot, string key) => slot.Picture = LocalizationManager.GetUiSprite(key) ?? slot.Picture;

    /// <summary>The slot keeps its built-in picture until this one is there, and for good when it doesn't come.</summary>
    public static async Task LoadImageAsync(string? url, Image slot)
    {
        if (!string.IsNullOrEmpty(url) && await Host.Current.WebPictures.Load(url) is { } picture)
            slot.Live()?.Picture = picture;
    }
}
