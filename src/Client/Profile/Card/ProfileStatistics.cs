/*
 * Lays out six tiles in three columns and fills them from a player's record. The constructor
 * builds each tile through AddTile and keeps the text that holds its value; SetGameData later
 * writes into those texts, so it can be called again for new numbers. The number of collections
 * comes from the caller, and the date of joining goes through DateOfJoining, which picks the
 * calendar by language.
 */
using System.Globalization;

namespace Brelta.Client;

/// <summary>What a player has played, won and gathered, and since when.</summary>
public sealed class ProfileStatistics : Grid
{
    public readonly TextPrefab gameCount, winPercentage, cupCount, coinCount, toolsCount;

    /// <summary>Shows the date of joining, whatever its name says.</summary>
    public readonly TextPrefab escapeCardCount;

    public ProfileStatistics()
    {
        Columns = 3;
        Gap = 16;
        gameCount = AddTile("die", "profile.games_played");
        winPercentage = AddTile("crown", "profile.win_rate");
        cupCount = AddTile("trophy", "profile.cups");
        coinCount = AddTile("coin", "profile.coins");
        toolsCount = AddTile("nesting-dolls", "profile.collections");
        escapeCardCount = AddTile("spiral-calendar", "profile.joined");
        escapeCardCount.FontSize = 33;
    }

    /// <summary>Day, month and year of the Persian calendar.</summary>
    public static string ConvertToSolarDate(DateTime date)
    {
        // Day and month are padded to two digits, so day 5 of month 3 begins with 05/03.
        var calendar = new PersianCalendar();
        return $"{calendar.GetDayOfMonth(date):D2}/{calendar.GetMonth(date):D2}/{calendar.GetYear(date)}";
    }

    /// <summary>Whoever plays in English counts by another calendar.</summary>
    static string DateOfJoining(DateTime date) =>
        LocalizationManager.CurrentLanguage == Language.Persian ? ConvertToSolarDate(date) : date.ToString("d MMM yyyy", CultureInfo.InvariantCulture);

    public void SetGameData(PlayerInfo player, int collections)
    {
        gameCount.SetText($"{player.gamesPlayed}");
        // Nobody divides by zero games. 100L makes the product a long, which an int could
        // overflow, and the division drops the fraction: 2 wins in 3 games give 66%.
        winPercentage.SetText(player.gamesPlayed == 0 ? "0" : $"{100L * player.gamesWon / player.gamesPlayed}%");
        cupCount.SetText($"{player.cup}");
        coinCount.SetText($"{player.coin}");
        toolsCount.SetText($"{collections}");

        // A bot without a time of joining gets a generated one. It must be set before the next
        // statement, which would otherwise show "-".
        if (player.entranceTimestamp < 1 && ProfilePopup.IsBotUserId(player.UserId))
            player.entranceTimestamp = MatchStateHandler.GenerateRandomEntranceTimestamp1404(MatchStateHandler.LuckOf(player));
        // The bounds keep the seconds within what FromUnixTimeSeconds accepts, as it throws on
        // values too far out. Zero, negative and larger values show "-".
        escapeCardCount.SetText(player.entranceTimestamp is > 0 and <= uint.MaxValue and var joined
            ? DateOfJoining(Host.Current.Clock.ToLocal(DateTimeOffset.FromUnixTimeSeconds(joined)))
            : "-");
    }

    /// <summary>
    /// Returns the text of the value, not the tile, since that is what changes later.
    /// </summary>
    TextPrefab AddTile(string picture, string name)
    {
        var value = new TextPrefab { Weight = Weight.Bold, MinFontSize = 22, MaxLines = 1, Height = 54 };
        var words = new Column { Grow = 1, Across = Align.Start, Children = [value, new TextPrefab(name, Look.Small) { Color = Look.SoftInk, MinFontSize = 20 }] };
        Add(new ProfilePane { Children = [new Row { Gap = 14, Children = [new Image(picture) { Width = 64, Height = 64 }, words] }] });
        return value;
    }
}
