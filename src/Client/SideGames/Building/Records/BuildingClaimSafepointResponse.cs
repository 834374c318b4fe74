/*
 * Brings the floor count and claimed safepoints back after a claim.
 */
namespace Brelta.Client;

public sealed class BuildingClaimSafepointResponse : SafepointClaimResponse
{
    public string? building_id;
    public int built_floor_count, total_floors;
    public Dictionary<string, bool>? claimed_safepoints;
}
