/*
 * Names the leaderboard medals and gives the key under which each is counted.
 */
namespace Brelta.Client;

/// <summary>
/// The numbers carry meaning: Medal takes the metal from the remainder by 3 and the period from 3
/// upwards, and ProfileHonours cuts its shelves after the third.
/// </summary>
public enum ProfileMedalServerKey
{
    WeeklyLeaderboardGold = 0,
    WeeklyLeaderboardSilver = 1,
    WeeklyLeaderboardBronze = 2,
    MonthlyLeaderboardGold = 3,
    MonthlyLeaderboardSilver = 4,
    MonthlyLeaderboardBronze = 5,
}

public static class ProfileMedalServerKeyExtensions
{
    /// <summary>
    /// A value without a case throws as soon as its slot is bound to counts.
    /// </summary>
    public static string ToServerKey(this ProfileMedalServerKey key) => key switch
    {
        ProfileMedalServerKey.WeeklyLeaderboardGold => "weekly_leaderboard_gold",
        ProfileMedalServerKey.WeeklyLeaderboardSilver => "weekly_leaderboard_silver",
        ProfileMedalServerKey.WeeklyLeaderboardBronze => "weekly_leaderboard_bronze",
        ProfileMedalServerKey.MonthlyLeaderboardGold => "monthly_leaderboard_gold",
        ProfileMedalServerKey.MonthlyLeaderboardSilver => "monthly_leaderboard_silver",
        ProfileMedalServerKey.MonthlyLeaderboardBronze => "monthly_leaderboard_bronze",
        _ => throw new ArgumentOutOfRangeException(nameof(key)),
    };
}
