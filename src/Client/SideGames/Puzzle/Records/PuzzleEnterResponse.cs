/*
 * Adds the Puzzle's id and progress to the shared answer for entering.
 */
namespace Brelta.Client;

public sealed class PuzzleEnterResponse : MinigameEnterResponse
{
    public string? puzzle_id;
    public int filled_count, total_pieces, percentage;
}
