namespace Brelta.Client;

/// <summary>When a board starts anew, and what its first three win.</summary>
public sealed class LeaderboardInfoResponse
{
    public bool success;
    public string? type;
    public string? reset_schedule;

    /// <summary>A date and time in UTC.</summary>
    public string? next_reset_time;

    public string? next_reset_hint;
    public LeaderboardRewards? rewards;
}
