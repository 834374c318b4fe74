namespace Brelta.Client;

public class LeaderboardRewardNotif : InboxItem
{
    public RewardAndCosts? rewards;
    public int rank;
    public string? leaderboard_type;
    public string? message;
    public string? history_key;
    public string? history_collection;
    public int clan_rank;
    public int cups;
    public string? sentDate;

    /// <summary>For a clan's prize the clan's place counts, not the player's.</summary>
    public int GetDisplayPlace() => leaderboard_type == LeaderboardRewardNotificationDto.ClansMonthly && clan_rank > 0 ? clan_rank : rank;
}
