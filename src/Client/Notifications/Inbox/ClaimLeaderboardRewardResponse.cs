/*
 * Carries the reply to a prize claim, whose player and inventory data count only when success is
 * true.
 */
namespace Brelta.Client;

/// <summary>The answer to claiming a leaderboard prize.</summary>
public sealed class ClaimLeaderboardRewardResponse
{
    public bool success;
    public string? error;
    public string? history_key;
    public string? label;
    public int? rank;
    public int? clan_rank;
    public RewardAndCosts? reward_applied;
    /// <summary>
    /// Goes before playerInfo when both are set.
    /// </summary>
    public PlayerInfo? updated_metadata;
    public PlayerInfo? playerInfo;
    public PlayerInventory? inventory;
}
