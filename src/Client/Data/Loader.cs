using System.Globalization;

namespace Brelta.Client;

/// <summary>Reads what the server sends and what this device remembers of the player.</summary>
public sealed partial class Loader(StaticData staticData)
{
    const long HighestSeconds = 999_999_999_999;

    /// <summary>Nobody has played the first round on this device yet.</summary>
    public bool IsNewUser => !Preferences.Current.Has(staticData.UserFirstEncounterKey);

    public void SetHasEnteredGameAtLeastOnce() => Preferences.Current.Set(staticData.HasEnteredGameAtLeastOnceKey, 1);

    /// <summary>The experience that leads from a level to the next.</summary>
    public static int GetLevelupThreshold(int level) => (int)Math.Pow(level, 4) + 1;

    /// <summary>A number counts as seconds or, when it is too large for that, as milliseconds since 1970.</summary>
    public static DateTimeOffset? TryParseCreateTimeToUtc(string? text)
    {
        if (long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number))
        {
            try
            {
                return number > HighestSeconds ? DateTimeOffset.FromUnixTimeMilliseconds(number) : DateTimeOffset.FromUnixTimeSeconds(number);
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
