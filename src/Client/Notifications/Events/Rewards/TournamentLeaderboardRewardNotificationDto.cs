namespace Brelta.Client;

/// <summary>A prize for a place in a tournament.</summary>
public sealed class TournamentLeaderboardRewardNotificationDto
{
    public string? notifId;
    public string? message;
    public string? title;
    public int rank;
    public string? url;
    public string? tournament_title;
    public TournamentLeaderboardReward? rewards;
    public string? leaderboard_type;
    public string? sentDate;
}
