namespace Brelta.Client;

/// <summary>One player's place and rewards at the end of a match. The field names are the server's keys.</summary>
public sealed class GameOverResult
{
    public bool success;
    public string? user_id;

    /// <summary>The place, from 1. Two against two, 1 for the winning team and 2 for the other.</summary>
    public int rank;

    public int level;
    public GameRewards? rewards;

    /// <summary>The player has these rewards already; they are only shown again.</summary>
    public bool already_granted;

    /// <summary>The winning team of a two-against-two match as the server writes it: 1 blue, 2 or 0 red.</summary>
    public int? winner_side_index;

    /// <summary>The server has not ranked the match, or its word could not be read.</summary>
    public bool skipped;

    public string? reason;

    public static GameOverResult Fail(string reason) => new() { skipped = true, reason = reason };
}
