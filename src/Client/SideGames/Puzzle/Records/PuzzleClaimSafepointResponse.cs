namespace Brelta.Client;

public sealed class PuzzleClaimSafepointResponse : RpcResponseBase
{
    public string? puzzle_id;
    public int filled_count, total_pieces, percentage;
    public List<PuzzleSafepointGrant>? rewards_granted;
}
