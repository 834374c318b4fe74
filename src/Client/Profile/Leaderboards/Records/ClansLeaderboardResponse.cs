namespace Brelta.Client;

/// <summary>The best clans of a board, and the own clan's place on it.</summary>
public sealed class ClansLeaderboardResponse
{
    public bool success;
    public string? leaderboard_type;
    public List<ClanLeaderboardEntry> top_clans = [];

    /// <summary>Below 1 without a clan, or for one that is not ranked.</summary>
    public int user_clan_rank;

    public int user_clan_score;
}
