namespace Brelta.Client;

/// <summary>A prize for a place on the weekly, the monthly or the clans' leaderboard.</summary>
public sealed class LeaderboardRewardNotificationDto
{
    public const string Weekly = "weekly";
    public const string Monthly = "monthly";
    public const string ClansMonthly = "clans_monthly";

    public string? notifId;
    public string? message;
    public RewardAndCosts? rewards;
    public int rank;
    public string? leaderboard_type;
    public string? clan_group_id;
    public string? history_key;
    public string? historyKey;
    public string? history_collection;
    public int clan_rank;
    public int cups;
    public string? sentDate;

    /// <summary>For a clan's prize the clan's place counts, not the player's.</summary>
    public int GetDisplayPlace() => leaderboard_type == ClansMonthly && clan_rank > 0 ? clan_rank : rank;

    /// <summary>The key with which the prize is claimed; the server has two spellings for it.</summary>
    public string? GetResolvedHistoryKey() => new[] { history_key, historyKey }.FirstOrDefault(key => !string.IsNullOrWhiteSpace(key))?.Trim();
}
