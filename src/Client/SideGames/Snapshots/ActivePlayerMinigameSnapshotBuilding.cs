/*
 * Adds a building's id and floor counts, where null differs from zero.
 */
namespace Brelta.Client;

public sealed class ActivePlayerMinigameSnapshotBuilding : ActivePlayerMinigameSnapshotGame
{
    public string? building_id;
    public int? floors_built, floors_total;
}
