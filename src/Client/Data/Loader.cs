using System.Globalization;

namespace Brelta.Client;

/// <summary>Reads what the server sends and what this device remembers of the player.</summary>
public sealed partial class Loader(StaticData staticData)
{
    const long MaxSeconds = 999_999_999_999;

    readonly StaticData staticData = staticData;

    /// <summary>A number counts as seconds or, when it is too large for that, as milliseconds since 1970.</summary>
    public static DateTimeOffset? TryParseCreateTimeToUtc(string? text)
    {
        if (long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number))
        {
            try
            {
                return number > MaxSeconds ? DateTimeOffset.FromUnixTimeMilliseconds(number) : DateTimeOffset.FromUnixTimeSeconds(number);
            }
            catch (ArgumentOutOfRangeException)
            {
                return null;
            }
        }

        var styles = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;
        return DateTimeOffset.TryParse(text, CultureInfo.InvariantCulture, styles, out var time) ? time : null;
    }
}
