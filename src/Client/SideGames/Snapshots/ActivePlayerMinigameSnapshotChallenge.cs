/*
 * Adds a challenge's id, position and tile count, where null differs from zero.
 */
namespace Brelta.Client;

public sealed class ActivePlayerMinigameSnapshotChallenge : ActivePlayerMinigameSnapshotGame
{
    public string? challenge_id;
    public int? position, tiles_total;
}
