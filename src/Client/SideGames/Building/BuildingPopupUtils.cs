/*
 * Translates floor kinds into server keys and default titles, and keys back into kinds. Both key
 * methods must know the same words, or a kind won't survive the way there and back.
 */
namespace Brelta.Client;

/// <summary>The kinds of floors, and what the server calls them.</summary>
public static class BuildingPopupUtils
{
    /// <summary>
    /// Case and outer spaces don't matter. Null, empty and unknown keys count as Normal.
    /// </summary>
    public static BuildingFloorOptionKind VariantKeyToKind(string? key) => key?.Trim().ToLowerInvariant() switch
    {
        "fancy" => BuildingFloorOptionKind.Fancy,
        "super_fancy" => BuildingFloorOptionKind.SuperFancy,
        _ => BuildingFloorOptionKind.Normal,
    };

    public static string KindToVariantKey(BuildingFloorOptionKind kind) => kind switch
    {
        BuildingFloorOptionKind.Fancy => "fancy",
        BuildingFloorOptionKind.SuperFancy => "super_fancy",
        _ => "normal",
    };

    public static string GetDefaultTitle(BuildingFloorOptionKind kind) => LocalizationManager.Get(kind switch
    {
        BuildingFloorOptionKind.Fancy => "common.fantasy_floor",
        BuildingFloorOptionKind.SuperFancy => "common.super_fantasy_floor",
        _ => "common.regular_floor",
    });
}
