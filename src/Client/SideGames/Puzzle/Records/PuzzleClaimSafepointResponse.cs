/*
 * Carries a claim's answer, whose percentage and filled count update the open popup.
 */
namespace Brelta.Client;

public sealed class PuzzleClaimSafepointResponse : SafepointClaimResponse
{
    public string? puzzle_id;
    public int filled_count, total_pieces, percentage;
}
