/*
 * Carries the reply to a build, which ApplyBuild merges into the row.
 */
namespace Brelta.Client;

public sealed class BuildingBuildFloorResponse : RpcResponseBase
{
    public string? building_id;
    public int built_floor_count, total_floors;
    public int tessik_inventory;
    public string? built_variant_key;
    public int floors_granted;
    public List<string>? built_floor_variants;
    public Dictionary<string, bool>? claimed_safepoints;
    /// <summary>
    /// Compared after a failed build to tell whether Tessik was short.
    /// </summary>
    public int needTessik, haveTessik;
}
