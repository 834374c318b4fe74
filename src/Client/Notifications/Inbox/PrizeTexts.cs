/*
 * Words the congratulation for a leaderboard prize from the board's type and the place reached.
 * Banner differs from Row only for the monthly clan board, where it names the board as well; for
 * the others it hands over to Row.
 */
namespace Brelta.Client;

/// <summary>What the player reads about a leaderboard's prize.</summary>
public static class PrizeTexts
{
    public static string Banner(string? board, int place) => board == LeaderboardRewardNotificationDto.ClansMonthly
        ? LocalizationManager.GetFormatted("notif.congrats_clan_reached_rank_leaderboard", Ordinal(place), LocalizationManager.Get("notif.monthly_clans"))
        : Row(board, place);

    /// <summary>
    /// Place 2 on the weekly board joins "ordinal.2" with "notif.weekly"; a board that is neither
    /// weekly nor the clans' reads as monthly.
    /// </summary>
    public static string Row(string? board, int place) => board == LeaderboardRewardNotificationDto.ClansMonthly
        ? LocalizationManager.GetFormatted("notif.congrats_clan_reached_rank_monthly", Ordinal(place))
        : LocalizationManager.GetFormatted("notif.congrats_reached_rank_leaderboard", Ordinal(place),
            LocalizationManager.Get(board == LeaderboardRewardNotificationDto.Weekly ? "notif.weekly" : "notif.monthly"));

    /// <summary>Only three places win.</summary>
    static string Ordinal(int place) => LocalizationManager.Get(place switch { 1 => "ordinal.1", 2 => "ordinal.2", _ => "ordinal.3" });
}
