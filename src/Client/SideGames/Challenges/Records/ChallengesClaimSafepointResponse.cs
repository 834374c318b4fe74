namespace Brelta.Client;

public sealed class ChallengesClaimSafepointResponse : RpcResponseBase
{
    public string? challenge_id;
    public int path_position, path_tile;
    public Dictionary<string, bool>? claimed_safepoints;
    public List<PuzzleSafepointGrant>? rewards_granted;
}
