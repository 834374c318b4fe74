/*
 * Adds the puzzle's id and piece counts, which stay 0 when none are set.
 */
namespace Brelta.Client;

public sealed class ActivePlayerMinigameSnapshotPuzzle : ActivePlayerMinigameSnapshotGame
{
    public string? puzzle_id;
    public int pieces_have, pieces_total;
}
