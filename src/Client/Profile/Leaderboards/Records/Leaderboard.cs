namespace Brelta.Client;

/// <summary>The best players of a board, and the own place on it.</summary>
public sealed class Leaderboard
{
    public List<LeaderboardPlayer> top_players = [];

    /// <summary>Below 1 for a player who is not ranked.</summary>
    public int user_rank;

    public int user_score;
    public string? next_reset_time;
}
