namespace Brelta.Client;

/// <summary>A prize for a place on the weekly, the monthly or the clans' leaderboard.</summary>
public sealed class LeaderboardRewardNotificationDto : LeaderboardRewardNotif
{
    public const string Weekly = "weekly";
    public const string Monthly = "monthly";
    public const string ClansMonthly = "clans_monthly";

    public string? clan_group_id;
    public string? historyKey;

    /// <summary>The key with which the prize is claimed; the server has two spellings for it.</summary>
    public string? GetResolvedHistoryKey() => new[] { history_key, historyKey }.FirstOrDefault(key => !string.IsNullOrWhiteSpace(key))?.Trim();
}
