namespace Brelta.Client;

/// <summary>A prize for a place in a tournament.</summary>
public sealed class TournamentLeaderboardRewardNotificationDto : TournamentLeaderboardRewardNotif
{
    public TournamentLeaderboardReward? rewards;
    public string? leaderboard_type;
}
