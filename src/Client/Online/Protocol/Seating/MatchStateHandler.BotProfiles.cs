using System.Globalization;

namespace Brelta.Client;

// Bots have a profile like everybody else: what their record lacks is made up to fit their level. Each figure follows from the
// bot's id, and so is the same on every device and after every return.
public sealed partial class MatchStateHandler
{
    public static void ApplyBotProfileFallbackStats(PlayerInfo? record)
    {
        if (record is null)
            return;
        if (record.levelUpThreshold >= 1 && record.xp <= 0)
            record.xp = LuckOf(record).Next(record.levelUpThreshold);
        if (record.gamesPlayed <= 0)
        {
            var luck = LuckOf(record);
            record.gamesPlayed = CalculateRandomGamesPlayedStatic(record.level, luck);
            record.gamesWon = (int)(luck.Next(15, 36) / 100f * record.gamesPlayed);
        }

        if (record.entranceTimestamp <= 0)
            record.entranceTimestamp = GenerateRandomEntranceTimestamp1404(LuckOf(record));
        if (string.IsNullOrEmpty(record.invite_code))
            record.invite_code = NewBotCode(LuckOf(record));
    }

    /// <summary>Each figure begins with its own, since it must not depend on which others the record lacks.</summary>
    public static Random LuckOf(PlayerInfo bot) => new((bot.UserId ?? "").Aggregate(0, (seed, letter) => unchecked(31 * seed + letter)));

    /// <summary>A code like anybody's, so that the profile doesn't give the bot away.</summary>
    public static string NewBotCode(Random? random = null) => (random ?? Host.Current.Random).Next(200_200, 400_401).ToString(CultureInfo.InvariantCulture);

    /// <summary>About as many matches as a player needs for the level.</summary>
    public static int CalculateRandomGamesPlayedStatic(int level, Random? random = null)
    {
        var perLevel = (Math.Pow(level, 4) + 1) / (10 * Math.Pow(level - 1, 2.1) + 2.5);
        if (double.IsNaN(perLevel))
            return 0;
        var least = (int)(perLevel * Math.Max(0, level - 1));
        var most = (int)(perLevel * (level + 1));
        return (random ?? Host.Current.Random).Next(least, Math.Max(least + 1, most));
    }

    /// <summary>A noon in the last nine months of the Persian year 1404, in Unix seconds.</summary>
    public static long GenerateRandomEntranceTimestamp1404(Random? random = null)
    {
        const int Year = 1404;
        var calendar = new PersianCalendar();
        random ??= Host.Current.Random;
        var month = random.Next(4, 13);
        var day = random.Next(1, Math.Min(calendar.GetDaysInMonth(Year, month), month == 12 ? 29 : 31) + 1);
        return Host.Current.Clock.FromLocal(calendar.ToDateTime(Year, month, day, 12, 0, 0, 0)).ToUnixTimeSeconds();
    }
}
