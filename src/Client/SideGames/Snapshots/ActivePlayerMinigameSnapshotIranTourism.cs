/*
 * Adds the tour's id and its progress, measured both in stamps and in cities.
 */
namespace Brelta.Client;

public sealed class ActivePlayerMinigameSnapshotIranTourism : ActivePlayerMinigameSnapshotGame
{
    public string? irantourism_id;
    public int? total_revealed_stamps, total_required_stamps;
    public int? completed_cities, total_cities;
}
