/*
 * Carries the standing after a claim; ChallengesMinigameData.Merge keeps the larger position and
 * tile.
 */
namespace Brelta.Client;

public sealed class ChallengesClaimSafepointResponse : SafepointClaimResponse
{
    public string? challenge_id;
    public int path_position, path_tile;
    public Dictionary<string, bool>? claimed_safepoints;
}
